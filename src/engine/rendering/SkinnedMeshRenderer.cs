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
    private Matrix4x4[] shown = [];
    private Skin? skin;
    private int picture = -1;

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
            picture = -1;
        }
    }

    public override Bounds Bounds => FindSkin() is { } found ? found.GetBounds(places) : new Bounds(Transform.Position, default);

    /// <summary>Bones stand in the world, and so do the vertices that follow them.</summary>
    internal override Matrix4x4 Place => Matrix4x4.Identity;

    internal override void Draw(int part, int pass, Material? material, in DrawValues values)
    {
        if ((picture != DrawList.Picture || !geometry.IsValid) && !TakePose())
            return;
        Mesh!.Draw(geometry, part, material, pass, Properties, values);
    }

    protected internal override void OnDestroyed() => geometry.Free();

    /// <summary>The vertices as they stand now, in the world.</summary>
    internal ReadOnlySpan<DrawVertex> Pose() => FindSkin() is { } found ? found.Bend(places) : [];

    private bool TakePose()
    {
        var before = skin;
        if (FindSkin() is not { } found)
            return false;
        picture = DrawList.Picture;
        bool isNew = !ReferenceEquals(before, found) || !geometry.IsValid || shown.Length != places.Length;
        if (!isNew && MemoryMarshal.AsBytes(places.AsSpan()).SequenceEqual(MemoryMarshal.AsBytes(shown.AsSpan())))
            return true;
        geometry.SetVertices(found.Bend(places));
        if (found.Normals.Length > 0)
            geometry.SetNormals(found.Normals);
        if (isNew)
        {
            geometry.SetIndices(Mesh!.BuildIndices());
            shown = new Matrix4x4[places.Length];
        }

        places.CopyTo(shown, 0);
        return true;
    }

    /// <summary>What there is to bend, with the places of all bones brought up to date; null when there is no whole mesh.</summary>
    private Skin? FindSkin()
    {
        if (Mesh == null || Mesh.Weights.Count != Mesh.Vertices.Count || Mesh.Vertices.Count == 0)
            return null;
        if (skin is null || !skin.IsOf(Mesh))
            skin = new Skin(Mesh);
        var rest = CollectionsMarshal.AsSpan(Mesh.BindPlaces);
        if (places.Length != rest.Length)
            places = new Matrix4x4[rest.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var bone = i < bones.Length ? bones[i] : null;
            places[i] = rest[i] * (bone != null ? bone.World : Transform.World);
        }

        return skin;
    }
}
