using System;

namespace Quarn;

/// <summary>
/// Wraps one callback. Senders hold it weakly: its owner keeps it, and detaches it before giving it back with
/// <see cref="Release"/>.
/// </summary>
public abstract class IEventReceiver : PoolableObjectBase
{
    /// <summary>The receiver's identity in every sender, also while it lies in its pool.</summary>
    internal readonly WeakReference<IEventReceiver> weakref;

    protected IEventReceiver()
    {
        weakref = new WeakReference<IEventReceiver>(this);
    }

    /// <summary>Gives the receiver back to its pool; the caller's reference becomes null.</summary>
    public static void Release<T>(ref T? receiver) where T : IEventReceiver
    {
        receiver?.OnRelease();
        receiver = null;
    }

    protected abstract void OnRelease();
}

/// <summary>What the receivers below share: a callback of one kind, and a pool for each kind.</summary>
public abstract class EventReceiverBase<TSelf, TAction> : IEventReceiver
    where TSelf : EventReceiverBase<TSelf, TAction>, new()
    where TAction : Delegate
{
    public TAction? action;

    public static TSelf Create(TAction? action = null)
    {
        var receiver = ObjectPool<TSelf>.Get();
        receiver.action = action;
        return receiver;
    }

    public override void OnPool() => action = null;

    protected override void OnRelease()
    {
        var self = (TSelf?)this;
        PoolableObject<TSelf>.Release(ref self);
    }
}

public class EventReceiver : EventReceiverBase<EventReceiver, Action>;

public class EventReceiver<T> : EventReceiverBase<EventReceiver<T>, Action<T>>;

public class EventReceiver<T1, T2> : EventReceiverBase<EventReceiver<T1, T2>, Action<T1, T2>>;

public class EventReceiver<T1, T2, T3> : EventReceiverBase<EventReceiver<T1, T2, T3>, Action<T1, T2, T3>>;

public class EventReceiver<T1, T2, T3, T4> : EventReceiverBase<EventReceiver<T1, T2, T3, T4>, Action<T1, T2, T3, T4>>;
