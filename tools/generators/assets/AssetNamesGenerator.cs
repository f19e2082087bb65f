/*
 * Looks through the code for string literals that match the pattern, gathers them with their
 * places and writes them as the class NamedAssets. The test needs only the syntax, and SourcePlace
 * does the writing.
 */
using System;
using System.Collections.Immutable;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Generators.Assets;

/// <summary>
/// Lists the effects, sounds, backgrounds and stages that code names outright, which tell what they are by how they begin.
/// </summary>
[Generator]
public sealed class AssetNamesGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Names with ef_ may end in any allowed character, the others must end in a digit:
    /// "bgm_title01" is listed, "bgm_title" is not. The whole literal has to match, so names put
    /// together at run time are not found.
    /// </summary>
    private static readonly Regex pattern =
        new Regex("^(ef_[a-z0-9_]+|(se|bgm|vc|bg|stage)_[a-z0-9_]*[0-9])$", RegexOptions.CultureInvariant);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var names = context.SyntaxProvider
            .CreateSyntaxProvider(
                static (node, _) => node is LiteralExpressionSyntax { Token.Value: string text } && pattern.IsMatch(text),
                static (found, _) => (Name: ((LiteralExpressionSyntax)found.Node).Token.ValueText, Place: SourcePlace.Of(found.Node)))
            .Collect();
        context.RegisterSourceOutput(names, static (output, found) =>
        {
            // Where nothing matches, the class is not written at all.
            if (found.Length > 0)
                output.AddSource("NamedAssets.g.cs", Write(found));
        });
    }

    private static string Write(ImmutableArray<(string Name, SourcePlace Place)> found) =>
        SourcePlace.WriteList("NamedAssets", "The assets that code names, and where. The content has to have all of them.", found);
}
