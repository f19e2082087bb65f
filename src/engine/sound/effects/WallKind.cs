namespace Engine;

/// <summary>What the walls of a <see cref="Reverb"/> are made of: the softer, the duller is what they throw back.</summary>
public enum WallKind
{
    Stone,
    Wood,
    Paper,
    Cloth,
}
