namespace Paperlight;

/// <summary>How much of a frame loading in the background may take.</summary>
public enum LoadingPriority
{
    Low,
    BelowNormal,
    Normal,
    High,
}
