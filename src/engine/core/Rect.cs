/*
 * Stores a corner and a size, and works out edges, center and tests from them on each call. The
 * tests expect sizes that are not negative.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A rectangle given by its lower left corner and its size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 position, Vector2 size)
        : this(position.X, position.Y, size.X, size.Y)
    {
    }

    public readonly float XMin => X;

    public readonly float YMin => Y;

    public readonly float XMax => X + Width;

    public readonly float YMax => Y + Height;

    public readonly Vector2 Position => new(X, Y);

    public readonly Vector2 Size => new(Width, Height);

    public readonly Vector2 Center => new(X + Width * 0.5f, Y + Height * 0.5f);

    public static Rect FromEdges(float xMin, float yMin, float xMax, float yMax) => new(xMin, yMin, xMax - xMin, yMax - yMin);

    /// <summary>
    /// The left and lower edges belong to the rectangle, the right and upper ones do not, so
    /// neighbours never share a point.
    /// </summary>
    public readonly bool Contains(Vector2 point) => point.X >= XMin && point.X < XMax && point.Y >= YMin && point.Y < YMax;

    public readonly bool Overlaps(Rect other) =>
        other.XMax > XMin && other.XMin < XMax && other.YMax > YMin && other.YMin < YMax;

    /// <summary>What both cover; empty when they do not meet.</summary>
    public readonly Rect Intersect(Rect other)
    {
        float left = MathF.Max(XMin, other.XMin);
        float bottom = MathF.Max(YMin, other.YMin);
        // Stopping at 0 avoids negative sizes: X from 0 to 2 against 5 to 6 gives left 5 and width
        // max(0, 2 - 5) = 0.
        return new Rect(left, bottom, MathF.Max(0f, MathF.Min(XMax, other.XMax) - left),
            MathF.Max(0f, MathF.Min(YMax, other.YMax) - bottom));
    }
}
