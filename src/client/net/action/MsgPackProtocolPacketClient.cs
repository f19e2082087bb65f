/*
 * Received bodies are wrapped as packets and passed to the hub, which is polled along with the
 * connection. In the other direction a handler's body gets a header naming that handler's owner,
 * is packed by the base class, and then both go back to their pools.
 */
using System;
using Paperlight;

namespace Qel;

/// <summary>Brings received messages to the handlers of a hub as packets, and sends what the handlers give it.</summary>
public class MsgPackProtocolPacketClient<T> : MsgPackProtocolClient<T>, IPacketClient where T : IMsgPackGen, new()
{
    protected MsgPackProtocolPacketClient(RoomSvType sv_type)
    {
        SvType = sv_type;
        Hub = new PacketHub(this);
    }

    public RoomSvType SvType { get; }

    public PacketHub Hub { get; }

    public bool IsConnected => connected;

    public void SendPacket<M>(PacketHandler handler, ref M? data) where M : class, IMsgPackData
    {
        // Offline the body is left in the caller's variable, so the caller still has to release
        // it.
        if (offlineMode)
            return;
        IMsgPackHeader? header = msgPackGen.CreateHeader();
        (header.OwnerType, header.OwnerId) = (handler.OwnerType, handler.OwnerId);
        // Packing copies the body's number into the header, so only the owner is set beforehand.
        Send(header, data!);
        msgPackGen.ReleaseHeader(ref header);
        IMsgPackData? sent = data;
        msgPackGen.ReleaseData(ref sent);
        // The body now belongs to the pool; null keeps the caller from using or releasing it
        // again.
        data = null;
    }

    public void OnReleaseHeader(ref IPacketHeader? header)
    {
        var released = header as IMsgPackHeader;
        msgPackGen.ReleaseHeader(ref released);
        header = null;
    }

    public void OnReleaseData(ref IPacketData? data)
    {
        var released = data as IMsgPackData;
        msgPackGen.ReleaseData(ref released);
        data = null;
    }

    protected override void OnPoll()
    {
        base.OnPoll();
        Hub.Poll();
    }

    protected override void OnReceiveMsgPack(IMsgPackHeader header, IMsgPackData data, Type data_type)
    {
        Packet? packet = Packet.Create(this, header, data, data_type);
        Hub.RecvPacket(ref packet);
    }
}
