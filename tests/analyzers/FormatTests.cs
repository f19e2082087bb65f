/*
 * Checks the layout of the sources in four folders, once by measuring lines and once by running
 * dotnet format over them. The line check parses a file with Roslyn only when it has a line that
 * is too long, and excuses that line if a long string stands on it. Both checks gather their
 * findings into the message of the failed assertion, so that one run shows them together.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;
using Paperlight.Tests.MasterData;
using Xunit;

namespace Engine.Analyzers.Tests;

/// <summary>All code is written one way: what <c>dotnet format whitespace</c> makes of it, in lines that fit.</summary>
public sealed class FormatTests
{
    private const int Longest = 140;

    /// <summary>A text of so many characters may make its line longer.</summary>
    private const int LongText = 60;

    private static readonly string root = Repository.Find("");
    private static readonly string[] folders = ["src", "tools", "tests", "benchmarks"];

    [Fact]
    public void EveryLineFits()
    {
        var faults = from folder in folders
                     from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
                     from line in FindLongLines(File.ReadAllText(file))
                     select $"{Path.GetRelativePath(root, file)}({line}): longer than {Longest} characters";
        // The query is lazy: the files are read here, and an empty text means that no line was at
        // fault.
        string all = string.Join('\n', faults);
        Assert.True(all.Length == 0, all);
    }

    [Fact]
    public void EverythingIsFormatted()
    {
        // The host that runs the tests is preferred, if it names itself, and otherwise the dotnet
        // found on the path.
        var start = new ProcessStartInfo(Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet")
        { WorkingDirectory = root, RedirectStandardError = true };
        foreach (string argument in new[] { "format", "whitespace", "--folder", ".", "--verify-no-changes", "--include" }.Concat(
            folders.Select(static folder => folder + "/")))
            start.ArgumentList.Add(argument);
        using var format = Process.Start(start)!;
        // Read to its end before waiting: a process whose error pipe is full would never exit.
        string faults = format.StandardError.ReadToEnd();
        format.WaitForExit();
        Assert.True(format.ExitCode == 0, $"\"dotnet format whitespace --folder .\" would change this:\n{faults}");
    }

    /// <summary>There, <c>List</c> is .NET's own and <c>Lenient.List</c> the framework's: a line means the same in every file.</summary>
    [Fact]
    public void TheClientCallsLenientListsSo() =>
        Assert.DoesNotContain(
            Directory.EnumerateFiles(Path.Combine(root, "src/client"), "*.cs", SearchOption.AllDirectories),
            static file => File.ReadLines(file).Contains("using Quarn.Collections;"));

    /// <summary>
    /// "Call(); " has 8 characters and the last call 9 without its text. Ten calls make 89, which
    /// fits; twenty make 169 before the text, which only the 67 characters of the last case excuse.
    /// </summary>
    [Theory]
    [InlineData(10, "", false)]
    [InlineData(20, "short", true)]
    [InlineData(20, "A text that is long enough to be alone on its line, and a bit more.", false)]
    public void OnlyALongTextMakesALineLonger(int calls, string text, bool isLong) =>
        Assert.Equal(isLong, FindLongLines($"{string.Concat(Enumerable.Repeat("Call(); ", calls))}Call(\"{text}\");").Any());

    private static IEnumerable<int> FindLongLines(string code)
    {
        var text = SourceText.From(code);
        if (text.Lines.All(static line => line.Span.Length <= Longest))
            yield break;
        // Hides the static field of the same name: from here on, root is the syntax tree.
        var root = CSharpSyntaxTree.ParseText(text).GetRoot();
        foreach (var line in text.Lines)
        {
            // Only nodes that touch the line are visited. Roslyn counts lines from 0, readers from
            // 1.
            if (line.Span.Length > Longest && !root.DescendantNodes(line.Span).Any(node => IsText(node) && IsLong(node.Span, line.Span)))
                yield return line.LineNumber + 1;
        }
    }

    private static bool IsText(SyntaxNode node) =>
        node is InterpolatedStringExpressionSyntax || node.IsKind(SyntaxKind.StringLiteralExpression)
            || node.IsKind(SyntaxKind.Utf8StringLiteralExpression);

    /// <summary>
    /// Only the part of the text on this line counts, quotes included, so a string over many lines
    /// excuses just those lines that hold 60 characters of it. Without overlap the intersection is
    /// null, and the answer false.
    /// </summary>
    private static bool IsLong(TextSpan text, TextSpan line) => text.Intersection(line) is { Length: >= LongText };
}
