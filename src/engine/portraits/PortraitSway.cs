using System;

namespace Engine;

/// <summary>
/// Lets one parameter of the <see cref="Portrait"/> on the same object hang on others like hair on a head: it lags behind and swings out.
/// </summary>
public sealed class PortraitSway : Component, IPortraitDriver
{
    // Fine enough for the stiffest hair, whatever the frame rate.
    private const float Step = 1f / 120f;

    private float place = float.NaN;
    private float speed;
    private float left;

    /// <summary>The parameter that swings.</summary>
    [Authored]
    public string Parameter { get; set; } = "";

    /// <summary>The parameters that it hangs on.</summary>
    [Authored]
    public string[] From { get; set; } = [];

    [Authored]
    public float Strength { get; set; } = 1f;

    /// <summary>Swings a second.</summary>
    [Authored]
    public float Pace { get; set; } = 1.2f;

    /// <summary>How soon it comes to rest: 1 does not swing out at all.</summary>
    [Authored]
    public float Damping { get; set; } = 0.25f;

    void IPortraitDriver.Drive(Portrait portrait, Span<float> values)
    {
        if (portrait.FindParameter(Parameter) is not (>= 0 and var index))
            return;
        float held = 0f;
        foreach (string name in From)
        {
            if (portrait.FindParameter(name) is >= 0 and var source)
                held += values[source];
        }

        if (float.IsNaN(place))
            place = held;
        Swing(held);
        values[index] += (place - held) * Strength;
    }

    protected internal override void OnDisabled() => (place, speed, left) = (float.NaN, 0f, 0f);

    private void Swing(float held)
    {
        float stiffness = MathF.Tau * Pace;
        left = MathF.Min(left + Time.Delta, 0.25f);
        for (; left >= Step; left -= Step)
        {
            speed += ((held - place) * stiffness - 2f * Damping * speed) * stiffness * Step;
            place += speed * Step;
        }

        // Rest is rest: a still picture need not be drawn again.
        if (MathF.Abs(held - place) + MathF.Abs(speed) < 1e-4f)
            (place, speed) = (held, 0f);
    }
}
