using System;

namespace Engine;

public enum MouthBlend
{
    /// <summary>Takes the place of what clips say.</summary>
    Replace,
    Add,
}

/// <summary>Opens the mouth of the <see cref="Portrait"/> on the same object, as a voice does.</summary>
public sealed class PortraitMouth : Component, IPortraitDriver
{
    /// <summary>From 0, closed, to 1.</summary>
    [Authored]
    public float Opening { get; set; }

    [Authored]
    public MouthBlend Blend { get; set; }

    /// <summary>The parameter that it moves.</summary>
    [Authored]
    public string Parameter { get; set; } = "Mouth";

    void IPortraitDriver.Drive(Portrait portrait, Span<float> values)
    {
        if (portrait.FindParameter(Parameter) is >= 0 and var mouth)
            values[mouth] = Math.Clamp(Opening, 0f, 1f) + (Blend == MouthBlend.Add ? values[mouth] : 0f);
    }
}
