using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// What is known of one pointer. There is one for each pointer id, it lasts, and it is kept current while the pointer is held.
/// Places are screen units from the lower left.
/// </summary>
public sealed class PointerEvent
{
    // The object under the pointer and all above it, and a list to note the next ones in.
    internal List<SceneObject> entered = new();
    internal List<SceneObject> spare = new();

    internal PointerEvent(int id)
    {
        Id = id;
    }

    public int Id { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved in this frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>How far the wheel turned, in notches; up is positive.</summary>
    public Vector2 Scroll { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>What lies under the pointer now.</summary>
    public PointerHit Hit { get; internal set; }

    /// <summary>What lay under the pointer when it was pressed.</summary>
    public PointerHit PressHit { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that is, or may yet be, dragged.</summary>
    public SceneObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Cleared on a potential drag by what follows the pointer from the first unit on.</summary>
    public bool UsesDragThreshold { get; set; }

    /// <summary>Cleared once the press can no longer become a click.</summary>
    public bool CanClick { get; set; }

    public bool IsDown { get; internal set; }

    /// <summary>The camera through which the pointer points at what it has pressed.</summary>
    public Camera? PressCamera => PressHit.Camera;

    internal SceneObject? ClickTarget { get; set; }

    internal PointerTrail? Trail { get; set; }

    /// <inheritdoc cref="PointerState.GetWay"/>
    public Vector2 GetWay(double seconds) => Trail?.GetWay(seconds) ?? Vector2.Zero;
}
