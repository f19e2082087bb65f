/*
 * Bases for headers and bodies that are pooled as T, which needs a parameterless constructor.
 * Subclasses supply the values that Packet.Create copies for routing.
 */
using Paperlight;
using Quarn;

namespace Qel;

public abstract class PoolablePacketHeader<T> : PoolableObject<T>, IPacketHeader where T : PoolableObjectBase, new()
{
    public abstract uint Index { get; set; }

    public abstract PacketOwnerType OwnerType { get; set; }

    public abstract uint OwnerId { get; set; }
}

public abstract class PoolablePacketData<T> : PoolableObject<T>, IPacketData where T : PoolableObjectBase, new()
{
    public abstract PacketType packetType { get; }

    public abstract PacketLine packetLine { get; }

    public abstract PacketAttr packetAttr { get; }
}
