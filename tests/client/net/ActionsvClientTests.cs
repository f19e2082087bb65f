/*
 * Plays the server for the client's real-time connection through a local peer. Connect starts the
 * handshake, lets the peer accept and runs the game for some frames; the client sends and receives
 * only while the host steps, so each test writes, steps and then looks at Sent. The log gathers
 * the results of the handshake callback.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.NetworkInformation;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

/// <summary>The connection to the real-time server, kept alive frame by frame.</summary>
public sealed class ActionsvClientTests : IDisposable
{
    /// <summary>
    /// Ping and Pong differ only in their third byte, 10 or 11. They must have equal lengths,
    /// because Sent reads both in pieces of Ping.Length.
    /// </summary>
    private static readonly byte[] Ping = [0x92, 0x93, 10, 0, 0, 0x90];
    private static readonly byte[] Pong = [0x92, 0x93, 11, 0, 0, 0x90];

    private readonly Game game = new();
    private readonly Peer peer = new();
    private readonly List<string> log = [];

    public void Dispose()
    {
        game.Dispose();
        peer.Dispose();
    }

    [Fact]
    public void AConnectionIsWarmedUpAndAnswersPings()
    {
        Connect();
        Assert.Equal("ping ping ping ping ping", Sent());
        Assert.Equal(["connected True"], log);
        Assert.Equal(TcpState.Established, Network.iact!.GetTcpState());
        peer.Write(Ping);
        game.Host.Step();
        Assert.Equal("pong", Sent());
    }

    [Fact]
    public void AConnectionThatFailsOrBreaksSaysSo()
    {
        Connect(frames: 2);
        // Two frames are too few for the connection to be reported as made, so this interruption
        // gives the first False. The second comes from connecting after the peer is gone.
        peer.Hang();
        game.Host.Step(10);
        peer.Dispose();
        Connect();
        Assert.Equal(["connected False", "connected False"], log);
    }

    /// <summary>A letter a frame: a ping, one that finds too many unanswered, or nothing.</summary>
    [Theory]
    [InlineData(15, 0, "pppLppL")]
    [InlineData(15, 2, "ppppppL")]
    [InlineData(8, 0, ".p.p.p.")]
    public void ASilentServerIsNoticed(int secondsAFrame, int answeredFrame, string expected)
    {
        Connect();
        // Takes the pings of the warm-up out of the way, which would otherwise be counted in the
        // first frame.
        Sent();
        bool isLost = false;
        Network.iact!.CommonHandler.onPingContinuousLoss = () => isLost = true;
        string frames = "";
        for (int frame = 1; frame <= expected.Length; frame++)
        {
            isLost = false;
            game.Host.StepBy(secondsAFrame);
            // A loss shows only in a frame that also sent exactly one ping. At 15 seconds a frame
            // each frame pings, at 8 only every second one does. Unanswered, the fourth ping
            // reports the loss; a pong after frame 2 puts that off to frame 7.
            frames += Sent() != "ping" ? '.' : isLost ? 'L' : 'p';
            // The pong is written after the step, so the client can read it in the next frame at
            // the earliest. Frames count from 1, so 0 means no answer.
            if (frame == answeredFrame)
                peer.Write(Pong);
        }
        Assert.Equal(expected, frames);
    }

    /// <summary>
    /// Accepts only if the client did connect, as otherwise there would be no connection to wait
    /// for.
    /// </summary>
    private void Connect(int frames = 10)
    {
        Network.instance.HandshakeActionsv("127.0.0.1", peer.Port, is_success => log.Add($"connected {is_success}"));
        if (Network.isConnectedAct)
            peer.Accept();
        game.Host.Step(frames);
    }

    /// <summary>
    /// Empties what has arrived, so each call tells only what came since the last one.
    /// </summary>
    private string Sent()
    {
        var packets = new List<string>();
        while (peer.HasMore)
            packets.Add(peer.Read(Ping.Length).SequenceEqual(Ping) ? "ping" : "pong");
        return string.Join(' ', packets);
    }
}
