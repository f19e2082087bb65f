using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Lays a text out and makes its mesh. All places are pixels, y up, from the pivot of the extents; dividing by
/// the settings' scale factor gives units.
/// </summary>
public sealed class TextGenerator
{
    private static readonly TextLayout measured = new();

    private readonly TextLayout layout = new();
    private readonly List<TextCharacter> characters = new();
    private readonly List<TextLine> lines = new();
    private readonly List<Quad> quads = new();
    private readonly List<CanvasVertex> vertices = new();
    private readonly List<int> quadCharacters = new();

    /// <summary>One for each character of the text.</summary>
    public IReadOnlyList<TextCharacter> Characters => characters;

    /// <summary>The lines that are shown.</summary>
    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>Four for each visible glyph: upper left, upper right, lower right, lower left.</summary>
    public IReadOnlyList<CanvasVertex> Vertices => vertices;

    /// <summary>The index of the character that each quad belongs to.</summary>
    public IReadOnlyList<int> QuadCharacters => quadCharacters;

    /// <summary>The room that the shown lines take.</summary>
    public Rect Bounds { get; private set; }

    /// <summary>The width in pixels that shows the text without breaking a line.</summary>
    public static float GetPreferredWidth(ReadOnlySpan<char> text, in TextSettings settings) =>
        Measure(text, settings, float.PositiveInfinity).X;

    /// <summary>The height in pixels of all lines, broken at the width of the extents when the settings wrap.</summary>
    public static float GetPreferredHeight(ReadOnlySpan<char> text, in TextSettings settings) =>
        Measure(text, settings, WidthLimit(settings)).Y;

    public void Populate(ReadOnlySpan<char> text, in TextSettings settings)
    {
        characters.Clear();
        lines.Clear();
        quads.Clear();
        vertices.Clear();
        quadCharacters.Clear();
        Bounds = default;
        layout.Build(text, settings, WidthLimit(settings));
        if (layout.Lines.Count == 0)
            return;
        PlaceLines(settings);
        MakeVertices(settings);
    }

    private static float WidthLimit(in TextSettings settings) =>
        settings.Wrap ? settings.Extents.X * settings.ScaleFactor : float.PositiveInfinity;

    private static Vector2 Measure(ReadOnlySpan<char> text, in TextSettings settings, float widthLimit)
    {
        measured.Build(text, settings, widthLimit);
        return measured.Size;
    }

    private void PlaceLines(in TextSettings settings)
    {
        int shown = CountShownLines(settings, out float height);
        var share = settings.Anchor.ToPivot();
        // Glyphs keep whole pixels from this point, so that whoever puts it on a whole pixel gets a sharp text.
        var origin = (share - settings.Pivot) * settings.Extents * settings.ScaleFactor;
        float top = height * (1f - share.Y);
        float left = float.MaxValue, right = float.MinValue;
        for (int i = 0; i < shown; i++)
        {
            var line = layout.Lines[i];
            float x = -line.Width * share.X;
            float baseline = MathF.Round(top - line.Baseline);
            lines.Add(new TextLine(line.Start, origin.X + x, origin.Y + top - line.Top, line.Height, origin.Y + baseline, line.Width));
            PlaceLetters(line, origin, x, baseline);
            left = MathF.Min(left, x);
            right = MathF.Max(right, x + line.Width);
        }

        for (int i = characters.Count; i < layout.Letters.Count; i++)
            characters.Add(default);
        Bounds = new Rect(origin.X + left, origin.Y + top - height, right - left, height);
    }

    private int CountShownLines(in TextSettings settings, out float height)
    {
        int shown = layout.Lines.Count;
        height = layout.Size.Y;
        while (settings.Truncate && shown > 1 && height > settings.Extents.Y * settings.ScaleFactor + 0.5f)
        {
            shown--;
            height = layout.Lines[shown - 1].Top + layout.Lines[shown - 1].Height;
        }

        return shown;
    }

    private void PlaceLetters(in TextLayout.Line line, Vector2 origin, float x, float baseline)
    {
        // The line end itself belongs to the line too.
        while (characters.Count < line.Start)
            characters.Add(new TextCharacter(characters.Count > 0 ? characters[^1].X + characters[^1].Advance : origin.X + x, 0f));
        float end = x;
        for (int i = line.Start; i < line.End; i++)
        {
            var letter = layout.Letters[i];
            float pen = letter.Character == 0 ? end : x + letter.X;
            characters.Add(new TextCharacter(origin.X + pen, letter.Advance));
            end = pen + letter.Advance;
            if (letter.Character != 0 && !LineBreaks.IsBlank(letter.Character))
                quads.Add(new Quad(i, letter.Character, letter.Run, origin, pen, baseline));
        }
    }

    /// <summary>Making a glyph may rebuild the font's texture, and then all that was made before is made again.</summary>
    private void MakeVertices(in TextSettings settings)
    {
        var font = settings.Font!;
        int version;
        int tries = 0;
        do
        {
            version = font.Version;
            vertices.Clear();
            quadCharacters.Clear();
            foreach (var quad in quads)
                AddQuad(font, quad);
        }
        while (font.Version != version && ++tries < 8);
    }

    private void AddQuad(Font font, in Quad quad)
    {
        var run = layout.Runs[quad.Run];
        float whole = MathF.Floor(quad.Pen);
        var glyph = font.GetGlyph(quad.Character, run.Pixels, run.Style, quad.Pen - whole);
        if (glyph.IsEmpty)
            return;
        quadCharacters.Add(quad.Index);
        var pen = quad.Origin + new Vector2(whole, quad.Baseline);
        Color32 color = run.Color;
        AddVertex(pen.X + glyph.XMin, pen.Y + glyph.YMax, color, glyph.Uv.X, glyph.Uv.W);
        AddVertex(pen.X + glyph.XMax, pen.Y + glyph.YMax, color, glyph.Uv.Z, glyph.Uv.W);
        AddVertex(pen.X + glyph.XMax, pen.Y + glyph.YMin, color, glyph.Uv.Z, glyph.Uv.Y);
        AddVertex(pen.X + glyph.XMin, pen.Y + glyph.YMin, color, glyph.Uv.X, glyph.Uv.Y);
    }

    private void AddVertex(float x, float y, Color32 color, float u, float v) =>
        vertices.Add(new CanvasVertex(new Vector3(x, y, 0f), color, new Vector2(u, v)));

    private readonly record struct Quad(int Index, int Character, int Run, Vector2 Origin, float Pen, float Baseline);
}
