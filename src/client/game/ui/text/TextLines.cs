using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Finds where characters stand in a text that has just been built. What is broken over lines has a place in each.</summary>
internal static class TextLines
{
    /// <summary>The place of a run in its first line. False when none of it is seen.</summary>
    internal static bool TryGetFirst(TextEx text, MeshBuilder mesh, int start, int count, out Rect place) =>
        TryGetNext(text, mesh, ref start, start + count, out place);

    /// <summary>The place of what stands in the line of <paramref name="start"/>, which moves on to the next line.</summary>
    internal static bool TryGetNext(TextEx text, MeshBuilder mesh, ref int start, int end, out Rect place)
    {
        var lines = text.Generator.Lines;
        while (start < end)
        {
            int line = TextEx.GetLineIndex(lines, start);
            int last = line + 1 < lines.Count ? int.Min(end, lines[line + 1].Start) : end;
            var (first, number) = text.GetQuads(start, last - start);
            start = last;
            if (number == 0)
                continue;
            place = VertexHelperEx.GetRect(mesh, (text.passCount - 1) * text.quadCount + first, number);
            return true;
        }

        place = default;
        return false;
    }
}
