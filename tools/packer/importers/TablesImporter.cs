using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using Engine;

namespace Paperlight.Packer;

/// <summary>All tables of the game together, because they refer to one another.</summary>
internal sealed class TablesImporter : IImporter
{
    public IReadOnlyList<string> Endings => ["/container"];

    public IEnumerable<Source> Split(Source source, Content content)
    {
        var tables = new TableImporter((cell, file, line) => content.FillCell(cell, file, line));
        var packed = new List<Source>();
        foreach (string file in source.Files)
        {
            if (tables.Import(file, File.ReadAllText(file)) is not { } table)
                continue;
            if (table is StoryContainer stories)
                content.NamedAssets.AddRange(ScriptsOf(stories, file));
            var bytes = new ArrayBufferWriter<byte>();
            ((IPackedAsset)table).Pack(bytes);
            packed.Add(new Source($"{content.PathOf(source.File)}/{table.Name}", file)
            {
                Files = [],
                Text = $"{table.GetType().Name} {Convert.ToHexString(SHA256.HashData(bytes.WrittenSpan))}",
                Content = (table.GetType().Name, bytes.WrittenSpan.ToArray()),
            });
        }

        tables.CheckReferences();
        content.NamedAssets.AddRange(tables.NamedAssets);
        foreach (string fault in tables.Faults)
            content.Errors.Add(fault);
        return packed;
    }

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", Read(source).Type)];

    public void Import(Source source, ImportContext context)
    {
        var (type, bytes) = Read(source);
        context.Add(new AssetName("", type), bytes);
    }

    /// <summary>A story that has any script is played from the one of its own number.</summary>
    private static IEnumerable<(string Name, string File, int Line)> ScriptsOf(StoryContainer stories, string file)
    {
        string[] lines = File.ReadAllLines(file);
        return from story in stories.items
               where StoryContainerItemEx.HasStory(story)
               select ($"story_script_{story.key:D9}", file, Array.FindIndex(lines, line => line.StartsWith($"{story.key},", StringComparison.Ordinal)) + 1);
    }

    private static (string Type, byte[] Bytes) Read(Source source) => ((string, byte[]))source.Content!;
}
