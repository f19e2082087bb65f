using System.Numerics;

namespace Engine;

/// <summary>Something under a pointer: what was hit, who found it, and what decides whether it lies in front of other hits.</summary>
public record struct PointerHit(SceneObject? Object, Raycaster? Raycaster, int Depth, int SortingOrder, Vector2 Position)
{
    /// <summary>How far away it is, for what stands in space.</summary>
    public float Distance { get; set; }

    /// <summary>The camera through which it was found.</summary>
    public readonly Camera? Camera => Raycaster != null ? Raycaster.Camera : null;

    public readonly bool IsValid => Object != null && Raycaster != null;
}
