/*
 * Holds bone places and other values in parallel arrays, where an index means the same bone or
 * value as in the rig that fills them. Poses are sized by Fit, filled by copying, and then sampled
 * over or blended.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>What everything that clips move is like at one moment: the local places of objects, and other values.</summary>
internal sealed class Pose
{
    internal Vector3[] Positions = [];
    internal Quaternion[] Rotations = [];
    internal Vector3[] Scales = [];
    internal float[] Values = [];

    internal int BoneCount => Positions.Length;

    internal void Fit(int bones, int values)
    {
        // The three bone arrays change size only together, so the length of one speaks for all.
        // Resizing keeps the entries that still fit, which lets a rig add bones one by one.
        if (Positions.Length != bones)
        {
            Array.Resize(ref Positions, bones);
            Array.Resize(ref Rotations, bones);
            Array.Resize(ref Scales, bones);
        }

        if (Values.Length != values)
            Array.Resize(ref Values, values);
    }

    internal void CopyFrom(Pose other)
    {
        Fit(other.BoneCount, other.Values.Length);
        other.Positions.AsSpan().CopyTo(Positions);
        other.Rotations.AsSpan().CopyTo(Rotations);
        other.Scales.AsSpan().CopyTo(Scales);
        other.Values.AsSpan().CopyTo(Values);
    }

    /// <summary>
    /// The other pose needs at least as many bones and values. A share of 0 keeps this pose and 1
    /// gives the other: a value going from 2 to 6 by 0.25 becomes 3.
    /// </summary>
    internal void Blend(Pose other, float share)
    {
        for (int i = 0; i < Positions.Length; i++)
        {
            Positions[i] = Vector3.Lerp(Positions[i], other.Positions[i], share);
            Rotations[i] = Quaternion.Lerp(Rotations[i], other.Rotations[i], share);
            Scales[i] = Vector3.Lerp(Scales[i], other.Scales[i], share);
        }

        for (int i = 0; i < Values.Length; i++)
            Values[i] += (other.Values[i] - Values[i]) * share;
    }
}
