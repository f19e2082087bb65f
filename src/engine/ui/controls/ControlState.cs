namespace Engine;

/// <summary>What a control looks like at the moment.</summary>
public enum ControlState
{
    Normal,

    /// <summary>The mouse is over it.</summary>
    Highlighted,
    Pressed,
    Disabled,
}
