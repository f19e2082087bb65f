using System.Linq;
using Microsoft.CodeAnalysis;

namespace Generators.Wire;

/// <summary>
/// Turns wire.schema into C#. A project says by the item's metadata WireParts what it makes of it: the "records", or the
/// "callers" that stand on them.
/// </summary>
[Generator]
public sealed class WireGenerator : SchemaGenerator
{
    public WireGenerator() : base("wire.schema")
    {
    }

    protected override void Write(SourceProductionContext output, string text, string parts)
    {
        var schema = Schema.Parse(text);
        if (parts == "records")
        {
            output.AddSource("Enums.g.cs", Enumeration.Write(schema.Enums));
            foreach (var group in schema.Records.GroupBy(record => record.Namespace))
                output.AddSource(group.Key + ".g.cs", RecordsSource.Records(schema, group.Key, group));
            return;
        }
        foreach (var server in schema.Servers)
            output.AddSource(server.Name + "ProtoGen.g.cs", CallsSource.Write(schema, server));
        output.AddSource("DiffReceivers.g.cs", TablesSource.Receivers(schema));
        output.AddSource("DiffResultDataManagerGen.g.cs", TablesSource.Store(schema));
    }
}
