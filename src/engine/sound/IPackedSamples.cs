using System;

namespace Engine;

/// <summary>A recording in a form that takes little room.</summary>
public interface IPackedSamples
{
    /// <summary>
    /// Writes the frames from <paramref name="first"/> on, those of all channels side by side; quickly where they follow the last ones.
    /// Never throws, and runs on one thread at a time.
    /// </summary>
    void Unpack(int first, Span<short> into);
}
