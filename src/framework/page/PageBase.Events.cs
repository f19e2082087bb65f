using System;
using System.Collections;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>How a page deals with an event: first its own hooks, then the transitions of its data.</summary>
public partial class PageBase
{
    private EventState eventState;
    private List<PageEvent>? postEventList;
    private Routine? postEventCoroutine;

    /// <summary>Touches are dropped in a frame in which something was posted.</summary>
    private int ignoreReceiveEventFrameCount = -1;

    /// <summary>Which step goes on when the page is no longer busy.</summary>
    private enum EventState
    {
        None,
        OnEvent,
        OnQuery,
    }

    /// <summary>Posted events are on their way.</summary>
    public bool isEventPosting => postEventCoroutine is { IsDone: false } && postEventList is { Count: > 0 };

    /// <summary>Events that come while anything in the context is busy are lost; <see cref="PostEvent"/> waits.</summary>
    public virtual void OnReceive(PageEvent ev)
    {
        if (hierarchyData is not { context: { } context } || context.isBusyTotal)
            return;
        if (Time.Frame == ignoreReceiveEventFrameCount || PageSystemManager.instance.IsIgnoreReceiveEvent(this, ev) || SendToOther(ev))
            return;

        ev.page ??= hierarchyData.pageData?.name;
        ev.inheritData ??= initEvent?.inheritData;
        processingHeld.obj = ev;
        lastHeld.obj = ev;
        int busyBefore = busyCount;
        try
        {
            ProcessOnEvent(ev, context);
        }
        catch (Exception error)
        {
            FailEvent(error, busyBefore);
        }
    }

    /// <summary>Deals with an event at once. False when it cannot be taken now.</summary>
    public bool SendEvent(string name, int id)
    {
        if (hierarchyData?.context is not { isBusyTotal: false })
            return false;
        PageEvent.Send(this, SceneObject, name, id);
        return true;
    }

    /// <summary>Deals with an event as soon as the context is quiet, one a frame and never in this one.</summary>
    public void PostEvent(string name, int id = 0)
    {
        if (hierarchyData is null)
            return;
        (postEventList ??= ObjectPool<List<PageEvent>>.Get()).Add(PageEvent.Get(SceneObject, name, id));
        ignoreReceiveEventFrameCount = Time.Frame;
        if (postEventCoroutine is null or { IsDone: true })
            postEventCoroutine = StartRoutine(DeliverPosted());
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>Makes an event as if the page had received it. The caller releases it.</summary>
    public PageEvent CreateTransitionEvent(string name, int id = 0)
    {
        var ev = PageEvent.Get(SceneObject, name, id);
        ev.page = hierarchyData?.pageData?.name;
        processingHeld.obj = ev;
        lastHeld.obj = ev;
        return ev;
    }

    /// <summary>Follows the transition of a name without asking the page's hooks.</summary>
    public void ProcessTransitionEvent(string name, int id = 0)
    {
        var ev = (PageEvent?)CreateTransitionEvent(name, id);
        ProcessTransitionEvent();
        PageEvent.Release(ref ev);
    }

    /// <summary>Follows the transition of the event that is being dealt with.</summary>
    public void ProcessTransitionEvent()
    {
        if (processingEvent is not { } ev)
            return;
        ProcessTransitionEvent(ev);
        EndEvent();
    }

    /// <summary>Changes the page as the data says for this event. A name with "[" leads somewhere in any case.</summary>
    public void ProcessTransitionEvent(PageEvent? ev)
    {
        if (ev is not { name: { Length: > 0 } name } || hierarchyData is not { context: { } context, pageData: { } pageData } data)
            return;
        string target = name;
        int contextId = -1;
        PageSceneData? nextScene = null;
        PageData? nextPage = null;
        var transition = pageData.FindTransition(name);
        if (transition is not null)
        {
            target = PageSystemManager.GUIDToName(transition.nextPage, out nextScene, out nextPage);
            ev.SetChangeControlFlag(transition.commands);
            contextId = nextScene?.contextID ?? -1;
        }

        context.OnProcessTransitionEvent(ev, data.sceneData, pageData, nextScene, nextPage, ref target, ref contextId);
        if (contextId != -1 && contextId != context.id && !ev.GetChangeControlFlag(PageEvent.ChangeControlType.IgnoreContextChange, false))
        {
            if (PageSystemManager.instance.GetContext(contextId) is not { } other)
                return;
            if (ev.GetChangeControlFlag(PageEvent.ChangeControlType.CloseUI, false))
                data.canvasItem.CloseUI();
            context = other;
        }

        if (transition is not null || PageEvent.IsSpecial(target))
            context.Change(target, ev, null);
    }

    /// <summary>"NAME>CONTEXT" is meant for the top page of another context. Whether it was.</summary>
    private bool SendToOther(PageEvent ev)
    {
        if (ev.name?.IndexOf('>') is not (>= 0 and var arrow))
            return false;
        var other = PageSystemManager.instance.GetContext(ev.name[(arrow + 1)..]);
        if (other is null || other == hierarchyData!.context)
            return false;
        ev.name = ev.name[..arrow];
        other.OnReceive(ev);
        return true;
    }

    private void ProcessOnEvent(PageEvent ev, PageContextBase context)
    {
        if (context.currentScene?.OnEvent(ev) == true || OnEvent(ev))
            EndEvent();
        else if (isBusy)
            eventState = EventState.OnEvent;
        else
            ProcessOnEventAfter();
    }

    private void ProcessOnEventAfter()
    {
        eventState = EventState.None;
        if (processingEvent is not { } ev)
            return;
        hierarchyData?.context?.currentScene?.OnQuery(ev);
        OnQuery(ev);
        if (isBusy)
            eventState = EventState.OnQuery;
        else
            ProcessTransitionEvent();
    }

    /// <summary>The page is no longer busy: the event that waited for that goes on.</summary>
    private void ResumeEvent()
    {
        try
        {
            if (eventState == EventState.OnQuery)
                ProcessTransitionEvent();
            else if (eventState == EventState.OnEvent)
                ProcessOnEventAfter();
        }
        catch (Exception error)
        {
            FailEvent(error, 0);
        }
    }

    /// <summary>An event ends with the fault of whoever deals with it, and what that has left busy does not count.</summary>
    private void FailEvent(Exception error, int busyBefore)
    {
        Log.Exception(error, this);
        EndEvent();
        SettleBusy(busyBefore);
    }

    private void EndEvent()
    {
        eventState = EventState.None;
        processingHeld.Release();
    }

    private IEnumerator DeliverPosted()
    {
        try
        {
            while (postEventList is { Count: > 0 } posted)
            {
                yield return null;
                if (hierarchyData?.context is { isBusyTotal: true })
                    continue;
                var ev = posted.PopFront();
                PageEvent.Send(this, ref ev);
            }
        }
        finally
        {
            postEventCoroutine = null;
            PageSystemManager.RefreshBlocker();
        }
    }

    private void DropPostedEvents()
    {
        if (postEventList is null)
            return;
        while (postEventList.PopFront() is { } posted)
        {
            var ev = (PageEvent?)posted;
            PageEvent.Release(ref ev);
        }

        ObjectPool<List<PageEvent>>.Release(ref postEventList);
    }
}
