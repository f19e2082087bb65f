using System.Numerics;

namespace Engine;

public enum ImageType
{
    Simple,

    /// <summary>The border keeps its size; what lies inside is stretched.</summary>
    Sliced,
    Tiled,

    /// <summary>Only a share of the picture is shown.</summary>
    Filled,
}

public enum FillMethod
{
    Horizontal,
    Vertical,
    Radial90,
    Radial180,
    Radial360,
}

/// <summary>Shows a sprite.</summary>
public class Image : Graphic
{
    private Sprite? sprite;
    private Sprite? overrideSprite;
    private ImageType type;
    private bool preserveAspect;
    private bool fillCenter = true;
    private FillMethod fillMethod = FillMethod.Radial360;
    private float fillAmount = 1f;
    private bool fillClockwise = true;
    private int fillOrigin;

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
    public FillMethod FillMethod
    {
        get => fillMethod;
        set => SetShape(ref fillMethod, value);
    }

    /// <summary>The share that a filled image shows.</summary>
    [Authored]
    public float FillAmount
    {
        get => fillAmount;
        set => SetShape(ref fillAmount, System.Math.Clamp(value, 0f, 1f));
    }

    [Authored]
    public bool FillClockwise
    {
        get => fillClockwise;
        set => SetShape(ref fillClockwise, value);
    }

    /// <summary>Where filling begins. Straight: 0 left or bottom, 1 right or top. Round: counted from the bottom or lower left, clockwise.</summary>
    [Authored]
    public int FillOrigin
    {
        get => fillOrigin;
        set => SetShape(ref fillOrigin, value);
    }

    public override Texture? MainTexture => OverrideSprite is { } shown && shown != null ? shown.Texture : null;

    /// <summary>Sprite pixels for each unit of the canvas.</summary>
    public float PixelsPerUnit =>
        (OverrideSprite is { } shown ? shown.PixelsPerUnit : 100f) / (Canvas is { } canvas ? canvas.ReferencePixelsPerUnit : 100f);

    public override void SetNativeSize()
    {
        if (OverrideSprite is { } shown)
            RectTransform.SetSize(shown.Size / PixelsPerUnit);
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        var uv = OverrideSprite is { } shown ? shown.OuterUV : new Vector4(0f, 0f, 1f, 1f);
        mesh.AddQuad(GetPixelAdjustedRect(), uv, Color);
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
