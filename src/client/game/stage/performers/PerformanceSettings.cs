namespace Paperlight;

/// <summary>How quickly all is itself again after an act, in seconds, and what suits characters as a rule.</summary>
public readonly record struct PerformanceSettings
{
    public required float StageColorTime { get; init; }

    public required float CharaLightTime { get; init; }

    public required float RimColorTime { get; init; }

    public required float CharaAmbientTime { get; init; }

    public required float InvertTime { get; init; }

    public required float HsvTime { get; init; }

    /// <summary>Seconds, seconds for one swing, and how far it moves and turns.</summary>
    public required (float Time, float Cycle, float Position, float Rotation) Shake { get; init; }

    public required StageGroundSettings.CharaLightLimitSettings LightLimit { get; init; }

    /// <summary>How large the round shadow is, from the smallest size on.</summary>
    public required float[] ShadowScale { get; init; }
}
