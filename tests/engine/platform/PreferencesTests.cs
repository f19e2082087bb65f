/*
 * Checks that Preferences keeps numbers and texts through everything that can happen to
 * preferences.json: damage, locks, a full disk and a crash in the middle of writing. Set changes
 * memory, Flush or a window that is left or paused brings the values to disk, and Forget empties
 * the memory so that the next read has to come from the file. Most steps therefore go Set, Flush,
 * Forget, Get. Beside the file lie .new, which is written first, and .damaged, which keeps what
 * could not be read.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Text;
using System.Threading;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class PreferencesTests
{
    private static string FilePath => Path.Combine(Folders.Private, "preferences.json");

    [Theory]
    [InlineData("minimised")]
    [InlineData("left")]
    public void ValuesReachTheDiskBeforeTheSystemCanEndTheProgram(string window)
    {
        using var host = new TestHost();
        Preferences.Set("count", 3);
        Preferences.Set("name", "Zoë \"x\"\n");
        // Set alone writes nothing; the file appears only when the window is left or paused below.
        Assert.False(File.Exists(FilePath));
        if (window == "left")
            host.SetFocused(false);
        else
            host.SetPaused(true);
        // Without this the values below would come from memory and prove nothing about the disk.
        Preferences.Forget();
        Assert.Equal((3, "Zoë \"x\"\n", 7), (Preferences.GetInt("count"), Preferences.GetText("name"), Preferences.GetInt("other", 7)));
        // A value of the other kind counts as missing: no conversion and no exception, just the
        // default, 0 or an empty text.
        Assert.Equal((0, ""), (Preferences.GetInt("name"), Preferences.GetText("count")));
    }

    [Theory]
    [InlineData("{ \"count\": 3")]
    [InlineData("[]")]
    [InlineData("")]
    public void ADamagedFileIsNamedAndKeptBeside(string content)
    {
        using var host = new TestHost { ExpectsErrors = true };
        File.WriteAllText(FilePath, content);
        Assert.False(Preferences.Has("count"));
        Assert.Contains("preferences.json", Assert.Single(host.Errors));
        // Setting and flushing after the damage must not cost the player the damaged text, which
        // is compared with its copy at the end.
        Preferences.Set("count", 4);
        Assert.True(Preferences.Flush());
        Preferences.Forget();
        Assert.Equal((4, content), (Preferences.GetInt("count"), File.ReadAllText(FilePath + ".damaged")));
    }

    /// <summary>A newer version may keep more than numbers and texts.</summary>
    [Theory]
    [InlineData("0.5")]
    [InlineData("1e99")]
    [InlineData("2147483648")]
    [InlineData("true")]
    [InlineData("null")]
    [InlineData("\"\\ud83d\"")]
    [InlineData("{ \"a\": [1, null] }")]
    public void AnOddValueCostsNoOtherAndStaysUntilItIsSet(string odd)
    {
        using var host = new TestHost();
        File.WriteAllText(FilePath, $"{{ \"odd\": {odd}, \"count\": 3, \"name\": \"Zoë\" }}", Encoding.UTF8);
        // An odd value reads as if it were not there. 2147483648, for one, is int.MaxValue plus
        // one, so GetInt gives the 7 it was handed.
        Assert.Equal((false, 7, "x"), (Preferences.Has("odd"), Preferences.GetInt("odd", 7), Preferences.GetText("odd", "x")));
        Preferences.Set("count", Preferences.GetInt("count") + 1);
        Assert.True(Preferences.Flush());
        // The odd value is written back letter for letter, though another key was changed and the
        // whole file replaced.
        Assert.Contains(odd, File.ReadAllText(FilePath));
        Preferences.Forget();
        Assert.Equal((4, "Zoë"), (Preferences.GetInt("count"), Preferences.GetText("name")));
        // Only setting the key itself replaces the odd value.
        Preferences.Set("odd", 1);
        Preferences.Flush();
        Preferences.Forget();
        Assert.Equal(1, Preferences.GetInt("odd"));
    }

    /// <summary>With the device's id in it, and the player's login.</summary>
    [Fact]
    public void WhatADamagedFileHeldIsTakenFromTheOneBefore()
    {
        using var host = new TestHost { ExpectsErrors = true };
        for (int i = 1; i <= 3; i++)
        {
            Preferences.Set("count", i);
            Preferences.Flush();
        }

        // After three writes the file holds 3 and the one before it 2. The damage comes twice
        // because the first rescue must not put the damaged text in the place of the good older
        // one; then the second would find nothing.
        foreach (int expected in new[] { 2, 2 })
        {
            File.WriteAllText(FilePath, "{ \"count\": 3");
            Preferences.Forget();
            Assert.Equal(expected, Preferences.GetInt("count"));
        }

        // Windows may be cut off between taking the old file away and putting the new one there.
        File.Delete(FilePath);
        Preferences.Forget();
        Assert.Equal(2, Preferences.GetInt("count"));
    }

    /// <summary>Another program holds it, for a moment or for good.</summary>
    [Fact]
    public void AFileThatCannotBeReadNowIsNeverReplaced()
    {
        using var host = new TestHost();
        Preferences.Set("count", 1);
        Preferences.Flush();
        Preferences.Forget();
        using (Hold())
        {
            // While the file is locked its values are unknown. If Set went on with an empty
            // memory, the next Flush would wipe out all that the file holds, so it throws as Load
            // does.
            Assert.Throws<IOException>(Preferences.Load);
            Assert.Throws<IOException>(() => Preferences.Set("count", 2));
            // The refused Set has left nothing to write, so Flush succeeds even while the file is
            // locked.
            Assert.True(Preferences.Flush());
        }

        var holder = Hold();
        // The lock goes after 150 milliseconds, so the read below succeeds only if it is tried
        // again for at least that long.
        using var letsGo = new Timer(_ => holder.Dispose(), null, 150, Timeout.Infinite);
        Assert.Equal(1, Preferences.GetInt("count"));

        static FileStream Hold() => new(FilePath, FileMode.Open, FileAccess.Read, FileShare.None);
    }

    [Fact]
    public void AFileThatIsHeldForAMomentIsWrittenAllTheSameAndAFullDiskIsNotWaitedFor()
    {
        using var host = new TestHost { ExpectsErrors = true };
        Preferences.Set("count", 1);
        Assert.True(Preferences.Flush());
        Preferences.Set("count", 2);
        // Flush writes to the .new file first, so holding that one is enough to stop it until the
        // timer lets go.
        var holder = new FileStream(FilePath + ".new", FileMode.Create, FileAccess.Write, FileShare.None);
        using var letsGo = new Timer(_ => holder.Dispose(), null, 150, Timeout.Infinite);
        Assert.True(Preferences.Flush());
        if (!OperatingSystem.IsLinux())
            return;

        Preferences.Set("count", 3);
        // Each write to /dev/full fails with "no space left". Waiting does not help there, unlike
        // with a lock, so Flush has to give up at once.
        File.CreateSymbolicLink(FilePath + ".new", "/dev/full");
        var waited = Stopwatch.StartNew();
        Assert.False(Preferences.Flush());
        Assert.InRange(waited.ElapsedMilliseconds, 0, 500);
        // The test does not take the link away, and yet the next Flush has to succeed.
        Assert.True(Preferences.Flush());
    }

    [Fact]
    public void OthersOnThisMachineCannotLookIntoWhatIsKept()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var host = new TestHost();
        string folder = Path.GetDirectoryName(Folders.Persistent)!;
        // The folder exists already, with mode 755, readable by all. Asking for Folders.Private
        // must tighten it to 700; setting the mode only when creating it would not be enough.
        File.SetUnixFileMode(Directory.CreateDirectory(Path.Combine(folder, "private")).FullName, (UnixFileMode)0b111_101_101);
        Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(Folders.Private));
    }

    [Fact]
    public void WhatACrashLeftHalfWrittenIsNeverRead()
    {
        using var host = new TestHost { ExpectsErrors = true };
        SafeFile.Write(FilePath, "{ \"count\": 1 }");
        // A write that broke off leaves half a text in .new. The value still has to come from the
        // whole file, without the error that damage would bring.
        File.WriteAllText(FilePath + ".new", "{ \"cou");
        Assert.Equal(1, Preferences.GetInt("count"));

        // A folder in the way: the disk takes nothing, and the old file stays whole.
        File.Delete(FilePath + ".new");
        Directory.CreateDirectory(FilePath + ".new");
        Preferences.Set("count", 2);
        Assert.False(Preferences.Flush());
        Assert.Equal("{ \"count\": 1 }", File.ReadAllText(FilePath));
        Directory.Delete(FilePath + ".new");
        // The failed Flush has not spoilt anything for good: once the folder is gone, the same
        // call succeeds without another Set.
        Assert.True(Preferences.Flush());
    }
}
