using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Finds the rectangle around points. Without any it is empty.</summary>
internal struct Around()
{
    private Vector2 min = new(float.MaxValue);
    private Vector2 max = new(float.MinValue);

    internal readonly Rect Rect => min.X > max.X ? default : new Rect(min, max - min);

    internal void Include(Vector2 point)
    {
        min = Vector2.Min(min, point);
        max = Vector2.Max(max, point);
    }
}
