/*
 * Checks the math helpers: fast approximations, angles, curves, hit tests in the plane and a
 * number that moves towards a target. Most expected values can be worked out by hand, and the
 * theories put edge cases such as zero length, shared corners and equal vectors beside the
 * ordinary ones. Segment turns the text of a theory row into two points.
 */
using System;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.Core;

public class MathTests
{
    /// <summary>
    /// The error depends on the direction and not on the length: along x, 10 gives 9.234 and 1000
    /// gives 923.4. The tolerance is a share of the expected value, so a zero distance must be
    /// exactly 0.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 0, 4.842f)]
    [InlineData(10, 0, 0, 9.234f)]
    [InlineData(0, 0, -10, 9.609f)]
    [InlineData(0, 0, 0, 0f)]
    [InlineData(1000, 0, 0, 923.4f)]
    public void TheRoughDistanceIsAlwaysOffByTheSame(float x, float y, float z, float expected) =>
        Assert.Equal(expected, Math.Distance(Vector3.Zero, new Vector3(x, y, z)), expected * 1e-4f);

    /// <summary>
    /// The exact product would be 1, so the bounds allow an error of 0.2 percent for both tiny and
    /// large input.
    /// </summary>
    [Theory]
    [InlineData(4f)]
    [InlineData(1e-6f)]
    [InlineData(12345f)]
    public void TheRoughReciprocalRootIsNearlyRight(float f) => Assert.InRange(Math.RSqrt(f) * MathF.Sqrt(f), 0.998f, 1.002f);

    /// <summary>
    /// With y pointing up, the turn from right to down is a quarter, or 0.5 half turns, and from
    /// right to up it is three quarters. Equal vectors must give 0, not NaN or a full turn.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 1, 1.5f)]
    [InlineData(1, 0, 0, -1, 0.5f)]
    [InlineData(1, 0, -1, 0, 1f)]
    [InlineData(0.1f, 0.7f, 0.1f, 0.7f, 0f)]
    public void AnglesTurnClockwise(float x0, float y0, float x1, float y1, float halfTurns) =>
        Assert.Equal(halfTurns * MathF.PI, Math.CalcAngle(new Vector2(x0, y0), new Vector2(x1, y1)), 1e-3f);

    [Fact]
    public void CurvesPassWhereTheyShould()
    {
        var middle = new Vector3(1, 1, 0);
        var end = new Vector3(2, 0, 0);
        // The way is the control point that leads the curve through middle at 0.5: twice the
        // middle minus half the sum of both ends, (2, 2) - (1, 0) = (1, 2).
        var way = Math.CalcWayOfSpline(Vector3.Zero, middle, end);

        Assert.Equal(new Vector3(1, 2, 0), way);
        Assert.Equal(middle, Math.CalcSpline(Vector3.Zero, way, end, 0.5f));
        // The arguments are start, end and then the two control points. At 0.5 the weights are
        // 1/8, 1/8, 3/8 and 3/8, so y is 3/8 + 3/8 = 0.75.
        Assert.Equal(new Vector2(0.5f, 0.75f), Math.CalcBezier(new Vector2(0, 0), new(1, 0), new(0, 1), new(1, 1), 0.5f));
        // A factor of 2 is not limited to 1 but runs on past the second rectangle: the width goes
        // from 2 over 4 to 6.
        Assert.Equal(new Rect(-1, 0, 6, 2), Math.Lerp(new Rect(0, 0, 2, 2), new Rect(-0.5f, 0, 4, 2), 2f));
    }

    [Theory]
    [InlineData("0 0 2 0", "1 -1 1 1", true, true)]
    [InlineData("0 0 1 0", "1 0 1 1", true, false)]
    [InlineData("0 0 1 0", "2 0 3 0", true, false)]
    [InlineData("0 0 1 0", "2 -1 2 1", false, false)]
    public void SegmentsMeet(string first, string second, bool touching, bool crossing)
    {
        var (a, b) = Segment(first);
        var (c, d) = Segment(second);

        Assert.Equal(touching, HitUtility.IsHitLineToLine(a, b, c, d));
        // With false as the last argument, a meeting at a shared end, as in the second row, is no
        // crossing. Without a crossing, pos is zero.
        Assert.Equal(crossing, HitUtility.CalcHitPosLineToLine(out var pos, a, b, c, d, false));
        Assert.Equal(crossing ? new Vector2(1, 0) : Vector2.Zero, pos);
    }

    [Fact]
    public void TrianglesMeetInEitherWinding()
    {
        Vector2 a = new(0, 0), b = new(4, 0), c = new(0, 4);
        Vector2 inside = new(1, 1), outside = new(9, 9);

        // Swapping the first two corners reverses the winding, which must not change an answer.
        foreach (var (p, q) in new[] { (a, b), (b, a) })
        {
            Assert.True(HitUtility.IsHitPointToTriangle(inside, p, q, c, false));
            // b is itself a corner: it counts as a hit by default, and not when false is passed.
            Assert.True(HitUtility.IsHitPointToTriangle(b, p, q, c));
            Assert.False(HitUtility.IsHitPointToTriangle(b, p, q, c, false));
            Assert.False(HitUtility.IsHitPointToTriangle(outside, p, q, c));
        }

        // Both ends lie outside, so the hit can only come from crossing the edges.
        Assert.True(HitUtility.IsHitLineToTriangle(new(-1, 1), new(9, 1), a, b, c));
        Assert.True(HitUtility.IsHitTriangleToTriangle(a, b, c, inside, outside, new(9, 8)));
        Assert.False(HitUtility.IsHitTriangleToTriangle(a, b, c, outside, new(9, 8), new(8, 9)));
    }

    [Fact]
    public void ANumberStopsAtItsTarget()
    {
        var fade = new MoveFloat(0, 1, 2);
        Assert.Equal(0.5f, fade.Update(0.25f));
        // At a speed of 2 this step would lead to 1.5, but the number stops at 1. It also moves
        // down when the target drops, and stops there just the same.
        Assert.Equal(1f, fade.Update(0.5f));
        Assert.False(fade.isMoving);
        fade.target = 0.5f;
        Assert.Equal(0.5f, fade.Update(10));
    }

    private static (Vector2 Start, Vector2 End) Segment(string text)
    {
        float[] v = Array.ConvertAll(text.Split(' '), float.Parse);
        return (new(v[0], v[1]), new(v[2], v[3]));
    }
}
