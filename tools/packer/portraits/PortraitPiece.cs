using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Something of a puppet that becomes one part of its portrait.</summary>
/// <param name="Part">What is drawn; none for a touch area.</param>
/// <param name="Opacity">For some parameters: where it is seen, as pairs of a value and an opacity.</param>
internal sealed record PortraitPiece(
    string Name, string Group, string? Joint, PuppetPart? Part, SKRect Area,
    IReadOnlyDictionary<string, (float At, float Opacity)[]> Opacity)
{
    private const float Edge = .01f;

    /// <summary>Seen on one side of a value, or on the other.</summary>
    internal static (float At, float Opacity)[] Switch(float at, bool above) => [(at - Edge, above ? 0 : 1), (at + Edge, above ? 1 : 0)];

    internal static (float At, float Opacity)[] Between(float from, float to) =>
        [(from - Edge, 0), (from + Edge, 1), (to - Edge, 1), (to + Edge, 0)];

    /// <summary>Seen with some whole numbers only.</summary>
    internal static (float At, float Opacity)[] Choose(IEnumerable<int> all, Func<int, bool> isSeen)
    {
        var keys = new List<(float, float)>();
        foreach (int number in all)
        {
            float opacity = isSeen(number) ? 1 : 0;
            keys.Add((number - .5f + Edge, opacity));
            keys.Add((number + .5f - Edge, opacity));
        }

        return [.. keys];
    }
}
