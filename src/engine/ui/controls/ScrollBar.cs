using System;
using System.Numerics;

namespace Engine;

/// <summary>A handle whose length tells how much is seen, and its place, which part.</summary>
public class ScrollBar : Selectable, IPotentialDrag, IBeginDrag, IDrag
{
    private float value;
    private float size = 0.2f;
    private int steps;
    private SlideDirection direction;
    private RectTransform? handleRect;
    private Vector2 grip;

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Value
    {
        get => steps > 1 ? MathF.Round(value * (steps - 1)) / (steps - 1) : value;
        set => Set(value, true);
    }

    /// <summary>The handle's share of the bar.</summary>
    [Authored]
    public float Size
    {
        get => size;
        set
        {
            float allowed = Math.Clamp(value, 0f, 1f);
            if (size == allowed)
                return;
            size = allowed;
            Show();
        }
    }

    /// <summary>How many places the handle can take; below 2 it moves freely.</summary>
    [Authored]
    public int Steps
    {
        get => steps;
        set
        {
            steps = value;
            Show();
        }
    }

    [Authored]
    public SlideDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    [Authored]
    public RectTransform? HandleRect
    {
        get => handleRect;
        set
        {
            handleRect = value;
            Show();
        }
    }

    public Action<float>? ValueChanged { get; set; }

    public void SetSilently(float newValue) => Set(newValue, false);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsInteractable || handleRect == null)
            return;
        grip = Vector2.Zero;
        if (!Screen.Contains(handleRect, pointer.Position, pointer.PressCamera))
            Follow(pointer);
        if (Screen.TryGetLocalPoint(handleRect, pointer.Position, pointer.PressCamera, out var local))
            grip = local - handleRect.Rect.Center;
    }

    public virtual void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            Follow(pointer);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    /// <summary>Puts the middle of the handle under the pointer, less where it was gripped.</summary>
    private void Follow(PointerEvent pointer)
    {
        if (handleRect == null || handleRect.Parent is not RectTransform track)
            return;
        int axis = direction.Axis();
        float room = track.Size[axis] * (1f - size);
        if (room <= 0f || !Screen.TryGetLocalPoint(track, pointer.Position, pointer.PressCamera, out var local))
            return;
        float share = ((local - grip - track.Rect.Position)[axis] - track.Size[axis] * size * 0.5f) / room;
        Value = direction.IsReversed() ? 1f - share : share;
    }

    private void Set(float wanted, bool tell)
    {
        float allowed = Math.Clamp(wanted, 0f, 1f);
        if (value == allowed || float.IsNaN(allowed))
            return;
        float before = Value;
        value = allowed;
        Show();
        if (tell && Value != before)
            ValueChanged?.Invoke(Value);
    }

    private void Show()
    {
        if (handleRect != null)
            direction.Stretch(handleRect, Value * (1f - size), Value * (1f - size) + size);
    }
}
