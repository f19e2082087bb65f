using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>One state of a figure, and what it leads to.</summary>
/// <param name="Clip">What is played; none leaves a place for a clip of each character's own.</param>
/// <param name="Loops">Null when that is the clip's own affair.</param>
internal sealed record Act(string State, string? Clip, bool? Loops, float Speed, int Line)
{
    /// <summary>In the order in which they are tried.</summary>
    internal List<ActWay> Ways { get; } = new();

    /// <summary>Whether it goes on until something else is asked for.</summary>
    internal bool Stays { get; set; }
}
