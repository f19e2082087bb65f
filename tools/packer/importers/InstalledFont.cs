using System;
using System.Buffers.Binary;
using System.Linq;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>The first of some font families that is installed where the content is packed.</summary>
internal sealed class InstalledFont(XElement element)
{
    internal const string Element = nameof(InstalledFont);

    private const uint Header = 0x68656164; // "head"
    private const uint Lines = 0x68686561; // "hhea"
    private const uint LinesOfWindows = 0x4f532f32; // "OS/2"
    private const uint CubicOutlines = 0x43464620; // "CFF "
    private const uint Variations = 0x66766172; // "fvar"

    /// <summary>
    /// Above and below the base line, as shares of the font size: those of Noto Sans CJK, for which screens are laid out.
    /// </summary>
    private const float Ascent = 1.16f;
    private const float Descent = 0.288f;

    /// <summary>Whether the content is for others: they may only be given the first font, which is free. tools/release says so.</summary>
    private static readonly bool isGivenAway = Environment.GetEnvironmentVariable("CONTENT_IS_GIVEN_AWAY") == "1";

    private readonly string[] families = [.. Text(element, "families").Split(';').Take(isGivenAway ? 1 : int.MaxValue)];

    /// <summary>Changes when another font is found, or another edition of it.</summary>
    internal string Stamp
    {
        get
        {
            using var face = Find();
            return face is null ? "" : face.FamilyName + Convert.ToHexString(face.GetTableData(Header));
        }
    }

    /// <summary>The font as a file of its own, or null when none is there.</summary>
    internal byte[]? Read()
    {
        using var face = Find();
        return face is null ? null : Write(face);
    }

    /// <summary>What to do when none is there, in the words of this system.</summary>
    internal string ExplainMissing() => isGivenAway
        ? $"\"{families[0]}\" is not installed, and no other font may be given away"
        : $"none of its fonts is installed; {(
        OperatingSystem.IsWindows() ? "add \"Japanese Supplemental Fonts\" in Settings, System, Optional features"
        : OperatingSystem.IsMacOS() ? "switch \"Hiragino Sans\" on in Font Book"
        : "install " + Text(element, "packages"))}";

    private static string Text(XElement element, string name) => (string?)element.Attribute(name) ?? "";

    private SKTypeface? Find() => families.Select(Find).FirstOrDefault(static face => face is not null);

    private static SKTypeface? Find(string family)
    {
        var face = SKFontManager.Default.MatchFamily(family);
        // Linux may give another font in its place, and other systems translate its name. One with variations would show its thinnest.
        if (face is null || ((!OperatingSystem.IsLinux() || face.FamilyName == family) && !face.GetTableTags().Contains(Variations)))
            return face;
        face.Dispose();
        return null;
    }

    /// <summary>Installed fonts often share a file with others.</summary>
    private static byte[] Write(SKTypeface face)
    {
        const int headerLength = 12;
        const int recordLength = 16;
        var tables = face.GetTableTags().Order().Select(tag => (Tag: tag, Data: face.GetTableData(tag))).ToArray();
        int place = headerLength + recordLength * tables.Length;
        byte[] file = new byte[place + tables.Sum(static table => Align(table.Data.Length))];
        bool isCubic = tables.Any(static table => table.Tag == CubicOutlines);
        BinaryPrimitives.WriteUInt32BigEndian(file, isCubic ? 0x4f54544fu : 0x00010000u);
        BinaryPrimitives.WriteUInt16BigEndian(file.AsSpan(4), (ushort)tables.Length);
        for (int i = 0; i < tables.Length; i++)
        {
            var (tag, data) = tables[i];
            var record = file.AsSpan(headerLength + recordLength * i, recordLength);
            SetLines(tag, data, face.UnitsPerEm);
            data.CopyTo(file, place);
            BinaryPrimitives.WriteUInt32BigEndian(record, tag);
            BinaryPrimitives.WriteUInt32BigEndian(record[4..], Sum(file.AsSpan(place, Align(data.Length))));
            BinaryPrimitives.WriteInt32BigEndian(record[8..], place);
            BinaryPrimitives.WriteInt32BigEndian(record[12..], data.Length);
            place += Align(data.Length);
        }

        return file;
    }

    /// <summary>Lines are equally high in all fonts. Systems look for that at different places.</summary>
    private static void SetLines(uint table, Span<byte> data, int unitsPerEm)
    {
        short ascent = (short)MathF.Round(Ascent * unitsPerEm);
        short descent = (short)MathF.Round(Descent * unitsPerEm);
        if (table == Lines)
        {
            BinaryPrimitives.WriteInt16BigEndian(data[4..], ascent);
            BinaryPrimitives.WriteInt16BigEndian(data[6..], (short)-descent);
            BinaryPrimitives.WriteInt16BigEndian(data[8..], 0);
        }
        else if (table == LinesOfWindows)
        {
            // The bit that would send them to a third place.
            data[63] &= 0x7f;
            BinaryPrimitives.WriteInt16BigEndian(data[74..], ascent);
            BinaryPrimitives.WriteInt16BigEndian(data[76..], descent);
        }
    }

    private static int Align(int length) => (length + 3) & ~3;

    private static uint Sum(ReadOnlySpan<byte> words)
    {
        uint sum = 0;
        for (; words.Length > 0; words = words[4..])
            sum += BinaryPrimitives.ReadUInt32BigEndian(words);
        return sum;
    }
}
