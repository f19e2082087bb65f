/*
 * Checks page events from sending to their return to the pool, along with the commands that can
 * steer them. The fixture nests a button in a list in a page; the last two carry a Receiver, which
 * counts events and passes them to a delegate set by the test. Events are pooled and counted by
 * reference, so a test that keeps one must hold it through a Var. The remaining tests cover
 * command flags and the reading of arguments.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;
using static Quarn.PageEvent;

namespace Quarn.Tests.Pages;

public sealed class PageEventTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly Receiver page;
    private readonly Receiver list;
    private readonly SceneObject button;

    public PageEventTests()
    {
        page = new SceneObject("Page").Add<Receiver>();
        list = new SceneObject("List", page.Transform).Add<Receiver>();
        button = new SceneObject("Button", list.Transform);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AWidgetsEventReachesTheNearestReceiverAndMayBePassedOn()
    {
        IReceiver? known = null;
        // An event without a name is not sent, and no receiver is looked up, so the cached one
        // stays null.
        Send(button, "", 1, ref known, null);
        Assert.Null(known);

        IReceiver? above = null;
        // Passing on starts the search above the list, or the list would receive its own event
        // again. The button remains the sender and the list becomes the relayer.
        list.Received = ev => Resend(list.SceneObject, ev, ref above);
        page.Received = ev => Assert.Equal((button, list.SceneObject, "Tap", 7), (ev.sender, ev.relayer, ev.name, ev.id));
        Send(button, "Tap", 7, ref known, null);
        Assert.Equal((list, page, 1, 1), (known, above, list.Count, page.Count));

        // The event now reaches the page directly, so the earlier check for a relayer no longer
        // fits.
        page.Received = null;
        // The cached receiver is now a destroyed one. Sending must notice this and search again,
        // which leads to the page.
        EngineObject.Destroy(list);
        Send(button, "Tap", 7, ref known, null);
        Assert.Same(page, known);
    }

    [Fact]
    public void AnEventComesBackFromThePoolEmptyOnceNobodyHoldsIt()
    {
        var kept = new RefCountPoolableObject<PageEvent>.Var();
        page.Received = ev =>
        {
            ev.ints.Add(3);
            ev.SetChangeControlFlag(ChangeControlType.CloseUI, true);
            // This hold outlives the send. The exception reaches the caller, yet the event stays
            // filled because the Var still counts.
            kept.obj = ev;
            throw new InvalidOperationException("meant");
        };
        Assert.Throws<InvalidOperationException>(() => Send(page, button, "Tap", 7));
        var held = kept.obj!;
        Assert.Equal((3, 0, ""), (held.GetInt(0), held.GetInt(-1), held.GetString(5)));

        // Gives up the last hold, which empties the event and returns it to the pool. The next Get
        // hands out the same object with a count of 1.
        kept.Release();
        var next = PageEvent.Get(null, null);
        Assert.Same(held, next);
        Assert.Equal((null, 0, 0, 1), (next.name, next.GetInt(0), next.changeControlUseFlags, next.GetRefCount()));
    }

    /// <summary>
    /// The last matching _cc decides: 0 followed by 1 gives true against a default of false. A _cc
    /// with another number, or a command of another name, leaves the default in force.
    /// </summary>
    [Theory]
    [InlineData("", true, true)]
    [InlineData("_cc 27 0", true, false)]
    [InlineData("_cc 27 0|_cc 27 1", false, true)]
    [InlineData("_cc 28 0|open 27 0", true, true)]
    public void CommandsDecideInPlaceOfTheDefault(string commands, bool byDefault, bool expected)
    {
        var ev = PageEvent.Get(null, "x");
        // An empty text still splits into one empty word, so the first row passes a command with
        // no name and no arguments.
        ev.SetChangeControlFlag(Array.ConvertAll(commands.Split('|'), text =>
        {
            var words = text.Split(' ');
            return new CommandData { name = words[0], args = words[1..] };
        }));
        Assert.Equal(expected, ev.GetChangeControlFlag(ChangeControlType.CloseUI, byDefault));
    }

    [Fact]
    public void ArgumentsThatCannotBeReadAreNothing()
    {
        // A vector may have fewer than three parts: "1.5,2" gets z 0. Unreadable text gives zero,
        // and an index past the end gives the empty value of its type.
        var command = new CommandData { args = ["1.5,2", "x", "12", "0.5"] };
        Assert.Equal(new Vector3(1.5f, 2f, 0f), command.GetVector3(0));
        Assert.Equal(Vector3.Zero, command.GetVector3(1));
        Assert.Equal((0, 12, 0.5f, ""), (command.GetInt(1), command.GetInt(2), command.GetFloat(3), command.GetString(4)));
    }

    private sealed class Receiver : Component, IReceiver
    {
        public Action<PageEvent>? Received;
        public int Count;

        public void OnReceive(PageEvent ev)
        {
            // Counted before the delegate runs, so an event whose handler throws is counted as
            // well.
            Count++;
            Received?.Invoke(ev);
        }
    }
}
