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
    private const int LastShiftedCharacter = 0x2000;
    private const float LargestShiftedSize = 40f;

    // Stands for what is missing; the glyph that fonts have for that is often empty.
    private const string MissingSigns = "□?";

    private readonly FontFace face;
    private readonly ushort missingSign;
    private readonly Dictionary<ulong, DrawnGlyph> glyphs = new();
    private readonly HashSet<int> missing = new();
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

    /// <summary>All texture coordinates given out before are no longer valid: what shows text of this font is to be built anew.</summary>
    public event Action? Rebuilt;

    /// <summary>The size that stands for none in particular.</summary>
    public int Size { get; set; } = 16;

    /// <summary>Asked in order for characters that this font lacks.</summary>
    public List<Font> Fallbacks { get; } = new();

    /// <summary>From the base line up, as a share of the font size.</summary>
    public float Ascent => face.Ascent;

    /// <summary>From the base line down, as a share of the font size.</summary>
    public float Descent => face.Descent;

    /// <summary>From one line to the next, as a share of the font size.</summary>
    public float LineHeight => face.Ascent + face.Descent + face.LineGap;

    /// <summary>One channel, read by shaders as white with that alpha.</summary>
    public Texture Texture => sheet.Texture;

    /// <summary>Grows whenever <see cref="Rebuilt"/> is raised.</summary>
    internal int Version { get; private set; }

    public bool Has(int character) => FindFace(character, out _) is not null;

    /// <summary>Draws the glyphs that are not yet in the texture, so that asking for them one by one rebuilds nothing.</summary>
    public void Request(ReadOnlySpan<char> characters, float pixels, FontStyle style = FontStyle.Normal)
    {
        foreach (var character in characters.EnumerateRunes())
            TryGetGlyph(character.Value, pixels, style, out _);
    }

    /// <summary>False when neither this font nor its fallbacks have the character.</summary>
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
        int step = character < LastShiftedCharacter && pixels < LargestShiftedSize ? (int)(shift * Shifts + 0.5f) : (int)(shift + 0.5f) * Shifts;
        int quarters = Math.Clamp((int)(pixels * 4f + 0.5f), 4, 4 * 1000);
        ulong key = (uint)character | (ulong)quarters << 24 | (ulong)style << 40 | (ulong)(step % Shifts) << 44;
        if (!glyphs.TryGetValue(key, out var drawn))
            glyphs[key] = drawn = Draw(character, quarters * 0.25f, style, (float)(step % Shifts) / Shifts);

        float carried = step / Shifts;
        var scale = new Vector2(1f / sheet.Width, 1f / sheet.Height);
        return new Glyph(
            drawn.Left + carried,
            drawn.Bottom,
            drawn.Left + drawn.Width + carried,
            drawn.Bottom + drawn.Height,
            GetAdvance(character) * pixels,
            new Vector4(drawn.X * scale.X, drawn.Y * scale.Y, (drawn.X + drawn.Width) * scale.X, (drawn.Y + drawn.Height) * scale.Y));
    }

    /// <summary>As a share of the font size, so that a text breaks at the same places whatever its size in pixels.</summary>
    internal float GetAdvance(int character) =>
        FindFace(character, out ushort glyph) is { } found ? found.GetAdvance(glyph) : face.GetAdvance(missingSign);

    internal float GetKerning(int first, int second) => face.GetKerning(first, second);

    internal void AddUser(Text text) => users.Add(text);

    internal void RemoveUser(Text text) => users.Remove(text);

    protected override void OnReleased()
    {
        face.Dispose();
        sheet.Release();
        glyphs.Clear();
    }

    private FontFace? FindFace(int character, out ushort glyph)
    {
        glyph = face.FindGlyph(character);
        if (glyph != 0)
            return face;
        foreach (var other in Fallbacks)
        {
            glyph = other.face.FindGlyph(character);
            if (glyph != 0)
                return other.face;
        }

        return null;
    }

    private DrawnGlyph Draw(int character, float pixels, FontStyle style, float shift)
    {
        var source = FindFace(character, out ushort glyph);
        if (source is null)
        {
            source = face;
            glyph = missingSign;
            if (missing.Add(character))
                Log.Warning($"The font {Name} lacks the character U+{character:X4}.");
        }

        var coverage = source.Draw(glyph, pixels, style, shift, out var bounds);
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
        if (!sheet.TryGrow())
        {
            if (glyphs.Count == 0)
                return false;
            sheet.Clear();
            glyphs.Clear();
        }

        Version++;
        foreach (var text in users)
            text.OnFontRebuilt();
        Rebuilt?.Invoke();
        return true;
    }

    /// <summary>Where a glyph lies in the texture, and its lower left corner seen from the pen.</summary>
    private readonly record struct DrawnGlyph(short Left, short Bottom, short Width, short Height, short X, short Y);
}
