/*
 * Runs an analyzer and a diagnostic suppressor over small pieces of C# compiled in memory. Each
 * case is compiled together with a miniature engine, must be free of compile errors, and goes
 * through Analyse, which returns the warnings and other visible diagnostics that remain. The tests
 * then look at what was reported, or at whether anything was.
 */
using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Xunit;

namespace Engine.Analyzers.Tests;

public class RuleTests
{
    /// <summary>
    /// Compiled beside each case and never run, so the fixed results of its operators don't matter;
    /// what counts is that EngineObject has its own == and that Part derives from it.
    /// </summary>
    private const string Engine = """
        #nullable enable
        namespace Engine
        {
            public class AuthoredAttribute : System.Attribute { }
            public class NotAuthoredAttribute : System.Attribute { }
            public abstract class EngineObject
            {
                public string Name = "";
                public static bool operator ==(EngineObject? a, EngineObject? b) => true;
                public static bool operator !=(EngineObject? a, EngineObject? b) => false;
                public override bool Equals(object? other) => false;
                public override int GetHashCode() => 0;
            }
            public class Part : EngineObject { public Part? Next; public Part? Alive => this; }
        }
        """;

    /// <summary>
    /// The second value is the sign that the message must quote, or null where nothing may be
    /// reported.
    /// </summary>
    [Theory]
    [InlineData("part?.Name", "?.")]
    [InlineData("part ?? other", "??")]
    [InlineData("part ??= other", "??=")]
    [InlineData("part is null", "is null")]
    [InlineData("part is not null", "is not null")]
    [InlineData("part!.Next is null or { Name: \"\" }", "is null")]
    [InlineData("bound?.Name", "?.")]
    [InlineData("part == null ? null : part.Name", null)]
    [InlineData("part!.Name ?? text", null)]
    [InlineData("text is null", null)]
    [InlineData("(object?)part is null", null)]
    [InlineData("part is { } found", null)]
    [InlineData("other.Alive?.Name", null)]
    [InlineData("part is { } found && found != null", "is { } found")]
    [InlineData("text != \"\" && part is { } found && found != null", "is { } found")]
    [InlineData("part is { } found && found != other", null)]
    [InlineData("text is { } found && found != null", null)]
    public async Task WhatTakesADestroyedObjectForExistingIsAnError(string expression, string? sign)
    {
        // The expression becomes the body of a method whose parameters supply the names that the
        // cases use: part, other, text and bound.
        string code = $$"""
            #nullable enable
            class Code { object? Run<T>(Engine.Part? part, Engine.Part other, string? text, T? bound) where T : Engine.Part => {{expression}}; }
            """;
        var found = await Analyse(code, new DestroyedEqualsNullAnalyzer());
        // SingleOrDefault throws on a second diagnostic, and warnings of the compiler count too,
        // so a case must otherwise compile without any; hence the "!" in some of them. The sign is
        // what stands between the first pair of single quotes.
        Assert.Equal(sign, found.SingleOrDefault()?.GetMessage().Split('\'')[1]);
    }

    [Theory]
    [InlineData("class Code : Engine.Part { public string field; }", true)]
    [InlineData("class Code : Engine.Part { [Engine.Authored] string field; public string Read() => field; }", true)]
    [InlineData("[Engine.Authored] class Code { public string field; }", true)]
    [InlineData("class Code : Engine.Part { string field; public string Read() => field; }", false)]
    [InlineData("class Code : Engine.Part { [Engine.NotAuthored] public string field; }", false)]
    [InlineData("class Code { public string field; }", false)]
    public async Task TheCompilerIsQuietAboutAuthoredFieldsAlone(string code, bool isQuiet)
    {
        // Without this directive the compiler would not complain of non-nullable fields left
        // unset, and every case would be quiet.
        var complaints = await Analyse("#nullable enable\n" + code, new AuthoredFieldSuppressor());
        Assert.Equal(isQuiet, complaints.IsEmpty);
    }

    private static async Task<ImmutableArray<Diagnostic>> Analyse(string code, DiagnosticAnalyzer rule)
    {
        // The runtime's own list of assembly paths, so that the samples compile against the .NET
        // that runs the tests.
        var platform = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        var compilation = CSharpCompilation.Create(
            "Code",
            [CSharpSyntaxTree.ParseText(Engine), CSharpSyntaxTree.ParseText(code)],
            platform.Select(static path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // A sample with a mistake in it fails here, instead of passing as one without findings.
        Assert.DoesNotContain(compilation.GetDiagnostics(), static fault => fault.Severity == DiagnosticSeverity.Error);
        // The last argument has suppressed diagnostics reported as well, marked as such; the
        // filter below then drops them along with hidden ones.
        var all = await compilation.WithAnalyzers(
            [rule], new CompilationWithAnalyzersOptions(new AnalyzerOptions([]), null, true, false, true)).GetAllDiagnosticsAsync();
        return all.Where(static fault => !fault.IsSuppressed && fault.Severity > DiagnosticSeverity.Hidden).ToImmutableArray();
    }
}
