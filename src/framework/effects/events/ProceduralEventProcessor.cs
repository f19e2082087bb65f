using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>The base of what watches the time and hands events to their owner.</summary>
public class ProceduralEventProcessor
{
    /// <summary>One entry for each call to outside code that is under way, the newest first: whether the processor changed since.</summary>
    private readonly List<bool> suspendReflexiveFlags = new();

    public IProceduralEventProcessor? owner { get; protected set; }

    public virtual ProceduralEventData? eventData => null;

    public virtual void OnUpdate()
    {
    }

    public virtual void OnOwnerEnabled()
    {
    }

    public virtual void Clear()
    {
    }

    /// <summary>The object that an event names, or null.</summary>
    public virtual EngineObject? GetObject(string? name) => null;

    /// <summary>Call it before outside code runs, and <see cref="EndCheckSuspendedReflexive"/> after it.</summary>
    protected void BeginCheckSuspendedReflexive() => suspendReflexiveFlags.Insert(0, false);

    /// <summary>Tells all that wait for outside code that their state is no longer what they know.</summary>
    protected void SuspendReflexive()
    {
        for (int i = 0; i < suspendReflexiveFlags.Count; i++)
            suspendReflexiveFlags.datas[i] = true;
    }

    /// <summary>Whether the processor changed meanwhile: then stop at once.</summary>
    protected bool EndCheckSuspendedReflexive()
    {
        bool suspended = suspendReflexiveFlags.datas[0];
        suspendReflexiveFlags.RemoveAt(0);
        return suspended;
    }

    /// <summary>Has the owner carry out an event. Whether the processor changed meanwhile: then stop at once.</summary>
    protected bool HandOver(ProceduralEventData.EventInfo info) =>
        CallOutside(static (ProceduralEventProcessor self, ProceduralEventData.EventInfo info) => self.owner!.OnProceduralEvent(self, info),
            info);

    /// <summary>Runs outside code, whose failure is logged. Whether the processor changed meanwhile: then stop at once.</summary>
    protected bool CallOutside<TSelf, T>(Action<TSelf, T> code, T value) where TSelf : ProceduralEventProcessor
    {
        BeginCheckSuspendedReflexive();
        try
        {
            code((TSelf)this, value);
        }
        catch (Exception error)
        {
            Log.Exception(error, owner as Component);
        }

        return EndCheckSuspendedReflexive();
    }
}
