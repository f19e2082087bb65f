using System;
using Engine;
using Quarn.Collections;
using static Quarn.UIOnScreen;

namespace Quarn;

/// <summary>
/// Hands canvases out, keeps them in order and takes them back. A registered canvas has a sort id from 0 to 31 and a slot in it;
/// its sorting order is both together. Between two slots there is room for what serves the upper one.
/// </summary>
public class CanvasContainer
{
    /// <summary>In front of every registered canvas.</summary>
    public const int maxSortingOrder = 31999;

    public const int sortBlockSize = 1000;
    public const int depthStep = 4;
    public const int maxSortId = 32;

    private readonly List<CanvasItem> pools = new(16);

    /// <summary>By sort id, then by slot; both from the back to the front.</summary>
    public IntKeyDictionary<IntKeyDictionary<CanvasItem>> sortings { get; } = new(16);

    /// <summary>The registered canvases, or their order, have changed.</summary>
    public Action? onChanged { get; set; }

    /// <summary>Takes a canvas. One that is visible is open. With a sort id of -1 it is not registered.</summary>
    public CanvasItem Get(
        string name,
        int sort_id,
        bool visible_canvas,
        bool enable_raycasts,
        TweenType tween_type,
        BlockerType blocker_type,
        Camera? camera = null,
        Transform? parent = null,
        bool back_canvases_no_rendering = false)
    {
        if (UISystemManager.isValid)
        {
            parent = parent != null ? parent : UISystemManager.instance.canvasRoot;
            camera = camera != null ? camera : UISystemManager.instance.uiCamera;
        }

        var item = TakePooled(camera, parent) ?? UIUtility.CreateCanvasObject(camera, parent, CanvasMatchMode.Expand);
        item.name = item.sceneObject.Name = name;
        item.tweenType = tween_type;
        item.blockerType = blocker_type;
        item.backCanvasesNoRendering = back_canvases_no_rendering;
        item.canvas.Enabled = visible_canvas;
        item.raycaster.Enabled = enable_raycasts;
        item.raycaster.ignoreSafeArea = false;
        item.canvasGroup.BlocksPointers = enable_raycasts;
        item.canvasGroup.Alpha = 1f;
        item.canvasGroup.Interactable = visible_canvas;
        if (sort_id != -1)
            Add(item, sort_id);
        return item;
    }

    /// <summary>Takes a closed canvas for a screen or its template, as its <see cref="UIOnScreen"/> wants it.</summary>
    public CanvasItem Get(SceneObject obj, int sort_id, Camera? camera = null, Transform? parent = null, bool need_blocker = false)
    {
        var (tween, blocker, hidesBack) = obj.Get<UIOnScreen>() is { } screen
            ? (screen.openCloseTweenType, screen.blockerType, screen.backCanvasesNoRendering)
            : (defaultTweenType, BlockerType.None, false);
        if (need_blocker && blocker == BlockerType.None)
            blocker = BlockerType.Color;
        return Get(obj.Name, sort_id, false, true, tween, blocker, camera, parent, hidesBack);
    }

    /// <summary>Registers a canvas in front of the others of its sort id. False when it has its place already, or there is none.</summary>
    public bool Add(CanvasItem item, int sort_id)
    {
        if (!item.isValid || (uint)sort_id >= maxSortId || item.canvas.SortingOrder != 0)
            return false;
        if (!sortings.TryGetValue(sort_id, out var slots))
            sortings.Add(sort_id, slots = new IntKeyDictionary<CanvasItem>(8));
        if (!Place(item, sort_id, slots))
            return false;
        if (UISystemManager.isValid)
            UISystemManager.instance.rendererList.Add(item.canvas);
        onChanged?.Invoke();
        return true;
    }

    public bool Remove(Canvas? canvas, bool notify = true)
    {
        if (canvas == null)
            return false;
        int order = canvas.SortingOrder;
        canvas.SortingOrder = 0;
        return Remove(order, notify);
    }

    public bool Remove(int sorting_order, bool notify = true)
    {
        if (!GetCanvasItem(sorting_order, out var item))
            return false;
        if (UISystemManager.isValid)
            UISystemManager.instance.rendererList.Remove(item.canvas);
        sortings[sorting_order / sortBlockSize]!.Remove(sorting_order % sortBlockSize);
        if (notify)
            onChanged?.Invoke();
        return true;
    }

    /// <summary>Gives a registered canvas back.</summary>
    public void Release(int sorting_order)
    {
        if (GetCanvasItem(sorting_order, out var item))
            Release(item);
    }

