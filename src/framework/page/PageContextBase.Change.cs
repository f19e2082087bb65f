using System;
using System.Collections;
using Engine;
using Quarn.Collections;
using static Quarn.PageEvent;

namespace Quarn;

/// <summary>What a page change decides, and where the game may step in.</summary>
public partial class PageContextBase
{
    private const string BackAll = "[BACK_ALL]";

    /// <summary>The changes that run or wait, in the order in which they were asked for.</summary>
    private readonly List<PageChange> coming = new();
    private bool isCancel;

    public bool isChanging { get; private set; }

    /// <summary>The event that the running change carries.</summary>
    public PageEvent? changingEvent { get; private set; }

    /// <summary>Where the running change leads in <see cref="hierarchy"/>; -1 for a new page.</summary>
    public int nextPageIndexInPageHierarchy { get; private set; } = -1;

    /// <summary>This context has covered the screen.</summary>
    public bool isFadeOut { get; private set; }

    // The decisions of the running change. Its hooks may read and change them.
    public bool needIgnoreSceneChange { get; set; }

    public bool needFadeOut { get; set; }

    public bool needFadeIn { get; set; }

    public bool needUIOpen { get; set; }

    public bool needClearHistory { get; set; }

    public bool needHistory { get; set; }

    public bool needClearMemory { get; set; }

    public bool needDestroyAllPage { get; set; }

    public bool needClearMemoryLight { get; set; }

    public bool needClearMemoryOnLow { get; set; }

    /// <summary>The context waits before its change goes on.</summary>
    protected internal virtual bool isWait => isContextBusy || isSystemContextActive;

    /// <summary>A dialog of the system holds up all other contexts.</summary>
    protected internal virtual bool isSystemContextActive =>
        PageSystemManager.isValid && IsHeldUpBy(PageSystemManager.instance.systemContext);

    /// <summary>
    /// Shows a page, returns to it when it is open, or goes back for a name such as "[BACK]"; an empty one does nothing. With a
    /// callback it waits until the context is empty; the callback gets the event that removes the page. The caller keeps its own
    /// hold on the event.
    /// </summary>
    public void Change([PageName] string? pageName, PageEvent? ev = null, Action<PageEvent>? on_complete = null)
    {
        if (!string.IsNullOrEmpty(pageName))
            PageSystemManager.instance.StartRoutine(DoChange(pageName, ev, on_complete));
    }

    /// <summary>Gives up the running change, as long as it has not left anything.</summary>
    public void Cancel() => isCancel = true;

    /// <summary>Whether a page is open, or will be without anyone asking again.</summary>
    public bool IsOpenOrComing(string pageName)
    {
        for (int i = coming.Count - 1; i >= 0; i--)
        {
            if (coming.datas[i].Name == pageName)
                return true;
            if (coming.datas[i].Name == BackAll)
                return false;
        }

        return hierarchy.GetIndex(pageName) >= 0;
    }

    /// <summary>
    /// How many steps a name leads back in the history, and in its place the page that it leads to. An empty one means that nothing
    /// is left.
    /// </summary>
    public int GetHistoryBack(ref string pageName, PageHierarchy.Data? now)
    {
        if (!IsSpecial(pageName))
            return 0;
        int steps = 1;
        if (now?.pageData is { noHistory: true } page && history.count > 0 && history.last != page.name)
            steps = 0;
        steps = pageName switch
        {
            BackAll => history.count,
            "[BACK_POINT]" => FindBackPoint() ?? steps,
            ['[', 'B', 'A', 'C', 'K', '_', >= '2' and <= '9' and var digit, _] => digit - '0',
            ['[', 'B', 'A', 'C', 'K', '_', _, _] => 1,
            _ => steps,
        };
        pageName = history.Get(history.count - steps - 1);
        return steps;
    }

    protected internal virtual void FadeOut()
    {
        if (isFadeOut)
            return;
        isFadeOut = true;
        UISystemManager.instance.FadeOut(false);
    }

