using System;
using System.IO;
using System.IO.Compression;
using Engine;

namespace Qel;

/// <summary>Answers that come packed.</summary>
public partial class HttpClient
{
    private void RequestAcceptEncoding(WebRequest made)
    {
        if (acceptCompressEnable)
            made.SetHeader("Accept-Encoding", "gzip, deflate");
    }

    /// <summary>Null when the answer is not packed, is not what its header says, or becomes too long.</summary>
    private static byte[]? Uncompress(WebRequest reply) =>
        IsResponseGZip(reply) ? UncompressGZipResponse(reply.Bytes)
        : IsResponseDeflate(reply) ? UncompressDeflateResponse(reply.Bytes)
        : null;

    private static bool IsResponseGZip(WebRequest reply) => IsPacked(reply, "gzip");

    private static bool IsResponseDeflate(WebRequest reply) => IsPacked(reply, "deflate");

    private static bool IsPacked(WebRequest reply, string way) =>
        reply.GetHeader("Content-Encoding")?.Contains(way, StringComparison.OrdinalIgnoreCase) == true;

    private static byte[]? UncompressGZipResponse(byte[] bytes) =>
        ReadAll(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));

    /// <summary>Some servers leave out the frame that belongs around the data.</summary>
    private static byte[]? UncompressDeflateResponse(byte[] bytes) =>
        ReadAll(new ZLibStream(new MemoryStream(bytes), CompressionMode.Decompress))
        ?? ReadAll(new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress));

    private static byte[]? ReadAll(Stream packed)
    {
        using var from = packed;
        using var plain = new MemoryStream();
        var part = new byte[64 << 10];
        try
        {
            for (int count; plain.Length <= LongestAnswer && (count = from.Read(part)) > 0;)
                plain.Write(part, 0, count);
        }
        catch (InvalidDataException)
        {
            return null;
        }

        return plain.Length <= LongestAnswer ? plain.ToArray() : null;
    }
}
