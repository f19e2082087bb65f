using System;

namespace Engine;

/// <summary>One kind of value of all that a clip moves: for each frame one value after the other.</summary>
internal sealed class ClipChannel<TTarget, T>
{
    internal readonly TTarget[] Targets;
    internal readonly T[] Frames;

    internal ClipChannel()
        : this([], [])
    {
    }

    internal ClipChannel(TTarget[] targets, T[] frames)
    {
        (Targets, Frames) = (targets, frames);
    }

    internal ReadOnlySpan<T> At(int frame) => Frames.AsSpan(frame * Targets.Length, Targets.Length);
}
