using System;
using System.Collections.Frozen;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Owns the game's screens. Everything reaches pages and dialogs through it; it lives from the start of the game to its end or its
/// next restart.
/// </summary>
public partial class PageManager : PageSystemManager
{
    private const int ModalSortID = 13;

    /// <summary>Where the game's contexts lie. The data places any other one.</summary>
    private static readonly FrozenDictionary<string, int> sortIDs = new System.Collections.Generic.Dictionary<string, int>
    {
        ["Normal"] = 2,
        ["Global"] = 3,
        ["Header"] = 4,
        ["Skit"] = 10,
        ["Chat"] = 14,
        ["Auto"] = 15,
        ["Waiting"] = 17,
        ["System"] = 18,
        ["Download"] = 20,
        ["SystemTop"] = 22,
        ["LoadError"] = 23,
    }.ToFrozenDictionary();

    /// <summary>A dialog does not close when the player taps beside it. The dialog that is left clears it.</summary>
    public bool disableBlockerClose;

    /// <summary>The next change of scenes keeps its effects.</summary>
    public bool disableClearEffect;

    /// <summary>Null while <see cref="SceneSingleton{T}.isValid"/> is false.</summary>
    public static new PageManager instance => (PageManager)PageSystemManager.instance;

    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>The bottom menu's.</summary>
    public PageContext? globalContext => (PageContext?)GetContext("Global");

    /// <summary>The story player's.</summary>
    public PageContext? skitContext => (PageContext?)GetContext("Skit");

    public PageContext? autoContext => (PageContext?)GetContext("Auto");

    public PageContext? headerContext => (PageContext?)GetContext("Header");

    public PageContext? downloadContext => (PageContext?)GetContext("Download");

    /// <summary>For dialogs in front of everything.</summary>
    public PageContext? systemTopContext => (PageContext?)GetContext("SystemTop");

    /// <summary>For the question about a failed load. All others may wait for its answer, so it waits for nobody.</summary>
    public PageContext? loadErrorContext => (PageContext?)GetContext("LoadError");

    /// <summary>The indicator's. Whatever it covers may open pages and dialogs, so it waits for none of them.</summary>
    public PageContext? waitingContext => (PageContext?)GetContext("Waiting");

    public PageContext? chatContext => (PageContext?)GetContext("Chat");

    /// <summary>How many ask that the screen takes no touches until the next change.</summary>
    public int beforeChangeBlockerCount { get; private set; }

    /// <summary>What this version does otherwise.</summary>
    public PageSceneSettings.Setting? pagesceneSetting { get; private set; }

    /// <summary>A message of the network is open. It can be answered while everything else is blocked.</summary>
    public bool isNetworkMessage
    {
        get => GameScreens.Current.isNetworkMessage;
        set => GameScreens.Current.isNetworkMessage = value;
    }

    public CanvasItem blockerCanvas => blocker;

    public bool isBusyTotal => contexts.Any(static context => context.isBusyTotal);

    public bool isBlockingActive => blocker.isValid && blocker.sceneObject.ActiveInScene;

    public bool isQuitWithoutSystemContext => !isBusyTotal && !isSystemBlocking && !isAutoBlocking;

    /// <summary>Nothing is going on, no pop-up is open and no story plays.</summary>
    public bool isQuitTotal => isQuitWithoutSystemContext && !IsOpenPopup(false) && skitContext is not { hierarchy.count: > 0 };

    private static bool isSystemBlocking => UISystemManager.isValid && UISystemManager.instance.isSystemBlocking;

    /// <summary>To be called once, with the data of all screens and what this version changes about it.</summary>
    public void Initialize(PageSceneContainer container, PageSceneSettings.Setting? setting)
    {
        pagesceneSetting = setting;
        CommandData.resolveText = static text => StringContainer.instance == null ? text : StringContainer.instance.PageString(text);
        GameScreens.Current = new PageScreens(this);
        Initialize(container);
        KeepTemplates(loadErrorContext);
        KeepTemplates(waitingContext);
    }

