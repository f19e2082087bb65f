using System;

namespace Paperlight;

/// <summary>
/// Names of files that go with motions: what they are, the nine digits of a character, a "_" and the motion that they belong to.
/// </summary>
internal static class MotionFileName
{
    private const int NumberLength = 10;

    /// <summary>The name of the motion, or null when the name begins with something else or says no more.</summary>
    internal static string? MotionOf(string prefix, string fileName) =>
        fileName.Length > prefix.Length + NumberLength && fileName.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)
            ? fileName[(prefix.Length + NumberLength)..]
            : null;

    /// <summary>
    /// A link of a special skill, with the skill's own number in place of the "X". The number is what follows the first "sp" in the name of
    /// the list; without one, nothing belongs to it.
    /// </summary>
    internal static string? OfSpecial(string listName, string link)
    {
        int place = listName.IndexOf("sp", StringComparison.Ordinal);
        return place < 0 ? null : link.Replace("X", listName[(place + 2)..], StringComparison.Ordinal);
    }
}
