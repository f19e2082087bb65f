using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Casts into the world. They fill the caller's array, in no particular order, and give the number of hits; what finds no room
/// is left out. A collider around the start of a cast is hit at distance 0.
/// </summary>
public static class Physics
{
    public static int RayCast(
        Ray ray, Span<RayHit> hits, float longest = float.PositiveInfinity, int layerMask = -1,
        TriggerQuery triggers = TriggerQuery.Ignore) =>
        SphereCast(ray.Origin, 0f, ray.Direction, hits, longest, layerMask, triggers);

    public static int SphereCast(
        Vector3 origin, float radius, Vector3 direction, Span<RayHit> hits,
        float longest = float.PositiveInfinity, int layerMask = -1, TriggerQuery triggers = TriggerQuery.Ignore) =>
        CapsuleCast(origin, origin, radius, direction, hits, longest, layerMask, triggers);

    /// <summary>Moves a capsule, given by the middles of its round ends.</summary>
    public static int CapsuleCast(
        Vector3 start, Vector3 end, float radius, Vector3 direction, Span<RayHit> hits,
        float longest = float.PositiveInfinity, int layerMask = -1, TriggerQuery triggers = TriggerQuery.Ignore)
    {
        if (direction.LengthSquared() < 1e-12f)
            return 0;
        direction = Vector3.Normalize(direction);
        var moved = ColliderShape.Capsule(start, end, radius);
        int count = 0;
        for (int i = 0; i < Collider.Active.Count && count < hits.Length; i++)
        {
            var collider = Collider.Active[i];
            if ((layerMask & (1 << collider.SceneObject.Layer)) == 0 || (collider.IsTrigger && triggers == TriggerQuery.Ignore))
                continue;
            if (moved.Sweep(collider.Shape, direction, longest, out var hit))
                hits[count++] = hit with { Collider = collider };
        }

        return count;
    }
}
