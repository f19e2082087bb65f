using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Engine.Analyzers;

/// <summary>
/// Authored fields are set by templates, which the compiler does not see. This keeps it quiet about those that no code assigns.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class AuthoredFieldSuppressor : DiagnosticSuppressor
{
    private const string Reason = "Templates set this field.";

    private static readonly ImmutableDictionary<string, SuppressionDescriptor> rules = new[]
    {
        new SuppressionDescriptor("ENGINE901", "CS0649", Reason),
        new SuppressionDescriptor("ENGINE902", "CS8618", Reason),
        new SuppressionDescriptor("ENGINE903", "CS0169", Reason),
    }.ToImmutableDictionary(static rule => rule.SuppressedDiagnosticId);

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => rules.Values.ToImmutableArray();

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            // The complaint about a constructor names the field in its text and as a second place.
            var places = diagnostic.AdditionalLocations.Prepend(diagnostic.Location);
            if (places.Any(place => IsAuthored(FindMember(context, place))))
                context.ReportSuppression(Suppression.Create(rules[diagnostic.Id], diagnostic));
        }
    }

    private static ISymbol? FindMember(SuppressionAnalysisContext context, Location place)
    {
        if (place.SourceTree is not { } tree)
            return null;
        var model = context.GetSemanticModel(tree);
        var node = tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan);
        return model.GetDeclaredSymbol(node, context.CancellationToken);
    }

    private static bool IsAuthored(ISymbol? member) =>
        member is IFieldSymbol or IPropertySymbol
        && (HasAttribute(member, "AuthoredAttribute")
            || (member is IFieldSymbol { DeclaredAccessibility: Accessibility.Public, IsStatic: false }
                && MayBeAuthored(member.ContainingType) && !HasAttribute(member, "NotAuthoredAttribute")));

    /// <summary>Components, data assets, and classes of plain values that are marked as authored.</summary>
    private static bool MayBeAuthored(INamedTypeSymbol type)
    {
        for (var at = type; at is not null; at = at.BaseType)
        {
            if (HasAttribute(at, "AuthoredAttribute") || at is { Name: "EngineObject", ContainingNamespace.Name: "Engine" })
                return true;
        }

        return false;
    }

    private static bool HasAttribute(ISymbol symbol, string name) =>
        symbol.GetAttributes()
            .Any(attribute => attribute.AttributeClass is { ContainingNamespace.Name: "Engine" } type && type.Name == name);
}
