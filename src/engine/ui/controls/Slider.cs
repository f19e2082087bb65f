using System;
using System.Numerics;

namespace Engine;

/// <summary>Chooses a number by moving a handle. Without interaction it is a gauge.</summary>
public class Slider : Selectable, IPotentialDrag, IDrag
{
    // As it was set: templates may give the value before its limits.
    private float value;
    private float shown;
    private float minValue;
    private float maxValue = 1f;
    private bool wholeNumbers;
    private SlideDirection direction;
    private RectTransform? fillRect;
    private RectTransform? handleRect;
    private Vector2 grip;

    [Authored]
    public float MinValue
    {
        get => minValue;
        set
        {
            minValue = value;
            Set(this.value, true);
        }
    }

    [Authored]
    public float MaxValue
    {
        get => maxValue;
        set
        {
            maxValue = value;
            Set(this.value, true);
        }
    }

    [Authored]
    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Set(this.value, true);
        }
    }

    [Authored]
    public virtual float Value
    {
        get => Allow(value);
        set => Set(value, true);
    }

    /// <summary>The value as a share of the way from the smallest to the largest.</summary>
    public float NormalizedValue
    {
        get => maxValue == minValue ? 0f : (Value - minValue) / (maxValue - minValue);
        set => Value = minValue + (maxValue - minValue) * Math.Clamp(value, 0f, 1f);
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

    /// <summary>Reaches from the smallest value to the present one; an image of the filled type is filled instead.</summary>
    [Authored]
    public RectTransform? FillRect
    {
        get => fillRect;
        set
        {
            fillRect = value;
            Show();
        }
    }

    /// <summary>Stands at the present value.</summary>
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
        if (!IsInteractable)
            return;
        // A press on the handle does not move it; one beside it makes it jump there.
        grip = Vector2.Zero;
        if (handleRect != null && Screen.Contains(handleRect, pointer.Position, pointer.PressCamera))
        {
            if (Screen.TryGetLocalPoint(handleRect, pointer.Position, pointer.PressCamera, out var local))
                grip = local - handleRect.Rect.Center;
        }
        else
        {
            Follow(pointer);
        }
    }

    public virtual void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            Follow(pointer);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        value = Allow(value);
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        var moving = handleRect != null ? handleRect : fillRect;
        if (moving == null || moving.Parent is not RectTransform track)
            return;
        int axis = direction.Axis();
        if (track.Size[axis] <= 0f || !Screen.TryGetLocalPoint(track, pointer.Position, pointer.PressCamera, out var local))
            return;
        float share = (local - grip - track.Rect.Position)[axis] / track.Size[axis];
        NormalizedValue = direction.IsReversed() ? 1f - share : share;
    }

    private void Set(float wanted, bool tell)
    {
        if (float.IsNaN(wanted))
            return;
        float before = shown;
        value = WasCreated ? Allow(wanted) : wanted;
        Show();
        if (tell && shown != before)
            ValueChanged?.Invoke(shown);
    }

    private float Allow(float wanted)
    {
        float allowed = MathF.Max(minValue, MathF.Min(maxValue, wanted));
        return wholeNumbers ? MathF.Round(allowed) : allowed;
    }

    private void Show()
    {
        shown = Allow(value);
        float share = maxValue == minValue ? 0f : (shown - minValue) / (maxValue - minValue);
        if (fillRect != null)
        {
            if (fillRect.SceneObject.Get<Image>() is { Type: ImageType.Filled } image)
                image.FillAmount = share;
            else
                direction.Stretch(fillRect, 0f, share);
        }

        if (handleRect != null)
            direction.Stretch(handleRect, share, share);
    }
}
