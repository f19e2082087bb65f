using System;
using System.Numerics;
using System.Text;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Writes a reading above its characters in half their size: spread over them, or in the middle where it is the longer of both.
/// </summary>
public sealed class Ruby : AdditionInfo
{
    private const float Gap = 4f;

    /// <summary>The quads of the reading in the mesh that was built last.</summary>
    internal int firstQuad;
    internal int quadCount;

    /// <summary>The characters of the reading that are seen.</summary>
    internal int glyphCount;

    public override int Priority() => -1;

    public override void Process(TextEx target, MeshBuilder mesh)
    {
        firstQuad = mesh.VertexCount / 4;
        quadCount = glyphCount = 0;
        if (string.IsNullOrEmpty(info.rubyString) || target.Font == null
            || !TextLines.TryGetFirst(target, mesh, start, count, out var under))
            return;
        float fontSize = info.fontSize ?? target.FontSize;
        var pen = new RubyPen(target, mesh, info, (int)fontSize / 2);
        var (width, number) = pen.Measure(info.rubyString);
        if (number == 0)
            return;

        var frame = target.RectTransform.Rect;
        float spare = under.Width - width;
        float between = spare > 0f ? spare / (number + 1) : 0f;
        float left = spare > 0f ? under.XMin + between : Keep(under.XMin + spare * 0.5f, width, frame);
        float bottom = info.rubyOffsetY is { } raised
            ? target.LineSpacing * raised + frame.YMax - target.LineSpacing * 2f * fontSize
            * TextEx.GetLineIndex(target.Generator.Lines, start) + Gap
            : under.Center.Y + pen.Size + Gap;
        glyphCount = pen.Write(info.rubyString, new Vector2(left + (info.rubyOffsetX ?? 0f), bottom), between);
        quadCount = mesh.VertexCount / 4 - firstQuad;
    }

    /// <summary>Moves a long reading back into the text's rectangle.</summary>
    private static float Keep(float left, float width, Rect frame)
    {
        if (left < frame.XMin)
            return frame.XMin;
        return left + width > frame.XMax ? frame.XMax - width : left;
    }

    /// <summary>Writes small characters into the mesh of a text, in that text's look.</summary>
    private readonly struct RubyPen
    {
        private readonly TextEx target;
        private readonly MeshBuilder mesh;
        private readonly FontStyle style;
        private readonly Color color;
        private readonly Color lower;

        /// <summary>Real pixels for each unit.</summary>
        private readonly float scale;

        public RubyPen(TextEx target, MeshBuilder mesh, in CustomInfo info, int size)
        {
            this.target = target;
            this.mesh = mesh;
            Size = size;
            scale = target.PixelsPerUnit;
            style = target.Style | info.fontStyle;
            color = info.fontColor ?? target.Color;
            lower = target.enableGradient && target.gradientColor != target.Color ? target.gradientColor : color;
        }

        public int Size { get; }

        /// <summary>How wide the characters that the font has stand side by side, and how many they are.</summary>
        public (float Width, int Number) Measure(string text)
        {
            var (width, number) = (0f, 0);
            foreach (var character in text.EnumerateRunes())
            {
                if (!TryGetGlyph(character, out var glyph))
                    continue;
                width += glyph.Advance / scale;
                number++;
            }

            return (width, number);
        }

        /// <summary>Gives the number of characters that have a picture.</summary>
        public int Write(string text, Vector2 at, float between)
        {
            int written = 0;
            foreach (var character in text.EnumerateRunes())
            {
                if (!TryGetGlyph(character, out var glyph))
                    continue;
                if (!glyph.IsEmpty)
                {
                    Draw(glyph, at);
                    written++;
                }

                at.X += glyph.Advance / scale + between;
            }

            return written;
        }

        private bool TryGetGlyph(Rune character, out Glyph glyph) =>
            target.Font!.TryGetGlyph(character.Value, Size * scale, style, out glyph);

        private void Draw(in Glyph glyph, Vector2 at)
        {
            if (target.enableShadow)
                Add(glyph, at + target.shadowDisrance, Fade(target.shadowColor), null);
            if (target.enableOutline)
            {
                var (x, y) = (new Vector2(target.outlineDisrance.X, 0f), new Vector2(0f, target.outlineDisrance.Y));
                foreach (var offset in (ReadOnlySpan<Vector2>)[x, -x, y, -y])
                    Add(glyph, at + offset, Fade(target.outlineColor), null);
            }

            Add(glyph, at, color, lower);
        }

        private Color Fade(Color other) => other with { A = other.A * color.A };

        /// <summary>On whole pixels, as all letters stand.</summary>
        private void Add(in Glyph glyph, Vector2 at, Color upper, Color? bottom)
        {
            var pen = new Vector2(MathF.Round(at.X * scale), MathF.Round(at.Y * scale));
            var place = Rect.FromEdges(
                (pen.X + glyph.XMin) / scale, (pen.Y + glyph.YMin) / scale, (pen.X + glyph.XMax) / scale, (pen.Y + glyph.YMax) / scale);
            VertexHelperEx.AddQuad(mesh, place, glyph.Uv, upper, bottom ?? upper);
        }
    }
}
