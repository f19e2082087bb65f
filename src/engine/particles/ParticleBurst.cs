namespace Engine;

/// <summary>Many particles at once.</summary>
[Authored]
public sealed class ParticleBurst
{
    /// <summary>Seconds from the start of each round.</summary>
    public float Time;
    public int Count = 10;
}
