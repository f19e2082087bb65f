/*
 * Carries out one page change for PageContextBase as a coroutine, from the choice of the target
 * until the page is seen. DoChange lets one change of a context run at a time and starts Run as a
 * routine of its own; it calls Abandon after a fault, and StartPage follows only if Run came to
 * its end. Decide fills the fields that the later steps read. The change itself leaves pages,
 * scene and history alone until AskToLeave is over, so a cancelled one has nothing to undo. Hooks
 * go through Guard, Start and Step, which keep their faults from ending Run.
 */
using System;
using System.Collections;
using Engine;
using static Quarn.PageEvent;

namespace Quarn;

public partial class PageContextBase
{
    /// <summary>
    /// One change, step by step: decide, ask those who would go, leave them, bring in the new page, show it. A hook that throws is
    /// passed over, so that the change comes to its end in any case.
    /// </summary>
    private sealed class PageChange(PageContextBase context, string name, PageEvent ev, Action<PageEvent>? onComplete)
    {
        /// <summary>
        /// Higher than any index, so that loops down to removeFrom end at once and "count &gt;
        /// removeFrom" is false.
        /// </summary>
        private const int RemovesNone = int.MaxValue;

        private readonly PageHierarchy hierarchy = context.hierarchy;
        /// <summary>
        /// Starts as the name asked for. Decide replaces a name such as "[BACK]" by the page it
        /// leads to, or by an empty one when nothing is left; Name keeps the request, which
        /// IsOpenOrComing compares.
        /// </summary>
        private string target = name;
        /// <summary>
        /// The top page when the change began. Becomes null once its entry is removed, so that
        /// LeavePreviousPage does not touch an entry that has gone back to the pool.
        /// </summary>
        private PageHierarchy.Data? prev;
        /// <summary>
        /// The page to be shown: a new entry from MakeEntry on, or the one returned to. A new entry
        /// is not in the hierarchy before EnterNewPage ends.
        /// </summary>
        private PageHierarchy.Data? next;
        private PageData? newPage;
        private PageSceneData? sceneOfNewPage;
        private PageSceneData? newSceneData;
        private PageSceneBase? newScene;
        private int targetIndex = -1;
        /// <summary>
        /// Pages from this index up to the top are removed. It is fixed in Decide, and only
        /// ApplySceneChange may still take it back.
        /// </summary>
        private int removeFrom = RemovesNone;
        private int back;
        private bool isSceneChange;

        /// <summary>The page or the way back that was asked for.</summary>
        internal string Name { get; } = name;

        /// <summary>Whoever wants to hear of its end waits until the context is empty, and lets others go first.</summary>
        internal bool CanStart => !IsComplete && (onComplete is null || hierarchy.count == 0);

        /// <summary>Neither given up nor broken off.</summary>
        internal bool IsComplete { get; private set; }

        /// <summary>
        /// False for a new page and also when nothing is left, as both keep -1.
        /// </summary>
        private bool IsReturn => targetIndex >= 0;

        /// <summary>
        /// Asks for the state of the whole screen. context.isFadeOut only tells whether this
        /// context has covered it.
        /// </summary>
        private static bool IsFadeOutNow => UISystemManager.instance.isFadeOut;

        /// <summary>
        /// The order matters: old pages and their scene go before memory is cleared, and the new
        /// page is loaded only after that. The page before a new one, if it stays, is left only
        /// when the new one has been set up.
        /// </summary>
        internal IEnumerator Run()
        {
            if (!Decide())
                yield break;
            yield return AskToLeave();
            // The last look at isCancel; a later Cancel has no effect. IsComplete stays false, so
            // EndChange starts no page.
            if (context.isCancel)
                yield break;
            ApplySceneChange();
            yield return PrepareScene();
            yield return CloseOldPages();
            yield return ReturnToTarget();
            yield return RemoveOldPages();
            yield return LeaveOldScene();
            yield return EnterNewScene();
            yield return MakeEntry();
            yield return ClearMemory();
            if (next is not null)
                yield return EnterNewPage();
            else
                next = hierarchy.Get(targetIndex);
            // On a return the pages above are gone by now, so targetIndex is the top. When nothing
            // is left there is no page, and Show does only the part for scene and fade.
            yield return Show();
            IsComplete = true;
        }

        internal void StartPage()
        {
            // Runs after isChanging was reset, so a page may ask for its next change from here. It
            // may also be gone already. Each call has its own Guard, so that a fault in
            // OnPageStart does not keep the page's events from starting.
            if (next?.page.Alive is not { } page)
                return;
            Guard(page.OnPageStart);
            Guard(page.StartPage);
        }

