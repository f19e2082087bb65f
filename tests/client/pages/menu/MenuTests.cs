/*
 * Checks whether the menu offers to repair data and when its tile list scrolls. The constructor
 * builds a stage and adds the settings and managers to its root before a test opens a page. Each
 * test then sends page events, lets the stage settle and reads the outcome from the stage.
 */
using System;
using Engine;
using Paperlight.Tests.Shell;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Menu;

/// <summary>What the menu can do to the game's data.</summary>
public sealed class MenuTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;

    public MenuTests()
    {
        stage = new PageStage(screens);
        stage.Root.Add<GlobalSettings>();
        stage.Root.Add<OfflineSettings>();
        stage.Root.Add<OfflineManager>();
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<DownloadManager>();
    }

    public void Dispose()
    {
        stage.Dispose();
        // These settings are static and would outlast the stage, so they are replaced for the next
        // test.
        NetworkSettings.Replace("");
    }

    [Theory]
    [InlineData("MenuTop", 9000, true)]
    [InlineData("MenuDataPopup", 9000, true)]
    [InlineData("MenuTop", 2020, false)]
    [InlineData("MenuDataPopup", 2020, false)]
    public void MendingIsOfferedOnlyWhereSomethingCouldBeFetched(string page, int serviceEnds, bool isAsked)
    {
        NetworkSettings.Replace($"login_server = http://127.0.0.1/login\nservice_end = {serviceEnds}-01-01");
        stage.Open(stage.Main, "MenuTop", page);
        stage.Main.SendEvent("ToDataRepair");
        stage.Settle();
        Assert.Equal(isAsked, stage.Manager.downloadContext!.hierarchy.count > 0);
    }

    /// <summary>Until then a finger that slips on a tile still presses it.</summary>
    [Theory]
    [InlineData(8, false)]
    [InlineData(9, true)]
    public void TheMenuScrollsOnceThereAreMoreTilesThanFit(int tiles, bool doesScroll)
    {
        stage.Open(stage.Main, "MenuTop");
        var entries = ((MenuTop)stage.Main.topPage!).scr_Entries;
        for (int i = entries.Content!.ChildCount; i < tiles; i++)
            EngineObject.Instantiate(entries.Content.GetChild(0).SceneObject, entries.Content);
        // Runs from the end, so index i - 1 stays valid while children go. Together with the loop
        // above it leaves exactly the wanted number of tiles.
        for (int i = entries.Content.ChildCount; i > tiles; i--)
            EngineObject.DestroyNow(entries.Content.GetChild(i - 1).SceneObject);
        // The tiles changed while the page was open, so the test leaves and returns before it
        // reads Enabled.
        foreach (string way in new[] { "ToDataPopup", "[BACK]" })
        {
            stage.Main.SendEvent(way);
            stage.Settle();
        }

        Assert.Equal(doesScroll, entries.Enabled);
    }
}
