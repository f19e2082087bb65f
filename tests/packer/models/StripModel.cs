/*
 * Builds a skinned, textured and animated strip with SharpGLTF and can also tell where its
 * vertices should be at any time of its clip. The constructor makes the bones first, then the skin
 * bound to their rest pose, the mesh, the node that shows it and the clip. Write turns the model
 * into GLB bytes. PoseAt does the skinning by hand from the same places and shares, so a test can
 * hold the packed result against it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SkiaSharp;

namespace Paperlight.Packer.Tests;

/// <summary>
/// A strip of paper as other tools write it: it faces +z, stands two units high at x = 0.5 to 1.5, and follows two bones. Its
/// picture is red and green above, blue and white below.
/// </summary>
internal sealed class StripModel
{
    /// <summary>
    /// Ordered by row and then by x, so a vertex has the index 2 * y, plus 1 at x = 1.5. The
    /// triangles and the joint data rely on this.
    /// </summary>
    internal static readonly Vector3[] Places =
        [.. from y in Enumerable.Range(0, 3) from x in (float[])[0.5f, 1.5f] select new Vector3(x, y, 0f)];

    // The weaker bone comes first.
    private static readonly Vector4[] shares = [.. Places.Select(static place => new Vector4(place.Y * 0.4f, 1f - place.Y * 0.4f, 0f, 0f))];

    private readonly ModelRoot model = ModelRoot.CreateModel();
    private readonly Skin skin;

    /// <param name="length">Of its clip, in seconds.</param>
    internal StripModel(float length = 1f)
    {
        var scene = model.UseScene("Scene");
        // The bones are moved and turned even at rest, so a reader that ignores the bind matrices
        // gets a wrong shape.
        var lower = scene.CreateNode("Lower").WithPlace(new Vector3(1f, 0f, 0.2f), Quaternion.CreateFromYawPitchRoll(0.5f, 0.3f, 0.2f));
        var upper = lower.CreateNode("Upper bone").WithPlace(new Vector3(0f, 1f, 0f), Quaternion.CreateFromYawPitchRoll(-0.2f, 0.4f, 0.9f));
        skin = model.CreateSkin("Skin");
        // The upper bone becomes joint 0 and the lower joint 1. Each gets the inverse of its world
        // matrix at rest, so at time 0 the two cancel out and the vertices stay at Places.
        skin.BindJoints([.. ((Node[])[upper, lower]).Select(static bone => (bone, Invert(bone.WorldMatrix)))]);

        var mesh = model.CreateMesh("Strip");
        var part = mesh.CreatePrimitive();
        part.SetVertexAccessor("POSITION", Store<Vector3>(Places, DimensionType.VEC3));
        // Texture coordinates start at the top left: the vertex (0.5, 0) gets (0, 1) and the
        // vertex (1.5, 2) gets (1, 0).
        var uv = Places.Select(static place => new Vector2(place.X - 0.5f, 1f - place.Y / 2f));
        part.SetVertexAccessor("TEXCOORD_0", Store<Vector2>([.. uv], DimensionType.VEC2));
        // Read as four little-endian 16-bit numbers, 1 << 16 is 0, 1, 0, 0. The first share thus
        // belongs to the upper bone and the second to the lower.
        part.SetVertexAccessor(
            "JOINTS_0", Store<ulong>([.. Places.Select(static _ => 1UL << 16)], DimensionType.VEC4, EncodingType.UNSIGNED_SHORT));
        part.SetVertexAccessor("WEIGHTS_0", Store<Vector4>(shares, DimensionType.VEC4));
        var corners = model.CreateAccessor();
        // Four triangles, two for each square, counterclockwise when seen from +z, which makes
        // that side the front.
        corners.SetIndexData(
            View<ushort>([0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4], BufferMode.ELEMENT_ARRAY_BUFFER), 0, 12, IndexEncodingType.UNSIGNED_SHORT);
        part.SetIndexAccessor(corners);
        part.Material = model.CreateMaterial("Paper");
        part.Material.InitializePBRMetallicRoughness();
        part.Material.FindChannel("BaseColor")!.Value.SetTexture(0, model.UseImage(new MemoryImage(DrawPicture())));

        var body = scene.CreateNode("Body");
        body.Mesh = mesh;
        body.Skin = skin;

        // The child turns while its parent moves, so a pose is right only if both channels and the
        // hierarchy are followed.
        var clip = model.CreateAnimation("Bow down");
        var (turn, place) = (Quaternion.CreateFromYawPitchRoll(1f, 0.7f, -0.8f), new Vector3(3f, -1f, 2f));
        clip.CreateRotationChannel(upper, new Dictionary<float, Quaternion> { [0f] = upper.LocalTransform.Rotation, [length] = turn });
        clip.CreateTranslationChannel(lower, new Dictionary<float, Vector3> { [0f] = lower.LocalTransform.Translation, [length] = place });
    }

    internal byte[] Write() => [.. model.WriteGLB()];

    /// <summary>Where the vertices are at a time of the clip, in the space that the model was made for.</summary>
    internal IEnumerable<Vector3> PoseAt(float time)
    {
        var (upper, lower) = (BoneAt(0, time), BoneAt(1, time));
        // At y = 2 a vertex follows the upper bone by 0.8 and the lower by 0.2; at y = 0 it
        // follows only the lower.
        return Places.Zip(shares, (place, share) => Vector3.Transform(place, upper) * share.X + Vector3.Transform(place, lower) * share.Y);
    }

    private Matrix4x4 BoneAt(int index, float time)
    {
        var (bone, toBone) = skin.GetJoint(index);
        // System.Numerics multiplies row vectors from the left, so a vertex goes into the bone's
        // space first and then to where the clip has put the bone.
        return toBone * bone.GetWorldMatrix(model.LogicalAnimations[0], time);
    }

    private static Matrix4x4 Invert(Matrix4x4 matrix) => Matrix4x4.Invert(matrix, out var inverse) ? inverse : default;

    private static byte[] DrawPicture()
    {
        using var picture = new SKBitmap(64, 64);
        // White is laid everywhere first and remains only in the lower right quarter.
        picture.Erase(SKColors.White);
        picture.Erase(SKColors.Red, new SKRectI(0, 0, 32, 32));
        picture.Erase(SKColors.Lime, new SKRectI(32, 0, 64, 32));
        picture.Erase(SKColors.Blue, new SKRectI(0, 32, 32, 64));
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private Accessor Store<T>(ReadOnlySpan<T> values, DimensionType dimensions, EncodingType encoding = EncodingType.FLOAT)
        where T : unmanaged
    {
        var accessor = model.CreateAccessor();
        // The size of T must match dimensions and encoding, as a ulong matches four unsigned
        // shorts. Each accessor starts at 0 in a view of its own.
        accessor.SetVertexData(View(values, BufferMode.ARRAY_BUFFER), 0, values.Length, new AttributeFormat(dimensions, encoding));
        return accessor;
    }

    private BufferView View<T>(ReadOnlySpan<T> values, BufferMode mode) where T : unmanaged =>
        model.UseBufferView(MemoryMarshal.AsBytes(values).ToArray(), 0, null, 0, mode);
}

internal static class NodePlaces
{
    internal static Node WithPlace(this Node node, Vector3 place, Quaternion rotation)
    {
        node.LocalTransform = new SharpGLTF.Transforms.AffineTransform(rotation, place);
        return node;
    }
}
