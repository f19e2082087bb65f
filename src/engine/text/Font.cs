using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A font file whose glyphs are drawn into one texture as they are asked for, each for the real pixels it is shown at.
/// </summary>
public sealed class Font : EngineObject
{
    // Glyphs of proportional scripts are kept at four places between two pixels, so that their spacing is even.
    private const int Shifts = 4;
    private const int FirstFullWidth = 0x2000;
    private const float LargestShiftedSize = 40f;

    // Larger glyphs are this one enlarged, so that a few of them cannot fill the texture.
    private const float LargestDrawnSize = 256f;

    // Thickened letters would touch; full width ones have room.
    private const float BoldAdvance = 0.03f;

    // Stands for what is missing; the glyph that fonts have for that is often empty.
    private const string MissingSigns = "□?";

    private readonly FontFace face;
    private readonly ushort missingSign;
    private readonly Dictionary<int, Found> characters = new();
    private readonly Dictionary<ulong, DrawnGlyph> glyphs = new();
    private readonly HashSet<int> reported = new();
    private readonly HashSet<Text> users = new();
    private readonly GlyphSheet sheet = new();

    /// <param name="data">A TrueType or OpenType file, or a collection of them.</param>
    /// <param name="face">Which font of a collection.</param>
    public Font(byte[] data, int face = 0)
    {
        this.face = new FontFace(data, face);
        Name = this.face.Name;
        foreach (char sign in MissingSigns)
        {
            if (missingSign == 0)
                missingSign = this.face.FindGlyph(sign);
        }
    }

    /// <summary>The size that stands for none in particular.</summary>
    public int Size { get; set; } = 16;

    /// <summary>From the base line up, as a share of the font size.</summary>
    public float Ascent => face.Ascent;

    /// <summary>From one line to the next, as a share of the font size.</summary>
    public float LineHeight => face.Ascent + face.Descent + face.LineGap;

    /// <summary>One channel, read by shaders as white with that alpha.</summary>
    public Texture Texture => sheet.Texture;

    /// <summary>Grows whenever all texture coordinates given out before are no longer valid.</summary>
    internal int Version { get; private set; }

    public bool Has(int character) => !Find(character).IsMissing;

    /// <summary>False when the font lacks the character.</summary>
    public bool TryGetGlyph(int character, float pixels, FontStyle style, out Glyph glyph)
    {
        glyph = default;
        if (!Has(character))
            return false;
        glyph = GetGlyph(character, pixels, style, 0f);
        return true;
    }

    /// <summary>
    /// The glyph for a pen that stands this share of a pixel right of a whole one; its edges count from the whole one.
    /// A missing character shows a sign.
    /// </summary>
    internal Glyph GetGlyph(int character, float pixels, FontStyle style, float shift)
    {
        int step = character < FirstFullWidth && pixels < LargestShiftedSize ? (int)(shift * Shifts + 0.5f) : (int)(shift + 0.5f) * Shifts;
        int quarters = Math.Clamp((int)(pixels * 4f + 0.5f), 4, (int)LargestDrawnSize * 4);
        float enlarged = MathF.Max(1f, pixels / LargestDrawnSize);
        ulong key = (uint)character | (ulong)quarters << 24 | (ulong)style << 40 | (ulong)(step % Shifts) << 44;
        if (!glyphs.TryGetValue(key, out var drawn))
            glyphs[key] = drawn = Draw(character, quarters * 0.25f, style, (float)(step % Shifts) / Shifts);

        float carried = step / Shifts;
        var scale = new Vector2(1f / sheet.Width, 1f / sheet.Height);
        return new Glyph(
            drawn.Left * enlarged + carried,
            drawn.Bottom * enlarged,
            (drawn.Left + drawn.Width) * enlarged + carried,
            (drawn.Bottom + drawn.Height) * enlarged,
            GetAdvance(character, style) * pixels,
            new Vector4(drawn.X * scale.X, drawn.Y * scale.Y, (drawn.X + drawn.Width) * scale.X, (drawn.Y + drawn.Height) * scale.Y));
    }

    /// <summary>As a share of the font size, so that a text breaks at the same places whatever its size in pixels.</summary>
    internal float GetAdvance(int character, FontStyle style)
    {
        float advance = Find(character).Advance;
        return (style & FontStyle.Bold) != 0 && character < FirstFullWidth ? advance + BoldAdvance : advance;
    }

    internal float GetKerning(int first, int second) => face.GetKerning(first, second);

    internal void AddUser(Text text) => users.Add(text);

    internal void RemoveUser(Text text) => users.Remove(text);

    protected override void OnReleased()
    {
        face.Dispose();
        sheet.Release();
        characters.Clear();
        glyphs.Clear();
    }

    private Found Find(int character)
    {
        if (!characters.TryGetValue(character, out var found))
        {
            ushort own = face.FindGlyph(character);
            ushort glyph = own != 0 ? own : missingSign;
            characters[character] = found = new Found(glyph, face.GetAdvance(glyph), own == 0);
        }

        return found;
    }

    private DrawnGlyph Draw(int character, float pixels, FontStyle style, float shift)
    {
        var found = Find(character);
        if (found.IsMissing && reported.Add(character))
            Log.Warning($"The font {Name} lacks the character U+{character:X4}.");
        var coverage = face.Draw(found.Glyph, pixels, style, shift, out var bounds);
        if (coverage.IsEmpty)
            return default;

        int x, y;
        while (!sheet.TryAdd(coverage, bounds.Width, bounds.Height, out x, out y))
        {
            if (!MakeRoom())
                return default;
        }

        return new DrawnGlyph((short)bounds.Left, (short)-bounds.Bottom, (short)bounds.Width, (short)bounds.Height, (short)x, (short)y);
    }

    /// <summary>Grows the texture, or begins it anew with only what is asked for from now on.</summary>
    private bool MakeRoom()
    {
        if (sheet.TryGrow())
        {
            TellRebuilt();
            return true;
        }

        if (glyphs.Count == 0)
            return false;
        DropGlyphs();
        return true;
    }

    private void DropGlyphs()
    {
        if (glyphs.Count == 0)
            return;
        sheet.Clear();
        glyphs.Clear();
        TellRebuilt();
    }

    private void TellRebuilt()
    {
        Version++;
        foreach (var text in users)
            text.OnFontRebuilt();
    }

    /// <summary>What shows a character.</summary>
    private readonly record struct Found(ushort Glyph, float Advance, bool IsMissing);

    /// <summary>Where a glyph lies in the texture, and its lower left corner seen from the pen.</summary>
    private readonly record struct DrawnGlyph(short Left, short Bottom, short Width, short Height, short X, short Y);
}