        /// <summary>After a fault nothing stays covered, and a page that did not get far enough goes again.</summary>
        internal void Abandon()
        {
            // Only an entry that never reached the hierarchy goes again; a page returned to is in
            // it and stays.
            if (next is not null && hierarchy.dataList.IndexOf(next) < 0)
            {
                // Without a page nobody has taken over the callback, so it is called here.
                // Otherwise Remove calls it through the page's _Finalize, and it is not called
                // twice.
                if (next.page == null)
                    Guard(() => onComplete?.Invoke(ev));
                Remove(next);
            }

            context.FadeIn();
        }

        /// <summary>False when there is nothing to do.</summary>
        private bool Decide()
        {
            context.ResetDecisions(ev);
            prev = hierarchy.last;
            bool isSpecial = IsSpecial(target);
            // Must come before the look-ups, as it rewrites target. With the history A, B, C,
            // "[BACK]" usually gives back = 1 and target = B.
            back = context.GetHistoryBack(ref target, prev);
            // When all pages go, an open page of that name is no target to return to: targetIndex
            // stays -1 and the page is made anew, even if it is the top one.
            if (!context.needDestroyAllPage)
            {
                if (prev?.name == target)
                    return false;
                targetIndex = hierarchy.GetIndex(target);
            }

            if (!IsReturn && target.Length > 0)
            {
                newPage = PageSystemManager.instance.sceneContainer.FindPage(target, out sceneOfNewPage);
                if (newPage is null)
                {
                    Log.Error($"PageData[ {target} ] is not found");
                    return false;
                }

                context.TakeDecisions(newPage, isSpecial);
                context.needIgnoreSceneChange = ev.GetChangeControlFlag(ChangeControlType.IgnoreSceneChange, context.needIgnoreSceneChange);
                // The first page always brings its scene. Later a popup never does, and another
                // page only if its scene differs and is not to be ignored.
                isSceneChange = prev is null || (!newPage.popup && !context.needIgnoreSceneChange && IsOtherScene(prev));
            }
            else if (prev is not null)
            {
                // Going back makes no new page, so the one being left says whether to fade. The
                // scene goes only when no page is left; newSceneData is then null and none
                // follows.
                context.needFadeOut = prev.pageData!.fadeOut;
                isSceneChange = target.Length == 0;
            }

            // The event has the last word over the page's data, so this comes after both branches.
            // Hooks may still alter the result.
            context.TakeDecisions(ev);
            if (isSceneChange)
                newSceneData = sceneOfNewPage;
            removeFrom = GetRemoveFrom();
            // Its effect is already in isSceneChange. From here on true means that a hook asked
            // for it, which ApplySceneChange looks for.
            context.needIgnoreSceneChange = false;
            context.nextPageIndexInPageHierarchy = targetIndex;
            Guard(() => context.OnBeforeChangeCancel(prev, targetIndex, newPage, newSceneData));
            return true;
        }

        private bool IsOtherScene(PageHierarchy.Data page)
        {
            // Pages that both have no scene count as being in the same one, as null equals null.
            PageSystemManager.instance.sceneContainer.FindPage(page.pageData!.name, out var scene);
            return scene != sceneOfNewPage;
        }

        /// <summary>The lowest page that goes.</summary>
        private int GetRemoveFrom()
        {
            // The first fitting case wins. With four open pages, a return to index 1 gives 2, so
            // pages 3 and 2 go; a new page over an alwaysDestroy one gives 3, so only the top
            // goes.
            if (context.needDestroyAllPage || target.Length == 0 || (isSceneChange && hierarchy.count > 0 && newPage is { popup: false }))
                return 0;
            if (IsReturn)
                return targetIndex + 1;
            return prev?.pageData is { alwaysDestroy: true } ? hierarchy.count - 1 : RemovesNone;
        }

        private IEnumerator AskToLeave()
        {
            yield return WaitForContext();
            // From the top down. Once a hook has cancelled, those below and the scene are not
            // asked.
            for (int i = hierarchy.count - 1; i >= removeFrom && !context.isCancel; i--)
                yield return Step(hierarchy.Get(i), static (page, ev) => page.OnQueryFinal(ev));
            if (isSceneChange && !context.isCancel)
                yield return Step(context.currentScene, static (scene, ev) => scene.OnQueryFinal(ev));
        }

        private void ApplySceneChange()
        {
            if (!isSceneChange)
                return;
            // A hook wants to keep the scene, and with it the pages that would all have gone. The
            // new page then comes above them, as if no scene change had been decided.
            if (context.needIgnoreSceneChange && removeFrom == 0)
            {
                newSceneData = null;
                isSceneChange = false;
                removeFrom = RemovesNone;
                context.needIgnoreSceneChange = false;
                return;
            }

            context.prevSceneData = context.currentSceneData;
            context.currentSceneData = newSceneData;
        }

