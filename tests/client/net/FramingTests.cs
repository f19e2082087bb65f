/*
 * Feeds the packet reader streams that are cut, wrong, random or endless. UnpackStream takes an
 * array and the number of bytes valid in it, hands each whole packet to OnReceiveMsgPack and
 * returns how many bytes it used; the caller keeps the rest and offers it again with what follows.
 * Recorder writes packets and errors into one log, so the tests can compare their order. Peer is
 * the other end of a real connection, used to capture what is sent and to deliver bytes for Poll.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

/// <summary>Packets out of a stream that arrives in pieces, and may be anything.</summary>
public sealed class FramingTests : IDisposable
{
    private readonly Peer peer = new();
    private readonly Recorder client = new();

    public FramingTests() => peer.Connect(client);

    public void Dispose()
    {
        client.Close();
        peer.Dispose();
    }

    [Theory]
    [InlineData(null, 75)]
    [InlineData("key", 168)]
    public void PacketsMayBeCutAnywhere(string? key, int length)
    {
        // Without a key the packets travel in plain form, which is why the two cases differ in
        // length.
        client.crypt = new MsgPackAESCrypt(key);
        client.Send(new CommonMsgPackGen.Header(), new ActionsvGameMsgPackGen.UpdateTurnCount { turn_count = 300 });
        client.Send(new CommonMsgPackGen.Header(), new ActionsvMsgPackGen.AdminCmd { str = new string('x', 40) });
        client.Send(new CommonMsgPackGen.Header(), new ActionsvGameMsgPackGen.ComebackState { is_can_not_ctrl = true });
        var stream = peer.Read(length);
        Assert.False(peer.HasMore);
        // Tries each cut from nothing to the whole stream. The first call sees only the bytes
        // before the cut, and the second begins at the first byte not used, so a packet cut in two
        // is read again from its start. Nothing may be left over, lost or reported twice.
        for (int cut = 0; cut <= stream.Length; cut++)
        {
            client.Log.Clear();
            var rest = stream[client.UnpackStream(stream, cut)..];
            Assert.Equal(rest.Length, client.UnpackStream(rest, rest.Length));
            Assert.Equal(["UpdateTurnCount 300", "AdminCmd", "ComebackState"], client.Log);
        }
    }

    /// <summary>A packet that is none closes the connection; those behind it are handed on all the same.</summary>
    [Theory]
    [InlineData(null, "92930A000090", "Ping")]
    [InlineData(null, "92930A0000", "")]
    [InlineData(null, "9293CD270F000090" + "92930B000090", "MsgPack parse failed.|Pong")]
    [InlineData(null, "05" + "92930B000090", "MsgPack parse failed.|Pong")]
    [InlineData(null, "9293CD0100000091A161" + "92930B000090", "MsgPack parse failed.|Pong")]
    [InlineData(null, "C1", "MessagePackSerializationException")]
    [InlineData(null, "919191919191919191919191919191919191919191919191919191919191919191919191", "InvalidDataException")]
    [InlineData("key", "92930A000090", "MessagePackSerializationException")]
    [InlineData("key", "A3616263", "")]
    public void WhatIsNoPacketClosesTheConnection(string? key, string bytes, string expected)
    {
        client.crypt = new MsgPackAESCrypt(key);
        var stream = Convert.FromHexString(bytes);
        client.UnpackStream(stream, stream.Length);
        Assert.Equal(expected, string.Join('|', client.Log));
        // A ping that lacks its last byte logs nothing and leaves the connection open, since the
        // rest may still come. In the cases with an error the connection is closed, even if a Pong
        // behind it was logged.
        Assert.Equal(expected is "" or "Ping", client.connected);
    }

    [Fact]
    public void PacketsOfAnyShapeNeitherStopNorBreakTheClient()
    {
        // The fixed seed gives the same bytes in each run, so a failure can be repeated.
        var random = new Random(3);
        var stream = new byte[4000];
        for (int i = 0; i < 2000; i++)
        {
            random.NextBytes(stream);
            // Most bytes are made heads of short arrays and small numbers, so that many get past the first steps.
            for (int at = 0; at < stream.Length; at++)
                stream[at] = stream[at] < 200 ? (byte)(stream[at] % 3 == 0 ? 0x90 + stream[at] % 6 : stream[at] % 128) : stream[at];
            // What the log holds does not matter here. No exception may escape, and the count must
            // stay within the stream, because a caller cuts its buffer by it.
            Assert.InRange(client.UnpackStream(stream, stream.Length), 0, stream.Length);
        }
    }

    [Fact]
    public void APacketWithoutAnEndClosesTheConnection()
    {
        // In MessagePack this is the head of a string of 2147483647 bytes, so the packet stays
        // unfinished however much follows.
        peer.Write([0xDB, 0x7F, 0xFF, 0xFF, 0xFF]);
        var piece = new byte[65536];
        // If the client never gives up, the loop ends after 153 pieces, a little over ten million
        // bytes, and the assertions fail.
        for (int sent = 0; client.connected && sent < 10_000_000; sent += piece.Length)
        {
            peer.Write(piece);
            // Reads after each piece, so that what was sent does not pile up in the connection.
            client.Poll();
        }
        Assert.Equal(["InvalidDataException"], client.Log);
        Assert.False(client.connected);
    }

    /// <summary>Notes what arrives and what goes wrong.</summary>
    private sealed class Recorder : MsgPackProtocolClient<ActionsvMsgPackGen>
    {
        /// <summary>
        /// A failed parse arrives as an InvalidCastException and is logged with its message; other
        /// errors are logged by type name only, as their messages belong to libraries.
        /// </summary>
        public Recorder() => onCatchException = error =>
            Log.Add(error is InvalidCastException ? error.Message : error.GetType().Name);

        public List<string> Log { get; } = [];

        /// <summary>
        /// The turn count is added so that one packet proves its content survived, not just its
        /// type.
        /// </summary>
        protected override void OnReceiveMsgPack(IMsgPackHeader header, IMsgPackData data, Type data_type) =>
            Log.Add(data_type.Name + (data is ActionsvGameMsgPackGen.UpdateTurnCount turn ? " " + turn.turn_count : ""));
    }
}
