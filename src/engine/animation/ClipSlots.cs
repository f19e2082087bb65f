using System.Numerics;

namespace Engine;

/// <summary>Where the values of a clip belong in a pose; below 0 for what the tree does not have.</summary>
internal sealed class ClipSlots(int[] positions, int[] rotations, int[] scales, int[] values)
{
    /// <summary>Writes what the clip says of a time over a pose.</summary>
    internal void Sample(AnimationClip clip, double time, Pose into)
    {
        var at = clip.FrameAt(time);
        Sample(positions, clip.Positions, at, into.Positions);
        Sample(rotations, clip.Rotations, at, into.Rotations);
        Sample(scales, clip.Scales, at, into.Scales);
        Sample(values, clip.Values, at, into.Values);
    }

    private static void Sample(int[] slots, ClipChannel<string, Vector3> channel, FramePlace at, Vector3[] into)
    {
        var frame = channel.At(at.Frame);
        var next = channel.At(at.Next);
        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i] >= 0)
                into[slots[i]] = Vector3.Lerp(frame[i], next[i], at.Share);
        }
    }

    /// <summary>Neighbouring frames turn the same way round, so that no check is needed.</summary>
    private static void Sample(int[] slots, ClipChannel<string, Quaternion> channel, FramePlace at, Quaternion[] into)
    {
        var frame = channel.At(at.Frame);
        var next = channel.At(at.Next);
        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i] >= 0)
                into[slots[i]] = Quaternion.Normalize(frame[i] * (1f - at.Share) + next[i] * at.Share);
        }
    }

    private static void Sample(int[] slots, ClipChannel<ValueTarget, float> channel, FramePlace at, float[] into)
    {
        var frame = channel.At(at.Frame);
        var next = channel.At(at.Next);
        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i] >= 0)
                into[slots[i]] = frame[i] + (next[i] - frame[i]) * at.Share;
        }
    }
}
