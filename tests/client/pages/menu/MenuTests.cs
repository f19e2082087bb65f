using System;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Menu;

/// <summary>What the menu can do to the game's data.</summary>
public sealed class MenuTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly Stage stage;

    public MenuTests()
    {
        stage = new Stage(screens);
        stage.Root.Add<GlobalSettings>();
        stage.Root.Add<OfflineSettings>();
        stage.Root.Add<OfflineManager>();
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<DownloadManager>();
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("MenuTop", 9000, true)]
    [InlineData("MenuDataPopup", 9000, true)]
    [InlineData("MenuTop", 2020, false)]
    [InlineData("MenuDataPopup", 2020, false)]
    public void MendingIsOfferedOnlyWhereSomethingCouldBeFetched(string page, int serviceEnds, bool isAsked)
    {
        var settings = OfflineSettings.instance.common;
        (settings.serverEndYear, settings.serverEndMonth, settings.serverEndDay) = (serviceEnds, 1, 1);
        stage.Open(stage.Main, "MenuTop", page);
        stage.Main.SendEvent("ToDataRepair");
        stage.Settle();
        Assert.Equal(isAsked, stage.Manager.downloadContext!.hierarchy.count > 0);
    }
}
