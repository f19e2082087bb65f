/*
 * Keeps the characters to show in m_chars and turns them into pictures only when a mesh is built.
 * The text setter and SetAsciiString, which SetInt goes through, fill m_chars; they and the other
 * setters end in SetDirty unless nothing changes. BuildMesh then runs LayOut once, and later
 * builds reuse the pictures until isDirty is set again.
 */
using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Writes numbers and other short texts with pictures.</summary>
public partial class ImageText : MultiImage
{
    /// <summary>
    /// The layout reads this and not m_Text, which is empty while characters from SetAsciiString
    /// are shown.
    /// </summary>
    private readonly List<char> m_chars = new();
    private ImageTextFontData? m_FontData;
    private bool m_FixedFontSize;
    private Vector2 m_FontSize = new(16f);
    private bool m_FixedFontStep;
    private float m_FixedFontStepWidth = 16f;
    private float m_FixedFontStepAlignment = 0.5f;
    private Vector2 m_FontScale = Vector2.One;
    private Vector2 m_FontSpace;
    private TextAnchor m_Alignment = TextAnchor.MiddleCenter;
    private string m_Text = "";
    private bool isDirty = true;

    [Authored]
    public ImageTextFontData? fontData
    {
        get => m_FontData;
        set => Set(ref m_FontData, value);
    }

    /// <summary>All characters have <see cref="fixedFontSize"/> instead of their pictures' sizes.</summary>
    [Authored]
    public bool isFixedFontSize
    {
        get => m_FixedFontSize;
        set => Set(ref m_FixedFontSize, value);
    }

    /// <summary>
    /// Also the size of an entry without a sprite, even when isFixedFontSize is off.
    /// </summary>
    [Authored]
    public Vector2 fixedFontSize
    {
        get => m_FontSize;
        set => Set(ref m_FontSize, value);
    }

    /// <summary>All characters take the same room.</summary>
    [Authored]
    public bool isFixedFontStep
    {
        get => m_FixedFontStep;
        set => Set(ref m_FixedFontStep, value);
    }

    /// <summary>
    /// Multiplied by the entry's fixedStepWidthRate, so 16 at a rate of 0.5 gives 8, but not by
    /// fontScale.
    /// </summary>
    [Authored]
    public float fixedFontStepWidth
    {
        get => m_FixedFontStepWidth;
        set => Set(ref m_FixedFontStepWidth, value);
    }

    /// <summary>Where a character stands in its room: 0 is the left end, 1 the right one.</summary>
    [Authored]
    public float fixedFontStepAlignment
    {
        get => m_FixedFontStepAlignment;
        set => Set(ref m_FixedFontStepAlignment, value);
    }

    [Authored]
    public Vector2 fontScale
    {
        get => m_FontScale;
        set => Set(ref m_FontScale, value);
    }

    /// <summary>Room after each character, and between lines.</summary>
    [Authored]
    public Vector2 fontSpace
    {
        get => m_FontSpace;
        set => Set(ref m_FontSpace, value);
    }

    [Authored]
    public TextAnchor alignment
    {
        get => m_Alignment;
        set => Set(ref m_Alignment, value);
    }

    [Authored]
    public string text
    {
        get => m_Text;
        // The count decides when both texts are empty: after SetInt(5) m_Text is "" but one
        // character is held, so setting "" still clears it.
        set
        {
            // A number that is shown has no text.
            if (m_Text == value && m_chars.Count == value.Length)
                return;
            m_Text = value;
            m_chars.Clear();
            foreach (char c in value)
                m_chars.Add(c);
            SetDirty();
        }
    }

    /// <summary>
    /// The first entry with a sprite can speak for the rest only because all pictures come out of
    /// one texture.
    /// </summary>
    public override Texture? MainTexture => m_FontData != null
        && Array.Find(m_FontData.fonts, static data => data.sprite != null) is { } data
        ? data.sprite!.Texture
        : base.MainTexture;

    /// <summary>Shows a number, with characters before it if it has fewer digits.</summary>
    public void SetInt(int v, int digit_count = 0, char pad_char = '0')
    {
        var str = default(AsciiString);
        str.AppendInt(v, digit_count, pad_char);
        SetAsciiString(str);
    }

    /// <summary>Shows characters without making a string of them; <see cref="text"/> is empty then.</summary>
    public void SetAsciiString(in AsciiString str)
    {
        if (IsShown(str))
            return;
        m_Text = "";
        m_chars.Clear();
        for (int i = 0; i < str.length; i++)
            m_chars.Add((char)str.Get(i));
        SetDirty();
    }

    protected override void BuildMesh(MeshBuilder mesh)
    {
        // While images is null the flag stays set, so a later build still does the layout. Without
        // a font the list is emptied all the same, so no old pictures remain.
        if (isDirty && images is not null)
        {
            isDirty = false;
            images.Clear();
            if (m_FontData != null)
                LayOut(m_FontData, images);
        }

        base.BuildMesh(mesh);
    }

    /// <summary>
    /// Lines are aligned within the rectangle's size, so a new size makes the placed pictures
    /// stale.
    /// </summary>
    protected override void OnRectChanged()
    {
        isDirty = true;
        base.OnRectChanged();
    }

    private bool IsShown(in AsciiString str)
    {
        if (str.length != m_chars.Count)
            return false;
        // Goes from the end, where a counter changes first: 1234 and 1235 differ at the first
        // comparison. The length check above keeps the index within both.
        for (int i = str.length - 1; i >= 0; i--)
        {
            if (str.Get(i) != m_chars.datas[i])
                return false;
        }

        return true;
    }

    private void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetDirty();
    }

    /// <summary>
    /// Without isDirty BuildMesh would skip LayOut and build the next mesh from the old pictures.
    /// </summary>
    private void SetDirty()
    {
        isDirty = true;
        SetVerticesDirty();
        SetLayoutDirty();
    }
}
