using System.Collections;
using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// The one owner of all pages: it makes the contexts, knows every open page, keeps touches off while something changes, and passes
/// on what no page caught. The game derives its own manager from it.
/// </summary>
public abstract partial class PageSystemManager : SceneSingleton<PageSystemManager>, PageEvent.IReceiver
{
    public const string LogTag = "Page";

    /// <summary>The ways back that a transition can lead, by the numbers that stand for them.</summary>
    public static readonly string[] specialNames =
    [
        "", "[BACK]", "[BACK_2]", "[BACK_3]", "[BACK_4]", "[BACK_5]", "[BACK_6]", "[BACK_7]", "[BACK_8]", "[BACK_9]", "[BACK_ALL]",
        "[BACK_POINT]",
    ];

    /// <summary>What nobody caught goes to the top page of the main context.</summary>
    public static bool enableOnReceiveToMainContextTop { get; set; } = true;

    /// <summary>Or else to the page in front.</summary>
    public static bool enableOnReceiveToTop { get; set; } = true;

    public PageSceneContainer sceneContainer { get; private set; } = null!;

    /// <summary>In the order of the data, which gives them their ids.</summary>
    public List<PageContextBase> contexts { get; } = new();

    public PageContextBase? mainContext { get; protected set; }

    public PageContextBase? systemContext { get; protected set; }

    /// <summary>Bits that all pages are to be told of once the system is quiet.</summary>
    public ulong notifyFlags { get; private set; }

    public bool isChanging => contexts.Any(static context => context.isChanging);

    /// <summary>The main context shows a page and nothing is going on.</summary>
    public static bool isStable =>
        UISystemManager.isValid && isValid && instance.sceneContainer != null && instance.mainContext is { isActive: true }
            && instance.isQuiet;

    /// <summary>No context changes or is busy, no system dialog is open, and touches are let through.</summary>
    public virtual bool isQuiet =>
        !contexts.Any(static (context, system) => context.isBusyTotal || (context == system && context.isActive), systemContext)
        && !(UISystemManager.isValid && UISystemManager.instance.isSystemBlocking)
        && !isAutoBlocking;

    /// <summary>The pages by the order of their canvases, the rearmost first.</summary>
    protected IntKeyDictionary<PageBase> sortedPages { get; } = new();

    /// <summary>The name that a transition's number stands for, and the page and scene when it is one.</summary>
    public static string GUIDToName(Int4 guid, out PageSceneData? sceneData, out PageData? pageData)
    {
        sceneData = null;
        pageData = null;
        if (guid is { y: 0, z: 0, w: 0 } && (uint)guid.x < (uint)specialNames.Length)
            return specialNames[guid.x];
        pageData = isValid ? instance.sceneContainer.FindPage(guid, out sceneData) : null;
        return pageData?.name ?? "";
    }

    public static string GUIDToName(Int4 guid) => GUIDToName(guid, out _, out _);

    /// <summary>To be called once, with the data of all screens.</summary>
    public virtual void Initialize(PageSceneContainer container)
    {
        sceneContainer = container;
        CreateContexts();
        mainContext ??= contexts.Front;
        systemContext ??= contexts.Back;
        CreateBlocker();
    }

    public PageContextBase? GetContext(int index) => (uint)index < (uint)contexts.Count ? contexts.datas[index] : null;

    public PageContextBase? GetContext(string name) => contexts.Find(static (context, name) => context.name == name, name);

    public int GetContextID(string name) => GetContext(name)?.id ?? -1;

    /// <summary>Has every page told of these bits, once and together, as soon as the system is quiet.</summary>
    public void SetNotifyFlags(ulong flags) => notifyFlags |= flags;

    internal void AddPage(PageBase page, int sortingOrder) => sortedPages.AddMulti(sortingOrder, page);

    internal void RemovePage(PageBase page, int sortingOrder)
    {
        if (!sortedPages.GetMultiIndexes(sortingOrder, out int first, out int last))
            return;
        for (int i = last; i >= first; i--)
        {
            if (ReferenceEquals(sortedPages.list.datas[i].value, page))
                sortedPages.list.RemoveAt(i);
        }
    }

    /// <summary>Makes the context for an entry of the data.</summary>
    protected abstract PageContextBase CreateContext(int id, PageSceneContainer.ContextData data);

    protected virtual void CreateContexts()
    {
        for (int id = 0; id < sceneContainer.contexts.Length; id++)
        {
            var data = sceneContainer.contexts[id];
            var context = CreateContext(id, data);
            context.id = id;
            context.name = data.name;
            if (context.uiSortID == -1)
                context.uiSortID = data.uiSortID;
            contexts.Add(context);
        }
    }

    /// <summary>Where modal pages of every context lie; -1 leaves them in their own place.</summary>
    protected internal virtual int GetModalSortID() => contexts.Count > 1 ? contexts.datas[contexts.Count - 2].uiSortID : -1;

    protected virtual int GetBlockerSortID() => systemContext?.uiSortID ?? 31;

    /// <summary>Whether the game wants a page to miss an event.</summary>
    protected internal virtual bool IsIgnoreReceiveEvent(PageBase page, PageEvent ev) => false;

    protected internal virtual bool IsLowMemoryDevice() => false;

    /// <summary>Lets go of what nothing uses, in passing.</summary>
    protected internal virtual IEnumerator? DoClearMemoryLight(bool clear_asset_cache, Action? cb_complete) => null;

    /// <summary>The back key went down.</summary>
    protected virtual void OnBackKey()
    {
        if (!isQuiet)
            return;
        for (int i = contexts.Count - 1; i >= 0; i--)
            contexts.datas[i].SendEvent("BACK_KEY");
    }

    /// <summary>Enter or Space went down, and was not meant for a text that is being written.</summary>
    protected virtual void OnMainKey()
    {
    }

    protected override void OnFrame()
    {
        if (notifyFlags != 0 && isQuiet)
            Notify();
        if (Input.WentDown(Key.Escape))
            OnBackKey();
        if (EventSystem.Current is { } system && system.IsMainKeyDown())
            OnMainKey();
    }

    private void Notify()
    {
        ulong flags = notifyFlags;
        notifyFlags = 0;
        using var loan = GetPages(out var pages);
        foreach (var page in pages)
        {
            if (page != null)
                page.OnNotify(flags);
        }
    }
}
