/*
 * Keeps the file and line of a syntax node and writes named places out as a C# class with one
 * array. Of makes the places while a generator looks through the code, and WriteList turns the
 * collected ones into source. Equality goes by file and line, which lets an incremental generator
 * see that a result has not changed.
 */
using System;
using System.Collections.Immutable;
using System.Linq;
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
        // Cuts the path before the last "/src/": "/home/x/src/App/A.cs" has it at 7, so the rest
        // from 8 is "src/App/A.cs". Without that folder LastIndexOf gives -1, and the whole path
        // stays. Roslyn counts lines from 0, hence the 1 that is added.
        return new SourcePlace(
            path.Substring(Math.Max(0, path.LastIndexOf(SourceFolder, StringComparison.Ordinal) + 1)), place.StartLinePosition.Line + 1);
    }

    /// <summary>A class that lists names with their places.</summary>
    public static string WriteList(string className, string summary, ImmutableArray<(string Name, SourcePlace Place)> found)
    {
        var text = new SourceText();
        text.Line("namespace Paperlight;").Line();
        using (text.Block($"public static class {className}"))
        {
            text.Line($"/// <summary>{summary}</summary>");
            using (text.Block("public static readonly (string Name, string File, int Line)[] All =", "};"))
            {
                // Ordinal order does not depend on the culture of the machine, and entries of the
                // same name stay in the order they came in.
                foreach (var (name, place) in found.OrderBy(static entry => entry.Name, StringComparer.Ordinal))
                    text.Line(
                        $"({SymbolDisplay.FormatLiteral(name, true)}, {SymbolDisplay.FormatLiteral(place.file, true)}, {place.line}),");
            }
        }

        return text.ToString();
    }

    public bool Equals(SourcePlace other) => file == other.file && line == other.line;

    public override bool Equals(object other) => other is SourcePlace place && Equals(place);

    public override int GetHashCode() => file.GetHashCode() ^ line;
}
