using System.Collections.Generic;

namespace Engine;

/// <summary>Finds what lies under a pointer.</summary>
public abstract class Raycaster : Component
{
    private static readonly List<Raycaster> active = new();

    public static IReadOnlyList<Raycaster> Active => active;

    /// <summary>The camera through which it looks; none when points of the screen are places in the world.</summary>
    public abstract Camera? Camera { get; }

    /// <summary>Adds what it hits. It may also take away or replace what is already in the list.</summary>
    public abstract void Raycast(PointerEvent pointer, List<PointerHit> hits);

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
            active.Add(this);
        else
            active.Remove(this);
    }
}
