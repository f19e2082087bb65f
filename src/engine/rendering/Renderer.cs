using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine;

public enum ShadowCasting
{
    On,
    Off,

    /// <summary>Only the shadow is drawn.</summary>
    Only,
}

/// <summary>
/// Draws something in the world. What is transparent is sorted with the canvases of the same camera:
/// by sorting order, then by the material's queue, then from far to near.
/// </summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> active = new();

    private Material?[] materials = [];
    private bool ownsMaterials;

    [Authored]
    public int SortingOrder { get; set; }

    [Authored]
    public ShadowCasting Casts { get; set; }

    [Authored]
    public bool ReceivesShadows { get; set; } = true;

    /// <summary>Whether pictures leave it out that its bounds do not touch. To be off for what shows beyond its bounds.</summary>
    [Authored]
    public bool IsCulled { get; set; } = true;

    /// <summary>One for each part of what is drawn, shared with others. The array is the renderer's own copy.</summary>
    [Authored]
    public Material?[] SharedMaterials
    {
        get => (Material?[])materials.Clone();
        set
        {
            materials = (Material?[])value.Clone();
            ownsMaterials = false;
        }
    }

    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set => SharedMaterials = materials.Length > 1 ? [value, .. materials[1..]] : [value];
    }

    public override bool Restore()
    {
        bool isWhole = true;
        foreach (var material in materials)
            isWhole &= material == null || material.MainTexture is not { } texture || texture.Restore();
        return isWhole;
    }

    /// <summary>The materials of this renderer alone: the first call copies those that it shared.</summary>
    public Material?[] Materials
    {
        get => (Material?[])Own().Clone();
        set => SharedMaterials = value;
    }

    /// <summary>The first of <see cref="Materials"/>.</summary>
    public Material? Material
    {
        get => Own() is [var first, ..] ? first : null;
        set => SharedMaterial = value;
    }

    /// <summary>Values that come before those of the materials; none unless set.</summary>
    public PropertyBlock? Properties { get; set; }

    /// <summary>The upright box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>As long as this stays the same, its vertices do so too, seen from its <see cref="Place"/>.</summary>
    internal virtual int Shape => DrawList.Picture;

    internal static List<Renderer> Active => active;

    /// <summary>From the space of its vertices to the world.</summary>
    internal virtual Matrix4x4 Place => Transform.LocalToWorld;

    internal ReadOnlySpan<Material?> Used => materials;

    /// <summary>Draws one part with one pass of the material or, below 0, with all that fill no shadows.</summary>
    internal abstract void Draw(int part, int pass, Material? material, in DrawValues values);

    internal override void OnSwitched(bool nowOn) => Drawing.TakePart(active, this, nowOn);

    private Material?[] Own()
    {
        if (!ownsMaterials)
        {
            materials = materials.Select(CopyForThis).ToArray();
            ownsMaterials = true;
        }

        return materials;
    }

    private static Material? CopyForThis(Material? shared) =>
        shared == null
            ? null : new Material(shared)
            { Name = shared.Name.EndsWith(" (Instance)", StringComparison.Ordinal) ? shared.Name : shared.Name + " (Instance)" };
}
