using System.Collections.Generic;

namespace Generators.Tables;

/// <summary>Writes the interface through which rows of several tables are read alike.</summary>
internal static class KindSource
{
    public static string Write(string kind, List<Column> columns)
    {
        var text = new SourceText();
        text.Line("#nullable enable").Line().Line("namespace Paperlight;").Line();
        text.Line("/// <summary>What the rows of several tables have in common.</summary>");
        using (text.Block($"public interface I{kind}"))
        {
            text.Line("int key { get; }");
            foreach (var column in columns)
                text.Line($"{TypeOf(column)} {column.Name} {{ get; }}");
        }

        return text.ToString();
    }

    /// <summary>One line of a row's class: it answers the interface with its own column.</summary>
    public static string Answer(string kind, string type, string name) => $"{type} I{kind}.{name} => {name};";

    public static string TypeOf(Column column) => column.Type == "text" ? "string" : column.Type;
}
