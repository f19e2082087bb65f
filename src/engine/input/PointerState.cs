using System.Numerics;

namespace Engine;

public enum PointerPhase
{
    /// <summary>The mouse, while no button is held.</summary>
    Hovering,
    Pressed,
    Moved,
    Still,
    Released,

    /// <summary>Taken away by the system, or forgotten: nothing was clicked.</summary>
    Cancelled,
}

/// <summary>One finger, or the mouse as finger 0, in this frame. Places are in screen units from the lower left.</summary>
public record struct PointerState(int Id, PointerPhase Phase, Vector2 Position, Vector2 Delta)
{
    /// <summary>Whether the pointer touches the screen at the end of this frame.</summary>
    public readonly bool IsDown => Phase is PointerPhase.Pressed or PointerPhase.Moved or PointerPhase.Still;

    internal PointerTrail? Trail { get; init; }

    /// <summary>How far it came in its last seconds, in however few frames. What was before the press does not count.</summary>
    public readonly Vector2 GetWay(double seconds) => Trail?.GetWay(seconds) ?? Vector2.Zero;
}
