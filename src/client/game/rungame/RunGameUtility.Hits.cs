/*
 * Tells whether the runner and a gimmick touched during a frame. IsHitSearch solves the meeting of
 * two moving spheres directly, while IsHitCrash and IsHitStepOn go through IsHitAny, which tries
 * pairs of boxes at sampled moments with IsHitOBB2OBB and _IsHitOBB2OBB. A collider's present
 * centre is the end of its way and frameMove leads back to the start, so both must have moved
 * before the call. The time t is a share of the frame and is 0 after a miss.
 */
using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>
/// Whether two touch each other anywhere on their ways through the frame. Boxes reach as far to each side as their size says.
/// </summary>
public static partial class RunGameUtility
{
    private const float NoLength = 0.00001f;

    /// <summary>Whether they come near each other at all.</summary>
    public static bool IsHitSearch(out float t, RunGameCharacterObject player, RunGameCharacterObject gimmick)
    {
        t = 0f;
        if (player.searchCollider is not SphereCollider a || gimmick.searchCollider is not SphereCollider b)
            return false;
        var (endA, endB) = (GetCenter(a), GetCenter(b));
        return IsHitSSV2SSV(out t, a.Radius, endA - player.frameMove, endA, b.Radius, endB - gimmick.frameMove, endB);
    }

    public static bool IsHitCrash(out float t, RunGameCharacterObject player, RunGameCharacterObject gimmick) =>
        IsHitAny(out t, player, player.crashColliders, gimmick, gimmick.crashColliders);

    public static bool IsHitStepOn(out float t, RunGameCharacterObject player, RunGameCharacterObject gimmick) =>
        IsHitAny(out t, player, player.steponColliders, gimmick, gimmick.steponColliders);

    /// <summary>Two spheres that move from their starts to their ends.</summary>
    /// <param name="t">When they meet, from 0 to 1.</param>
    public static bool IsHitSSV2SSV(out float t, float rA, Vector3 sA, Vector3 eA, float rB, Vector3 sB, Vector3 eB)
    {
        t = 0f;
        var between = sB - sA;
        var change = eB - eA - between;
        float way = change.LengthSquared();
        float gap = between.LengthSquared() - (rA + rB) * (rA + rB);
        // Spheres that overlap at the start hit at 0. Without relative movement nothing can
        // change, and the division below would be by zero.
        if (gap <= 0f || way == 0f)
            return gap <= 0f;
        // They touch where way * t * t + 2 * nearing * t + gap is 0. Two radii of 1, 5 apart and
        // closing by 6, give gap 21, way 36, nearing -30 and root 144, so they meet at 0.5.
        float nearing = Vector3.Dot(between, change);
        float root = nearing * nearing - gap * way;
        if (root < 0f)
            return false;
        // The smaller solution is the first touch; it is negative when they move apart and above 1
        // when they would meet after this frame.
        float meeting = (-nearing - MathF.Sqrt(root)) / way;
        if (meeting is < 0f or > 1f)
            return false;
        t = meeting;
        return true;
    }

    /// <summary>Two upright boxes that move. They are looked at where they start and end, and at a few moments between.</summary>
    public static bool IsHitOBB2OBB(
        out float t, Vector3 sizeA, Vector3 sA, Vector3 eA, Vector3 mA, Vector3 sizeB, Vector3 sB, Vector3 eB, Vector3 mB)
    {
        t = 0f;
        if (IsHitUpright(sA, sizeA, sB, sizeB))
            return true;
        // The end comes before the moments between, so t may be 1 although they touched earlier.
        t = 1f;
        if (IsHitUpright(eA, sizeA, eB, sizeB))
            return true;
        // The start and the end count as samples: 5 of them leave 0.25, 0.5 and 0.75 to the loop,
        // and 2 leave none.
        int last = RunGameSettings.instance.common.hitSamplingNum - 1;
        for (int i = 1; i < last; i++)
        {
            t = (float)i / last;
            if (IsHitUpright(sA + mA * t, sizeA, sB + mB * t, sizeB))
                return true;
        }

        t = 0f;
        return false;
    }

