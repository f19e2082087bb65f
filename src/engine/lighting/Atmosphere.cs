namespace Engine;

public enum FogKind
{
    None,

    /// <summary>Grows evenly from one distance to another.</summary>
    Linear,

    /// <summary>Swallows the same share of what is left in every unit of distance.</summary>
    Density,
}

/// <summary>What lies in the air of a scene. To change it for a while, keep the old value and set it again.</summary>
public record struct Atmosphere(Color Ambient, FogKind Fog, Color FogColor, float FogStart, float FogEnd, float FogDensity)
{
    /// <summary>Everything in its own colours.</summary>
    public static readonly Atmosphere Plain = new(Color.White, FogKind.None, Color.Gray, 0f, 300f, 0.01f);
}

/// <summary>Gives its scene an atmosphere.</summary>
public sealed class SceneAtmosphere : Component
{
    [Authored]
    public Color Ambient { get; set; } = Atmosphere.Plain.Ambient;

    [Authored]
    public FogKind Fog { get; set; }

    [Authored]
    public Color FogColor { get; set; } = Atmosphere.Plain.FogColor;

    [Authored]
    public float FogStart { get; set; } = Atmosphere.Plain.FogStart;

    [Authored]
    public float FogEnd { get; set; } = Atmosphere.Plain.FogEnd;

    [Authored]
    public float FogDensity { get; set; } = Atmosphere.Plain.FogDensity;

    protected internal override void OnEnabled()
    {
        if (SceneObject.Scene is { } scene)
            scene.Atmosphere = new Atmosphere(Ambient, Fog, FogColor, FogStart, FogEnd, FogDensity);
    }
}
