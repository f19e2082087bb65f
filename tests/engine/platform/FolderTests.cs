/*
 * Checks, except on Windows, that a link to a missing folder makes Folders.Persistent throw with
 * the link's own path, and that this path is returned as soon as the target exists.
 */
using System;
using System.IO;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class FolderTests
{
    [Fact]
    public void AFolderOnADriveThatIsAwayIsNamedUntilTheDriveIsBack()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var host = new TestHost();
        string drive = Path.Combine(Folders.Private, "drive");
        string link = Path.Combine(Folders.User, "persistent");
        File.CreateSymbolicLink(link, drive);
        Assert.Equal(link, Assert.Throws<MissingFolderException>(() => Folders.Persistent).Folder);
        Directory.CreateDirectory(drive);
        Assert.Equal(link, Folders.Persistent);
    }
}
