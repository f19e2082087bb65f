using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators.Tables;

public sealed class Column
{
    public string Type = "";
    public string Name = "";

    /// <summary>The tables one of which holds this value as a key.</summary>
    public string RefersTo = "";
}

/// <summary>How the rows of a table, or those below one of its keys, are told apart.</summary>
public sealed class Key
{
    /// <summary>Empty for rows without keys.</summary>
    public string Type = "";

    public string RefersTo = "";
    public bool IsShared;

    public bool IsEnumeration => Type is not ("" or "int" or "text");

    public string Order => Type == "" ? "None" : IsShared ? "Shared" : "Unique";
}

public sealed class Table
{
    public string Name = "";
    public string Load = "";

    /// <summary>What its rows have in common with those of other tables; empty when nothing.</summary>
    public string Kind = "";

    public Key Key = new();

    /// <summary>Null where each key has one row.</summary>
    public Key? InnerKey;

    public readonly List<Column> Columns = new();

    /// <summary>Without it the game does not start, so that no reader has to expect its absence.</summary>
    public bool IsRequired => Load == "required";

    public string AssetName => Name.ToLowerInvariant();
}

/// <summary>What tables.schema declares. Its head explains the notation.</summary>
public sealed class Schema
{
    public readonly List<Enumeration> Enumerations = new();
    public readonly List<Table> Tables = new();

    public static Schema Parse(string text)
    {
        var schema = new Schema();
        var words = new SchemaWords(text);
        var load = "";
        while (!words.IsEnd)
        {
            switch (words.Next())
            {
                case "enum": schema.Enumerations.Add(Enumeration.Read(words)); break;
                case "load": load = words.Next(); break;
                case "table": schema.Tables.Add(ReadTable(words, load)); break;
                case var word: throw new FormatException($"{word} begins no declaration");
            }
        }
        schema.CheckReferences();
        return schema;
    }

    /// <summary>The columns that all tables of a kind have.</summary>
    public List<Column> GetCommonColumns(string kind)
    {
        var tables = Tables.Where(table => table.Kind == kind).ToList();
        return tables[0].Columns.Where(
            column => tables.All(table => table.Columns.Exists(other => (other.Type, other.Name) == (column.Type, column.Name)))).ToList();
    }

    private static Table ReadTable(SchemaWords words, string load)
    {
        var table = new Table { Name = words.Next(), Load = load, Key = ReadKey(words) };
        if (words.Take("rows"))
            table.InnerKey = ReadKey(words);
        else if (words.Take("as"))
            table.Kind = words.Next();
        words.Expect("{");
        while (!words.Take("}"))
            ReadColumns(words, table.Columns);
        return table;
    }

    private static Key ReadKey(SchemaWords words)
    {
        if (!words.Take("by"))
            return new Key();
        var (type, refersTo) = SplitReference(words.Next());
        return new Key { Type = type, RefersTo = refersTo, IsShared = words.Take("shared") };
    }

    private static void ReadColumns(SchemaWords words, List<Column> columns)
    {
        var type = words.Next();
        while (!words.Take(";") && !words.IsNext("}"))
        {
            var (names, refersTo) = SplitReference(words.Next());
            foreach (var name in SchemaWords.Expand(names))
                columns.Add(new Column { Type = type, Name = name, RefersTo = refersTo });
        }
    }

    private static (string Name, string RefersTo) SplitReference(string word)
    {
        var parts = word.Split('>');
        return (parts[0], parts.Length > 1 ? parts[1] : "");
    }

    private void CheckReferences()
    {
        var names = new HashSet<string>(Tables.Select(table => table.Name));
        foreach (var table in Tables)
        {
            var references = table.Columns.Select(column => column.RefersTo).Append(table.Key.RefersTo);
            foreach (var name in references.SelectMany(reference => reference.Split('|')))
            {
                if (name.Length > 0 && !name.EndsWith("_") && !names.Contains(name))
                    throw new FormatException($"{table.Name} refers to {name}, which is no table");
            }
        }
    }
}
