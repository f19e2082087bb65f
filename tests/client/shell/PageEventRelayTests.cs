/*
 * Checks that an event sent from a button climbs past the relay to the receiver above it and
 * arrives exactly once. The receiver sits on the root, the relay on a middle object and the button
 * beneath that.
 */
using System;
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

public sealed class PageEventRelayTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject root = new("Root", null, true);

    public void Dispose() => host.Dispose();

    [Fact]
    public void EventsGoToTheNextReceiverAboveOnce()
    {
        var above = root.Add<Receiver>();
        var middle = new SceneObject("Middle", root.Transform);
        var relay = middle.Add<PageEventRelay>();
        var button = new SceneObject("Button", middle.Transform);
        Send("tapped");
        Assert.Equal(["tapped"], above.Names);
        // The button moves away with its parent, so no receiver is above it any more and the list
        // must stay at one name.
        relay.Transform.SetParent(null);
        Send("lost");
        Assert.Single(above.Names);

        void Send(string name)
        {
            PageEvent.IReceiver? receiver = null;
            PageEvent.Send(button, name, 0, ref receiver, null);
        }
    }

    private sealed class Receiver : Component, PageEvent.IReceiver
    {
        public List<string> Names { get; } = [];

        public void OnReceive(PageEvent ev) => Names.Add(ev.name!);
    }
}