        private IEnumerator PrepareScene()
        {
            // Not before now, because a cancelled change must leave the history as it was. For an
            // ordinary page name back is 0.
            context.history.ApplyBack(back);
            Guard(context.OnChangeStart);
            yield return WaitForContext();
            if (isSceneChange)
            {
                // With no scene data, or when making the scene fails, newScene stays null and its
                // steps are passed over. OnSceneChange may still put another in its place.
                Guard(() => newScene = context.CreatePageSceneInstance(ev, newSceneData));
                Guard(() => context.OnSceneChange(ref newScene));
            }

            yield return WaitForContext();
            yield return Step(newScene, static (scene, ev) => scene.OnPretreat(ev));
            // The cover must be complete before pages are closed and the scene goes, or the player
            // would see it.
            if (context.needFadeOut)
            {
                context.FadeOut();
                while (context.IsWaitFade())
                    yield return null;
            }

            if (isSceneChange)
            {
                Guard(() => context.onSceneChange?.Invoke());
                context.onSceneChangeWR.Invoke();
                UISystemManager.instance.rendererList.Cleanup();
            }

            Guard(() => context.OnAfterFadeOut(isSceneChange, IsFadeOutNow));
            yield return WaitForContext();
        }

        private IEnumerator CloseOldPages()
        {
            // Only closes them. They stay in the hierarchy until RemoveOldPages, so the hooks in
            // between still find them.
            for (int i = hierarchy.count - 1; i >= removeFrom; i--)
            {
                var data = hierarchy.Get(i)!;
                yield return Step(data, static (page, ev) => page.OnPostProcess(ev));
                if (data.canvasItem.isOpen)
                    data.canvasItem.CloseUI(false, null, !IsReturn);
            }

            if (hierarchy.count > removeFrom)
                yield return WaitForCanvases();
            if (isSceneChange)
                yield return Step(context.currentScene, static (scene, ev) => scene.OnPostProcess(ev));
        }

        private IEnumerator ReturnToTarget()
        {
            // Starts below the top page, which is the one being left. With four pages and target
            // 1, OnReturn goes to 2 and then 1, although 2 is removed afterwards.
            for (int i = hierarchy.count - 2; IsReturn && i >= targetIndex; i--)
            {
                var data = hierarchy.Get(i)!;
                Guard(() => context.OnPageReturn(data));
                yield return WaitForContext();
                yield return Step(data, static (page, ev) => page.OnReturn(ev));
            }
        }

        private IEnumerator RemoveOldPages()
        {
            yield return WaitForLoading();
            // OnFinalize goes to all of them before the first is taken out, so each still finds
            // the pages below it.
            for (int i = hierarchy.count - 1; i >= removeFrom; i--)
            {
                var data = hierarchy.Get(i)!;
                Guard(() => context.OnPageFinalize(data));
                yield return WaitForContext();
                yield return Step(data, static (page, ev) => page.OnFinalize(ev));
            }

            // Popped first, so that the opener's callback in Remove already finds the hierarchy
            // without this page.
            while (hierarchy.count > removeFrom)
                Remove(hierarchy.Pop()!);
            if (prev?.page == null)
                prev = null;
        }

        private void Remove(PageHierarchy.Data data)
        {
            // The entry is released at the end and may serve another page, so no reference may
            // stay. The opener is told while the page still has its context; Detach comes after
            // that.
            if (data == prev)
                prev = null;
            if (data.page.Alive is { } page)
            {
                Guard(() => page._Finalize(ev));
                page.Detach();
            }

            // On a return the page below takes the blocker over when it is shown.
            UISystemManager.ignoreUpdateBlocker = IsReturn;
            try
            {
                data.canvasItem.Release();
            }
            finally
            {
                // The flag is static and so holds for all contexts. It must be reset even when
                // Release throws.
                UISystemManager.ignoreUpdateBlocker = false;
            }

            var removed = (PageHierarchy.Data?)data;
            PageHierarchy.Data.Release(ref removed);
        }

        private IEnumerator LeaveOldScene()
        {
            if (!isSceneChange)
                yield break;
            if (context.currentScene is { } old)
            {
                // The scene is still the current one during its last step. Afterwards currentScene
                // is null until EnterNewScene, and stays so when no scene follows.
                yield return Step(old, static (scene, ev) => scene.OnFinalize(ev));
                Guard(old.OnDelete);
                old._Finalize();
            }

            context.prevScene = context.currentScene;
            context.currentScene = null;
        }

