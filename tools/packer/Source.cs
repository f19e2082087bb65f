using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>What becomes assets together: a file, a folder of them, or one row of a table.</summary>
/// <param name="Path">Its place in the content, which is the path of its asset.</param>
/// <param name="File">Where its faults are reported.</param>
public sealed record Source(string Path, string File)
{
    /// <summary>What is read for it, in a steady order.</summary>
    public IReadOnlyList<string> Files { get; init; } = [File];

    /// <summary>What makes it different from others of the same files.</summary>
    public string Text { get; init; } = "";

    /// <summary>What its importer has already read of it.</summary>
    public object? Content { get; init; }
}

/// <summary>One asset that a source gives.</summary>
/// <param name="Suffix">What follows the source's path: nothing, "__a", or "/name" for one of many.</param>
/// <param name="Type">What bundles call its class.</param>
public readonly record struct AssetName(string Suffix, string Type);
