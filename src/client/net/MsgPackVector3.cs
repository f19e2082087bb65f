using System.Numerics;
using MessagePack;

namespace Qel;

/// <summary>A vector in messages of the real-time server: an array of three numbers.</summary>
public class MsgPackVector3 : IMsgPackRecord
{
    public Vector3 value;

    public void Clear() => value = default;

    public void PackToMessage(ref MessagePackWriter packer)
    {
        packer.WriteArrayHeader(3);
        packer.Write(value.X);
        packer.Write(value.Y);
        packer.Write(value.Z);
    }

    /// <summary>Anything but an array leaves the vector as it is.</summary>
    public void UnpackFromMessage(ref MessagePackReader unpacker, bool isNew = false)
    {
        if (unpacker.End || unpacker.NextMessagePackType != MessagePackType.Array)
            return;
        unpacker.ReadArrayHeader();
        value = new Vector3(unpacker.ReadSingle(), unpacker.ReadSingle(), unpacker.ReadSingle());
    }

    public override string ToString() => $"Vector3: x={value.X},y={value.Y},z={value.Z},";
}