        private IEnumerator EnterNewScene()
        {
            if (newScene is null)
                yield break;
            // Set before OnInitialize, so that the hook finds its scene as the current one.
            context.currentScene = newScene;
            yield return Step(newScene, static (scene, ev) => scene.OnInitialize(ev));
        }

        private IEnumerator MakeEntry()
        {
            if (newPage is null)
                yield break;
            next = PageHierarchy.Data.Get();
            next.context = context;
            next.name = target;
            next.pageData = newPage;
            next.sceneData = sceneOfNewPage;
            next.uiSortID = context.uiSortID;
            // A page that clears the history does so even if the event's flag said otherwise.
            context.needClearHistory |= newPage.clearHistory;
            Guard(() => context.OnPageInitialize(next));
            yield return WaitForContext();
        }

        private IEnumerator ClearMemory()
        {
            var manager = PageSystemManager.instance;
            Guard(() => context.OnBeforeClearMemory(context.needClearMemory, isSceneChange, IsFadeOutNow, next));
            yield return WaitForContext();
            // At most one clearing runs, the full one first. Call waits for it and lets the change
            // go on even if it fails.
            if (context.needClearMemory || (context.needClearMemoryOnLow && manager.IsLowMemoryDevice()))
                yield return Call(context.DoClearMemory);
            else if (context.needClearMemoryLight)
                yield return Call(() => manager.DoClearMemoryLight(false, null));
            Guard(() => context.OnAfterClearMemory(context.needClearMemory, isSceneChange, IsFadeOutNow, next));
            yield return WaitForContext();
        }

