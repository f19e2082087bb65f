using System;

namespace Quarn;

/// <summary>Characters to lay out without making a string of them. What was handed out holds until the next time.</summary>
public struct UnsafeString
{
    private char[]? vessel;

    /// <summary>The one that all texts share.</summary>
    public static UnsafeString temporary;

    /// <summary>How many characters there is room for.</summary>
    public readonly int size => vessel?.Length ?? 0;

    public ReadOnlySpan<char> Get(VariousCodeReader v)
    {
        int length = v.length;
        Alloc(length);
        var read = vessel.AsSpan(0, length);
        v.CopyTo(read);
        return read;
    }

    private void Alloc(int length)
    {
        if (size < length)
            vessel = new char[length <= 256 ? 256 : length <= 512 ? 512 : int.Max(length, 1024)];
    }
}
