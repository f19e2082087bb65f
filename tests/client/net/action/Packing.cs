/*
 * Turns a record into the hexadecimal text of its MessagePack bytes and fills a record from such
 * text, so that tests can compare wire data as plain strings.
 */
using System;
using System.Buffers;
using MessagePack;
using Qel;

namespace Paperlight.Tests.Net;

/// <summary>Records as the hexadecimal digits of their bytes.</summary>
internal static class Packing
{
    public static string Pack(IMsgPackRecord record)
    {
        var bytes = new ArrayBufferWriter<byte>();
        // OldSpec leaves out the str8 and bin headers of the newer format.
        var packer = new MessagePackWriter(bytes) { OldSpec = true };
        record.PackToMessage(ref packer);
        // The writer buffers, so WrittenSpan lacks the last bytes until this call.
        packer.Flush();
        return Convert.ToHexString(bytes.WrittenSpan);
    }

    /// <summary>Gives how many bytes were read.</summary>
    public static long Unpack(IMsgPackRecord record, string bytes)
    {
        var unpacker = new MessagePackReader(Convert.FromHexString(bytes));
        record.UnpackFromMessage(ref unpacker);
        return unpacker.Consumed;
    }
}
