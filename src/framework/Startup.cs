using Engine;

namespace Quarn;

/// <summary>What the framework does when the program starts.</summary>
internal sealed class Startup : Engine.Startup
{
    public override void OnLoaded()
    {
        TweenEvent.Initialize();
        NativeStandIns.Allow(QrnWebView.PluginName, static () => new BrowserStandIn());
    }
}
