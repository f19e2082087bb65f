using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The objects below one that clips move, and how they are at rest. What a clip does not name stays at rest, or as the layers
/// below have it.
/// </summary>
internal sealed class Rig
{
    private readonly Transform root;
    private readonly Dictionary<string, int> boneIndices = new();
    private readonly Dictionary<ValueTarget, int> valueIndices = new();
    private readonly Dictionary<AnimationClip, ClipSlots> bound = new();
    private readonly List<Bone> bones = new();
    private readonly List<AnimatedValue> values = new();

    internal Rig(Transform root)
    {
        this.root = root;
    }

    internal Pose Rest { get; } = new();

    /// <summary>Looks up what a clip moves. The first time is the moment when it counts as being at rest.</summary>
    internal ClipSlots Bind(AnimationClip clip)
    {
        if (!bound.TryGetValue(clip, out var slots))
        {
            bound[clip] = slots = new ClipSlots(
                Array.ConvertAll(clip.Positions.Targets, path => FindBone(path, PlaceParts.Position)),
                Array.ConvertAll(clip.Rotations.Targets, path => FindBone(path, PlaceParts.Rotation)),
                Array.ConvertAll(clip.Scales.Targets, path => FindBone(path, PlaceParts.Scale)),
                Array.ConvertAll(clip.Values.Targets, FindValue));
        }

        return slots;
    }

    /// <summary>Lets go of the clips; what they have moved keeps its place.</summary>
    internal void ForgetClips() => bound.Clear();

    /// <summary>Brings the objects into a pose.</summary>
    internal void Apply(Pose pose)
    {
        var targets = CollectionsMarshal.AsSpan(bones);
        for (int i = 0; i < targets.Length; i++)
            targets[i].Transform.SetLocalPlace(targets[i].Moved, pose.Positions[i], pose.Rotations[i], pose.Scales[i]);
        for (int i = 0; i < values.Count; i++)
            values[i].Set(pose.Values[i]);
    }

    private int FindBone(string path, PlaceParts moved)
    {
        if (!boneIndices.TryGetValue(path, out int index))
            boneIndices[path] = index = Find(path) is { } found ? AddBone(found) : -1;
        if (index >= 0)
            CollectionsMarshal.AsSpan(bones)[index].Moved |= moved;
        return index;
    }

    private int AddBone(Transform bone)
    {
        bones.Add(new Bone { Transform = bone });
        Rest.Fit(bones.Count, values.Count);
        (Rest.Positions[^1], Rest.Rotations[^1], Rest.Scales[^1]) = (bone.LocalPosition, bone.LocalRotation, bone.LocalScale);
        return bones.Count - 1;
    }

    private int FindValue(ValueTarget target)
    {
        if (!valueIndices.TryGetValue(target, out int index))
        {
            index = Find(target.Path) is { } owner && AnimatedValue.Find(owner.SceneObject, target) is { } value ? AddValue(value) : -1;
            valueIndices[target] = index;
        }

        return index;
    }

    private int AddValue(AnimatedValue value)
    {
        values.Add(value);
        Rest.Fit(bones.Count, values.Count);
        Rest.Values[^1] = value.Get();
        return values.Count - 1;
    }

    private Transform? Find(string path) => path.Length == 0 ? root : root.Find(path);

    private struct Bone
    {
        internal Transform Transform;

        /// <summary>What no clip moves is left to others.</summary>
        internal PlaceParts Moved;
    }
}