    /// <summary>Two boxes at one moment, by their centres and the ways from there to their sides: no plane fits between them.</summary>
    public static bool _IsHitOBB2OBB(
        Vector3 cA, Vector3 xA, Vector3 yA, Vector3 zA, Vector3 cB, Vector3 xB, Vector3 yB, Vector3 zB)
    {
        var between = cA - cB;
        ReadOnlySpan<Vector3> sidesA = [xA, yA, zA];
        ReadOnlySpan<Vector3> sidesB = [xB, yB, zB];
        ReadOnlySpan<Vector3> axesA = [GetAxis(xA), GetAxis(yA), GetAxis(zA)];
        ReadOnlySpan<Vector3> axesB = [GetAxis(xB), GetAxis(yB), GetAxis(zB)];
        for (int i = 0; i < 3; i++)
        {
            // The sides of a box must be at right angles to each other: then its reach along its
            // own axis is just that side's length.
            if (IsApart(between, axesA[i], sidesA[i].Length() + LenSegOnSeparateAxis(axesA[i], xB, yB, zB))
                || IsApart(between, axesB[i], sidesB[i].Length() + LenSegOnSeparateAxis(axesB[i], xA, yA, zA)))
                return false;
        }

        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
            {
                // Parallel edges give a zero axis, which never separates; the face axes cover that
                // case. Side i is at right angles to the product and so is left out of reach.
                var axis = Vector3.Cross(axesA[i], axesB[j]);
                float reach = LenSegOnSeparateAxis(axis, sidesA[(i + 1) % 3], sidesA[(i + 2) % 3])
                    + LenSegOnSeparateAxis(axis, sidesB[(j + 1) % 3], sidesB[(j + 2) % 3]);
                if (IsApart(between, axis, reach))
                    return false;
            }
        }

        return true;
    }

    /// <summary>How far a box reaches along an axis.</summary>
    public static float LenSegOnSeparateAxis(Vector3 sep, Vector3 e1, Vector3 e2, Vector3 e3 = default) =>
        MathF.Abs(Vector3.Dot(sep, e1)) + MathF.Abs(Vector3.Dot(sep, e2)) + MathF.Abs(Vector3.Dot(sep, e3));

    private static bool IsHitAny(
        out float t, RunGameCharacterObject player, BoxCollider[]? own, RunGameCharacterObject gimmick, BoxCollider[]? others)
    {
        t = 0f;
        if (own is null || others is null)
            return false;
        var (moveA, moveB) = (player.frameMove, gimmick.frameMove);
        foreach (var a in own)
        {
            var endA = GetCenter(a);
            foreach (var b in others)
            {
                var endB = GetCenter(b);
                if (IsHitOBB2OBB(out t, a.Size, endA - moveA, endA, moveA, b.Size, endB - moveB, endB, moveB))
                    return true;
            }
        }

        return false;
    }

    /// <summary>
    /// The boxes lie along the world axes, so turning a collider can move its centre but does not
    /// turn its box.
    /// </summary>
    private static bool IsHitUpright(Vector3 cA, Vector3 sizeA, Vector3 cB, Vector3 sizeB) => _IsHitOBB2OBB(
        cA, Vector3.UnitX * sizeA.X, Vector3.UnitY * sizeA.Y, Vector3.UnitZ * sizeA.Z,
        cB, Vector3.UnitX * sizeB.X, Vector3.UnitY * sizeB.Y, Vector3.UnitZ * sizeB.Z);

    /// <summary>
    /// Boxes that just touch are not apart: half widths of 1 and 2 with centres 3 apart still hit.
    /// </summary>
    private static bool IsApart(Vector3 between, Vector3 axis, float reach) => MathF.Abs(Vector3.Dot(between, axis)) > reach;

    /// <summary>
    /// A side of almost no length gives a zero axis, which rules nothing out, in place of a
    /// division by nearly zero.
    /// </summary>
    private static Vector3 GetAxis(Vector3 side) => side.Length() is > NoLength and var length ? side / length : Vector3.Zero;

    private static Vector3 GetCenter(Collider collider) => collider.Transform.TransformPoint(collider.Center);
}
