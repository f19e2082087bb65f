/*
 * Turns the characters in m_chars into placed pictures. LayOut sizes each glyph with GetSize, sets
 * out every line from x = 0, then uses Move to align that line and, at the end, to anchor the
 * whole block. It needs an emptied list, as BuildMesh gives it, since the last move and the
 * rounding start at index 0.
 */
using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Where the pictures stand, seen from the middle of the rectangle. The lines go down from 0 until the whole is anchored.
/// </summary>
public partial class ImageText
{
    private void LayOut(ImageTextFontData font, List<ImageData> into)
    {
        var size = GetPixelAdjustedRect().Size;
        var share = m_Alignment.ToPivot();
        float top = 0f;
        float bottom = 0f;
        for (int i = 0; i < m_chars.Count; i++)
        {
            int first = into.Count;
            var line = Vector2.Zero;
            // A character without an entry takes no room. The outer loop steps over the '\n', so a
            // final one adds no line, while an empty line has no height but still costs
            // m_FontSpace.Y.
            for (float x = 0f; i < m_chars.Count && m_chars.datas[i] != '\n'; i++)
            {
                if (font.Get(m_chars.datas[i]) is not { } data)
                    continue;
                var glyph = GetSize(data);
                float step = m_FixedFontStep ? m_FixedFontStepWidth * data.fixedStepWidthRate : glyph.X;
                float left = m_FixedFontStep ? x + m_FixedFontStepAlignment * (step - glyph.X) : x;
                into.Add(new ImageData(data.sprite, new Rect(left, 0f, glyph.X, glyph.Y)));
                line = new Vector2(MathF.Max(line.X, x + step), MathF.Max(line.Y, glyph.Y));
                x += step + m_FontSpace.X;
            }

            // All pictures of a line stand on its lower edge.
            bottom = top - line.Y;
            Move(into, first, new Vector2((size.X - line.X) * share.X - size.X * 0.5f, bottom));
            top = bottom - m_FontSpace.Y;
        }

        // Here bottom is minus the text's height. With a rectangle 100 high, text 20 high and
        // share.Y 0.5 the move is 50 - 80 * 0.5 = 10, so the text reaches from 10 down to -10.
        Move(into, 0, new Vector2(0f, size.Y * 0.5f - (size.Y + bottom) * (1f - share.Y)));
        for (int i = 0; i < into.Count; i++)
        {
            ref var rect = ref into.datas[i].rect;
            rect = new Rect(MathF.Round(rect.X), MathF.Round(rect.Y), MathF.Round(rect.Width), MathF.Round(rect.Height));
        }
    }

    private Vector2 GetSize(ImageTextFontData.Data data) =>
        m_FontScale * (m_FixedFontSize || data.sprite == null ? m_FontSize : data.sprite.Size / (data.sprite.PixelsPerUnit / 100f));

    private static void Move(List<ImageData> images, int first, Vector2 way)
    {
        for (int i = first; i < images.Count; i++)
        {
            ref var rect = ref images.datas[i].rect;
            rect = new Rect(rect.Position + way, rect.Size);
        }
    }
}
