/*
 * Turns the CSV tables of one source into packed assets and gathers the faults and asset names
 * that come to light while they are read together. Split does the work: it reads each file into a
 * table, packs it and keeps the type name and bytes in the Content of a new source. When the files
 * are read, it checks references and hands the tables to Tales, which looks at what stories need
 * in other tables. Announce and Import then merely unpack that Content, so they depend on sources
 * that Split has made.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using Engine;
using Quarn;

namespace Paperlight.Packer;

/// <summary>All tables of the game together, because they refer to one another.</summary>
internal sealed class TablesImporter : IImporter
{
    public IReadOnlyList<string> Endings => ["/container"];

    public IEnumerable<Source> Split(Source source, Content content)
    {
        var tables = new TableImporter((cell, file, line) => content.FillCell(cell, file, line));
        var packed = new List<Source>();
        var read = new List<(string File, DataAsset Table)>();
        foreach (string file in source.Files)
        {
            // A file that yields no table is left out of both lists; the loop goes on, so that the
            // others are still read.
            if (tables.Import(file, File.ReadAllText(file)) is not { } table)
                continue;
            // Kept beside the packed bytes because Tales needs the tables themselves, and the file
            // of the story table.
            read.Add((file, table));
            if (table is CharaContainer characters)
                content.NamedAssets.AddRange(FacesOf(characters, Path.Combine(content.Folder, "xor/one/chara_reaction")));
            if (table is CostumeContainer costumes)
                content.NamedAssets.AddRange(PortraitsOf(costumes, file));
            var bytes = new ArrayBufferWriter<byte>();
            ((IPackedAsset)table).Pack(bytes);
            // The text carries a hash of the packed bytes, so it changes when the content of the
            // table does, not when the file is merely laid out differently.
            packed.Add(new Source($"{content.PathOf(source.File)}/{table.Name}", file)
            {
                Files = [],
                Text = $"{table.GetType().Name} {Convert.ToHexString(SHA256.HashData(bytes.WrittenSpan))}",
                Content = (table.GetType().Name, bytes.WrittenSpan.ToArray()),
            });
        }

        // References can point to a table read later, so this has to wait until the loop is done.
        tables.CheckReferences();
        content.NamedAssets.AddRange(tables.NamedAssets);
        foreach (string fault in tables.Faults)
            content.Errors.Add(fault);
        // Without a story table Find returns a default pair, whose null table fails the pattern,
        // and the story checks are skipped.
        if (read.Find(static entry => entry.Table is StoryContainer) is (var place, StoryContainer stories))
        {
            var tales = new Tales(place, stories, read.ConvertAll(static entry => entry.Table));
            tales.FindFaults(content.Errors);
            content.NamedAssets.AddRange(tales.FindAssets());
        }

        return packed;
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", Read(source).Type)];

    public void Import(Source source, ImportContext context)
    {
        var (type, bytes) = Read(source);
        context.Add(new AssetName("", type), bytes);
    }

    /// <summary>Beside the tales of a character stands its figure, with the face of what it says there.</summary>
    private static IEnumerable<(string Name, string File, int Line)> FacesOf(CharaContainer characters, string folder)
    {
        // A character without a file is read as empty text and yields nothing. In a row the first
        // cell is the occasion, the next three are passed over, and the fifth is the face.
        foreach (var character in characters.items)
        {
            string file = Path.Combine(folder, $"chara_reaction_{character.key:D9}.txt");
            for (var line = new CsvReader(File.Exists(file) ? File.ReadAllText(file) : ""); !line.isAllEnd; line.NextLine())
            {
                line.Pop(out string occasion, "");
                for (int cell = 0; cell < 3; cell++)
                    line.Pop(out string _, "");
                if (line.Pop(out int face, 0) && occasion == nameof(HomeManager.CharaReactionData.ReactionType.CHARASTORY_TOP))
                    yield return (LoadSupportUtility.GetBustUpImageName(character.imageid, face), file, line.lineNumber);
            }
        }
    }

    /// <summary>A costume that moves at home needs a portrait that can, unless two wear it, who have one each.</summary>
    private static IEnumerable<(string Name, string File, int Line)> PortraitsOf(CostumeContainer costumes, string file)
    {
        string[] lines = File.ReadAllLines(file);
        // The comma after the key keeps 12 from matching the row of 123. FindIndex gives -1 if no
        // line starts so, which makes the line number 0.
        return from costume in costumes.items
               where costume is { anime: true, portrait2d_scale: > 0f }
               let line = Array.FindIndex(lines, text => text.StartsWith($"{costume.key},", StringComparison.Ordinal)) + 1
               select ($"xor/dir/portrait2d/{costume.key:D9}/{costume.key:D9}", file, line);
    }

    private static (string Type, byte[] Bytes) Read(Source source) => ((string, byte[]))source.Content!;
}
