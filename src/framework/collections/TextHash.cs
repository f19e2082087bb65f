using System;

namespace Quarn.Collections;

/// <summary>
/// The 32-bit hash of texts as keys. It never changes from run to run or version to version: stored tables are sorted by it.
/// </summary>
public static class TextHash
{
    private const int Seed = 5381;

    /// <summary>Two lanes take the code units in turn; a code unit 0 ends the text.</summary>
    public static int Of(ReadOnlySpan<char> text)
    {
        int first = Seed, second = Seed;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            first = unchecked(first * 33) ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0)
                break;
            second = unchecked(second * 33) ^ text[i + 1];
        }

        return unchecked(first + second * 1566083941);
    }
}
