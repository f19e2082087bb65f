/*
 * Turns a manifest into bytes and back, as a version text followed by the words of its bundle
 * list. Unpack accepts the bytes only after the length, the checksum and the places inside the
 * records have been checked in turn, and throws InvalidDataException otherwise.
 */
using System;
using System.Buffers;
using System.Buffers.Binary;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Quarn;

/// <summary>A manifest as it is stored: the list of bundles under the name that the server gives it.</summary>
public sealed class AssetBundleManifestInfo : DataAsset, IPackedAsset
{
    public string version = "";
    public AssetBundleData data;

    /// <summary>The length of the version, the version, the words.</summary>
    public void Pack(IBufferWriter<byte> to)
    {
        // GetSpan does not move the writer, hence the Advance; the GetBytes call after it advances
        // by itself.
        BinaryPrimitives.WriteInt32LittleEndian(to.GetSpan(sizeof(int)), Encoding.UTF8.GetByteCount(version));
        to.Advance(sizeof(int));
        Encoding.UTF8.GetBytes(version, to);
        to.Write(MemoryMarshal.AsBytes<uint>(data.datas));
    }

    public void Unpack(byte[] from)
    {
        // Input too short for a length becomes -1, so one test refuses it together with negative
        // and overlong lengths.
        int length = from.Length < sizeof(int) ? -1 : BinaryPrimitives.ReadInt32LittleEndian(from);
        if (length < 0 || length > from.Length - sizeof(int))
            throw new InvalidDataException("The manifest is damaged.");
        version = Encoding.UTF8.GetString(from, sizeof(int), length);
        // With a version of 3 bytes the words begin at byte 7. Cast drops a remainder of less than
        // four bytes.
        data = new AssetBundleData(MemoryMarshal.Cast<byte, uint>(from.AsSpan(sizeof(int) + length)).ToArray());
        if (!data.CheckDatas())
            throw new InvalidDataException("The manifest's sum does not match.");
        if (!data.CheckRecords())
            throw new InvalidDataException("The manifest's records do not fit together.");
    }
}
