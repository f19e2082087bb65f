/*
 * Parses the whole of dwal.schema before it adds the enumerations and the entry points as two
 * sources, so a text that fails to parse leaves neither behind.
 */
using Microsoft.CodeAnalysis;

namespace Generators.Audio;

/// <summary>Turns dwal.schema into the audio library's entry points.</summary>
[Generator]
public sealed class EntryPointsGenerator : SchemaGenerator
{
    public EntryPointsGenerator() : base("dwal.schema")
    {
    }

    protected override void Write(SourceProductionContext output, string text, string parts)
    {
        var schema = Schema.Parse(text);
        output.AddSource("Enumerations.g.cs", Enumeration.Write(schema.Enumerations, "DWAL"));
        output.AddSource("EntryPoints.g.cs", EntryPointsSource.Write(schema));
    }
}
