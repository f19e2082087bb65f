namespace Engine;

/// <summary>Where the walls of a <see cref="Reverb"/> stand.</summary>
public enum RoomKind
{
    Chamber,
    Hall,
    Corridor,
    Square,
}
