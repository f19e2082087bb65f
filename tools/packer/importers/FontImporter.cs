using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Linq;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Fonts: a file, or the name of a free font that is installed where the content is packed.</summary>
internal sealed class FontImporter : IImporter
{
    private const string FontFile = ".ttf";
    private const string Installed = "InstalledFont";

    public IReadOnlyList<string> Endings => [FontFile, ".otf", ".font.xml"];

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", IsOutline(source, content) ? nameof(Font) : RootOf(source, content))];

    public void Import(Source source, ImportContext context)
    {
        if (!source.File.EndsWith(".xml", StringComparison.Ordinal))
            context.Add(new AssetName("", nameof(Font)), System.IO.File.ReadAllBytes(source.File));
        else if (context.Content.ReadXml(source.File) is not { } xml)
            return;
        else if (xml.Root.Name.LocalName == Installed)
            AddInstalled(context, (string?)xml.Root.Attribute("family") ?? "", (string?)xml.Root.Attribute("package") ?? "");
        else
            context.AddTemplate(new AssetName("", xml.Root.Name.LocalName), xml);
    }

    private static bool IsOutline(Source source, Content content) =>
        !source.File.EndsWith(".xml", StringComparison.Ordinal) || RootOf(source, content) == Installed;

    private static string RootOf(Source source, Content content) => content.ReadXml(source.File)?.Root.Name.LocalName ?? nameof(Font);

    private static void AddInstalled(ImportContext context, string family, string package)
    {
        using var face = SKFontManager.Default.MatchFamily(family);
        if (face is null || face.FamilyName != family)
            context.Refuse(1, $"the font \"{family}\" is not installed; Debian has it in {package}");
        else
            context.Add(new AssetName("", nameof(Font)), Write(face));
    }

    /// <summary>Writes one face as a file of its own. Installed fonts often share a file with others.</summary>
    private static byte[] Write(SKTypeface face)
    {
        const int headerLength = 12;
        const int recordLength = 16;
        var tables = face.GetTableTags().Order().Select(tag => (Tag: tag, Data: face.GetTableData(tag))).ToArray();
        int place = headerLength + recordLength * tables.Length;
        byte[] file = new byte[place + tables.Sum(static table => Align(table.Data.Length))];
        bool isCubic = tables.Any(static table => table.Tag == 0x43464620); // "CFF "
        BinaryPrimitives.WriteUInt32BigEndian(file, isCubic ? 0x4f54544fu : 0x00010000u);
        BinaryPrimitives.WriteUInt16BigEndian(file.AsSpan(4), (ushort)tables.Length);
        for (int i = 0; i < tables.Length; i++)
        {
            var (tag, data) = tables[i];
            var record = file.AsSpan(headerLength + recordLength * i, recordLength);
            data.CopyTo(file, place);
            BinaryPrimitives.WriteUInt32BigEndian(record, tag);
            BinaryPrimitives.WriteUInt32BigEndian(record[4..], Sum(file.AsSpan(place, Align(data.Length))));
            BinaryPrimitives.WriteInt32BigEndian(record[8..], place);
            BinaryPrimitives.WriteInt32BigEndian(record[12..], data.Length);
            place += Align(data.Length);
        }

        return file;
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
