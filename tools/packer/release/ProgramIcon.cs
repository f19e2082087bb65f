/*
 * Renders one SVG drawing at several sizes, encodes each as PNG and packs them into a single icon
 * file in memory. Write loads the drawing and chooses the sizes, Draw makes the pictures, and
 * WriteIco or WriteIcns lays them out with the lengths and offsets that the format asks for. A
 * drawing that does not load gives an empty array.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// One drawing in all the sizes that desktops show it in, in the file that they want: .icns on macOS, .ico anywhere else.
/// </summary>
internal static class ProgramIcon
{
    private static readonly int[] sizes = [16, 24, 32, 48, 64, 256];

    /// <summary>
    /// ic11 to ic14 are 16, 32, 128 and 256 at double density, which is why 32, 256 and 512 occur
    /// twice.
    /// </summary>
    private static readonly (string Type, int Size)[] sizesOfMac =
        [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic11", 32), ("ic12", 64), ("ic13", 256), ("ic14", 512)];

    internal static byte[] Write(string source, bool isForMac, SourceErrors errors)
    {
        if (SvgPicture.Load(source, errors) is not { } drawing)
            return [];
        return isForMac
            ? WriteIcns([.. sizesOfMac.Select(entry => (entry.Type, Draw(drawing, entry.Size, errors)))])
            : WriteIco([.. sizes.Select(size => (size, Draw(drawing, size, errors)))]);
    }

    /// <summary>
    /// Each size is rendered from the drawing itself, not scaled from a larger picture.
    /// </summary>
    private static byte[] Draw(SvgPicture drawing, int size, SourceErrors errors)
    {
        using var picture = drawing.Render(size, size, new PuppetShelf("", errors), errors, null);
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    private static byte[] WriteIco((int Size, byte[] Picture)[] pictures)
    {
        const int headerLength = 6;
        const int recordLength = 16;
        const short icon = 1;
        const short planes = 1;
        const short bitsPerPixel = 32;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write((short)0);
        writer.Write(icon);
        writer.Write((short)pictures.Length);
        // Offsets count from the start of the file, and the pictures follow all records: with six
        // of them the first lies at 6 + 16 * 6 = 102.
        int place = headerLength + recordLength * pictures.Length;
        foreach (var (size, picture) in pictures)
        {
            // 256 is written as 0.
            writer.Write((byte)size);
            writer.Write((byte)size);
            // Two single bytes in one: the number of palette colours, 0 for none, and a reserved
            // one.
            writer.Write((short)0);
            writer.Write(planes);
            writer.Write(bitsPerPixel);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        // Must keep the order of the records above, whose offsets were added up in it.
        foreach (var (_, picture) in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    private static byte[] WriteIcns((string Type, byte[] Picture)[] pictures)
    {
        const int headerLength = 8;
        // Lengths include their own header of 8 bytes: pictures of 100 and 200 bytes make 8 + 108
        // + 208 = 324.
        byte[] file = new byte[headerLength + pictures.Sum(static entry => headerLength + entry.Picture.Length)];
        WriteHeader(file, "icns", file.Length);
        int place = headerLength;
        foreach (var (type, picture) in pictures)
        {
            WriteHeader(file.AsSpan(place), type, headerLength + picture.Length);
            picture.CopyTo(file, place + headerLength);
            place += headerLength + picture.Length;
        }

        return file;

        // Four letters and a length with the highest byte first, unlike .ico, where BinaryWriter
        // puts the lowest first.
        static void WriteHeader(Span<byte> header, string type, int length)
        {
            System.Text.Encoding.ASCII.GetBytes(type, header);
            BinaryPrimitives.WriteInt32BigEndian(header[4..], length);
        }
    }
}
