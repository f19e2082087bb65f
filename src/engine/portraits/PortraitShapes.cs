/*
 * Packs the parameters and parts of a portrait into one run of bytes and reads them back. Pack and
 * Unpack go through the same fields in the same order, so a change to one needs the same change in
 * the other. Unpack refuses bytes that do not fit with an InvalidDataException.
 */
using System;
using System.Buffers;
using System.IO;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>The form of a portrait: its parts from back to front, and the parameters that bend them.</summary>
public sealed class PortraitShapes : DataAsset, IPackedAsset
{
    /// <summary>
    /// Goes first into the bytes; Unpack takes no other number, so raise it when the layout
    /// changes.
    /// </summary>
    private const int Version = 1;

    /// <summary>
    /// Keys of the parts name a parameter by its index here, so a new order bends the wrong things.
    /// </summary>
    internal PortraitParameter[] Parameters { get; set; } = [];

    internal PortraitForm[] Parts { get; set; } = [];

    void IPackedAsset.Pack(IBufferWriter<byte> to)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream, Encoding.UTF8, true))
        {
            writer.Write(Version);
            writer.Write(Parameters.Length);
            foreach (var parameter in Parameters)
            {
                writer.Write(parameter.Name);
                writer.Write(parameter.Least);
                writer.Write(parameter.Most);
                writer.Write(parameter.Rest);
            }

            writer.Write(Parts.Length);
            foreach (var part in Parts)
                part.Write(writer);
        }

        to.Write(stream.ToArray());
    }

    void IPackedAsset.Unpack(byte[] from)
    {
        using var reader = new BinaryReader(new MemoryStream(from));
        try
        {
            if (reader.ReadInt32() != Version)
                throw new InvalidDataException("It was made for another version.");
            // Even with an empty name a parameter takes 13 bytes: one for the name's length, four
            // for each float.
            Parameters = new PortraitParameter[reader.ReadCount(13)];
            for (int i = 0; i < Parameters.Length; i++)
                Parameters[i] = new PortraitParameter(reader.ReadString(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
            // Parts come after the parameters because each checks its keys against their count.
            Parts = new PortraitForm[reader.ReadCount(14)];
            for (int i = 0; i < Parts.Length; i++)
                Parts[i] = PortraitForm.Read(reader, Parameters.Length);
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            throw new InvalidDataException("It is cut short or damaged.", error);
        }

        // Bytes left over count as damage, and so does NaN at either end, since it fails the
        // comparison.
        if (reader.BaseStream.Position != from.Length
            || !Array.TrueForAll(Parameters, static parameter => parameter.Least <= parameter.Most))
            throw new InvalidDataException("It is damaged.");
    }
}

/// <summary>A number that clips and others may change between two ends.</summary>
internal sealed record PortraitParameter(string Name, float Least, float Most, float Rest);
