using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Makes tables out of their sources, "chara.csv" or "string.json". Import all of them, then call <see cref="CheckReferences"/>.
/// </summary>
public sealed class TableImporter
{
    private readonly Func<string, string, int, string> fillCell;
    private readonly List<string> faults = new();
    private readonly Dictionary<string, HashSet<string>> keys = new(StringComparer.Ordinal);
    private readonly List<(string File, SourceReference Reference)> references = new();

    /// <param name="fillCell">Gives what stands for a text that begins with "=", for the file and line that it stands in.</param>
    public TableImporter(Func<string, string, int, string>? fillCell = null)
    {
        this.fillCell = fillCell ?? ((cell, _, _) => cell);
    }

    /// <summary>What is wrong so far, each with its file, line and column. A table with a fault must not be used.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>The assets that tables name by their numbers.</summary>
    public IEnumerable<(string Name, string File, int Line)> NamedAssets =>
        from entry in references
        where entry.Reference.IsToAsset
        select (entry.Reference.Tables + entry.Reference.Key.PadLeft(9, '0'), entry.File, entry.Reference.Line);

    /// <summary>Gives the table, or null when its source cannot be read at all.</summary>
    /// <param name="file">The source's path; its name is the table's.</param>
    /// <param name="text">All of the source.</param>
    public DataAsset? Import(string file, string text)
    {
        string name = Path.GetFileNameWithoutExtension(file);
        if (TableNames.Create(name) is not { } table)
        {
            faults.Add($"{file}(1): no table is called {name}");
            return null;
        }

        try
        {
            var rows = Path.GetExtension(file) == ".json"
                ? SourceReader.ReadJson(text, TableNames.IsNested(name))
                : SourceReader.ReadCsv(text);
            var fields = new SourceFields(
                rows,
                (cell, line) => fillCell(cell, file, line),
                (line, column, problem) => faults.Add($"{file}({line}): {column}: {problem}"));
            table.Carry(fields);
            keys[name] = fields.Keys;
            references.AddRange(fields.References.Select(reference => (file, reference)));
        }
        catch (InvalidDataException error)
        {
            faults.Add(file + error.Message);
            return null;
        }

        var asset = (DataAsset)table;
        asset.Name = name;
        return asset;
    }

    /// <summary>Finds what refers to a row that no imported table has.</summary>
    public void CheckReferences()
    {
        foreach (var (file, reference) in references.Where(static entry => !entry.Reference.IsToAsset))
        {
            string[] names = reference.Tables.Split('|');
            if (!names.Any(table => keys.TryGetValue(table, out var known) && known.Contains(reference.Key)))
                faults.Add($"{file}({reference.Line}): {reference.Column}: there is no {reference.Key} in {string.Join(" or ", names)}");
        }
    }
}
