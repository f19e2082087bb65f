/*
 * Runs a batch of events against the context's top page, and clears memory, both as routines
 * spread over frames. PlayAutoEvents starts DoAutoEvents, which raises isAutoEventPlaying, waits
 * for quiet before each event and passes it to DeliverAuto. The flag falls after the optional
 * fade-in and before the completion callback, so that callback may start another batch.
 */
using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>Events that play by themselves, and the clearing of memory.</summary>
public partial class PageContextBase
{
    private const int FramesToSettle = 3;

    public bool isAutoEventPlaying { get; private set; }

    /// <summary>
    /// Gives the pages on top one event after another, each once the whole system is quiet. Touches reach nothing meanwhile. Does
    /// nothing while others play.
    /// </summary>
    public void PlayAutoEvents(PageBase.AutoEventData[] datas, Action? on_complete = null, bool need_fadeout = false)
    {
        if (!isAutoEventPlaying)
            PageSystemManager.instance.StartRoutine(DoAutoEvents(datas, on_complete, need_fadeout));
    }

    protected virtual IEnumerator AutoEventsFadeOut()
    {
        UISystemManager.instance.FadeOut(false);
        while (UISystemManager.instance.isFadeAnimPlaying)
            yield return null;
    }

    protected virtual IEnumerator AutoEventsFadeIn()
    {
        UISystemManager.instance.FadeIn();
        while (UISystemManager.instance.isFadeAnimPlaying)
            yield return null;
    }

    /// <summary>Lets go of all that can be made or loaded again.</summary>
    protected internal virtual IEnumerator DoClearMemory() => DoClearMamory(true, true, true);

    protected IEnumerator DoClearMamory(bool pool_all_delete, bool gc_collect, bool unload_unused_assets)
    {
        // The context's own clearing comes first, so that what it lets go of can be caught by the
        // steps below.
        if (OnClearMemory() is { } own)
            yield return own;
        if (pool_all_delete)
            ObjectPoolBase.DeleteAllPools();
        if (gc_collect)
        {
            GC.Collect();
            for (int i = 0; i < FramesToSettle; i++)
                yield return null;
        }

        if (unload_unused_assets)
            yield return Resources.ReleaseUnused();
    }

    /// <summary>What else can go; it goes first.</summary>
    protected virtual IEnumerator? OnClearMemory() => null;

    private IEnumerator DoAutoEvents(PageBase.AutoEventData[] datas, Action? on_complete, bool need_fadeout)
    {
        SetAutoEventPlaying(true);
        try
        {
            if (need_fadeout)
                yield return AutoEventsFadeOut();
            for (int next = 0; ;)
            {
                // A frame passes before each check, so work begun by the last event can show. The
                // end is tested only after quiet: two events need three quiet checks, an empty
                // array one.
                yield return null;
                if (!PageSystemManager.instance.IsQuietBesidesAutoEvents())
                    continue;
                if (next == datas.Length)
                    break;
                DeliverAuto(datas, next++);
            }

            if (need_fadeout)
                yield return AutoEventsFadeIn();
        }
        finally
        {
            // Runs even if the loop throws; a flag left up would make PlayAutoEvents ignore later
            // calls.
            SetAutoEventPlaying(false);
        }

        on_complete?.Invoke();
    }

    private void DeliverAuto(PageBase.AutoEventData[] datas, int index)
    {
        // A nameless entry, or one that finds no page, is used up without delivery.
        if (string.IsNullOrEmpty(datas[index].eventName) || topPage is not { } page)
            return;
        var ev = (PageEvent?)PageEvent.Get(page.SceneObject, datas[index].eventName, datas[index].eventID);
        try
        {
            // The page may still alter the event here; clearing its name cancels delivery.
            page.OnQueryAuto(ev!, datas, index);
            if (!string.IsNullOrEmpty(ev!.name))
                page.OnReceive(ev);
        }
        catch (Exception error)
        {
            // Logged and not rethrown, so the event is still released and the rest of the batch
            // goes on.
            Log.Exception(error, page);
        }

        PageEvent.Release(ref ev);
    }

    private void SetAutoEventPlaying(bool isPlaying)
    {
        isAutoEventPlaying = isPlaying;
        PageSystemManager.RefreshBlocker();
    }
}
