using System;
using System.Collections.Immutable;
using System.Linq;
using System.Threading;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Generators.Pages;

/// <summary>
/// Lists the pages that code opens by name: all texts that are written where a parameter is marked as a page's name. Only calls of
/// methods that open or change something, or that give a message, are looked at.
/// </summary>
[Generator]
public sealed class PageNamesGenerator : IIncrementalGenerator
{
    private const string Mark = "PageNameAttribute";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var names = context.SyntaxProvider
            .CreateSyntaxProvider(static (node, _) => MayOpenPage(node), FindNames)
            .SelectMany(static (found, _) => found)
            .Collect();
        context.RegisterSourceOutput(names, static (output, found) =>
        {
            if (found.Length > 0)
                output.AddSource("OpenedPages.g.cs", Write(found));
        });
    }

    private static bool MayOpenPage(SyntaxNode node)
    {
        if (node is not InvocationExpressionSyntax { ArgumentList.Arguments.Count: > 0 } call)
            return false;
        string method = call.Expression switch
        {
            MemberAccessExpressionSyntax member => member.Name.Identifier.ValueText,
            MemberBindingExpressionSyntax member => member.Name.Identifier.ValueText,
            SimpleNameSyntax name => name.Identifier.ValueText,
            _ => "",
        };
        return method.StartsWith("Open", StringComparison.Ordinal) || method.StartsWith("Change", StringComparison.Ordinal)
            || method.EndsWith("Message", StringComparison.Ordinal);
    }

    private static ImmutableArray<(string Name, SourcePlace Place)> FindNames(GeneratorSyntaxContext context, CancellationToken cancel)
    {
        var call = (InvocationExpressionSyntax)context.Node;
        if (context.SemanticModel.GetSymbolInfo(call, cancel).Symbol is not IMethodSymbol method)
            return ImmutableArray<(string Name, SourcePlace Place)>.Empty;
        var names = ImmutableArray.CreateBuilder<(string Name, SourcePlace Place)>();
        for (int i = 0; i < call.ArgumentList.Arguments.Count; i++)
        {
            var argument = call.ArgumentList.Arguments[i];
            var parameter = argument.NameColon is { } named
                ? method.Parameters.FirstOrDefault(candidate => candidate.Name == named.Name.Identifier.ValueText)
                : method.Parameters.ElementAtOrDefault(i);
            if (parameter is null || !parameter.GetAttributes().Any(static attribute => attribute.AttributeClass?.Name == Mark))
                continue;
            AddNames(argument.Expression, context.SemanticModel, names, cancel);
        }

        return names.ToImmutable();
    }

    /// <summary>A choice between several names counts as all of them.</summary>
    private static void AddNames(
        ExpressionSyntax value, SemanticModel model, ImmutableArray<(string Name, SourcePlace Place)>.Builder names,
        CancellationToken cancel)
    {
        switch (value)
        {
            case ParenthesizedExpressionSyntax inner:
                AddNames(inner.Expression, model, names, cancel);
                break;
            case ConditionalExpressionSyntax choice:
                AddNames(choice.WhenTrue, model, names, cancel);
                AddNames(choice.WhenFalse, model, names, cancel);
                break;
            case SwitchExpressionSyntax choice:
                foreach (var arm in choice.Arms)
                    AddNames(arm.Expression, model, names, cancel);
                break;
            default:
                if (model.GetConstantValue(value, cancel) is { HasValue: true, Value: string { Length: > 0 } name } && name[0] != '[')
                    names.Add((name, SourcePlace.Of(value)));
                break;
        }
    }

    private static string Write(ImmutableArray<(string Name, SourcePlace Place)> found) =>
        SourcePlace.WriteList("OpenedPages", "The pages that code opens by name, and where. The page data has to have all of them.", found);
}
