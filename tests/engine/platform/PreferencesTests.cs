using System.IO;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class PreferencesTests
{
    private static string FilePath => Path.Combine(Folders.Private, "preferences.json");

    [Fact]
    public void ValuesReachTheDiskWhenTheWindowIsMinimisedAndOnQuitting()
    {
        using var host = new TestHost();
        Preferences.Set("count", 3);
        Preferences.Set("name", "Zoë \"x\"\n");
        Assert.False(File.Exists(FilePath));
        host.SetPaused(true);
        Preferences.Forget();
        Assert.Equal((3, "Zoë \"x\"\n", 7), (Preferences.GetInt("count"), Preferences.GetText("name"), Preferences.GetInt("other", 7)));
        Assert.Equal((0, ""), (Preferences.GetInt("name"), Preferences.GetText("count")));
    }

    [Theory]
    [InlineData("{ \"count\": 3")]
    [InlineData("[]")]
    [InlineData("{ \"count\": 1e99 }")]
    [InlineData("")]
    public void ADamagedFileIsNamedAndKeptBeside(string content)
    {
        using var host = new TestHost { ExpectsErrors = true };
        File.WriteAllText(FilePath, content);
        Assert.False(Preferences.Has("count"));
        Assert.Contains("preferences.json", Assert.Single(host.Errors));
        Preferences.Set("count", 4);
        Assert.True(Preferences.Flush());
        Preferences.Forget();
        Assert.Equal((4, content), (Preferences.GetInt("count"), File.ReadAllText(FilePath + ".damaged")));
    }

    [Fact]
    public void WhatACrashLeftHalfWrittenIsNeverRead()
    {
        using var host = new TestHost { ExpectsErrors = true };
        SafeFile.Write(FilePath, "{ \"count\": 1 }");
        File.WriteAllText(FilePath + ".new", "{ \"cou");
        Assert.Equal(1, Preferences.GetInt("count"));

        // A folder in the way: the disk takes nothing, and the old file stays whole.
        File.Delete(FilePath + ".new");
        Directory.CreateDirectory(FilePath + ".new");
        Preferences.Set("count", 2);
        Assert.False(Preferences.Flush());
        Assert.Equal("{ \"count\": 1 }", File.ReadAllText(FilePath));
        Directory.Delete(FilePath + ".new");
        Assert.True(Preferences.Flush());
    }
}
