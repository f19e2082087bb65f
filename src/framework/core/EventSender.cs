using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Tells many receivers without keeping them alive, in the order in which they were attached. Attaching and detaching
/// during a delivery take effect after it, detaching first.
/// </summary>
public abstract class IEventSender : PoolableObjectBase
{
    private protected readonly List<WeakReference<IEventReceiver>> receivers = new(4);
    private readonly List<WeakReference<IEventReceiver>> attached = new(2);
    private readonly List<WeakReference<IEventReceiver>> detached = new(2);
    private protected bool invoking;

    /// <summary>Gives the sender back to its pool, without receivers; the caller's reference becomes null.</summary>
    public static void Release<T>(ref T? sender) where T : IEventSender
    {
        sender?.OnRelease();
        sender = null;
    }

    /// <summary>Drops every receiver at once, also during a delivery.</summary>
    public void DetachAll() => receivers.Clear();

    public override void OnPool()
    {
        DetachAll();
        attached.Clear();
        detached.Clear();
    }

    protected abstract void OnRelease();

    private protected void Attach(WeakReference<IEventReceiver> weakref)
    {
        if (invoking)
            attached.Add(weakref);
        else if (receivers.IndexOf(weakref) < 0)
            receivers.Add(weakref);
    }

    private protected void Detach(WeakReference<IEventReceiver> weakref)
    {
        if (invoking)
            detached.Add(weakref);
        else
            receivers.Remove(weakref);
    }

    private protected void ApplyRequest()
    {
        foreach (var weakref in detached)
            Detach(weakref);
        detached.Clear();
        foreach (var weakref in attached)
            Attach(weakref);
        attached.Clear();
    }
}

/// <summary>What the senders below share.</summary>
public abstract class EventSenderBase<TSelf, TReceiver, TAction> : IEventSender
    where TSelf : EventSenderBase<TSelf, TReceiver, TAction>, new()
    where TReceiver : EventReceiverBase<TReceiver, TAction>, new()
    where TAction : Delegate
{
    public static TSelf operator +(EventSenderBase<TSelf, TReceiver, TAction> sender, TReceiver? receiver) => sender.Attach(receiver);

    public static TSelf operator -(EventSenderBase<TSelf, TReceiver, TAction> sender, TReceiver? receiver) => sender.Detach(receiver);

    public static TSelf Create() => ObjectPool<TSelf>.Get();

    /// <summary>A receiver is listed once, however often it is attached.</summary>
    public TSelf Attach(TReceiver? receiver)
    {
        if (receiver is not null)
            Attach(receiver.weakref);
        return (TSelf)this;
    }

    public TSelf Detach(TReceiver? receiver)
    {
        if (receiver is not null)
            Detach(receiver.weakref);
        return (TSelf)this;
    }

    protected override void OnRelease()
    {
        var self = (TSelf?)this;
        PoolableObject<TSelf>.Release(ref self);
    }

    /// <summary>
    /// Calls every receiver attached so far and drops those that are gone. Does nothing inside a delivery of the same sender.
    /// </summary>
    private protected void Deliver<TArguments>(TArguments arguments, Action<TAction, TArguments> call)
    {
        if (invoking)
            return;
        invoking = true;
        for (int i = 0; i < receivers.Count; i++)
        {
            var weakref = receivers.datas[i];
            if (!weakref.TryGetTarget(out var target) || (target as TReceiver)?.action is not { } action)
            {
                Detach(weakref);
                continue;
            }

            try
            {
                call(action, arguments);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }

        invoking = false;
        ApplyRequest();
    }
}

public class EventSender : EventSenderBase<EventSender, EventReceiver, Action>
{
    public void Invoke() => Deliver(0, static (action, _) => action());
}

public class EventSender<T> : EventSenderBase<EventSender<T>, EventReceiver<T>, Action<T>>
{
    public void Invoke(T v) => Deliver(v, static (action, v) => action(v));
}

public class EventSender<T1, T2> : EventSenderBase<EventSender<T1, T2>, EventReceiver<T1, T2>, Action<T1, T2>>
{
    public void Invoke(T1 v1, T2 v2) => Deliver((v1, v2), static (action, v) => action(v.v1, v.v2));
}

public class EventSender<T1, T2, T3> : EventSenderBase<EventSender<T1, T2, T3>, EventReceiver<T1, T2, T3>, Action<T1, T2, T3>>
{
    public void Invoke(T1 v1, T2 v2, T3 v3) => Deliver((v1, v2, v3), static (action, v) => action(v.v1, v.v2, v.v3));
}

public class EventSender<T1, T2, T3, T4>
    : EventSenderBase<EventSender<T1, T2, T3, T4>, EventReceiver<T1, T2, T3, T4>, Action<T1, T2, T3, T4>>
{
    public void Invoke(T1 v1, T2 v2, T3 v3, T4 v4) =>
        Deliver((v1, v2, v3, v4), static (action, v) => action(v.v1, v.v2, v.v3, v.v4));
}
