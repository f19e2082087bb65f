/*
 * Checks the log on disk through LogFile.TryOpen: warnings reach the file only while the object it
 * returned is open, and opening the same path again keeps the earlier log beside it under a name
 * ending in .before. Where the folder does not exist, the result is null.
 */
using System.IO;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class LogFileTests
{
    [Fact]
    public void WhatWentWrongCanStillBeReadAfterTheNextStart()
    {
        using var host = new TestHost();
        string path = Path.Combine(Folders.Private, "log.txt");
        using (LogFile.TryOpen(path))
            Log.Warning("The lamp is out.");
        using (LogFile.TryOpen(path))
        {
            Log.Warning("It burns.");
            // It is read while the game runs, too.
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.EndsWith("[Warning] It burns.", reader.ReadToEnd().TrimEnd());
        }

        Log.Warning("Nobody hears this.");
        Assert.EndsWith("[Warning] The lamp is out.", File.ReadAllText(path + ".before").TrimEnd());
        Assert.DoesNotContain("Nobody", File.ReadAllText(path));
    }

    [Fact]
    public void AGameStartsWithoutOne()
    {
        using var host = new TestHost();
        // No exception may come, and a using statement accepts null, so the caller can treat both
        // results alike.
        Assert.Null(LogFile.TryOpen(Path.Combine(Folders.Private, "missing", "log.txt")));
    }
}
