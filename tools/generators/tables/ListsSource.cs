using System.Linq;

namespace Generators.Tables;

/// <summary>Writes the lists of all tables.</summary>
internal static class ListsSource
{
    public static string Names(Schema schema)
    {
        var text = new SourceText();
        text.Line("#nullable enable").Line("using Quarn;").Line().Line("namespace Paperlight;").Line();
        using (text.Block("public static class TableNames"))
        {
            text.Line("/// <summary>An empty table by the name of its asset, or null when there is none of that name.</summary>");
            using (text.Block("public static ITable? Create(string name) => name switch", "};"))
            {
                foreach (var table in schema.Tables)
                    text.Line($"\"{table.AssetName}\" => new {table.Name}Container(),");
                text.Line("_ => null,");
            }
            var nested = schema.Tables.Where(table => table.InnerKey is not null).Select(table => $"\"{table.AssetName}\"");
            text.Line().Line("/// <summary>Whether a key of this table holds several rows.</summary>");
            text.Line($"public static bool IsNested(string name) => name is {string.Join(" or ", nested)};");
        }
        return text.ToString();
    }

    /// <summary>The part of the class ContainerLoader that names what it loads.</summary>
    public static string Loader(Schema schema)
    {
        var text = new SourceText();
        text.Line("#nullable enable").Line("using Quarn;").Line().Line("namespace Paperlight;").Line();
        using (text.Block("public partial class ContainerLoader"))
        {
            text.Line("/// <summary>Asks for the tables without which there is no game.</summary>");
            WriteLoads(text, schema, "LoadRequest", "required", "None");
            text.Line().Line("/// <summary>Asks for those that may be missing.</summary>");
            WriteLoads(text, schema, "LoadRequestDL", "optional", "IgnoreError");
        }
        return text.ToString();
    }

    private static void WriteLoads(SourceText text, Schema schema, string method, string load, string flag)
    {
        using (text.Block($"public void {method}()"))
        {
            foreach (var table in schema.Tables.Where(table => table.Load == load))
                text.Line($"Load<{table.Name}Container>(new AssetPath(Folder + \"{table.AssetName}\"), AssetLoadFlag.{flag});");
        }
    }
}
