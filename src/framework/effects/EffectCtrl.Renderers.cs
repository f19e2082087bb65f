using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Everything that an effect draws with.</summary>
public partial class EffectCtrl
{
    /// <summary>None until someone asks for them.</summary>
    private List<Renderer>? renderers;

    /// <summary>All renderers below, also where they are switched off.</summary>
    public List<Renderer> GetRenderers()
    {
        if (renderers is not null)
            return renderers;
        renderers = ObjectPool<List<Renderer>>.Get();
        using var loan = Temporary.Borrow<Renderer>(out var found);
        SceneObject.GetAllInChildren(found, true);
        foreach (var renderer in found)
            renderers.Add(renderer);
        return renderers;
    }

    /// <summary>The first renderer, if anyone has asked for them yet.</summary>
    public Renderer? GetTopRenderer() => renderers?.Front;

    /// <summary>-1 leaves the layers as they are.</summary>
    public void SetRenderersLayer(int layer)
    {
        if (layer == -1 || GetRenderers().Front is not { } top || top.SceneObject.Layer == layer)
            return;
        foreach (var renderer in renderers!)
        {
            if (renderer != null)
                renderer.SceneObject.Layer = layer;
        }
    }

    /// <summary>-1 leaves the order as it is. All sorting layers are one here, so the order alone decides.</summary>
    public void SetRenderersSortingLayerID(int sortingLayerId, int sortingOrder)
    {
        if (sortingOrder == -1 || GetRenderers().Front is not { } top || top.SortingOrder == sortingOrder)
            return;
        foreach (var renderer in renderers!)
        {
            if (renderer != null)
                renderer.SortingOrder = sortingOrder;
        }
    }

    private void ReleaseRenderers()
    {
        renderers?.Clear();
        ObjectPool<List<Renderer>>.Release(ref renderers);
    }
}
