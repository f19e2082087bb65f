using System.Collections.Generic;
using System.Linq;

namespace Generators.Tables;

/// <summary>Writes the class of one table with those of its rows.</summary>
internal sealed class TableSource
{
    private const string Authored = "[Engine.Authored]";

    private readonly SourceText text = new();
    private readonly Table table;
    private readonly List<Column> common;

    private TableSource(Table table, List<Column> common)
    {
        this.table = table;
        this.common = common;
    }

    /// <param name="table">The table.</param>
    /// <param name="common">The columns that are also read through the interface of its kind.</param>
    public static string Write(Table table, List<Column> common)
    {
        var source = new TableSource(table, common);
        source.WriteTable();
        return source.text.ToString();
    }

    private string Base => table.Key.Type switch
    {
        "" => "Engine.DataAsset",
        "text" => "NotValueKeyContainerBase<string>",
        _ => "IntKeyContainerBase",
    };

    private void WriteTable()
    {
        var name = table.Name + "Container";
        text.Line("#nullable enable").Line("using Quarn;").Line().Line("namespace Paperlight;").Line();
        using (text.Block($"public sealed class {name} : {Base}, ITable"))
        {
            text.Line("public bool isDebug;").Line("public Item[] items = [];").Line();
            text.Line("/// <summary>Null while the table is not loaded.</summary>");
            text.Line(table.IsRequired
                ? $"public static {name} instance {{ get; set; }} = null!;" : $"public static {name}? instance {{ get; set; }}").Line();
            text.Line($"int ITable.Shape => {Shape()};").Line();
            using (text.Block("public void _SetInstance()"))
                text.Line("if (!isDebug)").Line("    instance = this;");
            using (text.Block("public void _ClearInstance()"))
                text.Line("if (ReferenceEquals(instance, this))").Line("    instance = null!;");
            text.Line("public bool _SetDebugContainer() => isDebug;").Line();
            using (text.Block("void ITableRow.Carry(TableFields fields)"))
            {
                text.Line("fields.Flag(\"isDebug\", ref isDebug);").Line($"fields.Rows(ref items, KeyOrder.{table.Key.Order});");
                if (table.Key.Type == "text")
                    text.Line("SortByHash(items);");
            }
            WriteRows();
        }
        text.Line();
        using (text.Block("public static partial class TableRows"))
            WriteLookUps(name);
    }

    /// <summary>They extend the table, so that one that is missing answers like an empty one.</summary>
    private void WriteLookUps(string name)
    {
        text.Line($"public static {name}.Item[] Rows(this {name}? table) => table == null ? [] : table.items;");
        if (table.Key.Type == "")
            return;
        var (key, rows) = table.Key.Type == "text" ? ("string", "table.items, table.hashs") : ("int", "table.items");
        text.Line(
            $"public static {name}.Item? Get(this {name}? table, {key} key) => table == null ? null : ContainerFinder.GetItem({rows}, key);");
        if (table.Key.IsEnumeration)
            text.Line($"public static {name}.Item? Get(this {name}? table, {table.Key.Type} key) => table.Get((int)key);");
    }

    private void WriteRows()
    {
        if (table.InnerKey is null)
        {
            WriteRow("ItemBase", table.Key, table.Columns);
            return;
        }
        using (text.Block("public sealed class Item : ItemBase, ITableRow"))
        {
            text.Line("public ContainerItem container = new();");
            using (text.Block("void ITableRow.Carry(TableFields fields)"))
            {
                WriteKey(table.Key);
                text.Line($"fields.Rows(ref container.items, KeyOrder.{table.InnerKey.Order});");
            }
        }
        using (text.Block($"{Authored} public sealed class ContainerItem"))
        {
            text.Line("public Item[] items = [];");
            if (table.InnerKey.Type != "")
                text.Line("public Item? Get(int key) => ContainerFinder.GetItem(items, key);");
            WriteRow("IntKeyContainerBase.ItemBase", table.InnerKey, table.Columns);
        }
    }

    private void WriteRow(string rowBase, Key key, List<Column> columns)
    {
        if (common.Count > 0)
            rowBase += $", I{table.Kind}";
        var head = key.Type == "" ? $"{Authored} public sealed class Item : ITableRow" : $"public sealed class Item : {rowBase}, ITableRow";
        using (text.Block(head))
        {
            foreach (var column in columns)
                text.Line(column.Type == "text" ? $"public string {column.Name} = \"\";" : $"public {column.Type} {column.Name};");
            if (common.Count > 0)
                text.Line(KindSource.Answer(table.Kind, "int", "key"));
            foreach (var column in common)
                text.Line(KindSource.Answer(table.Kind, KindSource.TypeOf(column), column.Name));
            using (text.Block("void ITableRow.Carry(TableFields fields)"))
            {
                WriteKey(key);
                foreach (var column in columns)
                    text.Line($"fields.{Method(column.Type)}(\"{column.Name}\", ref {column.Name}{Reference(column.RefersTo)});");
            }
        }
    }

    private void WriteKey(Key key)
    {
        if (key.IsEnumeration)
            text.Line($"fields.Choice(\"key\", ref key, typeof({key.Type}));");
        else if (key.Type != "")
            text.Line($"fields.{Method(key.Type)}(\"key\", ref key{Reference(key.RefersTo)});");
    }

    private static string Method(string type) => type switch
    {
        "int" => "Int",
        "long" => "Long",
        "float" => "Float",
        "bool" => "Flag",
        "text" => "Text",
        _ => "Choice",
    };

    private static string Reference(string refersTo) => refersTo == "" ? "" : $", \"{refersTo.ToLowerInvariant()}\"";

    /// <summary>A number that changes with the columns, so that a table packed for others is not misread.</summary>
    private int Shape()
    {
        var columns = table.Columns.Select(column => column.Type + " " + column.Name);
        var hash = 2166136261u;
        foreach (var letter in table.Key.Type + " " + table.InnerKey?.Type + ": " + string.Join(", ", columns))
            hash = unchecked((hash ^ letter) * 16777619u);
        return unchecked((int)hash);
    }
}
