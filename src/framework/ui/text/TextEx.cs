using System;
using System.Text;
using Engine;

namespace Quarn;

/// <summary>
/// Shows a text with a shadow, an outline, a gradient and spaced letters, each where it is switched on. After a change of these
/// fields mark the vertices dirty.
/// </summary>
public partial class TextEx : Text, IGraphicEx
{
    /// <inheritdoc cref="ImageEx.clipping"/>
    public bool clipping;

    /// <summary>The colour at the lower edge of each letter.</summary>
    public Color gradientColor = Color.White;

    public Color shadowColor = new(0f, 0f, 0f, 0.5f);
    public Color outlineColor = new(0f, 0f, 0f, 0.5f);
    public System.Numerics.Vector2 shadowDisrance = new(1f, -1f);
    public System.Numerics.Vector2 outlineDisrance = new(1f, -1f);
    public bool enableGradient;
    public bool enableShadow;
    public bool enableOutline;
    public bool enableCharSpacing;

    /// <summary>Room between neighbours in a line, in percent of the font size.</summary>
    public float charSpacing;

    private FontInfo.ParaBold? paraBold;

    /// <summary>Shown in place of <see cref="Content"/>, which is empty then.</summary>
    private StringBuilder? stringBuilder;

    /// <inheritdoc cref="ImageEx.enableBaseGetModifiedMaterial"/>
    public static bool enableBaseGetModifiedMaterial { get; set; }

    /// <summary>Builds the mesh of a rich text in place of the text itself. True when it has done so.</summary>
    public static Func<TextEx, MeshBuilder, bool>? onRichTextProcess { get; set; }

    /// <summary>Gives what is left of a rich text to lay out, once tags that only <see cref="onRichTextProcess"/> knows are gone.</summary>
    public static Func<string, string>? parseRichText { get; set; }

    public virtual bool isEnableBaseGetModifiedMaterial => enableBaseGetModifiedMaterial;

    public virtual RectMask2DSoft? rectMask2DSoft { get; set; }

    public override Material? DefaultMaterial => UIMaterials.Get(UIMaterials.Type.Font, clipping, UIMaterials.Type.Basic);

    public override string Content
    {
        get => base.Content;
        set
        {
            if (stringBuilder is not null)
            {
                Temporary.ReleaseStringBuilder(ref stringBuilder);
                SetVerticesDirty();
                SetLayoutDirty();
            }

            base.Content = value;
        }
    }

    public int textLength => GetVariousCodeReader().length;

    /// <summary>Shows what a pooled builder holds, and takes the builder. False when that is shown already.</summary>
    public virtual bool SetText(ref StringBuilder? sb)
    {
        if (stringBuilder is not null && sb is not null && stringBuilder.Equals(sb))
        {
            Temporary.ReleaseStringBuilder(ref sb);
            return false;
        }

        Content = "";
        (stringBuilder, sb) = (sb, null);
        SetVerticesDirty();
        SetLayoutDirty();
        return true;
    }

    /// <summary>Reads what is shown.</summary>
    public VariousCodeReader GetVariousCodeReader() =>
        stringBuilder is not null ? new VariousCodeReader(stringBuilder, 0) : new VariousCodeReader(Content, 0);

    public virtual void SetClipping(bool b) => clipping = b;

    public virtual bool GetClipping() => clipping;

    protected override Material? GetModifiedMaterial(Material? original)
    {
        if (clipping)
            return RectMask2DSoft.GetModifiedMaterial(this, original);
        return isEnableBaseGetModifiedMaterial ? base.GetModifiedMaterial(original) : original;
    }

    protected override void SetClipRect(Rect? rect)
    {
        base.SetClipRect(rect);
        RectMask2DSoft.CheckMaterialDirty(this);
    }

    protected override void OnCreated() => ApplyFontInfo();

    protected override void OnDestroyed() => Temporary.ReleaseStringBuilder(ref stringBuilder);

    private void ApplyFontInfo()
    {
        if (FontInfo.current == null || Font == null || (Style & FontStyle.Bold) == 0)
            return;
        paraBold = Array.Find(FontInfo.current.paraBolds, entry => entry.font == Font);
    }
}
