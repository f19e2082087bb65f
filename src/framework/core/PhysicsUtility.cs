/*
 * Runs ray, sphere and capsule casts through the engine and reduces the hits to the nearest one.
 * Each cast method picks the caller's buffer or else the shared array, lets the engine fill it,
 * and hands the same buffer with the hit count to GetNearRaycastHit, whose answer it returns. The
 * shared array is created on first use and reused afterwards, so a caller that needs its hits for
 * longer passes a buffer of its own.
 */
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Casts that give the nearest hit. Results in the shared array hold until the next cast.</summary>
public static class PhysicsUtility
{
    /// <summary>A nearer hit beyond this many is missed.</summary>
    public const int raycastHitsLength = 8;

    private static RayHit[]? raycastHits;

    public static RayHit[] GetRaycastHitArray() => raycastHits ??= new RayHit[raycastHitsLength];

    public static void ClearRaycastHitArray()
    {
        // Resets the entries but keeps the array, so references to it stay usable; before the
        // first use there is nothing to clear.
        if (raycastHits is not null)
            System.Array.Clear(raycastHits);
    }

    /// <summary>
    /// Picks the nearest of the first hits; with <paramref name="ignore_overlap"/> none that was already touched at the start.
    /// </summary>
    public static bool GetNearRaycastHit(
        out RayHit result, Vector3 pos, int count, bool ignore_overlap = true, RayHit[]? check_raycast_hits = null)
    {
        var hits = check_raycast_hits ?? GetRaycastHitArray();
        // Stays the default, with false returned, when count is 0 or overlaps were the only hits.
        result = default;
        float nearest = float.MaxValue;
        bool found = false;
        // Stops at count because later entries may be left over from an earlier cast.
        for (int i = 0; i < count; i++)
        {
            float distance = hits[i].Distance;
            // Of equal distances the earlier entry wins. Distances 0, 4, 2 give 2 when overlaps
            // are ignored, otherwise 0.
            if (distance >= nearest || (ignore_overlap && distance == 0f))
                continue;
            (result, nearest, found) = (hits[i], distance, true);
        }

        return found;
    }

    public static bool RayCast(
        out RayHit result, Vector3 origin, Vector3 direction, int layer_mask, bool ignore_overlap = true,
        float max_distance = float.PositiveInfinity, TriggerQuery query_trigger_interaction = TriggerQuery.Ignore,
        RayHit[]? raycast_hits = null)
    {
        var hits = raycast_hits ?? GetRaycastHitArray();
        int count = Physics.RayCast(new Ray(origin, direction), hits, max_distance, layer_mask, query_trigger_interaction);
        return GetNearRaycastHit(out result, origin, count, ignore_overlap, hits);
    }

    public static bool SphereCast(
        out RayHit result, Vector3 origin, float radius, Vector3 direction, int layer_mask, bool ignore_overlap = true,
        float max_distance = float.PositiveInfinity, TriggerQuery queryTriggerInteraction = TriggerQuery.Ignore,
        RayHit[]? raycast_hits = null)
    {
        var hits = raycast_hits ?? GetRaycastHitArray();
        int count = Physics.SphereCast(origin, radius, direction, hits, max_distance, layer_mask, queryTriggerInteraction);
        return GetNearRaycastHit(out result, origin, count, ignore_overlap, hits);
    }

    public static bool CapsuleCast(
        out RayHit result, Vector3 point1, Vector3 point2, float radius, Vector3 direction, int layer_mask, bool ignore_overlap = true,
        float max_distance = float.PositiveInfinity, TriggerQuery queryTriggerInteraction = TriggerQuery.Ignore,
        RayHit[]? raycast_hits = null)
    {
        var hits = raycast_hits ?? GetRaycastHitArray();
        int count = Physics.CapsuleCast(point1, point2, radius, direction, hits, max_distance, layer_mask, queryTriggerInteraction);
        // Passing hits matters: without it the count would be applied to the shared array even
        // when the caller brought a buffer.
        return GetNearRaycastHit(out result, point1, count, ignore_overlap, hits);
    }
}
