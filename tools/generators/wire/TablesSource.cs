/*
 * Builds C# source text from a parsed schema. Receivers writes the method that hands a reply's
 * differences on, and Store writes the class that holds the tables; WireGenerator adds each string
 * as a source of its own. Store chooses a shape by the number of keys: a table with keys becomes a
 * list class, and one without becomes a single nullable row. Both shapes get a receive method that
 * updates the member first and calls the OnDiff hook afterwards. The pieces refer to each other
 * only by names inside the text, so a renamed member must change in every writer that mentions it.
 */
using System.Collections.Generic;
using System.Linq;

namespace Generators.Wire;

/// <summary>Writes the store of the player's data: a member, a receiver and its hooks for each table.</summary>
internal static class TablesSource
{
    private const string Usings = "#nullable enable\n\nusing Paperlight;\n\nnamespace proto;\n";

    /// <summary>Hands each table's difference to its receivers, in the order of the reply.</summary>
    public static string Receivers(Schema schema)
    {
        var text = new SourceText().Line(Usings);
        using (text.Block("public partial class SocialsvProtoGen"))
        using (text.Block("public static void onDiffResultRecvCall(DiffResultReceiveData data)"))
        {
            // The calls follow the field order of the record in the schema, so moving a field
            // there changes which receivers run first.
            foreach (var field in schema.Record("DiffResultReceiveData").Fields)
                text.Line($"TellDiff(data.{field.Name});");
        }
        return text.ToString();
    }

    public static string Store(Schema schema)
    {
        var text = new SourceText().Line(Usings);
        using (text.Block("public partial class DiffResultDataManagerGen"))
        {
            foreach (var table in schema.Tables)
            {
                // Keys are what allow rows to be told apart, so a table without any can hold just
                // one row.
                if (table.Keys.Count > 0)
                    WriteList(text, schema, table);
                else
                    WriteSingle(text, table);
                // Written for both shapes, because both receive methods call it. The body is
                // empty, so a subclass overrides only the hooks it needs.
                text.Line($"protected virtual void OnDiff{table.Title}Receive(Diff{table.Title} diff) {{ }}");
            }
            // This filter must match the branch above: only WriteList writes the _create method
            // that CreateLists calls, so a table without keys here would yield code that does not
            // compile.
            WriteLists(text, schema.Tables.Where(table => table.Keys.Count > 0));
            WriteForEach(text, "private void AddReceivers()", schema.Tables,
                table => $"SocialsvProtoGen.AddDiffResultReceiver<Diff{table.Title}>(_Diff{table.Title}Receive);");
            WriteForEach(text, "private void RemoveReceivers()", schema.Tables,
                table => $"SocialsvProtoGen.RemoveDiffResultReceiver<Diff{table.Title}>(_Diff{table.Title}Receive);");
            text.Line("/// <summary>Replaces a member without telling anybody. A name or value that fits none changes nothing.</summary>");
            using (text.Block("public void SetMemberByName(string name, object value)"))
                WriteForEach(text, "switch (name)", schema.Tables,
                    table => $"case \"_{table.Name}\": Set(ref _{table.Name}, value); break;");
        }
        return text.ToString();
    }

    private static void WriteSingle(SourceText text, Table table)
    {
        text.Line($"private {table.Row}? _{table.Name};");
        text.Line($"public {table.Row}? {table.Name} => _{table.Name};");
        // The row is passed by ref so that an override can merge the change into the old row, or
        // keep it, instead of replacing it.
        text.Line($"protected virtual void _OnModify{table.Title}(ref {table.Row}? data, {table.Row} modify) => data = modify;");
        using (text.Block($"private void _Diff{table.Title}Receive(Diff{table.Title} diff)"))
        {
            // A null or empty modify leaves the stored row as it was, but the hook is still
            // called. Only the first element is taken.
            text.Line("if (diff.modify is { Length: > 0 })");
            text.Line($"    _OnModify{table.Title}(ref _{table.Name}, diff.modify[0]);");
            text.Line($"OnDiff{table.Title}Receive(diff);");
        }
    }

    private static void WriteList(SourceText text, Schema schema, Table table)
    {
        var list = table.Title + "InfoList";
        text.Line($"private {list} _{table.Name};");
        text.Line($"public {list} {table.Name} => _{table.Name};");
        text.Line($"protected virtual {list} _create{list}() => new();");
        using (text.Block($"private void _Diff{table.Title}Receive(Diff{table.Title} diff)"))
        {
            text.Line($"_{table.Name}.Merge(diff.modify, diff.del);");
            text.Line($"OnDiff{table.Title}Receive(diff);");
        }

        var types = table.Keys.Select(key => schema.KeyType(table, key)).ToList();
        var isSingle = types.Count == 1;
        // One key of type int gives "int"; two of types int and uint give "(int, uint)". Tuple
        // must write values of the same form.
        var key = isSingle ? types[0] : $"({string.Join(", ", types)})";
        // With one key, a deleted entry is the key itself. With several it is a table.Delete,
        // whose members must bear the names of the keys, as KeyOfEntry reads them by name.
        var entry = isSingle ? key : table.Delete;
        using (text.Block($"public class {list} : RowList<{table.Row}, {key}, {entry}>"))
        {
            text.Line($"protected sealed override {key} KeyOf({table.Row} row) => {Tuple(table.Keys, "row.")};");
            text.Line($"protected sealed override {key} KeyOfEntry({entry} del) => {(isSingle ? "del" : Tuple(table.Keys, "del."))};");
            // The parameters are named after the keys, so Tuple with an empty owner refers to
            // them: int keys a and b give FindIndexByKeys(int a, int b) => FindKey((a, b)).
            text.Line($"public int FindIndexByKeys({string.Join(", ", types.Zip(table.Keys, (type, name) => $"{type} {name}"))})" +
                $" => FindKey({Tuple(table.Keys, "")});");
        }
    }

    /// <summary>The lists are made by the finished object, so that a subclass gives its own.</summary>
    private static void WriteLists(SourceText text, IEnumerable<Table> tables)
    {
        var members = tables.Select(table => $"nameof(_{table.Name})");
        // Tells the null analysis that the list fields are set once CreateLists returns, since
        // they are declared non-nullable without an initial value.
        text.Line($"[System.Diagnostics.CodeAnalysis.MemberNotNull({string.Join(", ", members)})]");
        WriteForEach(text, "private void CreateLists()", tables, table => $"_{table.Name} = _create{table.Title}InfoList();");
    }

    private static void WriteForEach(SourceText text, string head, IEnumerable<Table> tables, System.Func<Table, string> line)
    {
        using (text.Block(head))
        {
            foreach (var table in tables)
                text.Line(line(table));
        }
    }

    /// <summary>
    /// C# has no literal for a tuple of one element, so a single key stays bare: "row.a", against
    /// "(row.a, row.b)" for two.
    /// </summary>
    private static string Tuple(List<string> keys, string owner) =>
        keys.Count == 1 ? owner + keys[0] : $"({string.Join(", ", keys.Select(key => owner + key))})";
}
