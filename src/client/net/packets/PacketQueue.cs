using System.Collections.Generic;
using System.Linq;
using Paperlight;

namespace Qel;

/// <summary>
/// Packets that wait to be consumed, and that it owns. A consumer may take packets out, its own too, or clear the queue: what it
/// looks at is released only when the pass is over.
/// </summary>
public class PacketQueue
{
    /// <summary>A place is null once its packet has left during a pass.</summary>
    private readonly List<Packet?> packetList = new();

    private readonly List<Packet> removeList = new();

    /// <summary>The latest packet that asks to hurry.</summary>
    private Packet? hurryPacket;

    private bool isPassing;

    public int Count => packetList.Count(packet => packet is not null);

    public Packet? Front => packetList.Find(packet => packet is not null);

    /// <summary>The caller's reference becomes null.</summary>
    public void Enqueue(ref Packet? packet)
    {
        if (packet!.IsHurry)
            hurryPacket = packet;
        packetList.Add(packet);
        packet = null;
    }

    /// <summary>Gives the first packet, which the caller then owns.</summary>
    public Packet? Dequeue()
    {
        var packet = Front;
        if (packet is not null)
            Take(packetList.IndexOf(packet));
        Tidy();
        return packet;
    }

    /// <summary>Releases the packet if it is here; then the caller's reference becomes null.</summary>
    public void Remove(ref Packet? packet)
    {
        int place = packet is null ? -1 : packetList.IndexOf(packet);
        if (place < 0)
            return;
        Drop(place);
        Tidy();
        packet = null;
    }

    public void Clear()
    {
        for (int i = 0; i < packetList.Count; i++)
            Drop(i);
        Tidy();
    }

    /// <summary>The first such packet that stands before the one with <paramref name="end_data"/>.</summary>
    public Packet? Find(uint header_index, PacketOwnerType? owner_type = null, uint? owner_id = null,
        IPacketData? ignore_data = null, IPacketData? end_data = null)
    {
        foreach (var packet in packetList)
        {
            if (packet is null)
                continue;
            if (packet.Data == end_data)
                return null;
            bool isOwner = (owner_type ?? packet.OwnerType) == packet.OwnerType && (owner_id ?? packet.OwnerId) == packet.OwnerId;
            if (isOwner && packet.Header.Index == header_index && packet.Data != ignore_data)
                return packet;
        }
        return null;
    }

    /// <summary>
    /// Offers each packet that is here now. With <paramref name="failToFinish"/> one that is not consumed holds back those behind it.
    /// </summary>
    public void TryConsumeAllPacket(bool failToFinish)
    {
        isPassing = true;
        try
        {
            int count = packetList.Count;
            for (int i = 0; i < count; i++)
            {
                if (!TryConsume(i) && failToFinish)
                    break;
            }
        }
        finally
        {
            isPassing = false;
            Tidy();
        }
    }

    /// <summary>Whether the packet is done with. A consumer that hands it on sets the reference to null.</summary>
    protected virtual bool OnTryConsumePacket(ref Packet? packet, bool hurry) => true;

    private bool TryConsume(int place)
    {
        var packet = packetList[place];
        if (packet is null)
            return true;
        bool isConsumed = OnTryConsumePacket(ref packet, hurryPacket is not null);
        if (packet is null)
            Take(place);
        else if (isConsumed)
            Drop(place);
        return isConsumed;
    }

    private Packet? Take(int place)
    {
        var packet = packetList[place];
        packetList[place] = null;
        if (packet == hurryPacket)
            hurryPacket = null;
        return packet;
    }

    private void Drop(int place)
    {
        if (Take(place) is { } packet)
            removeList.Add(packet);
    }

    private void Tidy()
    {
        if (isPassing)
            return;
        packetList.RemoveAll(packet => packet is null);
        foreach (var packet in removeList)
        {
            Packet? released = packet;
            Packet.Release(ref released);
        }
        removeList.Clear();
    }
}
