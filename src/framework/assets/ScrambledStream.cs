using System;
using System.IO;
using Engine;

namespace Quarn;

/// <summary>Reads a scrambled file as what it was before, from any place on.</summary>
internal sealed class ScrambledStream(Stream file, int key) : ReadingStream(file)
{
    public override int Read(Span<byte> buffer)
    {
        long place = Position;
        int count = base.Read(buffer);
        AssetBundleUtility.Encrypt(buffer[..count], place, key);
        return count;
    }
}
