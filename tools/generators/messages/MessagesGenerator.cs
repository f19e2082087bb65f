/*
 * Parses the whole schema first, because a field may use a record of a later family, then adds one
 * source for the enumerations and two for each family. Family names become source names, which
 * must differ within a generator.
 */
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Generators.Messages;

/// <summary>Turns messages.schema into the records, messages and handlers of the real-time server.</summary>
[Generator]
public sealed class MessagesGenerator : SchemaGenerator
{
    public MessagesGenerator() : base("messages.schema")
    {
    }

    protected override void Write(SourceProductionContext output, string text, string parts)
    {
        var schema = Schema.Parse(text);
        output.AddSource("MessageEnumerations.g.cs", Enumeration.Write(schema.Enumerations));
        foreach (var family in schema.Families)
        {
            output.AddSource(family.Name + ".g.cs", FamilySource.Write(schema, family));
            output.AddSource(HandlerSource.NameOf(family) + ".g.cs", HandlerSource.Write(family));
        }
    }
}
