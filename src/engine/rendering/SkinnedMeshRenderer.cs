using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws a mesh whose vertices follow bones: objects that clips or code move.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    private readonly Geometry geometry = new();
    private Transform?[] bones = [];
    private Matrix4x4[] places = [];
    private Skin? skin;
    private (int Picture, int Moves) followed;
    private bool hasMoved;

    [Authored]
    public Mesh? Mesh { get; set; }

    /// <summary>In the order of the mesh's own bones. The array is the renderer's.</summary>
    [Authored]
    public Transform?[] Bones
    {
        get => bones;
        set
        {
            bones = value;
            followed = default;
        }
    }

    public override Bounds Bounds => FindSkin() is { } found ? found.GetBounds(places) : new Bounds(Transform.Position, default);

    /// <summary>Bones stand in the world, and so do the vertices that follow them.</summary>
    internal override Matrix4x4 Place => Matrix4x4.Identity;

    internal override void Draw(int part, int pass, Material? material, in DrawValues values)
    {
        if (Send())
            Mesh!.Draw(geometry, part, material, pass, Properties, values);
    }

    protected internal override void OnDestroyed() => geometry.Free();

    /// <summary>The vertices as they stand now, in the world.</summary>
    internal ReadOnlySpan<DrawVertex> Pose() => FindSkin() is { } found ? found.Bend(places) : [];

    /// <summary>Gives the driver the present pose, unless it has that already. False when there is nothing to draw.</summary>
    internal bool Send()
    {
        var before = skin;
        if (FindSkin() is not { } found)
            return false;
        bool isNew = !ReferenceEquals(before, found) || !geometry.IsValid;
        if (!isNew && !hasMoved)
            return true;
        hasMoved = false;
        geometry.SetVertices(found.Bend(places));
        if (found.Normals.Length > 0)
            geometry.SetNormals(found.Normals);
        if (isNew)
            geometry.SetIndices(Mesh!.BuildIndices());
        return true;
    }

    /// <summary>What there is to bend, with the places of all bones brought up to date; null when there is no whole mesh.</summary>
    private Skin? FindSkin()
    {
        if (Mesh == null || Mesh.Weights.Count != Mesh.Vertices.Count || Mesh.Vertices.Count == 0)
            return null;
        if (skin is null || !skin.IsOf(Mesh))
        {
            skin = new Skin(Mesh);
            places = new Matrix4x4[Mesh.BindPlaces.Count];
            followed = default;
        }

        var now = (DrawList.Picture, Transform.Moves);
        if (followed != now)
            FollowBones(CollectionsMarshal.AsSpan(Mesh.BindPlaces));
        followed = now;
        return skin;
    }

    private void FollowBones(ReadOnlySpan<Matrix4x4> rest)
    {
        for (int i = 0; i < rest.Length; i++)
        {
            // What has no bone, or lost it, follows the renderer's own object.
            var bone = i < bones.Length ? bones[i] : null;
            var place = rest[i] * (bone != null ? bone.World : Transform.World);
            hasMoved |= place != places[i];
            places[i] = place;
        }
    }
}
