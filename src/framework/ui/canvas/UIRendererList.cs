using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Canvases and renderers that move to the blurred layer while they lie behind a blurring screen. Empty as long as there is none.
/// </summary>
public class UIRendererList
{
    /// <summary>What was removed leaves a gap for what comes next.</summary>
    private readonly List<Component?> renderers = new();

    public int count => renderers.Count;

    public Component? Get(int index) => (uint)index < (uint)renderers.Count ? renderers.datas[index] : null;

    /// <summary>Takes a renderer or a canvas that is not there yet.</summary>
    public bool Add(Component? component)
    {
        if (!UISystemManager.isEffectedLayerEnabled || component == null || GetSortingOrder(component) is not { } order)
            return false;
        int gap = -1;
        for (int i = renderers.Count - 1; i >= 0; i--)
        {
            if (renderers.datas[i] == component)
                return false;
            if (renderers.datas[i] == null)
                gap = i;
        }

        UISystemManager.instance.SetEffectedLayer(component.SceneObject, order);
        if (gap < 0)
            renderers.Add(component);
        else
            renderers.datas[gap] = component;
        return true;
    }

    /// <summary>How many were taken.</summary>
    public int Add(List<Renderer> list) => Add(list.datas, list.Count);

    public int Add(Renderer[] array, int length = -1)
    {
        int added = 0;
        for (int i = 0; i < (length < 0 ? array.Length : length); i++)
            added += Add(array[i]) ? 1 : 0;
        return added;
    }

    /// <summary>Takes all renderers below an object.</summary>
    public int Add(SceneObject root, bool include_inactive)
    {
        if (!UISystemManager.isEffectedLayerEnabled)
            return 0;
        using var loan = Temporary.Borrow<Renderer>(out var below);
        root.GetAllInChildren(below, include_inactive);
        int added = 0;
        foreach (var renderer in below)
            added += Add(renderer) ? 1 : 0;
        return added;
    }

    /// <summary>Lets go of a component, which returns to the layer of the user interface.</summary>
    public bool Remove(Component? component)
    {
        if (component == null)
            return false;
        int index = renderers.IndexOf(component);
        if (index < 0)
            return false;
        component.SceneObject.Layer = UIUtility.uiLayer;
        renderers.datas[index] = null;
        return true;
    }

    public int Remove(List<Renderer> list) => Remove(list.datas, list.Count);

    public int Remove(Renderer[] array, int length = -1)
    {
        int removed = 0;
        for (int i = 0; i < (length < 0 ? array.Length : length); i++)
            removed += Remove(array[i]) ? 1 : 0;
        return removed;
    }

    public int Remove(SceneObject root, bool include_inactive)
    {
        if (!UISystemManager.isEffectedLayerEnabled)
            return 0;
        using var loan = Temporary.Borrow<Renderer>(out var below);
        root.GetAllInChildren(below, include_inactive);
        int removed = 0;
        foreach (var renderer in below)
            removed += Remove(renderer) ? 1 : 0;
        return removed;
    }

    /// <summary>Puts each on the layer on which it belongs now.</summary>
    public void UpdateRenderers()
    {
        if (!UISystemManager.isEffectedLayerEnabled)
            return;
        Cleanup();
        foreach (var component in renderers)
            UISystemManager.instance.SetEffectedLayer(component!.SceneObject, GetSortingOrder(component)!.Value);
    }

    /// <summary>Forgets what was destroyed.</summary>
    public void Cleanup()
    {
        for (int i = renderers.Count - 1; i >= 0; i--)
        {
            if (renderers.datas[i] == null)
                renderers.RemoveAt(i);
        }
    }

    private static int? GetSortingOrder(Component component) => component switch
    {
        Renderer renderer => renderer.SortingOrder,
        Canvas canvas => canvas.SortingOrder,
        _ => null,
    };
}
