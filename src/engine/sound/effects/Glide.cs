namespace Engine;

/// <summary>A setting as the sound hears it: when it jumps, this gets there within 5 ms, so that nothing cracks.</summary>
internal struct Glide()
{
    private float now = float.NaN;
    private float target = float.NaN;
    private float step;
    private int left;

    internal readonly float Now => now;

    /// <summary>Before each block. The first setting holds from the beginning.</summary>
    internal void Follow(float wanted)
    {
        if (wanted == target)
            return;
        if (float.IsNaN(now))
            now = wanted;
        target = wanted;
        left = Mixer.ShortestFade;
        step = (wanted - now) / left;
    }

    /// <summary>Once for each sample.</summary>
    internal float Next()
    {
        if (left > 0)
            now = --left == 0 ? target : now + step;
        return now;
    }
}
