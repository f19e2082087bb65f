using System;
using System.Numerics;

namespace Engine;

public enum CanvasScaleMode
{
    /// <summary>A unit is always <see cref="CanvasScaler.ScaleFactor"/> pixels.</summary>
    ConstantPixelSize,

    /// <summary>The canvas keeps about its reference resolution whatever the size of the picture.</summary>
    ScaleWithScreenSize,
}

public enum CanvasMatchMode
{
    MatchWidthOrHeight,

    /// <summary>The canvas is never smaller than its reference resolution.</summary>
    Expand,

    /// <summary>The canvas is never larger than its reference resolution.</summary>
    Shrink,
}

/// <summary>Sets the scale factor of the canvas beside it, every frame.</summary>
public class CanvasScaler : Component
{
    private Canvas? canvas;

    [Authored]
    public CanvasScaleMode ScaleMode { get; set; }

    [Authored]
    public float ScaleFactor { get; set; } = 1f;

    [Authored]
    public Vector2 ReferenceResolution { get; set; } = new(800f, 600f);

    [Authored]
    public CanvasMatchMode MatchMode { get; set; }

    /// <summary>0 follows the width, 1 the height.</summary>
    [Authored]
    public float MatchWidthOrHeight { get; set; }

    [Authored]
    public float ReferencePixelsPerUnit { get; set; } = 100f;

    protected Canvas? Canvas => canvas != null ? canvas : canvas = Get<Canvas>();

    protected internal override void OnEnabled() => Scale();

    protected internal override void OnFrame() => Scale();

    /// <summary>Works the scale out and sets it.</summary>
    protected void Scale()
    {
        if (Canvas is not { } target || !target.IsRoot)
            return;
        if (ScaleMode == CanvasScaleMode.ScaleWithScreenSize)
            ScaleWithScreenSize();
        else
            Apply(ScaleFactor);
    }

    protected virtual void ScaleWithScreenSize()
    {
        if (Canvas is { } target)
            Apply(FactorFor(target.Camera != null ? target.Camera.PictureSize : Screen.Size));
    }

    /// <summary>The scale factor at which the reference resolution fits a picture of this size, as the match mode says.</summary>
    protected float FactorFor(Vector2 size)
    {
        var share = size / ReferenceResolution;
        return MatchMode switch
        {
            CanvasMatchMode.Expand => MathF.Min(share.X, share.Y),
            CanvasMatchMode.Shrink => MathF.Max(share.X, share.Y),
            _ => MathF.Pow(2f, MathF.Log2(share.X) + (MathF.Log2(share.Y) - MathF.Log2(share.X)) * Math.Clamp(MatchWidthOrHeight, 0f, 1f)),
        };
    }

    protected void Apply(float factor)
    {
        if (Canvas is not { } target)
            return;
        target.ScaleFactor = factor;
        target.ReferencePixelsPerUnit = ReferencePixelsPerUnit;
    }
}
