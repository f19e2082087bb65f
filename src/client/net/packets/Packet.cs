/*
 * Joins a received header and body to the client that supplied them, so that hub, queues and
 * handlers pass them around as one pooled object. Create copies the owner, type, line and
 * attribute out of both, and PacketHub and PacketHandler route by those copies. When the packet
 * returns to its pool, OnPool hands both parts back to that client.
 */
using System;
using Paperlight;
using Quarn;

namespace Qel;

/// <summary>A received message with its header. It owns both and gives them back when it is released.</summary>
public sealed class Packet : PoolableObject<Packet>
{
    private IPacketClient? client;
    private IPacketHeader? header;
    private IPacketData? data;
    private PacketType type;
    private PacketAttr attr;

    public uint OwnerId { get; private set; }

    public PacketOwnerType OwnerType { get; private set; }

    public PacketLine Line { get; private set; }

    public IPacketHeader Header => header!;

    public IPacketData Data => data!;

    public Type DataType { get; private set; } = typeof(void);

    public bool IsNotice => type == PacketType.Notice;

    public bool IsHurry => attr == PacketAttr.Hurry;

    public bool IsInstant => attr == PacketAttr.Instant;

    public bool IsForce => attr == PacketAttr.Force;

    /// <summary>
    /// The values are read once, so a later change to the header's owner does not reroute the
    /// packet.
    /// </summary>
    public static Packet Create(IPacketClient client, IPacketHeader header, IPacketData data, Type data_type)
    {
        var packet = Get();
        (packet.client, packet.header, packet.data, packet.DataType) = (client, header, data, data_type);
        (packet.OwnerId, packet.OwnerType) = (header.OwnerId, header.OwnerType);
        (packet.type, packet.Line, packet.attr) = (data.packetType, data.packetLine, data.packetAttr);
        return packet;
    }

    public static void PoolDeleteAll() => ObjectPool<Packet>.DeleteAllObjects();

    public override void OnPool()
    {
        // Both parts go back before the client is forgotten below; a packet without a client
        // returns nothing.
        client?.OnReleaseHeader(ref header);
        client?.OnReleaseData(ref data);
        (client, DataType) = (null, typeof(void));
        (OwnerId, OwnerType) = (default, default);
        (type, Line, attr) = (default, default, default);
    }

    public override string ToString() => $"Header:{header}, Data:{data}";
}
