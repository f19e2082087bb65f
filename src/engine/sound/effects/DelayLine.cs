using System;

namespace Engine;

/// <summary>Gives back what was put in so many samples ago.</summary>
internal struct DelayLine(int longest)
{
    private readonly float[] samples = new float[longest];
    private int at;

    /// <summary>The sample put in <paramref name="delay"/> samples ago, from 1 up to the longest.</summary>
    internal readonly float this[int delay]
    {
        get
        {
            int place = at - delay;
            return samples[place < 0 ? place + samples.Length : place];
        }
    }

    /// <summary>Also between two samples, in a straight line, which dulls the highest tones a little.</summary>
    internal readonly float Along(float delay)
    {
        int whole = (int)delay;
        return float.Lerp(this[whole], this[whole + 1], delay - whole);
    }

    /// <summary>Also between two samples, on a smooth curve. From 2 up to 2 below the longest.</summary>
    internal readonly float Between(float delay)
    {
        int whole = (int)delay;
        return Samples.Between(this[whole - 1], this[whole], this[whole + 1], this[whole + 2], delay - whole);
    }

    internal void Put(float sample)
    {
        samples[at] = sample;
        if (++at == samples.Length)
            at = 0;
    }

    /// <summary>Smears a sound without colouring it.</summary>
    internal float Diffuse(float sample, int delay, float amount)
    {
        float late = this[delay];
        float kept = sample - amount * late;
        Put(kept);
        return late + amount * kept;
    }
}
