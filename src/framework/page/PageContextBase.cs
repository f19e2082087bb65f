using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>
/// One stack of pages on canvases of its own, with the history that led there and the scene it is in. <see cref="Change"/> shows,
/// returns to and closes pages. The game says how pages are loaded and may step in at each turn of a change.
/// </summary>
public abstract partial class PageContextBase : PageEvent.IReceiver, IWork
{
    private int busyCount;

    /// <summary>Its place in the manager's list.</summary>
    public int id { get; internal set; }

    public string name { get; internal set; } = "";

    /// <summary>Where its canvases lie among the others; -1 leaves it to the data.</summary>
    public int uiSortID { get; set; } = -1;

    public PageHierarchy hierarchy { get; } = new();

    public PageHistory history { get; } = new();

    public PageSceneData? currentSceneData { get; private set; }

    public PageSceneData? prevSceneData { get; private set; }

    public PageSceneBase? currentScene { get; private set; }

    public PageSceneBase? prevScene { get; private set; }

    /// <summary>Told whenever the scene changes.</summary>
    public Action? onSceneChange { get; set; }

    /// <summary>Tells receivers whenever the scene changes, and does not keep them alive.</summary>
    public EventSender onSceneChangeWR { get; } = EventSender.Create();

    /// <summary>Waits for nobody else, be it a dialog or a load, until it holds no page.</summary>
    public bool isPreferential { get; private set; }

    public bool isContextBusy => busyCount > 0;

    public bool isPageOrSceneBusy
    {
        get
        {
            if (currentScene is { isBusy: true })
                return true;
            foreach (var data in hierarchy.dataList)
            {
                if (data.page != null && data.page.isBusy)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Its pages take no events.</summary>
    public bool isBusyTotal => isChanging || isContextBusy || isPageOrSceneBusy;

    public bool isEventPosting
    {
        get
        {
            foreach (var data in hierarchy.dataList)
            {
                if (data.page != null && data.page.isEventPosting)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Shows something, or is about to.</summary>
    public bool isActive => isChanging || hierarchy.count > 0;

    /// <summary>A dialog is open that keeps touches from all behind it, and can be answered.</summary>
    internal bool isAsking =>
        hierarchy.last is { canvasItem: { isOpen: true, blockerType: not UIOnScreen.BlockerType.None } }
        && !isBusyTotal && !isEventPosting && !isAutoEventPlaying;

    /// <summary>The page on top, unless it was destroyed.</summary>
    public PageBase? topPage => hierarchy.last?.page.Alive is { } page ? page : null;

    public void Busy()
    {
        busyCount++;
        PageSystemManager.RefreshBlocker();
    }

    public void Unbusy()
    {
        busyCount = int.Max(busyCount - 1, 0);
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>Hands an event to the page on top.</summary>
    public void OnReceive(PageEvent ev)
    {
        if (topPage is { } page)
            page.OnReceive(ev);
    }

    /// <summary>Has the page on top deal with an event at once. False when the context is busy.</summary>
    public bool SendEvent(string eventName, int eventID = 0)
    {
        if (isBusyTotal)
            return false;
        PageEvent.Send(this, null, eventName, eventID);
        return true;
    }

    /// <summary>Has the page on top deal with an event as soon as it can.</summary>
    public void PostEvent(string eventName, int eventID = 0)
    {
        if (topPage is { } page)
            page.PostEvent(eventName, eventID);
    }

    /// <summary>An open page by the name under which it was opened; the lowest of several.</summary>
    public PageBase? FindPage(string pageName) => Find(static (data, pageName) => data.name == pageName, pageName);

    public PageBase? FindPage(Int4 guid) => Find(static (data, guid) => data.pageData?.guid == guid, guid);

    public T? FindPage<T>() where T : PageBase => (T?)Find(static (data, _) => data.page is T, 0);

    /// <summary>A page is about to follow a transition. The target's name and context may be replaced.</summary>
    protected internal virtual void OnProcessTransitionEvent(
        PageEvent ev,
        PageSceneData? prevSceneData,
        PageData prevPageData,
        PageSceneData? nextSceneData,
        PageData? nextPageData,
        ref string nextPageName,
        ref int nextContextID)
    {
    }

    /// <summary>An open page's record goes back to its pool.</summary>
    protected internal virtual void OnReleaseHierarchyData(PageHierarchy.Data data)
    {
    }

    private PageBase? Find<T>(Func<PageHierarchy.Data, T, bool> isMeant, T wanted)
    {
        foreach (var data in hierarchy.dataList)
        {
            if (isMeant(data, wanted))
                return data.page;
        }

        return null;
    }
}
