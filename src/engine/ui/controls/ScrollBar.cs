using System;

namespace Engine;

/// <summary>A handle whose length tells how much is seen, and its place, which part.</summary>
public class ScrollBar : SlideControl
{
    private float value;
    private float size = 0.2f;
    private int steps;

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

    /// <summary>At the ends the handle does not come all the way to a press beside it, and is held from where it is.</summary>
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (IsInteractable)
            Grip(pointer);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private protected override void Follow(PointerEvent pointer)
    {
        if (FindShare(pointer, HandleRect, size) is { } share)
            Value = share;
    }

    private protected override void Set(float wanted, bool tell)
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

    private protected override void Show()
    {
        if (HandleRect != null)
            Direction.Stretch(HandleRect, Value * (1f - size), Value * (1f - size) + size);
    }
}
