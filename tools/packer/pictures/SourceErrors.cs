using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Xml;

namespace Paperlight.Packer;

/// <summary>One thing wrong with a source, at the place where its author can mend it.</summary>
public readonly record struct SourceError(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Message}" : $"{File}: {Message}";
}

/// <summary>Gathers the errors of a run, so that authors see all of them at once. Safe to use from many threads.</summary>
public sealed class SourceErrors
{
    private readonly ConcurrentBag<SourceError> _errors = [];

    public bool Any => !_errors.IsEmpty;

    public IReadOnlyList<SourceError> All =>
        [.. _errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)];

    public void Add(string file, int line, string message) => _errors.Add(new SourceError(file, line, message));

    public void Add(string file, IXmlLineInfo place, string message) =>
        Add(file, place.HasLineInfo() ? place.LineNumber : 0, message);
}
