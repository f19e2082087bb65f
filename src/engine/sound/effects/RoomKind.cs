namespace Engine;

/// <summary>Where the walls of a <see cref="Reverb"/> stand.</summary>
public enum RoomKind
{
    Chamber,
    Hall,
    Corridor,
    Square,
}

/// <summary>What the walls are made of: the softer, the duller is what they throw back.</summary>
public enum WallKind
{
    Stone,
    Wood,
    Paper,
    Cloth,
}
