using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Cuts what lies below it to the shape of the graphic beside it: to where that is at least half opaque.
/// Up to eight may lie within one another.
/// </summary>
[UsesRect]
public sealed class Mask : Component, IPointerFilter
{
    private static readonly List<Graphic> below = new();

    private bool showGraphic = true;

    /// <summary>Whether the graphic itself is seen.</summary>
    [Authored]
    public bool ShowGraphic
    {
        get => showGraphic;
        set
        {
            if (showGraphic == value)
                return;
            showGraphic = value;
            if (IsActiveAndEnabled && Get<Graphic>() is { } graphic)
                graphic.SetMaterialDirty();
        }
    }

    public bool LetsThrough(Vector2 point, Camera? camera) => Screen.Contains(RectTransform, point, camera);

    /// <summary>The material as it is drawn under the masks at and above a graphic.</summary>
    internal static Material Apply(Material material, Graphic graphic)
    {
        var own = graphic.Get<Mask>();
        bool shapes = own is { IsActiveAndEnabled: true };
        int depth = CountAbove(graphic.Transform);
        byte outer = (byte)((1 << depth) - 1);
        if (!shapes)
            return depth == 0 ? material : material.Under(new StencilState(outer, outer, 0, false));
        byte bit = (byte)(1 << depth);
        return material.Under(new StencilState((byte)(outer | bit), outer, bit, !own!.showGraphic));
    }

    /// <summary>The material that takes a mask's shape back, for one that has drawn it.</summary>
    internal static Material? Ending(Material? material)
    {
        if (material == null || material.Stencil.WriteMask == 0)
            return material;
        byte outer = material.Stencil.ReadMask;
        return material.Under(new StencilState(outer, outer, material.Stencil.WriteMask, true));
    }

    internal override void OnSwitched(bool nowOn)
    {
        Canvas.MarkOrderStale(Transform);
        SceneObject.GetAllInChildren(below);
        foreach (var graphic in below)
            graphic.SetMaterialDirty();
        below.Clear();
    }

    private static int CountAbove(Transform transform)
    {
        int count = 0;
        for (var at = transform; at.Parent is { } parent && count < 7; at = parent)
        {
            if (at.canvas is { IsGone: false, OverrideSorting: true })
                break;
            if (parent.SceneObject.Get<Mask>() is { IsActiveAndEnabled: true })
                count++;
        }

        return count;
    }
}
