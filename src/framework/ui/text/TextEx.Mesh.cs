using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Quarn;

/// <summary>Draws all letters once for each effect, from the back to the front: shadow, outline, text.</summary>
public partial class TextEx
{
    private static readonly List<CanvasVertex> placed = new();

    /// <summary>How often the last mesh draws each letter.</summary>
    public int passCount { get; private set; }

    /// <summary>The letters in each pass of the last mesh. Blanks and markup are none.</summary>
    public int quadCount => Generator.QuadCharacters.Count;

    /// <summary>Where, within each pass, the quads of a run of characters stand.</summary>
    public (int start, int count) GetQuads(int start, int count)
    {
        int first = FindQuad(start);
        return (first, FindQuad(start + count) - first);
    }

    /// <summary>Makes the mesh of another text in the look of this one.</summary>
    public void PopulateMeshEx(ReadOnlySpan<char> str, MeshBuilder mesh)
    {
        mesh.Clear();
        passCount = 0;
        if (Font == null)
            return;
        var settings = GetSettings(RectTransform.Size);
        float bold = 0f;
        if (paraBold is not null)
        {
            settings.Style &= ~FontStyle.Bold;
            bold = paraBold.GetOffset(FontSize) * 0.5f;
        }

        IgnoresFontRebuild = true;
        Generator.Populate(str, settings);
        IgnoresFontRebuild = false;
        Place(str, settings.ScaleFactor);
        AddPasses(mesh, bold);
    }

    /// <summary>The last line that begins at or before a character; their number when there is none.</summary>
    public static int GetLineIndex(IReadOnlyList<TextLine> lines, int char_idx)
    {
        for (int i = lines.Count - 1; i >= 0; i--)
        {
            if (lines[i].Start <= char_idx)
                return i;
        }

        return lines.Count;
    }

    /// <summary>How many characters of a line take room.</summary>
    public static int GetLineStrNum(IReadOnlyList<TextLine> lines, int line_idx, IReadOnlyList<TextCharacter> characters)
    {
        int end = line_idx + 1 < lines.Count ? lines[line_idx + 1].Start : characters.Count;
        int number = 0;
        for (int i = lines[line_idx].Start; i < end; i++)
        {
            if (characters[i].Advance > 0f)
                number++;
        }

        return number;
    }

    /// <summary>Whether a character shows nothing.</summary>
    public static bool IsSkipChar(char c, float width) => c != '\r' && (width <= 0f || c is '\t' or ' ' or '\u00a0');

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (RichText && onRichTextProcess?.Invoke(this, mesh) == true)
            return;
        if (stringBuilder is not null)
            PopulateMeshEx(UnsafeString.temporary.Get(GetVariousCodeReader()), mesh);
        else
            PopulateMeshEx(Content, mesh);
    }

    private static bool IsSeen(bool enabled, Color color, Vector2 distance) =>
        enabled && color.A > 0f && distance.LengthSquared() >= UIUtility.Tolerance;

    /// <summary>Adds all letters, moved and, if asked for, in one colour or with another one at their lower edge.</summary>
    private static void AddVerts(MeshBuilder mesh, Vector2 offset, Color32? color = null, Color32? lower = null)
    {
        var quads = CollectionsMarshal.AsSpan(placed);
        for (int i = 0; i < quads.Length; i += 4)
            mesh.AddQuad(Change(quads[i], color), Change(quads[i + 1], color), Change(quads[i + 2], lower ?? color),
                Change(quads[i + 3], lower ?? color));

        CanvasVertex Change(CanvasVertex vertex, Color32? other)
        {
            vertex.Position += new Vector3(offset, 0f);
            vertex.Color = other ?? vertex.Color;
            return vertex;
        }
    }

    private int FindQuad(int character)
    {
        var quads = Generator.QuadCharacters;
        int low = 0, high = quads.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (quads[middle] < character)
                low = middle + 1;
            else
                high = middle;
        }

        return low;
    }

    /// <summary>Brings the letters to where they stand in the graphic's own space.</summary>
    private void Place(ReadOnlySpan<char> str, float scale)
    {
        placed.Clear();
        var offset = GetPixelOffset();
        var vertices = Generator.Vertices;
        var spacing = new Spacing(this);
        for (int i = 0; i < vertices.Count; i++)
        {
            if (i % 4 == 0 && spacing.IsNeeded)
                spacing.MoveTo(Generator.QuadCharacters[i / 4], str);
            var vertex = vertices[i];
            vertex.Position = vertex.Position / scale + new Vector3(offset.X + spacing.Shift, offset.Y, 0f);
            placed.Add(vertex);
        }
    }

    private void AddPasses(MeshBuilder mesh, float bold)
    {
        if (IsSeen(enableShadow, shadowColor, shadowDisrance))
            Add(Widen(shadowDisrance), Fade(shadowColor));
        if (IsSeen(enableOutline, outlineColor, outlineDisrance))
        {
            var (corner, color) = (Widen(outlineDisrance), Fade(outlineColor));
            Add(corner, color);
            Add(corner with { Y = -corner.Y }, color);
            Add(corner with { X = -corner.X }, color);
            Add(-corner, color);
        }

        Color32? lower = enableGradient && !IsSame(gradientColor, Color) ? gradientColor : null;
        Add(new Vector2(bold, 0f), null, lower);
        if (paraBold is not null)
            Add(new Vector2(-bold, 0f), null, lower);

        void Add(Vector2 offset, Color32? color, Color32? lower = null)
        {
            AddVerts(mesh, offset, color, lower);
            passCount++;
        }

        // Behind a bold letter these reach further out, on the side where they lie.
        Vector2 Widen(Vector2 distance) => distance with { X = distance.X + (distance.X >= 0f ? bold : -bold) };

        Color32 Fade(Color color) => color with { A = color.A * Color.A };
    }

    private static bool IsSame(Color a, Color b) =>
        Vector4.DistanceSquared(new Vector4(a.R, a.G, a.B, a.A), new Vector4(b.R, b.G, b.B, b.A)) < UIUtility.Tolerance;

    /// <summary>Walks over the letters and tells how far each moves, so that lines stay where they are anchored.</summary>
    private ref struct Spacing(TextEx text)
    {
        private readonly float step = text.enableCharSpacing ? text.charSpacing * text.FontSize / 100f : 0f;
        private readonly float share = text.Anchor.ToPivot().X;
        private readonly TextGenerator generator = text.Generator;
        private int line = -1;
        private int next;
        private float start;
        private int before;

        public readonly bool IsNeeded => step != 0f;

        public readonly float Shift => start + step * before;

        public void MoveTo(int character, ReadOnlySpan<char> str)
        {
            int current = GetLineIndex(generator.Lines, character);
            if (current != line)
            {
                line = current;
                next = generator.Lines[line].Start;
                before = 0;
                start = -share * step * (GetLineStrNum(generator.Lines, line, generator.Characters) - 1);
            }

            for (; next < character; next++)
            {
                if (!IsSkipChar(str[next], generator.Characters[next].Advance))
                    before++;
            }
        }
    }
}
