/*
 * Carries the channels of a glTF animation over into a ClipBuilder. Build finds the path of the
 * node a channel moves, and Add registers a function of time for its place, rotation or scale.
 * Places and rotations pass through Mirrored on the way, scales do not.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Gltf = SharpGLTF.Schema2;

namespace Paperlight.Packer;

/// <summary>Makes a clip out of a foreign animation.</summary>
internal static class GltfClip
{
    internal static AnimationClip Build(Gltf.Animation source, GltfModel model)
    {
        var clip = new ClipBuilder(source.Duration, Loops(source));
        foreach (var channel in source.Channels)
        {
            // A channel without a target, or whose node has no path in the model, is dropped, and
            // the rest of the clip is still built.
            if (channel.TargetNode is { } node && model.Paths.TryGetValue(node, out string? path))
                Add(clip, channel, path);
        }

        return clip.Build(source.Name ?? "");
    }

    /// <summary>The format has no word of its own for it, but lets authors add some.</summary>
    private static bool Loops(Gltf.Animation source) => (source.Extras as JsonObject)?["loop"]?.GetValueKind() == JsonValueKind.True;

    private static void Add(ClipBuilder clip, Gltf.AnimationChannel channel, string path)
    {
        // Channels of another kind, such as morph weights, match no case and leave nothing in the
        // clip.
        switch (channel.TargetNodePath)
        {
            case Gltf.PropertyPath.translation:
                var places = channel.GetTranslationSampler().CreateCurveSampler(true);
                clip.Move(path, time => Mirrored.Place(places.GetPoint(time)));
                break;
            case Gltf.PropertyPath.rotation:
                var rotations = channel.GetRotationSampler().CreateCurveSampler(true);
                clip.Turn(path, time => Mirrored.Rotation(rotations.GetPoint(time)));
                break;
            case Gltf.PropertyPath.scale:
                // The sampler's own method serves as the function of time, since the value needs
                // no conversion.
                clip.Scale(path, channel.GetScaleSampler().CreateCurveSampler(true).GetPoint);
                break;
        }
    }
}
