using System;
using System.Collections;
using Paperlight;

namespace Qel;

/// <summary>The client of the real-time server. Nothing in the game connects it yet.</summary>
public class ActionsvClient : MsgPackProtocolPacketClient<ActionsvMsgPackGen>
{
    private const int ReconnectTimeoutMsec = 30000;
    private const int FirstPings = 5;

    public ActionsvClient() : base(RoomSvType.Action)
    {
        Handler = new ActionsvPacketHandler(this);
        CommonHandler = new CommonPacketHandler(this);
        onSend = () => CommonHandler.SetPingTime(0f);
    }

    public ActionsvPacketHandler Handler { get; set; }

    public CommonPacketHandler CommonHandler { get; set; }

    /// <summary>Told how <see cref="Reconnect"/> went.</summary>
    public Action<bool>? onReconnect { get; set; }

    /// <summary>Connects and warms the connection up with a few pings.</summary>
    public IEnumerator TryConnectEx(string host, int port, ConnectedCallback? cb, int send_timeout_msec, int recv_timeout_msec)
    {
        yield return TryConnect(host, port, _ => { }, send_timeout_msec, recv_timeout_msec);
        yield return null;
        for (int ping = 0; ping < FirstPings && connected; ping++)
        {
            CommonHandler.SendPing(false);
            yield return null;
        }
        cb?.Invoke(connected);
    }

    public IEnumerator Reconnect(string host, int port) =>
        TryConnect(host, port, is_success => onReconnect?.Invoke(is_success), ReconnectTimeoutMsec, ReconnectTimeoutMsec);

    public override bool isPingPong(uint index) =>
        index is CommonMsgPackGen.Ping.INDEX or CommonMsgPackGen.Pong.INDEX || base.isPingPong(index);
}

/// <summary>Receives what the server says for itself. So far nothing is done with it.</summary>
public class ActionsvPacketHandler(ActionsvClient act) : PacketHandler(act.Hub, PacketOwnerType.Server, (uint)act.SvType);
