/*
 * Drives the volume settings through taps on the loaded page and checks the values, the file they
 * are stored in and the slider callback. The constructor loads the options before it opens the
 * page, then switches to the Volume tab, whose rows the tests reach through Row. Row 0 changes
 * volumeBGM and row 1 changes volumeSE. The expected tuples rely on untouched volumes standing at
 * 8, 9 and 9 for BGM, SE and Voice.
 */
using System;
using System.IO;
using Engine;
using Paperlight.Tests.Shell;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Menu;

/// <summary>The player's settings, changed with the controls that are shipped.</summary>
public sealed class OptionTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;

    public OptionTests()
    {
        stage = new PageStage(screens);
        EngineObject.Instantiate(screens.Load<SceneObject>("xor/one/settings/global_settings"), stage.Root.Transform);
        Settings.LoadOption();
        stage.Open(stage.Main, "MenuTop", "Option");
        stage.Tap(Page.Find("Box/Body/Tabs/Volume")!);
    }

    private static GlobalSettings Settings => GlobalSettings.instance;

    /// <summary>
    /// Looked up anew on each use, because the top page changes as a test moves between pages.
    /// </summary>
    private Transform Page => stage.Main.topPage!.Transform;

    public void Dispose()
    {
        // The callback is static, so one left behind would still run in later tests.
        SliderEx.onValueChangedSent = null;
        stage.Dispose();
    }

    [Theory]
    [InlineData("its button")]
    [InlineData("a tap beside it")]
    [InlineData("the back key")]
    [InlineData("another screen")]
    [InlineData("the end of the game")]
    public void WhatWasSetIsSetAfterARestart(string way)
    {
        stage.Tap(Row(0).btn_MinButton.Transform);
        switch (way)
        {
            case "its button":
                stage.Tap(Page.Find("Box/Body/Close")!);
                break;
            case "a tap beside it":
                stage.TapBeside();
                break;
            case "the back key":
                stage.Host.Tap(Key.Escape);
                stage.Host.Step(2);
                stage.Settle();
                break;
            case "another screen":
                stage.Open(stage.Main, "MemoriesTop");
                break;
            case "the end of the game":
                // The page is not closed first, so the change has to be stored while the objects
                // are destroyed.
                EngineObject.DestroyNow(stage.Root);
                EngineObject.DestroyNow(stage.Manager.SceneObject);
                break;
        }

        // The old settings go before a new object loads the options, so the values compared below
        // come from storage and not from memory. BGM was tapped down to 0, while SE keeps its 9.
        EngineObject.DestroyNow(Settings);
        new SceneObject("next start").Add<GlobalSettings>().LoadOption();
        Assert.Equal((0, 9), (Settings.option.volumeBGM, Settings.option.volumeSE));
    }

    /// <summary>A folder in the way takes the place of a full disk.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatTheDiskWillNotTakeIsToldAndCanBeTriedAgain(bool ends)
    {
        stage.Host.ExpectsErrors = true;
        string obstacle = System.IO.Path.Combine(Folders.Private, "preferences.json.new");
        // A directory with this name keeps a file from being created at the same path, so saving
        // fails until it is deleted.
        Directory.CreateDirectory(obstacle);
        stage.Tap(Row(0).btn_MinButton.Transform);
        // No page is left to show an error here, so this case passes if the shutdown and two
        // further steps throw nothing.
        if (ends)
        {
            EngineObject.DestroyNow(stage.Root);
            EngineObject.DestroyNow(stage.Manager.SceneObject);
            stage.Host.Step(2);
            return;
        }

        stage.Tap(Page.Find("Box/Body/Close")!);
        stage.Settle();
        Assert.Equal(("MenuTop", "SaveError"), (PageStage.Names(stage.Main), PageStage.Names(stage.System)));
        Directory.Delete(obstacle);
        stage.System.SendEvent("[YES]");
        stage.Settle();
        Assert.Equal("", PageStage.Names(stage.System));
        Assert.Contains("\"Option_VolumeBGM\": 0", File.ReadAllText(System.IO.Path.Combine(Folders.Private, "preferences.json")),
            StringComparison.Ordinal);
    }

    [Fact]
    public void ASliderSoundsOnceForEachStepAtItsNewVolume()
    {
        string heard = "";
        SliderEx.onValueChangedSent = _ => heard += $"{Settings.option.volumeSE} ";
        var groove = Row(1).sld_Slider.Transform.Find("Groove/Room")!;
        stage.Tap(groove);
        stage.Tap(groove);
        // The first tap takes SE from 9 to 5 and the second lands on the same value, so the
        // callback runs once. It reads 5 and not 9, so the option has to be updated before the
        // callback is called.
        Assert.Equal("5 ", heard);
        Assert.Equal((8, 5, 5), (Settings.option.volumeBGM, Settings.option.volumeSE, Settings.option.volumeVoice));
    }

    [Fact]
    public void TheEndsOfAVolumeAndItsDefaultAreOneTapAway()
    {
        stage.Tap(Row(0).btn_MaxButton.Transform);
        Assert.Equal((10, 10f, true, false),
            (Settings.option.volumeBGM, Row(0).sld_Slider.Value, Row(0).btn_MinButton.Interactable, Row(0).btn_MaxButton.Interactable));
        stage.Tap(Row(0).btn_MinButton.Transform);
        Assert.Equal((0, 0f, false, true),
            (Settings.option.volumeBGM, Row(0).sld_Slider.Value, Row(0).btn_MinButton.Interactable, Row(0).btn_MaxButton.Interactable));
        // Set without the controls, so that Reset has a changed value to restore in a row that was
        // not tapped.
        Settings.option.volumeVoice = 1;
        stage.Tap(Page.Find("Box/Body/Reset")!);
        Assert.Equal((8, 9, 9), (Settings.option.volumeBGM, Settings.option.volumeSE, Settings.option.volumeVoice));
        Assert.Equal(8f, Row(0).sld_Slider.Value);
    }

    /// <summary>
    /// Matches by nowIndex, not by position in the list. An index without a row gives null, and the
    /// caller then fails when it reads the row's controls.
    /// </summary>
    private OptionSliderListItem Row(int index) =>
        (OptionSliderListItem)Page.Find("Box/Body/Volume")!.SceneObject.Get<DynamicList>()!.GetItemList()
            .Find(row => row.nowIndex == index)!;
}