        private IEnumerator EnterNewPage()
        {
            var data = next!;
            // Must run before the entry is added, as it looks at the page that is still on top,
            // and before the canvas is taken, which needs the resulting uiSortID.
            bool isModal = context.SetupSortID(data);
            data.canvasItem = UISystemManager.instance.canvasContainer.Get(
                data.name, data.uiSortID, false, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
            Guard(() => context.LoadPagePrefabs(data));
            while (context.IsLoadingPagePrefabs(data) || context.isWait)
                yield return null;

            SetupPage(data, isModal);
            Guard(() => context.OnPagePretreat(data));
            yield return WaitForContext();
            yield return Step(data, static (page, ev) => page.OnPretreat(ev));
            yield return LeavePreviousPage();
            yield return WaitForLoading();
            yield return Step(data, static (page, ev) => page.OnInitialize(ev));
            // Added last: until here hierarchy.last is the page before, and Abandon knows an
            // unfinished page by its absence.
            hierarchy.Add(data);
        }

        private void SetupPage(PageHierarchy.Data data, bool isModal)
        {
            SceneObject? main = null;
            Guard(() => main = context.GetMainObject(data));
            // A page that could not be loaded is replaced by an empty object, so that data.page is
            // set and the remaining steps have something to work on.
            if (main == null)
                main = new SceneObject("Page", null, true);
            main.Transform.SetParent(data.canvasItem.transform, false);

            if (main.Get<UIOnScreen>() is not { } screen)
                screen = (UIOnScreen)main.Add(
                    new UIOnScreen { openCloseTweenType = UIOnScreen.TweenType.None, blockerType = UIOnScreen.BlockerType.None });
            data.canvasItem.tweenType = screen.openCloseTweenType;
            data.canvasItem.backCanvasesNoRendering = screen.backCanvasesNoRendering;
            // A modal page has to keep touches from what lies below, so it gets a blocker even if
            // its template names none. A template's own choice stands.
            data.canvasItem.blockerType = isModal && screen.blockerType == UIOnScreen.BlockerType.None
                ? UIOnScreen.BlockerType.Color
                : screen.blockerType;
            UISystemManager.instance.canvasContainer.Apply(data.canvasItem);

            data.page = GetOrAddPageBaseComponent(main, data.pageData!);
            // The page takes over onComplete here and calls it in _Finalize. So its removal tells
            // the opener, not the end of this change.
            Guard(() => data.page._Initialize(data, ev, onComplete));
        }

        private IEnumerator LeavePreviousPage()
        {
            if (prev is not { } left)
                yield break;
            Guard(() => context.OnPageLeave(left));
            yield return WaitForContext();
            yield return Step(left, static (page, ev) => page.OnLeave(ev));
            // Unless the event says otherwise, a full page closes the one before it and a popup
            // leaves it open. A closed page stays in the hierarchy, and Show opens it again on a
            // return.
            if (!ev.GetChangeControlFlag(ChangeControlType.CloseUI, !newPage!.popup && left.canvasItem.isOpen))
                yield break;
            left.canvasItem.CloseUI(false, null, false);
            yield return WaitForCanvases();
            if (!IsFadeOutNow && !UISystemManager.instance.isFadeAnimPlaying)
                yield return null;
        }

        private IEnumerator Show()
        {
            bool hasFramePassed = false;
            // Cleared before the push below, so that the page being shown is kept: A, B becomes
            // empty and then just C.
            if (context.needClearHistory)
                context.history.Clear();
            if (next is not null)
            {
                if (context.needUIOpen && !next.canvasItem.isOpen)
                {
                    yield return null;
                    hasFramePassed = true;
                    next.canvasItem.OpenUI();
                    yield return WaitForCanvases();
                }

                if (context.needHistory && next.pageData is { } page)
                    context.history.Push(page.name);
                yield return Step(next, static (page, ev) => page.OnBeforeFadeIn(ev));
            }

            Guard(() => context.OnBeforeFadeIn(isSceneChange, IsFadeOutNow));
            yield return WaitForContext();
            yield return Step(newScene, static (scene, ev) => scene.OnStartScene(ev));
            // Only a cover that this context made is lifted. With needFadeIn false it stays, and a
            // later change of the context can lift it.
            if (context.needFadeIn && context.isFadeOut)
            {
                // A frame passes between showing the page and fading in; opening its canvas above
                // has already spent one.
                if (!hasFramePassed)
                    yield return null;
                context.FadeIn();
                while (context.IsWaitFade())
                    yield return null;
            }

            yield return null;
            // Makes up for the updates that Remove suppressed on a return.
            UISystemManager.instance.UpdateBlockers(false);
            Guard(context.OnChangeEnd);
            yield return WaitForContext();
        }

        private IEnumerator WaitForContext()
        {
            while (context.isWait)
                yield return null;
        }

        private IEnumerator WaitForLoading()
        {
            while (context.IsNetworkBusy() || context.IsLoadingBusy())
                yield return null;
        }

        private static IEnumerator WaitForCanvases()
        {
            while (UITweenManager.isPlayingRequest)
                yield return null;
        }

        /// <summary>One step in the life of a page. What a failed one leaves busy does not count.</summary>
        private IEnumerator Step(PageHierarchy.Data? data, Func<PageBase, PageEvent, IEnumerator?> step)
        {
            // A page that is gone is passed over, without a wait.
            if (data?.page.Alive is not { } page)
                yield break;
            // If the count was 1 and the step calls Busy twice and then throws, it goes from 3
            // back to 1. Without that the wait below would never end.
            int busyBefore = page.busyCount;
            var work = Start(() => step(page, ev), out bool hasFailed);
            if (work is not null)
                yield return work;
            if (page != null && (hasFailed || work is { Error: not null }))
                page.SettleBusy(busyBefore);
            // Also waits when the step returned no routine, so a hook may just call Busy and
            // return null. The page can vanish meanwhile, hence the check in each round.
            while (page != null && context.IsWait(page))
                yield return null;
        }

        /// <inheritdoc cref="Step(PageHierarchy.Data?, Func{PageBase, PageEvent, IEnumerator?})"/>
        private IEnumerator Step(PageSceneBase? scene, Func<PageSceneBase, PageEvent, IEnumerator?> step)
        {
            if (scene is null)
                yield break;
            int busyBefore = scene.busyCount;
            var work = Start(() => step(scene, ev), out bool hasFailed);
            if (work is not null)
                yield return work;
            if (hasFailed || work is { Error: not null })
                scene.SettleBusy(busyBefore);
            while (context.IsWait(scene))
                yield return null;
        }

        private static IEnumerator Call(Func<IEnumerator?> step)
        {
            if (Start(step, out _) is { } work)
                yield return work;
        }

        /// <summary>On its own, so that a fault in it ends nothing else.</summary>
        private static Routine? Start(Func<IEnumerator?> step, out bool hasFailed)
        {
            IEnumerator? work = null;
            // A step can fail in two ways: while it is called, which hasFailed tells, or later as
            // it runs, which the routine's Error tells. Callers that settle the busy count must
            // look at both.
            hasFailed = !Guard(() => work = step());
            return work is null ? null : PageSystemManager.instance.StartRoutine(work);
        }

        private static bool Guard(Action step)
        {
            // C# allows no yield return in a try block with a catch, so the coroutines hand their
            // hooks to this method. It covers only what runs within the call itself, not a routine
            // that the call returns.
            try
            {
                step();
                return true;
            }
            catch (Exception error)
            {
                Log.Exception(error);
                return false;
            }
        }
    }
}
