/*
 * Finds the project's additional files that bear the subclass's file name and hands the text of
 * each, with its WireParts metadata, to the subclass's Write. A FormatException from there becomes
 * an error diagnostic, so that is the exception by which readers of a schema report a bad text.
 */
using System;
using System.IO;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Generators;

/// <summary>Turns a schema file into C#. One that cannot be read is an error of the build.</summary>
public abstract class SchemaGenerator : IIncrementalGenerator
{
    private readonly string fileName;
    private readonly DiagnosticDescriptor brokenSchema;

    protected SchemaGenerator(string fileName)
    {
        this.fileName = fileName;
#pragma warning disable RS2008 // nobody outside this repository follows these rules
        brokenSchema = new("SCHEMA1", "A schema cannot be read", "{0}: {1}", "Schema", DiagnosticSeverity.Error, true);
#pragma warning restore RS2008
    }

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // File names are compared with case. Text that cannot be had counts as empty. The pair of
        // strings compares by value, so an unchanged schema does not run Write again.
        var schemas = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == fileName)
            .Combine(context.AnalyzerConfigOptionsProvider)
            .Select((pair, cancel) => (Text: pair.Left.GetText(cancel)?.ToString() ?? "", Parts: Parts(pair.Left, pair.Right)));
        context.RegisterSourceOutput(schemas, (output, schema) =>
        {
            try
            {
                Write(output, schema.Text, schema.Parts);
            }
            catch (FormatException error)
            {
                output.ReportDiagnostic(Diagnostic.Create(brokenSchema, Location.None, fileName, error.Message));
            }
        });
    }

    /// <param name="parts">What the project wants of it: its item's metadata WireParts.</param>
    /// <exception cref="FormatException">The text is no such schema.</exception>
    protected abstract void Write(SourceProductionContext output, string text, string parts);

    /// <summary>
    /// The compiler offers item metadata under this key only where the project makes it visible to
    /// analyzers; otherwise the result is empty.
    /// </summary>
    private static string Parts(AdditionalText file, AnalyzerConfigOptionsProvider options) =>
        options.GetOptions(file).TryGetValue("build_metadata.AdditionalFiles.WireParts", out var parts) ? parts : "";
}
