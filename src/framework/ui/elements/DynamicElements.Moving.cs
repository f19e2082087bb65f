using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>How the view moves by itself: to an element, back to the beginning of an endless content, and to rest.</summary>
public partial class DynamicElements
{
    private static float _scrollStopThreshold = 100f;
    private static float _screenRate = 1f;

    private Vector2Interpolator focusPos;
    private bool isFocusing;
    private bool isUpdating;

    /// <summary>Where it rested when its listener was told last.</summary>
    private Vector2 lastCheckSnapPos;

    /// <summary>Slower than this, in units a second, it stands still.</summary>
    public static float scrollStopThreshold
    {
        set => _scrollStopThreshold = value;
    }

    /// <summary>How fine the screen is, as speeds are felt by fingers.</summary>
    public static float screenRate
    {
        set => _screenRate = value;
    }

    /// <summary>Brings an element into the view; the view's beginning without that element.</summary>
    /// <param name="element_index">The element.</param>
    /// <param name="time">Seconds of real time.</param>
    /// <param name="offset_ratio">The part of the element's size before its middle that has to be seen at least.</param>
    public void SetFocus(int element_index, float time, Vector2 offset_ratio) =>
        SetFocus((uint)element_index < (uint)elements.Count ? elements.datas[element_index].rect : default, time, offset_ratio);

    public void SetFocus(Rect rect, float time, Vector2 offset_ratio) => SetFocus(rect.Center, rect.Size, time, offset_ratio);

    /// <param name="pos">The middle.</param>
    public void SetFocus(Vector2 pos, Vector2 size, float time, Vector2 offset_ratio)
    {
        var target = Vector2.Zero;
        for (int axis = 0; axis < 2; axis++)
        {
            if (axis == 0 ? !Horizontal : !Vertical)
                continue;
            target[axis] = Align(pos[axis], size[axis], viewportSize[axis], offset_ratio[axis]);
            if (!enabledLoop)
                target[axis] = float.Clamp(target[axis], 0f, MathF.Max(0f, contentSize[axis] - viewportSize[axis]));
        }

        SetFocus(target, time);
    }

    /// <summary>Brings a place to the upper left of the view.</summary>
    public void SetFocus(Vector2 pos, float time)
    {
        StopMovement();
        if (time <= 0f)
        {
            EndFocus();
            elementViewPosition = pos;
            SetViewDirty();
            return;
        }

        Movement = ScrollMovement.Unrestricted;
        isFocusing = true;
        focusPos = new Vector2Interpolator(elementViewPosition, pos, time);
    }

    /// <summary>Does at once what is otherwise done at the end of the frame.</summary>
    public void UpdateImmediate() => OnLateFrame();

    /// <summary>Brings a number from before or after a range that repeats into it, from 0 up to but not including its length.</summary>
    public static float Mod(float f, float v)
    {
        float rest = f % v;
        if (rest < 0f)
            rest += v;
        return rest >= v ? 0f : rest;
    }

    protected override void OnLateFrame()
    {
        // Whoever is told of something here may ask for an update.
        if (isUpdating)
            return;
        isUpdating = true;
        try
        {
            base.OnLateFrame();
            if (!isDragging && Velocity.LengthSquared() < _scrollStopThreshold * _scrollStopThreshold * _screenRate * _screenRate)
                Rest();
            if (!isDragging && enabledLoop)
                ReturnToFirstCopy();
            if (!needUpdateView)
                return;
            needUpdateView = false;
            UpdateView();
        }
        finally
        {
            isUpdating = false;
        }
    }

    /// <summary>Of what is longer than the view, the end is shown; what fits is shown whole.</summary>
    private static float Align(float middle, float size, float view, float ratio)
    {
        float wanted = middle - size * ratio;
        float start = middle - size * 0.5f;
        bool isCut = wanted + view < start + size;
        if (wanted > start)
            return isCut ? wanted : start;
        return isCut ? start + size - view : wanted;
    }

    private void Rest()
    {
        if (!isFocusing && elementSnapCheckListener is { } listener)
            CheckSnap(listener);
        if (Velocity != Vector2.Zero)
            StopMovement();
        if (!isFocusing)
            return;
        focusPos.Update(Time.UnscaledDelta);
        elementViewPosition = focusPos.value;
        SetViewDirty();
        if (!focusPos.isInterpolating)
            EndFocus();
    }

    private void CheckSnap(IElementSnapCheck listener)
    {
        var position = elementViewPosition;
        if (Velocity != Vector2.Zero && !enabledLoop)
        {
            position = Vector2.Clamp(position, Vector2.Zero, Vector2.Max(Vector2.Zero, contentSize - viewportSize));
            elementViewPosition = position;
        }

        position = new Vector2(MathF.Round(position.X), MathF.Round(position.Y));
        if (position == lastCheckSnapPos)
            return;
        lastCheckSnapPos = position;
        listener.SnapCheckDynamicElements(this);
    }

    /// <summary>An endless content is only so long: nobody sees that the view goes back by it.</summary>
    private void ReturnToFirstCopy()
    {
        var position = elementViewPosition;
        int axis = repeatsSideways ? 0 : 1;
        float inside = Mod(position[axis], Content!.SizeDelta[axis]);
        if (inside == position[axis])
            return;
        position[axis] = inside;
        elementViewPosition = position;
        SetViewDirty();
    }

    private void EndFocus()
    {
        if (!isFocusing)
            return;
        isFocusing = false;
        if (!enabledLoop)
            Movement = initMovementType;
    }
}
