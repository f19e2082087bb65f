using System;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Generators;

/// <summary>Where something is written, with the file as the repository has it, whatever the machine that builds.</summary>
public readonly struct SourcePlace : IEquatable<SourcePlace>
{
    private const string SourceFolder = "/src/";

    private readonly string file;
    private readonly int line;

    private SourcePlace(string file, int line) => (this.file, this.line) = (file, line);

    public static SourcePlace Of(SyntaxNode node)
    {
        var place = node.GetLocation().GetLineSpan();
        string path = place.Path.Replace('\\', '/');
        return new SourcePlace(path.Substring(Math.Max(0, path.LastIndexOf(SourceFolder, StringComparison.Ordinal) + 1)), place.StartLinePosition.Line + 1);
    }

    /// <summary>An element of a list of names with their places.</summary>
    public string Write(string name) => $"({SymbolDisplay.FormatLiteral(name, true)}, {SymbolDisplay.FormatLiteral(file, true)}, {line}),";

    public bool Equals(SourcePlace other) => file == other.file && line == other.line;

    public override bool Equals(object other) => other is SourcePlace place && Equals(place);

    public override int GetHashCode() => file.GetHashCode() ^ line;
}