    protected internal virtual void FadeIn()
    {
        if (!isFadeOut)
            return;
        isFadeOut = false;
        UISystemManager.instance.FadeIn();
    }

    protected internal virtual bool IsWaitFade() => UISystemManager.instance.isFadeAnimPlaying;

    protected internal virtual bool IsWait(PageBase page) => page.isBusy || isSystemContextActive;

    protected internal virtual bool IsWait(PageSceneBase? scene) => scene is not null && (scene.isBusy || isSystemContextActive);

    /// <summary>
    /// Whether the dialogs of a context come first. What lies in front of them does not wait: nobody could reach them before it is gone.
    /// </summary>
    protected bool IsHeldUpBy(PageContextBase? dialogs) =>
        dialogs is { isActive: true } && dialogs != this && !isPreferential && !(hierarchy.count > 0 && uiSortID > dialogs.uiSortID);

    /// <summary>Starts loading the page's templates into the entry's list, in their order.</summary>
    protected internal abstract void LoadPagePrefabs(PageHierarchy.Data data);

    protected internal abstract bool IsLoadingPagePrefabs(PageHierarchy.Data data);

    /// <summary>The page itself; none when it could not be loaded.</summary>
    protected internal abstract SceneObject? GetMainObject(PageHierarchy.Data data);

    protected internal abstract bool IsNetworkBusy();

    protected internal virtual bool IsLoadingBusy() => false;

    /// <summary>All is decided and nothing has happened. The change can still be altered or cancelled.</summary>
    protected internal virtual void OnBeforeChangeCancel(
        PageHierarchy.Data? nowPage, int nextPageIndex, PageData? nextPageData, PageSceneData? nextSceneData)
    {
    }

    /// <summary>From here on nothing stops the change.</summary>
    protected internal virtual void OnChangeStart()
    {
    }

    protected internal virtual void OnSceneChange(ref PageSceneBase? newScene)
    {
    }

    protected internal virtual void OnAfterFadeOut(bool isSceneChange, bool isFadeOutNow)
    {
    }

    /// <summary>A new entry was made; its page is not loaded yet.</summary>
    protected internal virtual void OnPageInitialize(PageHierarchy.Data newPage)
    {
    }

    protected internal virtual void OnBeforeClearMemory(
        bool isClearMemory, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data? newPage)
    {
    }

    /// <summary>Also when there was nothing to clear.</summary>
    protected internal virtual void OnAfterClearMemory(
        bool isClearMemory, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data? newPage)
    {
    }

    protected internal virtual void OnPageFinalize(PageHierarchy.Data page)
    {
    }

    protected internal virtual void OnPagePretreat(PageHierarchy.Data page)
    {
    }

    protected internal virtual void OnPageLeave(PageHierarchy.Data page)
    {
    }

    protected internal virtual void OnPageReturn(PageHierarchy.Data page)
    {
    }

    protected internal virtual void OnBeforeFadeIn(bool isSceneChange, bool isFadeOutNow)
    {
    }

    protected internal virtual void OnChangeEnd()
    {
    }

    private IEnumerator DoChange(string pageName, PageEvent? given, Action<PageEvent>? on_complete)
    {
        var ev = given;
        if (ev is null)
            ev = PageEvent.Get();
        else
            ev.IncRefCount();
        var change = new PageChange(this, pageName, ev, on_complete);
        coming.Add(change);
        try
        {
            while (isChanging || coming.Find(static next => next.CanStart) != change)
                yield return null;
            isChanging = true;
            changingEvent = ev;
            PageSystemManager.RefreshBlocker();

            // On its own, so that a fault in it does not leave the context changing for ever.
            var work = PageSystemManager.instance.StartRoutine(change.Run());
            yield return work;
            if (work.Error is not null)
                change.Abandon();
            EndChange(change);
        }
        finally
        {
            coming.Remove(change);
            PageEvent.Release(ref ev);
        }
    }

