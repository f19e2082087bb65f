using System.Collections;
using Engine;

namespace Quarn;

/// <summary>
/// Watches over the pages of a scene while a context is in it: it sees each event before they do. The steps that return a routine
/// are waited for by the page change.
/// </summary>
[Authored]
public abstract class PageSceneBase : IWork
{
    private RefCountPoolableObject<PageEvent>.Var held;

    internal int busyCount { get; private set; }

    public PageSceneData pageSceneData { get; private set; } = null!;

    public PageContextBase context { get; private set; } = null!;

    /// <summary>The event that led here.</summary>
    public PageEvent? initEvent => held.obj;

    public bool isBusy => busyCount > 0;

    public void Busy() => SetBusy(busyCount + 1);

    public void Unbusy()
    {
        if (busyCount > 0)
            SetBusy(busyCount - 1);
    }

    /// <summary>Gives up the page change that is running, as long as it has not left anything.</summary>
    public void CancelTransition() => context.Cancel();

    public void _Initialize(PageEvent ev, PageSceneData sceneData, PageContextBase owner)
    {
        held.obj = ev;
        pageSceneData = sceneData;
        context = owner;
    }

    public void _Finalize()
    {
        SetBusy(0);
        held.Release();
    }

    protected internal virtual void OnCreate()
    {
    }

    protected internal virtual void OnDelete()
    {
    }

    /// <summary>About to be left, which can still be cancelled.</summary>
    protected internal virtual IEnumerator? OnQueryFinal(PageEvent ev) => null;

    /// <summary>Will be next; the old pages are still there.</summary>
    protected internal virtual IEnumerator? OnPretreat(PageEvent ev) => null;

    /// <summary>The old pages are gone.</summary>
    protected internal virtual IEnumerator? OnInitialize(PageEvent ev) => null;

    /// <summary>Its first page is ready and about to be seen.</summary>
    protected internal virtual IEnumerator? OnStartScene(PageEvent ev) => null;

    /// <summary>Is being left; its pages have closed.</summary>
    protected internal virtual IEnumerator? OnPostProcess(PageEvent ev) => null;

    /// <summary>Its pages are gone.</summary>
    protected internal virtual IEnumerator? OnFinalize(PageEvent ev) => null;

    /// <summary>True keeps the event from the pages.</summary>
    protected internal virtual bool OnEvent(PageEvent ev) => false;

    /// <summary>No page wanted the event; its transition comes next.</summary>
    protected internal virtual void OnQuery(PageEvent ev)
    {
    }

    /// <summary>Takes back what a failed step has left busy.</summary>
    internal void SettleBusy(int count) => SetBusy(int.Min(busyCount, count));

    private void SetBusy(int count)
    {
        busyCount = count;
        PageSystemManager.RefreshBlocker();
    }
}
