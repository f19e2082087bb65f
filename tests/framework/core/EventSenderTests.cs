/*
 * Checks how an EventSender delivers values to attached receivers and what happens when the set
 * changes, a callback throws, or sender or receivers go away. Writer makes receivers that append
 * their name and the value to log, so log shows who was called and in which order. The sender does
 * not keep its receivers alive, so a test that needs one must hold on to it.
 */
using System;
using System.Runtime.CompilerServices;
using Xunit;

namespace Quarn.Tests.Core;

public class EventSenderTests
{
    private readonly EventSender<string> sender = EventSender<string>.Create();
    private string log = "";

    [Fact]
    public void ReceiversAreCalledOnceInTheOrderOfAttaching()
    {
        var first = Writer("a");
        var second = Writer("b");
        // The plus operator attaches. Attaching second again neither doubles it nor moves it, and
        // null is passed over.
        _ = sender + second + first + second + null;

        sender.Invoke("1");
        sender.Detach(second).Invoke("2");

        Assert.Equal("b1 a1 a2 ", log);
    }

    [Fact]
    public void ChangesDuringADeliveryTakeEffectAfterIt()
    {
        var late = Writer("late");
        var other = Writer("other");
        EventReceiver<string>? busy = null;
        busy = EventReceiver<string>.Create(v =>
        {
            log += $"busy{v} ";
            sender.Invoke("nested");
            // The nested Invoke leaves no trace in the log, and these changes wait until the
            // delivery is over. The result is as if the detaches came first: busy and other leave,
            // then late and other join, which gives "late2 other2".
            sender.Attach(late).Detach(busy).Attach(other).Detach(other);
        });
        sender.Attach(busy).Attach(other);

        sender.Invoke("1");
        sender.Invoke("2");

        Assert.Equal("busy1 other1 late2 other2 ", log);
    }

    [Fact]
    public void DetachAllEndsTheRunningDelivery()
    {
        var late = Writer("late");
        var clearing = EventReceiver<string>.Create(_ =>
        {
            sender.Attach(late);
            // The delivery stops here, so never gets nothing even from the first value. The attach
            // of late was still waiting and survives, so late hears the second value.
            sender.DetachAll();
        });
        var never = Writer("never");
        sender.Attach(clearing).Attach(never);

        sender.Invoke("1");
        sender.Invoke("2");

        Assert.Equal("late2 ", log);
        // Without this the receiver might be collected early, and the test would pass or fail for
        // the wrong reason.
        GC.KeepAlive(clearing);
        GC.KeepAlive(never);
    }

    [Fact]
    public void ACallbackThatThrowsStopsNobodyElse()
    {
        var failing = EventReceiver<string>.Create(_ => throw new InvalidOperationException("a fault in a receiver"));
        var steady = Writer("a");
        sender.Attach(failing).Attach(steady);

        sender.Invoke("1");
        sender.Invoke("2");

        Assert.Equal("a1 a2 ", log);
        GC.KeepAlive(failing);
    }

    [Fact]
    public void ReceiversThatAreGoneAreDropped()
    {
        var released = Writer("released");
        var kept = Writer("kept");
        // Two ways of going away are tried together: this receiver is left to the garbage
        // collector, and released is given back explicitly.
        var reference = AttachAndForget();
        sender.Attach(released).Attach(kept);
        IEventReceiver.Release(ref released);
        GC.Collect();

        sender.Invoke("1");

        Assert.False(reference.IsAlive);
        Assert.Equal("kept1 ", log);
        GC.KeepAlive(kept);
    }

    [Fact]
    public void AReleasedSenderComesBackWithoutReceivers()
    {
        var receiver = Writer("a");
        EventSender<string>? released = EventSender<string>.Create().Attach(receiver);
        // Release sets the variable passed by ref to null, so a second reference is needed to
        // recognise the instance when Create hands it out again.
        var same = released;
        IEventSender.Release(ref released);

        Assert.Null(released);
        Assert.Same(same, EventSender<string>.Create());
        same.Invoke("1");
        Assert.Equal("", log);
    }

    private EventReceiver<string>? Writer(string name) => EventReceiver<string>.Create(v => log += $"{name}{v} ");

    /// <summary>
    /// Without inlining, no local of the calling test can hold the receiver, so GC.Collect is able
    /// to take it.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference AttachAndForget()
    {
        var receiver = Writer("forgotten");
        sender.Attach(receiver);
        return new WeakReference(receiver);
    }
}
