namespace Paperlight;

/// <summary>What the battle does by itself.</summary>
public enum AutoModeType
{
    Normal,
    Only3D,
}
