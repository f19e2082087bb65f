using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A simple shape that casts hit and that notices what enters it. It takes the scale of its object.</summary>
public abstract class Collider : Component
{
    private static readonly List<Collider> active = new();
    private static int lastPresence;

    /// <summary>Others pass through it and are reported; casts leave it out unless they ask for triggers.</summary>
    [Authored]
    public bool IsTrigger { get; set; }

    /// <summary>The middle of the shape, in the object's own space.</summary>
    [Authored]
    public Vector3 Center { get; set; }

    internal static List<Collider> Active => active;

    /// <summary>Another number each time it is switched on, for what it touches then it touches anew.</summary>
    internal int Presence { get; private set; }

    /// <summary>Where it is in the world now.</summary>
    internal abstract ColliderShape Shape { get; }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
        {
            Presence = ++lastPresence;
            active.Add(this);
        }
        else
        {
            active.Remove(this);
        }
    }
}
