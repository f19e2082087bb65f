using System;
using System.Collections.Generic;

namespace Paperlight;

/// <summary>A row of a table as somebody wrote it.</summary>
internal sealed class SourceRow(int line)
{
    internal int Line { get; } = line;

    /// <summary>What was written in place of the columns, where there is only one.</summary>
    internal string? OnlyValue { get; set; }

    /// <summary>What stands in the columns; one that was read is taken out.</summary>
    internal Dictionary<string, string> Cells { get; } = new(StringComparer.Ordinal);

    /// <summary>The rows below this one's key.</summary>
    internal List<SourceRow> Rows { get; } = new();
}
