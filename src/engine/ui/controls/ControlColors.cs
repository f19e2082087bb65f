/*
 * Gives each control state the colour that its graphic is multiplied by, looked up through Of,
 * which throws for a value outside the four states.
 */
using System;

namespace Engine;

/// <summary>Multiplied into the target graphic's colour, by state.</summary>
public record struct ControlColors()
{
    /// <summary>
    /// These starting values come only with new ControlColors(); a default one skips them and has
    /// every field zeroed.
    /// </summary>
    public Color Normal { get; set; } = Color.White;

    public Color Highlighted { get; set; } = new(0.96f, 0.96f, 0.96f);

    public Color Pressed { get; set; } = new(0.78f, 0.78f, 0.78f);

    public Color Disabled { get; set; } = new(0.78f, 0.78f, 0.78f, 0.5f);

    /// <summary>In seconds of real time.</summary>
    public float FadeTime { get; set; } = 0.1f;

    public readonly Color Of(ControlState state) => state switch
    {
        ControlState.Normal => Normal,
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => throw new ArgumentOutOfRangeException(nameof(state), state, null),
    };
}
