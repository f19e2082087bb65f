using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Which elements are seen, and the objects that show them.</summary>
public partial class DynamicElements
{
    /// <summary>An element's key holds its index in the lower bits, and above them which of the repetitions it belongs to.</summary>
    private const int CopyShift = 24;
    private const int CopyBias = 128;

    private static readonly Vector3 outOfSight = new(999999f, 999999f, 0f);

    /// <summary>The objects of the last view that the present one has not taken yet.</summary>
    private UIntKeyDictionary<DynamicElementBase?> leaving = new();

    /// <summary>Objects that wait to be used again, by their models.</summary>
    private readonly IntKeyDictionary<DynamicElementBase> cached = new(16);

    private bool needUpdateView;

    /// <summary>The objects that are seen.</summary>
    public UIntKeyDictionary<DynamicElementBase?> elementInstances { get; private set; } = new();

    /// <summary>Has the view looked through at the end of this frame.</summary>
    public void SetViewDirty() => needUpdateView = true;

    /// <summary>Lets all objects that are seen show their elements anew.</summary>
    public void RefreshAllInstance()
    {
        foreach (var entry in elementInstances.list)
        {
            if (entry.value != null)
                RefreshInstance(GetIndex(entry.key), entry.value);
        }
    }

    protected virtual void OnValueChanged(Vector2 slide) => SetViewDirty();

    protected virtual void UpdateView()
    {
        (elementInstances, leaving) = (leaving, elementInstances);
        FindSeen(elementViewRect);
        foreach (ref var entry in elementInstances.list.AsSpan())
        {
            if (entry.value != null)
                continue;
            uint index = GetIndex(entry.key);
            int model = elements.datas[index].modelIndex;
            entry.value = TakeLeaving(model) is { } taken ? taken : GetInstance(model);
            if (entry.value == null)
                continue;
            entry.value.Setup(this, index, GetOffset(GetCopy(entry.key)));
            RefreshInstance(index, entry.value);
        }

        foreach (ref var entry in leaving.list.AsSpan())
            ReleaseInstance(GetIndex(entry.key), ref entry.value);
        leaving.Clear();
    }

    protected virtual DynamicElementBase? GetInstance(int model_index)
    {
        if (elementInstanceListener is { } listener)
            return listener.GetDynamicElementInstance(this, model_index);
        var instance = cached.Pop(model_index);
        if (instance == null && GetModel(model_index) is { } model)
            instance = Instantiate(model, Content);
        if (instance != null)
            instance.SceneObject.SetActive(true);
        return instance;
    }

    protected virtual void ReleaseInstance(uint element_index, ref DynamicElementBase? instance)
    {
        if (instance == null)
            return;
        if (elementReleaseListener is { } release)
            release.ReleaseDynamicElement(this, element_index, instance);
        else
            instance.Release(this, element_index);

        int model = elements.datas[element_index].modelIndex;
        if (elementInstanceListener is { } keeper)
        {
            keeper.ReleaseDynamicElementInstance(this, model, instance);
            return;
        }

        if (isCacheWithDisabled)
            instance.SceneObject.SetActive(false);
        else
            instance.Transform.LocalPosition = outOfSight;
        cached.AddMulti(model, instance);
        instance = null;
    }

    protected virtual void RefreshInstance(uint element_index, DynamicElementBase instance)
    {
        var element = elements.datas[element_index];
        if (elementRefreshListener is { } listener)
            listener.RefreshDynamicElement(this, element_index, instance, element);
        else
            instance.Refresh(this, element_index, element);
    }

    private static uint GetIndex(uint key) => key & (1u << CopyShift) - 1;

    private static int GetCopy(uint key) => (int)(key >> CopyShift) - CopyBias;

    private Vector2 GetOffset(int copy) =>
        contentSize * copy * new Vector2(repeatsSideways ? 1f : 0f, repeatsDownwards ? 1f : 0f);

    /// <summary>Notes all elements that touch the view, with the objects that they have already.</summary>
    private void FindSeen(Rect view)
    {
        int axis = repeatsSideways ? 0 : 1;
        int first = enabledLoop ? FindCopy(view.Position[axis]) : 0;
        int last = enabledLoop ? FindCopy(view.Position[axis] + view.Size[axis]) : 0;
        for (int copy = first; copy <= last; copy++)
            Collect(new Rect(view.Position - GetOffset(copy), view.Size), copy);

        int FindCopy(float place) => int.Clamp((int)MathF.Floor(place / contentSize[axis]), -CopyBias, CopyBias - 1);
    }

    private void Collect(Rect view, int copy)
    {
        foreach (uint place in buckets.Find(view))
        {
            if (place == 0 || !Touches(view, elements.datas[place - 1].rect))
                continue;
            uint key = (place - 1) | (uint)(copy + CopyBias) << CopyShift;
            if (elementInstances.Add(key, null, out int at))
                elementInstances.list.datas[at].value = leaving.Pop(key);
        }
    }

    private static bool Touches(Rect a, Rect b) =>
        a.XMin <= b.XMax && b.XMin <= a.XMax && a.YMin <= b.YMax && b.YMin <= a.YMax;

    /// <summary>An object that leaves the view with its element can show another one of the same model at once.</summary>
    private DynamicElementBase? TakeLeaving(int model)
    {
        for (int i = leaving.list.Count - 1; i >= 0; i--)
        {
            var entry = leaving.list.datas[i];
            if (entry.value == null || elements.datas[GetIndex(entry.key)].modelIndex != model)
                continue;
            leaving.list.RemoveAt(i);
            return entry.value;
        }

        return null;
    }
}
