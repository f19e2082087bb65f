using System;
using System.IO;
using Microsoft.CodeAnalysis;

namespace Generators.Tables;

/// <summary>Turns tables.schema into the classes of the master data.</summary>
[Generator]
public sealed class TablesGenerator : IIncrementalGenerator
{
    private const string FileName = "tables.schema";

#pragma warning disable RS2008 // nobody outside this repository follows these rules
    private static readonly DiagnosticDescriptor BrokenSchema =
        new("TABLE1", "The schema of the tables cannot be read", FileName + ": {0}", "Tables", DiagnosticSeverity.Error, true);
#pragma warning restore RS2008

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var schemas = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == FileName)
            .Select((file, cancel) => file.GetText(cancel)?.ToString() ?? "");
        context.RegisterSourceOutput(schemas, (output, text) =>
        {
            try
            {
                Write(output, Schema.Parse(text));
            }
            catch (FormatException error)
            {
                output.ReportDiagnostic(Diagnostic.Create(BrokenSchema, Location.None, error.Message));
            }
        });
    }

    private static void Write(SourceProductionContext output, Schema schema)
    {
        output.AddSource("Enumerations.g.cs", ListsSource.Enumerations(schema));
        output.AddSource("TableNames.g.cs", ListsSource.Names(schema));
        output.AddSource("ContainerLoader.g.cs", ListsSource.Loader(schema));
        foreach (var table in schema.Tables)
            output.AddSource(table.Name + "Container.g.cs", TableSource.Write(table));
    }
}
