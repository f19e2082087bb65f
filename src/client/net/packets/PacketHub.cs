using System;
using System.Collections.Generic;
using Paperlight;

namespace Qel;

/// <summary>Hands received packets to the handlers of their owners, once a poll, and passes on what handlers send.</summary>
public class PacketHub
{
    private readonly IPacketClient cl;
    private readonly Lenient.UIntKeyDictionary<PacketHandler>[] ownerTypeOfHandlers;
    private readonly PacketHubQueue queue;
    private readonly List<PacketHandler> polled = new();

    /// <summary>Handlers that leave when the poll is over.</summary>
    private readonly Lenient.List<PacketHandler> lazyRemoveList = new();

    private bool isPoll;

    public PacketHub(IPacketClient cl)
    {
        this.cl = cl;
        queue = new PacketHubQueue(this);
        ownerTypeOfHandlers = Array.ConvertAll(Enum.GetValues<PacketOwnerType>(), _ => new Lenient.UIntKeyDictionary<PacketHandler>());
    }

    /// <summary>Told of each packet whose owner has no handler, before it is dropped.</summary>
    public Action<Packet> OnUnkownHandlerOwner { get; set; } = _ => { };

    /// <summary>Where an owner has a handler already, that one stays.</summary>
    public void AttachHandler(PacketHandler handler)
    {
        lazyRemoveList.Remove(handler);
        GetHandlerDict(handler.OwnerType)?.Add(handler.OwnerId, handler);
    }

    public void DetachHandler(PacketHandler handler)
    {
        if (isPoll)
            lazyRemoveList.Add(handler);
        else
            Detach(handler);
    }

    /// <summary>The handlers of an owner type by their owners' ids; null when there is no such type.</summary>
    public Lenient.UIntKeyDictionary<PacketHandler>? GetHandlerDict(PacketOwnerType owner_type) =>
        (uint)owner_type < (uint)ownerTypeOfHandlers.Length ? ownerTypeOfHandlers[(int)owner_type] : null;

    public void RecvPacket(ref Packet? packet)
    {
        if (packet!.IsForce)
            ForcePacket(ref packet);
        else
            queue.Enqueue(ref packet);
    }

    /// <summary>Has the packet handled now. It is not pooled again, so a handler may keep it.</summary>
    public void ForcePacket(ref Packet? packet)
    {
        FindHandler(packet!)?.TryConsumePacket(packet!, true);
        packet = null;
    }

    /// <summary>False while the packet has to stay with the hub.</summary>
    public bool DistributingPacket(ref Packet? packet) => FindHandler(packet!)?.RecvPacket(ref packet) ?? true;

    public void Poll()
    {
        isPoll = true;
        try
        {
            queue.TryConsumeAllPacket(failToFinish: true);
            foreach (var handlers in ownerTypeOfHandlers)
                Poll(handlers);
        }
        finally
        {
            foreach (var handler in lazyRemoveList)
                Detach(handler);
            lazyRemoveList.Clear();
            isPoll = false;
        }
    }

    public void SendPacket<M>(PacketHandler handler, ref M? data) where M : class, IMsgPackData => cl.SendPacket(handler, ref data);

    public Packet? Find(uint header_index, PacketOwnerType? owner_type = null, uint? owner_id = null,
        IPacketData? ignore_data = null, IPacketData? end_data = null) =>
        queue.Find(header_index, owner_type, owner_id, ignore_data, end_data);

    /// <summary>Handlers may come while others are polled.</summary>
    private void Poll(Lenient.UIntKeyDictionary<PacketHandler> handlers)
    {
        polled.Clear();
        foreach (var entry in handlers.list)
            polled.Add(entry.value);
        foreach (var handler in polled)
            handler.Poll();
    }

    private void Detach(PacketHandler handler)
    {
        var handlers = GetHandlerDict(handler.OwnerType);
        if (handlers?[handler.OwnerId] == handler)
            handlers.Remove(handler.OwnerId);
    }

    private PacketHandler? FindHandler(Packet packet)
    {
        var handlers = GetHandlerDict(packet.OwnerType);
        var handler = handlers?[packet.OwnerId];
        if (handlers is not null && handler is null)
            OnUnkownHandlerOwner(packet);
        return handler;
    }

    private sealed class PacketHubQueue(PacketHub parent) : PacketQueue
    {
        protected override bool OnTryConsumePacket(ref Packet? packet, bool hurry) => parent.DistributingPacket(ref packet);
    }
}