    public Header? GetHeader() => headerContext?.FindPage<Header>();

    public GlobalMenu? GetGlobalMenu() => globalContext?.FindPage<GlobalMenu>();

    /// <summary>The page in front.</summary>
    public PageBase? GetTopPage(bool ignore_header)
    {
        using var loan = GetPages(out var pages);
        return pages.Find(page => page != null && !(ignore_header && page is Header));
    }

    /// <summary>A pop-up lies on a screen, the header or the menu, or a page plays by itself.</summary>
    public bool IsOpenPopup(bool is_skitin) =>
        IsPopup(mainContext) || IsPopup(globalContext) || IsPopup(headerContext)
        || (is_skitin && skitContext is { hierarchy.count: > 0 })
        || autoContext is { hierarchy.count: > 0 };

    public bool IsOpenSystemContext() => systemContext is { isActive: true } || systemTopContext is { isActive: true };

    /// <summary>Its pages can be answered whatever else goes on.</summary>
    public bool IsAlwaysHeard(PageContextBase? context) => IsSystemContext(context) || (context is not null && context == loadErrorContext);

    public bool IsSystemContext(PageContextBase? context) =>
        context is not null && (context == systemContext || context == systemTopContext);

    public bool isOpenMissionTop() =>
        mainContext is { } context
            && context.hierarchy.dataList.Any(static data => data.name.Contains("MissionTop", StringComparison.Ordinal));

    public bool IsOpenWebView() => systemContext?.hierarchy.last?.name == "SystemBrowser";

    /// <summary>Keeps touches away until the next change begins.</summary>
    public void IncBeforeChangeBlockerCount()
    {
        if (beforeChangeBlockerCount++ == 0)
            IncBlockerCount();
    }

    public void DecBeforeChangeBlockerCount()
    {
        if (beforeChangeBlockerCount > 0 && --beforeChangeBlockerCount == 0)
            DecBlockerCount();
    }

    public void ClearBeforeChangeBlocker()
    {
        if (beforeChangeBlockerCount > 0)
            DecBlockerCount();
        beforeChangeBlockerCount = 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        enableOnReceiveToMainContextTop = false;
    }

    protected override void OnDestroyed()
    {
        if (GameScreens.Current is PageScreens screens && screens.Belongs(this))
            GameScreens.Current = new GameScreens();
        Header.onCreate = null;
        base.OnDestroyed();
    }

    protected override int GetModalSortID() => ModalSortID;

    protected override bool IsLowMemoryDevice() => GlobalSettings.isValid && GlobalSettings.instance.IsLowMemoryDevice();

    protected override PageContextBase CreateContext(int id, PageSceneContainer.ContextData data) =>
        new PageContext { uiSortID = sortIDs.TryGetValue(data.name, out int sortID) ? sortID : -1 };

    /// <summary>A button of one context does not count while another one changes, lest two screens open at once.</summary>
    protected override bool IsIgnoreReceiveEvent(PageBase page, PageEvent ev)
    {
        var own = page.hierarchyData?.context;
        if (OutGameSettings.instance is not { safetySettings.isIgnoreReceiveEvent: true } || own == downloadContext || IsAlwaysHeard(own))
            return false;
        return contexts.Any(static (context, own) => context != own && context.isChanging, own)
            && ev.sender != null && ev.sender.Get<PageEvent.ISender>() is not null;
    }

    /// <summary>Pages that wait for nobody must not need a load that could fail or be held up.</summary>
    private void KeepTemplates(PageContext? context)
    {
        if (!AssetLoadManager.isValid)
            return;
        foreach (var scene in sceneContainer.scenes)
        {
            if (scene!.contextID != context?.id)
                continue;
            foreach (var page in scene.pages)
            {
                foreach (var template in page.prefabs)
                    loader.Load<SceneObject>(PageContext.GetTemplatePath(template.name), AssetLoadFlag.UseBundle);
            }
        }
    }

    private static bool IsPopup(PageContextBase? context) => context?.hierarchy.last?.pageData is { popup: true };
}
