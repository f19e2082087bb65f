using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>
/// The root of every screen and dialog. The page change calls the steps of its life and waits for the routines that they return,
/// then for as long as the page is busy. A busy page takes no events.
/// </summary>
public partial class PageBase : QuarnSceneBase, PageEvent.IReceiver, IWork
{
    private RefCountPoolableObject<PageEvent>.Var initHeld;
    private RefCountPoolableObject<PageEvent>.Var processingHeld;
    private RefCountPoolableObject<PageEvent>.Var lastHeld;
    private Action? unbusy;
    private Action<PageEvent>? onComplete;

    /// <summary>Its place in the context; none before it is set up and after it was removed.</summary>
    public PageHierarchy.Data? hierarchyData { get; private set; }

    /// <summary>The page may wait for the network.</summary>
    public bool isWaitByNetwork { get; set; }

    /// <summary>The canvas's order when the page was set up, by which the manager lists it.</summary>
    public int sortingOrder { get; private set; }

    /// <summary>The event with which the page was opened.</summary>
    public PageEvent? initEvent => initHeld.obj;

    /// <summary>The event that is being dealt with.</summary>
    public PageEvent? processingEvent => processingHeld.obj;

    public PageEvent? lastEvent => lastHeld.obj;

    public bool isBusy => busyCount > 0;

    internal int busyCount { get; private set; }

    /// <summary>Not busy, and its context is not changing.</summary>
    public bool isQuiet => busyCount == 0 && hierarchyData?.context is not { isChanging: true };

    /// <summary><see cref="Unbusy"/> as a callback.</summary>
    public Action _Unbusy => unbusy ??= Unbusy;

    public virtual void Busy()
    {
        busyCount++;
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>The last one lets the event go on that waited for it.</summary>
    public virtual void Unbusy()
    {
        if (busyCount == 0)
            return;
        busyCount--;
        PageSystemManager.RefreshBlocker();
        if (busyCount == 0)
            ResumeEvent();
    }

    /// <summary>Gives up the page change that is running, as long as it has not left anything.</summary>
    public void CancelTransition() => hierarchyData?.context?.Cancel();

    /// <summary>Called by the page change once the page lies on its canvas.</summary>
    public void _Initialize(PageHierarchy.Data data, PageEvent ev, Action<PageEvent>? on_complete)
    {
        sortingOrder = data.canvasItem.canvas.SortingOrder;
        PageSystemManager.instance.AddPage(this, sortingOrder);
        hierarchyData = data;
        initHeld.obj = ev;
        onComplete = on_complete;
        isWaitByNetwork = true;
        _Initialize();
        SetupTextComponents(SceneObject);
    }

    /// <summary>Called by the page change as it removes the page: tells its opener, once.</summary>
    public void _Finalize(PageEvent ev)
    {
        ev.inheritData ??= initEvent?.inheritData;
        var callback = onComplete;
        onComplete = null;
        callback?.Invoke(ev);
    }

    public void StartPage() => ProcessTransitionEvent();

    /// <summary>From here on the page belongs to no context. Its place may serve another page at once.</summary>
    internal void Detach() => hierarchyData = null;

    /// <summary>Takes back what a failed step has left busy.</summary>
    internal void SettleBusy(int count)
    {
        busyCount = int.Min(busyCount, count);
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>The page is set up. Its strings are not shown yet.</summary>
    protected virtual void _Initialize()
    {
    }

    /// <summary>About to be removed, which can still be cancelled.</summary>
    protected internal virtual IEnumerator? OnQueryFinal(PageEvent ev) => null;

    /// <summary>Set up, while the page before it is still there.</summary>
    protected internal virtual IEnumerator? OnPretreat(PageEvent ev) => null;

    /// <summary>The page before it has been left and everything is loaded.</summary>
    protected internal virtual IEnumerator? OnInitialize(PageEvent ev) => null;

    /// <summary>About to be removed, and the screen has faded out if it does.</summary>
    protected internal virtual IEnumerator? OnPostProcess(PageEvent ev) => null;

    /// <summary>Removed next.</summary>
    protected internal virtual IEnumerator? OnFinalize(PageEvent ev) => null;

    /// <summary>A new page comes above this one or in its place.</summary>
    protected internal virtual IEnumerator? OnLeave(PageEvent ev) => null;

    /// <summary>The context goes back to this page, or past it.</summary>
    protected internal virtual IEnumerator? OnReturn(PageEvent ev) => null;

    /// <summary>Open and about to be seen, also after a return.</summary>
    protected internal virtual IEnumerator? OnBeforeFadeIn(PageEvent ev) => null;

    /// <summary>The change has ended.</summary>
    protected internal virtual void OnPageStart()
    {
    }

    /// <summary>True when the event is dealt with. Otherwise its transition is followed.</summary>
    protected internal virtual bool OnEvent(PageEvent ev) => false;

    /// <summary>The event's transition comes next.</summary>
    protected internal virtual void OnQuery(PageEvent ev)
    {
    }

    /// <summary>Something was announced to all pages by its bits.</summary>
    protected internal virtual void OnNotify(ulong flags)
    {
    }

    /// <summary>One of several events that play by themselves comes next. Without a name it is left out.</summary>
    protected internal virtual void OnQueryAuto(PageEvent ev, AutoEventData[] datas, int index)
    {
    }

    protected override void OnDestroyed()
    {
        DropPostedEvents();
        eventState = EventState.None;
        busyCount = 0;
        initHeld.Release();
        processingHeld.Release();
        lastHeld.Release();
        if (!PageSystemManager.isValid)
            return;
        PageSystemManager.instance.RemovePage(this, sortingOrder);
        PageSystemManager.instance.UpdateBlocker();
    }

    /// <summary>One of several events that play by themselves.</summary>
    public struct AutoEventData
    {
        public string eventName;
        public int eventID;
        public object? data;
    }
}
