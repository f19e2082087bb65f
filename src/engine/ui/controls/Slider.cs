using System;

namespace Engine;

/// <summary>Chooses a number by moving a handle. Without interaction it is a gauge.</summary>
public class Slider : SlideControl
{
    // As it was set: templates may give the value before its limits.
    private float value;
    private float shown;
    private float minValue;
    private float maxValue = 1f;
    private bool wholeNumbers;
    private RectTransform? fillRect;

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

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        value = Allow(value);
        Show();
    }

    private protected override void Follow(PointerEvent pointer)
    {
        if (FindShare(pointer, HandleRect != null ? HandleRect : fillRect, 0f) is { } share)
            NormalizedValue = share;
    }

    private protected override void Set(float wanted, bool tell)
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

    private protected override void Show()
    {
        shown = Allow(value);
        float share = maxValue == minValue ? 0f : (shown - minValue) / (maxValue - minValue);
        if (fillRect != null)
        {
            if (fillRect.SceneObject.Get<Image>() is { Type: ImageType.Filled } image)
                image.FillAmount = share;
            else
                Direction.Stretch(fillRect, 0f, share);
        }

        if (HandleRect != null)
            Direction.Stretch(HandleRect, share, share);
    }
}
