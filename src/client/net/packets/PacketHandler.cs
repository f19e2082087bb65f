using System;
using Paperlight;

namespace Qel;

/// <summary>Receives the packets of one owner: the server itself, a game, a user or an object.</summary>
public abstract class PacketHandler
{
    private readonly PacketHub hub;
    private readonly Lenient.Dictionary<Type, Func<IPacketData, bool, bool>> consumeDelegates = new();
    private readonly PacketHandlerQueue[] queues = new PacketHandlerQueue[Enum.GetValues<PacketLine>().Length];

    /// <summary>Listens from now on.</summary>
    protected PacketHandler(PacketHub hub, PacketOwnerType ownerType, uint ownerId)
    {
        (this.hub, OwnerType, OwnerId) = (hub, ownerType, ownerId);
        for (int line = 0; line < queues.Length; line++)
            queues[line] = new PacketHandlerQueue(this);
        hub.AttachHandler(this);
    }

    public PacketOwnerType OwnerType { get; }

    public uint OwnerId { get; }

    public bool IsSusspend { get; private set; }

    /// <summary>Has <paramref name="func"/> say whether a body of this type is consumed. The first one for a type stays.</summary>
    public void AddConsume<M>(Func<M, bool, bool> func) where M : class, IPacketData =>
        consumeDelegates.Add(typeof(M), (data, hurry) => func((M)data, hurry));

    public void RemoveConsume<M>() where M : class, IPacketData => consumeDelegates.Remove(typeof(M));

    public void SendPacket<M>(ref M? data) where M : class, IMsgPackData => hub.SendPacket(this, ref data);

    public Packet? Find(PacketLine packet_line, uint header_index, IPacketData? ignore_data = null) =>
        queues[(int)packet_line].Find(header_index, ignore_data: ignore_data);

    /// <summary>Hears nothing until <see cref="Resume"/>; what waits is dropped.</summary>
    public virtual void Suspend()
    {
        if (IsSusspend)
            return;
        IsSusspend = true;
        hub.DetachHandler(this);
        foreach (var queue in queues)
            queue.Clear();
    }

    public virtual void Resume()
    {
        IsSusspend = false;
        hub.AttachHandler(this);
    }

    public void Poll()
    {
        for (int line = 0; line < queues.Length; line++)
            queues[line].TryConsumeAllPacket(failToFinish: line != (int)PacketLine.Immediate);
        OnPoll();
    }

    /// <summary>Takes a packet from the hub. False leaves it there, to be offered again.</summary>
    public bool RecvPacket(ref Packet? packet)
    {
        if (packet!.IsInstant)
            return OnTryConsumePacket(packet, true);
        queues[(int)packet.Line].Enqueue(ref packet);
        return true;
    }

    public bool TryConsumePacket(Packet packet, bool hurry) => OnTryConsumePacket(packet, hurry);

    public virtual void OnPoll()
    {
    }

    /// <summary>Whether the packet is consumed. <paramref name="hurry"/>: one that asks to hurry is waiting.</summary>
    public virtual bool OnTryConsumePacket(Packet packet, bool hurry) =>
        !consumeDelegates.TryGetValue(packet.DataType, out var consume) || consume(packet.Data, hurry);

    private sealed class PacketHandlerQueue(PacketHandler parent) : PacketQueue
    {
        protected override bool OnTryConsumePacket(ref Packet? packet, bool hurry) => parent.OnTryConsumePacket(packet!, hurry);
    }
}
