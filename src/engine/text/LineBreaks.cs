using System;
using System.Buffers;

namespace Engine;

/// <summary>
/// Where a line may end: after blanks, and between full width characters but for the punctuation that belongs to its neighbour.
/// </summary>
internal static class LineBreaks
{
    private const char FirstFullWidth = '\u2e80';

    private static readonly SearchValues<char> neverFirst =
        SearchValues.Create("、。，．）」』】〉》〕！？：；・…ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ,.!?:;)]}");

    private static readonly SearchValues<char> neverLast = SearchValues.Create("（「『【〈《〔([{");

    internal static bool IsBlank(int character) => character is ' ' or '\t' or '\u3000';

    internal static bool IsAllowed(char before, char after)
    {
        if (IsBlank(before))
            return !IsBlank(after);
        if (before == '-')
            return char.IsLetter(after);
        return (before >= FirstFullWidth || after >= FirstFullWidth)
            && !char.IsLowSurrogate(after)
            && !neverFirst.Contains(after)
            && !neverLast.Contains(before);
    }
}
