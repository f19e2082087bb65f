using System;

namespace Engine;

/// <summary>A number that moves to another one in a straight line, a block of samples at a time.</summary>
internal struct Ramp(float value)
{
    private int left;

    internal float Now { get; private set; } = value;

    internal float Target { get; private set; } = value;

    internal readonly bool IsMoving => left > 0;

    internal void MoveTo(float target, int frames)
    {
        Target = target;
        left = frames;
        if (frames <= 0)
            Now = target;
    }

    /// <summary>Goes on by so many frames, and gives the number at their end.</summary>
    internal float Advance(int frames)
    {
        if (left <= 0)
            return Now;
        int steps = Math.Min(frames, left);
        Now += (Target - Now) * steps / left;
        left -= steps;
        if (left == 0)
            Now = Target;
        return Now;
    }
}
