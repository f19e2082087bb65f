using System.Linq;
using Microsoft.CodeAnalysis;

namespace Generators.Tables;

/// <summary>Turns tables.schema into the classes of the master data.</summary>
[Generator]
public sealed class TablesGenerator : SchemaGenerator
{
    public TablesGenerator() : base("tables.schema")
    {
    }

    protected override void Write(SourceProductionContext output, string text, string parts)
    {
        var schema = Schema.Parse(text);
        output.AddSource("Enumerations.g.cs", Enumeration.Write(schema.Enumerations));
        output.AddSource("TableNames.g.cs", ListsSource.Names(schema));
        output.AddSource("ContainerLoader.g.cs", ListsSource.Loader(schema));
        foreach (var kind in schema.Tables.Select(table => table.Kind).Distinct().Where(kind => kind.Length > 0))
            output.AddSource($"I{kind}.g.cs", KindSource.Write(kind, schema.GetCommonColumns(kind)));
        foreach (var table in schema.Tables)
            output.AddSource(table.Name + "Container.g.cs",
                TableSource.Write(table, table.Kind == "" ? [] : schema.GetCommonColumns(table.Kind)));
    }
}
