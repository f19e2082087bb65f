namespace Engine;

/// <summary>Shown in place of the target image's sprite, by state. Without one the sprite stays.</summary>
public record struct ControlSprites(Sprite? Highlighted, Sprite? Pressed, Sprite? Disabled)
{
    public readonly Sprite? Of(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => null,
    };
}
