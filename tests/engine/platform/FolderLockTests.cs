/*
 * Checks that a folder's lock can be held only once at a time, even within one process, that a
 * folder inside it has its own, and that disposing a lock frees the folder again.
 */
using System.IO;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class FolderLockTests
{
    [Fact]
    public void AFolderBelongsToOneAtATimeAndEachHomeHasItsOwn()
    {
        using var host = new TestHost();
        string other = Directory.CreateDirectory(Path.Combine(Folders.Private, "other")).FullName;
        using (var first = FolderLock.TryTake(Folders.Private))
        {
            Assert.NotNull(first);
            Assert.Null(FolderLock.TryTake(Folders.Private));
            using var elsewhere = FolderLock.TryTake(other);
            Assert.NotNull(elsewhere);
        }

        using var next = FolderLock.TryTake(Folders.Private);
        Assert.NotNull(next);
    }
}
