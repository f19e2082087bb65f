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
        stage.Root.Add<OfflineManager>().SetStepTransfer(OfflineManager.TransferStep.Complete);
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<DownloadManager>();
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("MenuTop", 9000, "[YES]", OfflineManager.TransferStep.DLAssetBundle)]
    [InlineData("MenuTop", 9000, "[NO]", OfflineManager.TransferStep.Complete)]
    [InlineData("MenuDataPopup", 9000, "[YES]", OfflineManager.TransferStep.DLAssetBundle)]
    [InlineData("MenuTop", 2020, null, OfflineManager.TransferStep.Complete)]
    [InlineData("MenuDataPopup", 2020, null, OfflineManager.TransferStep.Complete)]
    public void OnlyWhatCanBeFetchedAgainIsMended(string page, int serviceEnds, string? answer, OfflineManager.TransferStep expected)
    {
        var settings = OfflineSettings.instance.common;
        (settings.serverEndYear, settings.serverEndMonth, settings.serverEndDay) = (serviceEnds, 1, 1);
        stage.Open(stage.Main, "MenuTop", page);
        stage.Main.SendEvent("ToDataRepair");
        stage.Settle();
        Assert.Equal(answer is not null, stage.Manager.downloadContext!.hierarchy.count > 0);
        foreach (string? tap in new[] { answer, "[OK]" })
        {
            if (tap is not null)
                stage.Manager.downloadContext.SendEvent(tap);
            stage.Host.Step(30);
        }

        // The game has started anew if it was mended.
        Assert.Equal(expected, (OfflineManager.TransferStep)Preferences.GetInt(OfflineManager.KEY_OFFLINE_STEPTRANSFER));
    }
}
