using Qel;
using Quarn;

namespace Paperlight;

/// <summary>What the game does when the engine starts and ends.</summary>
internal sealed class Startup : Engine.Startup
{
    public override void OnLoaded()
    {
        AssetLoadManager.appVersion = Device.AppVersion;
        AssetLoadManager.isSafeAddress = Address.IsSafe;
        AssetLoadManager.hasServer = static () => OnlineService.IsRunning;
        ProjectConfing.RuntimeInitializeOnLoad();
    }

    public override void OnFirstScene() => RichTextEx.Init();

    /// <summary>What outlives a reset ends here.</summary>
    public override void OnEnded()
    {
        TipsArea.OnClickTips = null;
        PlayerDataHooks.Clear();
        Main.Forget();
        DownloadManager.Forget();
    }
}
