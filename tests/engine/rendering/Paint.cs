namespace Engine.Tests.Rendering;

/// <summary>Colours as they are read back from a picture.</summary>
internal static class Paint
{
    internal static readonly Color32 Black = new(0, 0, 0);
    internal static readonly Color32 White = new(255, 255, 255);
    internal static readonly Color32 Red = new(255, 0, 0);
    internal static readonly Color32 Green = new(0, 255, 0);
    internal static readonly Color32 Blue = new(0, 0, 255);
}
