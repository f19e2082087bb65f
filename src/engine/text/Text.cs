using System;
using System.Numerics;

namespace Engine;

/// <summary>Shows a text in its rectangle.</summary>
public class Text : Graphic, ILayoutElement
{
    [Authored("Font")]
    private Font? font;

    private Font? shownFont;
    private string content = "";
    private float fontSize = 14f;
    private FontStyle style;
    private TextAnchor anchor;
    private float lineSpacing = 1f;
    private bool richText = true;
    private bool wrap = true;
    private bool truncate;
    private TextGenerator? generator;

    public Text()
    {
        Renderer.SnapsToPixels = true;
    }

    /// <summary>Shown by every text that has no font of its own.</summary>
    public static Font? DefaultFont { get; set; }

    public Font? Font
    {
        get => font != null ? font : DefaultFont;
        set
        {
            if (ReferenceEquals(font, value))
                return;
            font = value;
            FollowFont();
            SetAllDirty();
        }
    }

    [Authored]
    public virtual string Content
    {
        get => content;
        set => Set(ref content, value ?? "");
    }

    [Authored]
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, MathF.Max(1f, value));
    }

    [Authored]
    public FontStyle Style
    {
        get => style;
        set => Set(ref style, value);
    }

    [Authored]
    public TextAnchor Anchor
    {
        get => anchor;
        set => Set(ref anchor, value);
    }

    /// <summary>From one line to the next, in line heights of the font.</summary>
    [Authored]
    public float LineSpacing
    {
        get => lineSpacing;
        set => Set(ref lineSpacing, value);
    }

    /// <summary>Whether the tags size, color, b and i are markup.</summary>
    [Authored]
    public bool RichText
    {
        get => richText;
        set => Set(ref richText, value);
    }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    [Authored]
    public bool Wrap
    {
        get => wrap;
        set => Set(ref wrap, value);
    }

    /// <summary>Leaves out the lines that do not fit into the rectangle's height; the first one always stays.</summary>
    [Authored]
    public bool Truncate
    {
        get => truncate;
        set => Set(ref truncate, value);
    }

    /// <summary>What the last mesh was made from.</summary>
    public TextGenerator Generator => generator ??= new TextGenerator();

    /// <summary>Real pixels for each unit.</summary>
    public float PixelsPerUnit => Canvas is { } canvas ? canvas.PixelScale : Screen.PixelScale;

    public override Texture? MainTexture => Font != null ? Font.Texture : null;

    public virtual float MinWidth => 0f;

    public virtual float MinHeight => 0f;

    public virtual float PreferredWidth
    {
        get
        {
            var settings = GetSettings(Vector2.Zero);
            return TextGenerator.GetPreferredWidth(Content, settings) / settings.ScaleFactor;
        }
    }

    public virtual float PreferredHeight
    {
        get
        {
            var settings = GetSettings(RectTransform.Size);
            return TextGenerator.GetPreferredHeight(Content, settings) / settings.ScaleFactor;
        }
    }

    public virtual float FlexibleWidth => -1f;

    public virtual float FlexibleHeight => -1f;

    public virtual int LayoutPriority => 0;

    /// <summary>While set, a rebuilt font texture does not mark this text dirty: it is being built right now.</summary>
    protected bool IgnoresFontRebuild { get; set; }

    /// <summary>The settings that this text is laid out with in a rectangle of this size.</summary>
    public TextSettings GetSettings(Vector2 extents) => new()
    {
        Font = Font,
        FontSize = fontSize,
        Style = style,
        Color = Color,
        Anchor = anchor,
        LineSpacing = lineSpacing,
        RichText = richText,
        Wrap = wrap,
        Truncate = truncate,
        Extents = extents,
        Pivot = RectTransform.Pivot,
        ScaleFactor = PixelsPerUnit,
    };

    /// <summary>How far the mesh must move, in units, so that its glyphs lie on whole pixels when the pivot does.</summary>
    public Vector2 GetPixelOffset()
    {
        float scale = PixelsPerUnit;
        var rect = RectTransform.Rect;
        var point = rect.Position + anchor.ToPivot() * rect.Size;
        return Round(point * scale) / scale - point;
    }

    internal void OnFontRebuilt()
    {
        // The texture itself may be another one.
        SetMaterialDirty();
        if (!IgnoresFontRebuild)
            SetVerticesDirty();
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (Font == null)
            return;
        IgnoresFontRebuild = true;
        var settings = GetSettings(RectTransform.Size);
        Generator.Populate(Content, settings);
        IgnoresFontRebuild = false;

        var offset = new Vector3(GetPixelOffset(), 0f);
        var vertices = Generator.Vertices;
        for (int i = 0; i < vertices.Count; i += 4)
            mesh.AddQuad(Place(vertices[i]), Place(vertices[i + 1]), Place(vertices[i + 2]), Place(vertices[i + 3]));

        CanvasVertex Place(CanvasVertex vertex)
        {
            vertex.Position = vertex.Position / settings.ScaleFactor + offset;
            return vertex;
        }
    }

    protected internal override void OnPixelScaleChanged() => SetVerticesDirty();

    protected internal override void OnEnabled()
    {
        FollowFont();
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        LeaveFont();
        base.OnDisabled();
    }

    private static Vector2 Round(Vector2 value) => new(MathF.Round(value.X), MathF.Round(value.Y));

    /// <summary>Hears of it when the font that is shown moves its glyphs.</summary>
    private void FollowFont()
    {
        if (!IsActiveAndEnabled || ReferenceEquals(shownFont, Font))
            return;
        LeaveFont();
        shownFont = Font;
        if (shownFont != null)
            shownFont.AddUser(this);
    }

    private void LeaveFont()
    {
        if (shownFont != null)
            shownFont.RemoveUser(this);
        shownFont = null;
    }

    private void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetVerticesDirty();
        SetLayoutDirty();
    }
}
