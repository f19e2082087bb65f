using System.Numerics;

namespace Engine;

/// <summary>Where a cast met a collider.</summary>
/// <param name="Distance">How far the cast had gone; exactly 0 when it began inside.</param>
public record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider? Collider);

/// <summary>Whether casts see colliders that are triggers.</summary>
public enum TriggerQuery
{
    Default,
    Ignore,
    Include,
}
