using System;
using System.IO;
using System.IO.Compression;

namespace Paperlight.Fuzzer;

/// <summary>Bytes for a reader, and which kind of them when it reads several.</summary>
public sealed record Input(byte[] Bytes, string Kind = "")
{
    /// <summary>One short word for any bytes.</summary>
    public static Input Parse(string kind, string text)
    {
        using var packed = new DeflateStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        using var bytes = new MemoryStream();
        packed.CopyTo(bytes);
        return new Input(bytes.ToArray(), kind);
    }

    /// <summary>What <see cref="Parse"/> takes.</summary>
    public override string ToString()
    {
        using var bytes = new MemoryStream();
        using (var packed = new DeflateStream(bytes, CompressionLevel.SmallestSize))
            packed.Write(Bytes);
        return Convert.ToBase64String(bytes.ToArray());
    }
}
