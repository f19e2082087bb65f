using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;

namespace Paperlight.Packer;

/// <summary>One thing wrong with a source, at the place where its author can mend it.</summary>
public readonly record struct SourceError(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Message}" : $"{File}: {Message}";
}

/// <summary>Gathers the errors of a run, so that authors see all of them at once. Safe to use from many threads.</summary>
public sealed partial class SourceErrors
{
    private readonly ConcurrentBag<SourceError> _errors = [];

    public bool Any => !_errors.IsEmpty;

    public IReadOnlyList<SourceError> All =>
        [.. _errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)];

    public void Add(string file, int line, string message) => _errors.Add(new SourceError(file, line, message));

    /// <summary>Takes a fault that begins with "file(line): ".</summary>
    public void Add(string fault)
    {
        Match parts = FaultPattern().Match(fault);
        if (parts.Success)
            Add(parts.Groups[1].Value, int.Parse(parts.Groups[2].ValueSpan, CultureInfo.InvariantCulture), parts.Groups[3].Value);
        else
            Add("content", 0, fault);
    }

    public void Add(string file, IXmlLineInfo place, string message) =>
        Add(file, place.HasLineInfo() ? place.LineNumber : 0, message);

    [GeneratedRegex(@"^(.+?)\((\d+)\): (.*)$", RegexOptions.Singleline)]
    private static partial Regex FaultPattern();
}
