using Paperlight;

namespace Qel;

public interface IPacketHeader
{
    /// <summary>The number of the message that follows.</summary>
    uint Index { get; set; }

    PacketOwnerType OwnerType { get; set; }

    uint OwnerId { get; set; }
}

public interface IPacketData
{
    PacketType packetType { get; }

    PacketLine packetLine { get; }

    PacketAttr packetAttr { get; }
}

/// <summary>Brings packets to a hub and takes bodies from its handlers.</summary>
public interface IPacketClient
{
    RoomSvType SvType { get; }

    PacketHub Hub { get; }

    bool IsConnected { get; }

    /// <summary>Sends a body and takes it back into its pool. Offline, the caller keeps it.</summary>
    void SendPacket<M>(PacketHandler handler, ref M? data) where M : class, IMsgPackData;

    void OnReleaseHeader(ref IPacketHeader? header);

    void OnReleaseData(ref IPacketData? data);
}