    private void EndChange(PageChange change)
    {
        changingEvent = null;
        isChanging = false;
        if (change.IsComplete)
            change.StartPage();
        if (hierarchy.count == 0)
            isPreferential = false;
        PageSystemManager.RefreshBlocker();
    }

    private void ResetDecisions(PageEvent ev)
    {
        isCancel = false;
        needIgnoreSceneChange = needFadeOut = needClearHistory = false;
        needClearMemory = needClearMemoryLight = needClearMemoryOnLow = false;
        needFadeIn = needHistory = true;
        needUIOpen = ev.GetChangeControlFlag(ChangeControlType.OpenUI, true);
        needDestroyAllPage = ev.GetChangeControlFlag(ChangeControlType.DestroyAllPage, false);
        isPreferential |= ev.GetChangeControlFlag(ChangeControlType.Preferential, false);
        nextPageIndexInPageHierarchy = -1;
    }

    private void TakeDecisions(PageData page, bool isSpecial)
    {
        needFadeOut = page.fadeOut;
        needFadeIn = !page.keepFadeOut;
        needClearHistory = page.clearHistory;
        needClearMemory = page.resetMemory;
        needClearMemoryLight = page.resetMemoryLight;
        needClearMemoryOnLow = page.resetMemoryOnLow;
        needHistory = !page.noHistory;
        needIgnoreSceneChange = !isSpecial && page is { entrance: true, popup: false, ignoreSceneChange: true };
    }

    private void TakeDecisions(PageEvent ev)
    {
        needClearHistory = ev.GetChangeControlFlag(ChangeControlType.ClearHistory, needClearHistory);
        needClearMemory = ev.GetChangeControlFlag(ChangeControlType.ResetMemory, needClearMemory);
        needFadeOut = ev.GetChangeControlFlag(ChangeControlType.FadeOut, needFadeOut);
        needFadeIn = !ev.GetChangeControlFlag(ChangeControlType.KeepFadeOut, !needFadeIn);
        needHistory = !ev.GetChangeControlFlag(ChangeControlType.NoHistory, !needHistory);
        needClearMemoryLight = ev.GetChangeControlFlag(ChangeControlType.ResetMemoryLight, needClearMemoryLight);
        needClearMemoryOnLow = ev.GetChangeControlFlag(ChangeControlType.ResetMemoryOnLow, needClearMemoryOnLow);
    }

    private int? FindBackPoint()
    {
        for (int i = history.count - 2; i >= 0; i--)
        {
            if (PageSystemManager.instance.sceneContainer.FindPage(history.Get(i)) is { backPoint: true })
                return history.count - 1 - i;
        }

        return null;
    }

    private PageSceneBase? CreatePageSceneInstance(PageEvent ev, PageSceneData? data)
    {
        if (data is null || TypeRegistry.TryCreate<PageSceneBase>(data.className) is not { } scene)
            return null;
        scene._Initialize(ev, data, this);
        scene.OnCreate();
        return scene;
    }

    /// <summary>The page of a template, or one made from the names that say what it may be.</summary>
    private static PageBase GetOrAddPageBaseComponent(SceneObject go, PageData data)
    {
        if (go.Get<PageBase>() is { } own)
            return own;
        foreach (string className in new[] { data.className, data.name, go.Name.Replace("(Clone)", "") })
        {
            if (TypeRegistry.TryCreate<PageBase>(className) is { } page)
                return (PageBase)go.Add(page);
        }

        return go.Add<PageBase>();
    }

    /// <summary>Whether the page keeps touches from all below it. Such pages lie in front of those of every context.</summary>
    private bool SetupSortID(PageHierarchy.Data data)
    {
        bool isModal = data.pageData!.popup != data.pageData.modalOrModeless;
        if (isModal && PageSystemManager.instance.GetModalSortID() is not -1 and var modal)
            data.uiSortID = modal;
        else if (!isModal && hierarchy.last is { } top)
            data.uiSortID = top.uiSortID;
        return isModal;
    }
}
