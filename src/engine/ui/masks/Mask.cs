namespace Engine;

/// <summary>Cuts what lies below it to the shape of the graphic beside it.</summary>
public sealed class Mask : Component
{
    /// <summary>Whether the graphic itself is seen.</summary>
    [Authored]
    public bool ShowGraphic { get; set; } = true;
}
