using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Where the elements lie. The operations that add one give its index, and let a size grow until it includes the element.
/// </summary>
public partial class DynamicElements
{
    private readonly ElementBuckets buckets = new();

    /// <summary>Forgets all elements and keeps their objects for new ones.</summary>
    public void ClearElements(int capacity = 0)
    {
        foreach (ref var entry in elementInstances.list.AsSpan())
            ReleaseInstance(GetIndex(entry.key), ref entry.value);
        elementInstances.Clear();
        elements.Clear();
        elements.Capacity = int.Max(capacity, elements.Capacity);
        buckets.Clear();
    }

    /// <summary>Adds an element of this size, or as large as its model if the width is 0.</summary>
    public int AddElement(int model_index, ref Vector2 total_size, Vector2 pos, int id, object? obj, Vector2 size = default) =>
        Add(new Rect(pos, size.X == 0f ? GetModelElementSize(model_index) : size), model_index, ref total_size, id, obj);

    /// <summary>Adds an element as large as its model, and moves the place on by its size.</summary>
    /// <param name="move_axis">0 to the right, 1 down, -1 where the view scrolls to.</param>
    public int AddElementPositionMove(int model_index, ref Vector2 total_size, ref Vector2 pos, int id, object? obj, int move_axis = -1)
    {
        var rect = new Rect(pos, GetModelElementSize(model_index));
        AddRectSize(ref pos, move_axis, ref rect);
        return Add(rect, model_index, ref total_size, id, obj);
    }

    /// <summary>
    /// Adds an element that grows with its text, which it carries unless it has something else to carry, and moves the place on by its
    /// size.
    /// </summary>
    /// <param name="stretch_axis">1 if it gets higher, else it gets wider.</param>
    public int AddElementStretchTextPositionMove(
        int model_index,
        ref Vector2 total_size,
        ref Vector2 pos,
        TextEx model_text,
        string instance_str,
        int id,
        object? obj,
        int move_axis = -1,
        int stretch_axis = 1)
    {
        var size = GetModelElementSize(model_index);
        if (stretch_axis == 1)
            size.Y += MathF.Max(0f, model_text.GetPreferredHeightDifference(instance_str));
        else
            size.X += MathF.Max(0f, model_text.GetPreferredWidthDifference(instance_str));
        var rect = new Rect(pos, size);
        AddRectSize(ref pos, move_axis, ref rect);
        return Add(rect, model_index, ref total_size, id, obj ?? instance_str);
    }

    /// <summary>
    /// Moves a place on by the width (axis 0) or the height (1) of a rectangle, or by the one along which the view scrolls (-1).
    /// </summary>
    public void AddRectSize(ref Vector2 pos, int axis, ref Rect rect)
    {
        if (axis == -1)
            axis = Horizontal ? 0 : 1;
        pos[axis] += rect.Size[axis];
    }

    public static void IncludeRectSize(ref Vector2 total, ref Rect rect) => total = Vector2.Max(total, rect.Position + rect.Size);

    public Vector2 GetModelElementSize(int model_index) =>
        GetModel(model_index) is { } model ? model._rectTransform.Size : Vector2.Zero;

    /// <summary>What brings a model to the middle of the view, to the right (axis 0) or down.</summary>
    public Vector2 GetCenterPosition(int model_index, int axis)
    {
        var room = (viewportSize - GetModelElementSize(model_index)) * 0.5f;
        return axis == 0 ? room with { Y = 0f } : room with { X = 0f };
    }

    /// <summary>
    /// Lays the content out and shows it. Nothing happens as long as the view has no size. Whatever is 0 is found out: the size of the
    /// whole, and how large the stretches of it are by which elements are looked up and how many lie in one.
    /// </summary>
    public void ApplyElements(
        Vector2 total_size = default, int sd_capa = 0, float sd_size = 0f, int instance_dict_capacity = 0, int cache_dict_capacity = 0)
    {
        var view = viewportSize.X > 0f && viewportSize.Y > 0f ? viewportSize : RectTransform.Size;
        if (Content == null || view.X <= 0f || view.Y <= 0f)
            return;
        elementInstances.list.Capacity = int.Max(elementInstances.list.Capacity, instance_dict_capacity);
        leaving.list.Capacity = int.Max(leaving.list.Capacity, instance_dict_capacity);
        cached.list.Capacity = int.Max(cached.list.Capacity, cache_dict_capacity);
        if (total_size.X == 0f || total_size.Y == 0f)
        {
            foreach (ref var element in elements.AsSpan())
                total_size = Vector2.Max(total_size, element.rect.Position + element.rect.Size);
        }

        contentSize = total_size;
        enabledLoop = isLoop && Horizontal != Vertical && (Horizontal ? total_size.X : total_size.Y) > 0f;
        Content.SizeDelta = total_size * CountCopies(view);
        int axis = !Vertical || (Horizontal && total_size.X > total_size.Y) ? 0 : 1;
        buckets.Fill(elements.AsSpan(), axis, total_size[axis], sd_size > 0f ? sd_size : GetBucketSize(axis, view), sd_capa);
        lastCheckSnapPos = new Vector2(float.MinValue);
        Movement = enabledLoop ? ScrollMovement.Unrestricted : initMovementType;
        EndFocus();
        SetViewDirty();
    }

    /// <summary>A repeated content is as long as the view at least.</summary>
    private Vector2 CountCopies(Vector2 view) => new(
        repeatsSideways ? MathF.Max(1f, MathF.Ceiling(view.X / contentSize.X)) : 1f,
        repeatsDownwards ? MathF.Max(1f, MathF.Ceiling(view.Y / contentSize.Y)) : 1f);

    private DynamicElementBase? GetModel(int index) => (uint)index < (uint)elementModels.Length ? elementModels[index] : null;

    private int Add(Rect rect, int model_index, ref Vector2 total_size, int id, object? obj)
    {
        IncludeRectSize(ref total_size, ref rect);
        elements.Add(new Element(rect, model_index, id, obj));
        return elements.Count - 1;
    }

    /// <summary>As long as the smallest model, so that an element lies in few of them.</summary>
    private float GetBucketSize(int axis, Vector2 view)
    {
        float smallest = float.MaxValue;
        for (int i = 0; i < elementModels.Length; i++)
            smallest = MathF.Min(smallest, GetModelElementSize(i)[axis]);
        return smallest is > 0f and < float.MaxValue ? smallest : view[axis] * 0.25f;
    }
}
