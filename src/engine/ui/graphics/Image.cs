using System;
using System.Numerics;

namespace Engine;

public enum ImageType
{
    Simple,

    /// <summary>The border keeps its size; what lies inside is stretched.</summary>
    Sliced,

    /// <summary>The border keeps its size; what lies inside is repeated.</summary>
    Tiled,

    /// <summary>Only a share of the picture is shown.</summary>
    Filled,
}

/// <summary>Where the shown share of a filled image grows to.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,
}

/// <summary>Shows a sprite.</summary>
public class Image : Graphic, ILayoutElement
{
    private Sprite? sprite;
    private Sprite? overrideSprite;
    private ImageType type;
    private bool preserveAspect;
    private bool fillCenter = true;
    private FillDirection fillDirection;
    private float fillAmount = 1f;

    [Authored]
    public Sprite? Sprite
    {
        get => sprite;
        set => SetSprite(ref sprite, value);
    }

    /// <summary>Shown in place of <see cref="Sprite"/> while it is set; reads as the sprite otherwise.</summary>
    public Sprite? OverrideSprite
    {
        get => overrideSprite != null ? overrideSprite : sprite;
        set => SetSprite(ref overrideSprite, value);
    }

    [Authored]
    public ImageType Type
    {
        get => type;
        set => SetShape(ref type, value);
    }

    /// <summary>Keeps a simple picture's shape: it becomes as large as fits into the rectangle.</summary>
    [Authored]
    public bool PreserveAspect
    {
        get => preserveAspect;
        set => SetShape(ref preserveAspect, value);
    }

    /// <summary>Whether a sliced or tiled image draws what lies inside its border.</summary>
    [Authored]
    public bool FillCenter
    {
        get => fillCenter;
        set => SetShape(ref fillCenter, value);
    }

    [Authored]
    public FillDirection FillDirection
    {
        get => fillDirection;
        set => SetShape(ref fillDirection, value);
    }

    /// <summary>The share that a filled image shows.</summary>
    [Authored]
    public float FillAmount
    {
        get => fillAmount;
        set => SetShape(ref fillAmount, Math.Clamp(value, 0f, 1f));
    }

    public override Texture? MainTexture => OverrideSprite is { } shown ? shown.Texture : null;

    /// <summary>Sprite pixels for each unit of the canvas.</summary>
    public float PixelsPerUnit
    {
        get
        {
            float reference = Canvas is { } canvas ? canvas.ReferencePixelsPerUnit : 100f;
            return (OverrideSprite is { } shown ? shown.PixelsPerUnit : 100f) / reference;
        }
    }

    public virtual float MinWidth => 0f;

    public virtual float MinHeight => 0f;

    public virtual float PreferredWidth => GetPreferredSize().X;

    public virtual float PreferredHeight => GetPreferredSize().Y;

    public virtual float FlexibleWidth => -1f;

    public virtual float FlexibleHeight => -1f;

    public virtual int LayoutPriority => 0;

    public override void SetNativeSize()
    {
        if (OverrideSprite is { } shown)
            RectTransform.SetSize(shown.Size / PixelsPerUnit);
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        var rect = GetPixelAdjustedRect();
        if (OverrideSprite is not { } shown)
        {
            mesh.AddQuad(rect, new Vector4(0f, 0f, 1f, 1f), Color);
            return;
        }

        switch (type)
        {
            case ImageType.Sliced or ImageType.Tiled when shown.Border != Vector4.Zero || type == ImageType.Tiled:
                SpriteGrid.Build(mesh, shown, rect, Color, PixelsPerUnit, type == ImageType.Tiled, fillCenter);
                break;
            case ImageType.Filled:
                AddFilled(mesh, shown, rect);
                break;
            default:
                var fitted = preserveAspect ? shown.FitInto(rect, RectTransform.Pivot) : rect;
                mesh.AddQuad(shown.TrimTo(fitted), shown.OuterUV, Color);
                break;
        }
    }

    /// <summary>A sliced picture can be as small as its border.</summary>
    private Vector2 GetPreferredSize()
    {
        if (OverrideSprite is not { } shown)
            return Vector2.Zero;
        var border = shown.Border;
        var size = type is ImageType.Sliced or ImageType.Tiled ? new Vector2(border.X + border.Z, border.Y + border.W) : shown.Size;
        return size / PixelsPerUnit;
    }

    private void AddFilled(MeshBuilder mesh, Sprite shown, Rect rect)
    {
        if (fillAmount <= 0f)
            return;
        float hidden = 1f - fillAmount;
        var share = fillDirection switch
        {
            FillDirection.Left => new Vector4(hidden, 0f, 1f, 1f),
            FillDirection.Up => new Vector4(0f, 0f, 1f, fillAmount),
            FillDirection.Down => new Vector4(0f, hidden, 1f, 1f),
            _ => new Vector4(0f, 0f, fillAmount, 1f),
        };
        var full = shown.TrimTo(rect);
        var part = Rect.FromEdges(
            full.X + full.Width * share.X, full.Y + full.Height * share.Y, full.X + full.Width * share.Z, full.Y + full.Height * share.W);
        var uv = shown.OuterUV;
        var (low, span) = (new Vector4(uv.X, uv.Y, uv.X, uv.Y), new Vector4(uv.Z - uv.X, uv.W - uv.Y, uv.Z - uv.X, uv.W - uv.Y));
        mesh.AddQuad(part, low + span * share, Color);
    }

    private void SetSprite(ref Sprite? field, Sprite? value)
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        SetAllDirty();
    }

    private void SetShape<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetVerticesDirty();
    }
}
