/*
 * Pins down the order in which PacketHub offers packets to handlers. Receive wraps letters or
 * records in packets for one owner and hands them to the hub, client.Poll lets the hub offer them,
 * and a Listener notes what it was offered in log. Poll returns those notes and empties the log,
 * so that successive polls can be compared as text.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

/// <summary>Who gets a received packet, when, and what waits behind it. Each packet is a letter.</summary>
public sealed class PacketTests
{
    /// <summary>
    /// Above int.MaxValue (2147483647), so an owner id squeezed through a signed int would not
    /// match.
    /// </summary>
    private const uint Owner = 3000000000;

    private readonly ActionsvClient client = new() { offlineMode = true };
    private readonly List<string> log = [];

    /// <summary>A dash stands between polls, an exclamation mark for the wish to hurry.</summary>
    [Theory]
    [InlineData(PacketLine.Room, "abc", "", "abc--")]
    [InlineData(PacketLine.Room, "abc", "a", "a-a-a")]
    [InlineData(PacketLine.Immediate, "abc", "a", "abc-a-a")]
    [InlineData(PacketLine.Room, "aHc", "", "a!H!c--")]
    [InlineData(PacketLine.Immediate, "aHc", "H", "a!H!c!-H!-H!")]
    [InlineData(PacketLine.Battle, "aIc", "", "I!ac--")]
    [InlineData(PacketLine.Battle, "aIc", "I", "I!a-I!-I!")]
    [InlineData(PacketLine.Battle, "abF", "a", "F!a-a-a")]
    public void PacketsWaitForTheirTurn(PacketLine line, string packets, string refused, string expected)
    {
        // Returning false refuses a packet, which is then offered again at the next poll. In the
        // Room line a refused "a" holds up "b" and "c", giving "a-a-a". In the Immediate line it
        // holds up nobody, giving "abc-a-a".
        _ = new Listener(client.Hub, (letter, hurry) =>
        {
            log.Add(letter + (hurry ? "!" : ""));
            return !refused.Contains(letter);
        });
        Receive(line, packets);
        // In "aIc" the instant packet goes first. If it is refused, "a" from before it still
        // passes, but "c" behind it waits: "I!a-I!-I!". A waiting "H" makes the packets ahead of
        // it hurry too.
        Assert.Equal(expected, string.Join('-', Enumerable.Range(0, 3).Select(_ => Poll())));
    }

    [Fact]
    public void PacketsWithoutAHandlerAreReportedAndDropped()
    {
        client.Hub.OnUnkownHandlerOwner = packet => log.Add("?" + packet.Data);
        Receive(PacketLine.Room, "aF");
        // The forced packet is reported first although it came last.
        Assert.Equal("?F?a", Poll());
        _ = new Listener(client.Hub, Note("1"));
        _ = new Listener(client.Hub, Note("2"));
        Receive(PacketLine.Room, "b");
        // Of two handlers with the same owner only the first gets the packet, and the dropped "a"
        // and "F" do not come back.
        Assert.Equal("1b", Poll());
    }

    [Fact]
    public void AHandlerThatSuspendsItselfHearsNothingMoreButKeepsWhatItLooksAt()
    {
        var listener = new Listener(client.Hub, Note("!"));
        listener.AddConsume<ActionsvMsgPackGen.AdminCmdDebugLog>((data, _) =>
        {
            // Suspending comes before the message is read, to show that the record in hand stays
            // intact.
            listener.Suspend();
            log.Add(data.msg);
            return true;
        });
        Receive(new ActionsvMsgPackGen.AdminCmdDebugLog { msg = "stop" });
        // Same line as the debug message, so this packet is next in turn when the handler suspends
        // itself.
        Receive(PacketLine.Battle, "a");
        Assert.Equal("stop", Poll());
        Receive(PacketLine.Battle, "b");
        Assert.Equal("", Poll());
        listener.Resume();
        Receive(PacketLine.Battle, "c");
        // "a" and "b" arrived for a suspended handler and are gone. The mark here is the
        // listener's name, not a hurry.
        Assert.Equal("!c", Poll());
    }

    [Fact]
    public void AHandlerThatIsBackWithinThePollStays()
    {
        // Declared first because the lambda uses the variable that the constructor's result is
        // stored in.
        Listener listener = null!;
        listener = new Listener(client.Hub, (letter, _) =>
        {
            listener.Suspend();
            listener.Resume();
            log.Add(letter);
            return true;
        });
        Receive(PacketLine.Room, "a");
        Poll();
        Receive(PacketLine.Room, "b");
        Assert.Equal("b", Poll());
    }

    private Func<string, bool, bool> Note(string name) => (letter, _) =>
    {
        log.Add(name + letter);
        return true;
    };

    private void Receive(PacketLine line, string letters)
    {
        foreach (char letter in letters)
            Receive(new Letter(letter, line));
    }

    private void Receive(IPacketData data)
    {
        var header = new CommonMsgPackGen.Header { owner_type = PacketOwnerType.Object, owner_id = Owner };
        Packet? packet = Packet.Create(client, header, data, data.GetType());
        client.Hub.RecvPacket(ref packet);
        // The hub takes the packet over and clears the caller's reference.
        Assert.Null(packet);
    }

    private string Poll()
    {
        client.Poll();
        string offered = string.Concat(log);
        log.Clear();
        return offered;
    }

    private sealed class Listener : PacketHandler
    {
        public Listener(PacketHub hub, Func<string, bool, bool> consume) : base(hub, PacketOwnerType.Object, Owner) =>
            AddConsume<Letter>((letter, hurry) => consume(letter.ToString(), hurry));
    }

    private sealed class Letter(char letter, PacketLine line) : IPacketData
    {
        public PacketType packetType => PacketType.Notice;

        public PacketLine packetLine => line;

        public PacketAttr packetAttr => letter switch
        {
            'H' => PacketAttr.Hurry,
            'I' => PacketAttr.Instant,
            'F' => PacketAttr.Force,
            _ => PacketAttr.Normal,
        };

        public override string ToString() => letter.ToString();
    }
}
