using System;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Generators.Wire;

/// <summary>
/// Turns wire.schema into C#. A project says by the item's metadata WireParts what it makes of it: the "records", or the
/// "callers" that stand on them.
/// </summary>
[Generator]
public sealed class WireGenerator : IIncrementalGenerator
{
    private const string FileName = "wire.schema";

#pragma warning disable RS2008 // nobody outside this repository follows these rules
    private static readonly DiagnosticDescriptor BrokenSchema =
        new("WIRE1", "The wire's schema cannot be read", FileName + ": {0}", "Wire", DiagnosticSeverity.Error, true);
#pragma warning restore RS2008

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var schemas = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == FileName)
            .Combine(context.AnalyzerConfigOptionsProvider)
            .Select((pair, cancel) => (Text: pair.Left.GetText(cancel)?.ToString() ?? "", Parts: Parts(pair.Left, pair.Right)));
        context.RegisterSourceOutput(schemas, (output, schema) =>
        {
            try
            {
                Write(output, Schema.Parse(schema.Text), schema.Parts);
            }
            catch (FormatException error)
            {
                output.ReportDiagnostic(Diagnostic.Create(BrokenSchema, Location.None, error.Message));
            }
        });
    }

    private static string Parts(AdditionalText file, Microsoft.CodeAnalysis.Diagnostics.AnalyzerConfigOptionsProvider options) =>
        options.GetOptions(file).TryGetValue("build_metadata.AdditionalFiles.WireParts", out var parts) ? parts : "";

    private static void Write(SourceProductionContext output, Schema schema, string parts)
    {
        if (parts == "records")
        {
            output.AddSource("Enums.g.cs", RecordsSource.Enums(schema));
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
