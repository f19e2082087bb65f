using System;
using MessagePack;
using Paperlight;

namespace Qel;

/// <summary>Writes itself as an array of its fields, and reads itself from one.</summary>
public interface IMsgPackRecord
{
    void PackToMessage(ref MessagePackWriter packer);

    /// <param name="isNew">Nobody holds its lists yet, so they are filled where they are. Otherwise new ones take their place.</param>
    void UnpackFromMessage(ref MessagePackReader unpacker, bool isNew = false);
}

public interface IMsgPackHeader : IPacketHeader, IMsgPackRecord
{
    void ReturnToPool();
}

public interface IMsgPackData : IPacketData, IMsgPackRecord
{
    /// <summary>The number that stands for this kind of message in a header.</summary>
    uint Index { get; }

    void ReturnToPool();
}

/// <summary>
/// The messages that a client and its server exchange. For a number without a message it answers null or 0.
/// </summary>
public interface IMsgPackGen
{
    Type? GetType(uint index);

    PacketType GetPacketType(uint index);

    PacketAttr GetPacketAttr(uint index);

    /// <summary>A message out of its pool.</summary>
    IMsgPackData? CreateData(uint index);

    /// <summary>Takes a message back. One that is not known here stays with the caller.</summary>
    void ReleaseData(ref IMsgPackData? data);

    IMsgPackHeader CreateHeader();

    void ReleaseHeader(ref IMsgPackHeader? header);
}
