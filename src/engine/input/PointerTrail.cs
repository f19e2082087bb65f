using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Where a pointer was since it was pressed, and when.</summary>
internal sealed class PointerTrail
{
    private const double Memory = 1.0;

    private readonly List<(double Time, Vector2 Position)> places = new();

    internal void Begin(double time, Vector2 position)
    {
        places.Clear();
        places.Add((time, position));
    }

    internal void Add(double time, Vector2 position)
    {
        int forgotten = places.FindIndex(place => place.Time >= time - Memory) - 1;
        if (forgotten > 0)
            places.RemoveRange(0, forgotten);
        places.Add((time, position));
    }

    /// <summary>How far it came in the last seconds before it was last heard of.</summary>
    internal Vector2 GetWay(double seconds)
    {
        if (places.Count == 0)
            return Vector2.Zero;
        // Some systems give all that happened in a frame the same time.
        double since = places[^1].Time - Math.Max(seconds, 2.0 * Time.UnscaledDelta);
        int from = Math.Max(0, places.FindLastIndex(place => place.Time <= since));
        return places[^1].Position - places[from].Position;
    }
}