    /// <summary>Destroys what lies on the canvas and keeps it for the next one who needs one.</summary>
    public void Release(CanvasItem item)
    {
        if (item.sceneObject == null)
            return;
        for (int i = item.transform.ChildCount - 1; i >= 0; i--)
            EngineObject.Destroy(item.transform.GetChild(i).SceneObject);
        var components = item.sceneObject.Components;
        for (int i = components.Count - 1; i >= 0; i--)
        {
            if (components[i] is not (Transform or Canvas or CanvasScalerEx or CanvasGroup))
                EngineObject.Destroy(components[i]);
        }

        Remove(item.canvas);
        UITweenManager.Forget(item.canvas);
        item.sceneObject.SetActive(false);
        UIUtility.ResetCanvasItem(item);
        pools.Add(item);
    }

    public void ChangeSortID(CanvasItem item, int sort_id)
    {
        if (Remove(item.canvas, false))
            Add(item, sort_id);
    }

    /// <summary>Has the register take over how the item opens, closes and covers.</summary>
    public void Apply(CanvasItem item)
    {
        if (!item.isValid || !GetCanvasItem(item.canvas.SortingOrder, out _))
            return;
        int order = item.canvas.SortingOrder;
        var slots = sortings[order / sortBlockSize]!;
        ref var own = ref slots.list.datas[slots.GetKeyIndex(order % sortBlockSize)].value;
        own.tweenType = item.tweenType;
        own.blockerType = item.blockerType;
        own.backCanvasesNoRendering = item.backCanvasesNoRendering;
    }

    /// <summary>Brings a canvas in front of the others of its sort id.</summary>
    public void MoveFront(int sorting_order)
    {
        if (!GetCanvasItem(sorting_order, out var item) || !item.isValid)
            return;
        int sortId = sorting_order / sortBlockSize;
        var slots = sortings[sortId]!;
        if (slots.list.Back.key == sorting_order % sortBlockSize)
            return;
        slots.Remove(sorting_order % sortBlockSize);
        Place(item, sortId, slots);
        onChanged?.Invoke();
    }

    public bool GetCanvasItem(int sorting_order, out CanvasItem item)
    {
        item = default;
        return sorting_order > 0
            && sortings.TryGetValue(sorting_order / sortBlockSize, out var slots)
            && slots.TryGetValue(sorting_order % sortBlockSize, out item);
    }

    /// <summary>Of several canvases of one name, the rearmost.</summary>
    public bool GetCanvasItem(string name, out CanvasItem item)
    {
        foreach (var block in sortings.list)
        {
            foreach (var entry in block.value.list)
            {
                item = entry.value;
                if (item.name == name)
                    return true;
            }
        }

        item = default;
        return false;
    }

    public void ClearPools()
    {
        foreach (var item in pools)
            EngineObject.Destroy(item.sceneObject);
        pools.Clear();
    }

    private static bool Place(in CanvasItem item, int sortId, IntKeyDictionary<CanvasItem> slots)
    {
        int slot = NextSlot(slots);
        if (slot >= sortBlockSize)
        {
            Renumber(sortId, slots);
            slot = NextSlot(slots);
            if (slot >= sortBlockSize)
                return false;
        }

        item.SetSortingOrder(sortId * sortBlockSize + slot);
        slots.Add(slot, item);
        return true;
    }

    private static int NextSlot(IntKeyDictionary<CanvasItem> slots) => slots.list.Back.key + depthStep;

    /// <summary>Closes the gaps that released canvases have left.</summary>
    private static void Renumber(int sortId, IntKeyDictionary<CanvasItem> slots)
    {
        CanvasItem[] items = Array.ConvertAll(slots.list.datas[..slots.list.Count], static entry => entry.value);
        slots.Clear();
        foreach (var item in items)
        {
            int slot = NextSlot(slots);
            item.SetSortingOrder(sortId * sortBlockSize + slot);
            slots.Add(slot, item);
        }
    }

    private CanvasItem? TakePooled(Camera? camera, Transform? parent)
    {
        while (pools.Count > 0)
        {
            var item = pools.PopBack();
            if (item.sceneObject == null)
                continue;
            item.sceneObject.Layer = UIUtility.uiLayer;
            item.canvas.Camera = camera;
            if (parent != null)
                item.transform.SetParent(parent, false);
            item.sceneObject.SetActive(true);
            item.raycaster = item.sceneObject.Add<GraphicRaycasterEx>();
            return item;
        }

        return null;
    }
}
