using System.Buffers;

namespace Engine;

/// <summary>
/// A data asset that is stored in a compact form of its own in place of its authored fields. It is made by its parameterless
/// constructor and unpacked before <see cref="DataAsset.OnLoaded"/>.
/// </summary>
public interface IPackedAsset
{
    void Pack(IBufferWriter<byte> to);

    /// <summary>Throws <see cref="System.IO.InvalidDataException"/> when the bytes are damaged or of another build.</summary>
    void Unpack(byte[] from);
}
