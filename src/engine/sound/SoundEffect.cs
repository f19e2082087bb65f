using System;

namespace Engine;

/// <summary>
/// Changes the sound of a <see cref="Bus"/>. Its settings are single numbers, so that they can be written while it works.
/// </summary>
public abstract class SoundEffect
{
    /// <summary>Lets the sound through as it is.</summary>
    public bool IsBypassed { get; set; }

    /// <summary>Works on the two channels in place. Called beside the frames of the game; it must neither wait nor allocate.</summary>
    public abstract void Process(Span<float> left, Span<float> right);
}
