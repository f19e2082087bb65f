/*
 * Checks how GlobalSettings stores options, falls back to defaults, scales volumes, keeps the
 * screen awake and picks a server. Options go from SaveOption into Preferences, from there to a
 * file with Flush, and back through LoadOption, which also passes volumes on to the sound manager.
 * xUnit creates the class anew for each case, so every case starts with its own host and settings.
 */
using System;
using System.IO;
using System.Linq;
using System.Text.Json;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Settings;

public sealed class GlobalSettingsTests : IDisposable
{
    /// <summary>
    /// Field initializers run in textual order, so the host exists before the settings object is
    /// made.
    /// </summary>
    private readonly TestHost host = new();
    private readonly GlobalSettings settings = new SceneObject("settings").Add<GlobalSettings>();

    public void Dispose() => host.Dispose();

    /// <summary>The page that saves them says when, and hears whether the disk takes them.</summary>
    [Fact]
    public void AllOptionsReachTheDiskWithThePreferences()
    {
        var option = settings.option;
        (option.ingameQuality, option.ingameAutoModeType, option.ingameInheritAutoMode) = (1, AutoModeType.Only3D, true);
        (option.ingameInheritSpeedMode, option.ingameDirectionSkipType) = (true, InGameDirectionSkipType.Skip);
        (option.ingameCombinationAwakeningSkipMode, option.volumeBGM, option.volumeSE, option.volumeVoice) = (true, 3, 4, 5);
        (option.systemVoiceDownload, option.systemVoiceDelete, option.systemStoryImgDownload) = (2, false, 1);
        (option.systemStoryImgDelete, option.systemNoticeFreeQuestPoint) = (false, true);
        settings.SaveOption();
        Assert.True(Preferences.Flush());

        using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(Folders.Private, "preferences.json")));
        var saved = file.RootElement.EnumerateObject().Where(static entry => entry.Name.StartsWith("Option_", StringComparison.Ordinal));
        // Ties the number of stored keys to the table of kept options, so an entry that is not
        // written makes this fail.
        Assert.Equal(GlobalSettings.keptOptions.Length, saved.Count());

        // A fresh object makes LoadOption fill in everything from the preferences; otherwise the
        // saved object would be compared with itself.
        settings.option = new GlobalSettings.Option();
        settings.LoadOption();
        Assert.Equivalent(option, settings.option);
    }

    [Fact]
    public void WhatWasNeverSavedHasItsDefaultAndVolumesAreHeardAtOnce()
    {
        var sounds = new SceneObject("sounds").Add<SoundManagerEx>();
        settings.optionDefault.volumeSE = 8;
        settings.optionDefault.ingameQuality = 2;
        settings.optionDefaultInGameQualityOnLow = 1;
        // Stored as a number: 2 has to load as true. No other option is stored here, so the rest
        // come from the defaults.
        Preferences.Set("Option_SystemNoticeFreeQuestPoint", 2);

        // With the limit one below the machine's memory, the device does not count as low and the
        // ordinary default quality of 2 holds.
        settings.lowMemoryDeviceSizeAndroid = Machine.MemorySize - 1;
        settings.LoadOption();
        Assert.Equal(2, settings.option.ingameQuality);
        Assert.True(settings.option.systemVoiceDelete && settings.option.systemNoticeFreeQuestPoint);
        Assert.Equal(GlobalSettings.Option.ToVolume(8), sounds.GetVolume(SoundManagerBase.Type.SE2D), 4);

        // Memory equal to the limit does count as low, so quality drops to 1 and the cache limits
        // become 250 and 300.
        settings.lowMemoryDeviceSizeAndroid = Machine.MemorySize;
        settings.LoadOption();
        Assert.Equal((1, 250, 300),
            (settings.option.ingameQuality, settings.GetBundleCacheLimitCount(), settings.GetAssetCacheLimitCount()));
    }

    [Fact]
    public void StepsOfAVolumeSoundAlike()
    {
        float[] volumes = [.. Enumerable.Range(0, 11).Select(GlobalSettings.Option.ToVolume)];
        Assert.Equal((0f, 1f), (volumes[0], volumes[10]));
        // Neighbouring steps from 1 to 10 keep one ratio: if step 9 is r, step 8 is r squared.
        // Step 0 is silence and is left out, since a ratio to zero means nothing.
        Assert.All(Enumerable.Range(1, 9), step => Assert.Equal(volumes[10] / volumes[9], volumes[step + 1] / volumes[step], 3));
    }

    [Fact]
    public void TheScreenStaysOnWhileAnyoneAsks()
    {
        // With this switch off, a request by gacha alone, or by all, does not hold the screen.
        settings.sleepTimeOutNeverSleep_gacha = false;
        (bool Asks, GlobalSettings.SleepMask Who, bool StaysOn)[] steps =
        [
            (true, GlobalSettings.SleepMask.gacha, false),
            (true, GlobalSettings.SleepMask.all, false),
            (true, GlobalSettings.SleepMask.download, true),
            (true, GlobalSettings.SleepMask.movie, true),
            (false, GlobalSettings.SleepMask.download, true),
            (false, GlobalSettings.SleepMask.movie, false),
        ];
        // The rows build on each other, so their order matters: after download and movie have both
        // asked, releasing download changes nothing, and only releasing movie lets the screen
        // sleep.
        foreach (var step in steps)
        {
            settings.SetSleepTimeout(step.Asks, step.Who);
            Assert.Equal(step.StaysOn, Machine.KeepsAwake);
        }
    }

    /// <summary>
    /// A name that matches no entry, such as "third", falls back to serverInfo.
    /// </summary>
    [Theory]
    [InlineData("second", "second")]
    [InlineData("third", "otherwise")]
    [InlineData("", "otherwise")]
    public void TheNamedServerIsUsed(string name, string used)
    {
        settings.serverInfo.phpPath = "otherwise";
        settings.serverInfos = [new() { name = "first", phpPath = "first" }, new() { name = "second", phpPath = "second" }];
        settings.defaultServerName = name;
        Assert.Equal(used, settings.CurrentServerInfo().phpPath);
    }
}
