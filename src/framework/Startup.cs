using Engine;

namespace Quarn;

/// <summary>What the framework does when the engine starts and ends.</summary>
internal sealed class Startup : Engine.Startup
{
    public override void OnLoaded()
    {
        TweenEvent.Initialize();
        NativeStandIns.Allow(QrnWebView.PluginName, static () => new BrowserStandIn());
    }

    public override void OnEnded()
    {
        ObjectPoolBase.DeleteAllPools();
        SceneObjectPoolBase.DeleteAllPools();
        TimeScale.Clear();
        CommandData.resolveText = null;
        SoundManagerBase.controller = null;
        UISystemManager.isEnableSystemBlockerInquiry = null;
        UIUtility.getSafeAreaFunc = null;
        UIUtility.onStateTransition = null;
        ToggleEx.onPointerClick = null;
        SliderEx.onValueChangedSent = null;
        TextEx.onRichTextProcess = null;
        TextEx.parseRichText = null;
        FontInfo.current = null;
        DragArea.defaultDragObjParent = null;
    }
}
