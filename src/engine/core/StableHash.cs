using System;

namespace Engine;

/// <summary>
/// The one 32-bit hash for names that are stored. It never changes, unlike the runtime's own, which differs from run to run.
/// </summary>
public static class StableHash
{
    public static int Of(ReadOnlySpan<char> text)
    {
        uint hash = 2166136261;
        foreach (char c in text)
            hash = unchecked((hash ^ c) * 16777619);
        return (int)hash;
    }
}
