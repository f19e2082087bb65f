using System;
using Engine;
using Paperlight;

namespace Qel;

/// <summary>Answers the server's pings, and watches the connection with its own while nothing else is sent.</summary>
public class CommonPacketHandler(ActionsvClient cl) : CommonMsgPackHandlerGen(cl.Hub, PacketOwnerType.Server, 0)
{
    private float pingTime;
    private float pingInterval = 15f;
    private int pingContinuousLossNow;
    private int pingContinuousLossMax = 3;

    /// <summary>Run by a ping that finds too many before it unanswered. The connection stays open.</summary>
    public Action? onPingContinuousLoss { get; set; }

    /// <summary>0 stops the pings.</summary>
    public void SetPingInterval(float sec) => pingInterval = sec;

    public void SetPingTime(float sec) => pingTime = sec;

    public void SetPingContinuousLossMax(int max) => (pingContinuousLossMax, pingContinuousLossNow) = (max, 0);

    public void SendPing(bool is_ping_continuous_loss_cnt)
    {
        Send(CommonMsgPackGen.Ping.Get());
        if (pingContinuousLossNow >= pingContinuousLossMax && onPingContinuousLoss is not null)
        {
            onPingContinuousLoss();
            pingContinuousLossNow = 0;
        }
        pingContinuousLossNow = is_ping_continuous_loss_cnt ? pingContinuousLossNow + 1 : 0;
    }

    public void SendPong() => Send(CommonMsgPackGen.Pong.Get());

    public override void OnPoll()
    {
        pingTime += Time.UnscaledDelta;
        if (pingInterval <= 0f || pingTime < pingInterval)
            return;
        pingTime = 0f;
        SendPing(true);
    }

    public override bool OnRecvPing(CommonMsgPackGen.Ping? data, bool hurry)
    {
        SendPong();
        return true;
    }

    public override bool OnRecvPong(CommonMsgPackGen.Pong? data, bool hurry)
    {
        pingContinuousLossNow = 0;
        return true;
    }

    /// <summary>Offline the body comes back.</summary>
    private void Send<M>(M data) where M : PoolableMsgPackData<M>, new()
    {
        M? sent = data;
        SendPacket(ref sent);
        PoolableMsgPackData<M>.Release(ref sent);
    }
}
