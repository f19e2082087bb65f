using System;

namespace Engine;

/// <summary>
/// Moves all tones by a factor and leaves the time as it is: the sound is read faster or slower in short grains, and each grain sets in
/// where its waves lie upon those of the one before.
/// </summary>
public sealed class PitchShift : SoundEffect
{
    private const float LowestPitch = 0.25f;
    private const float HighestPitch = 4f;
    private const float FewestGrains = 10f;
    private const float MostGrains = 100f;

    /// <summary>The curve between samples needs one that is newer.</summary>
    private const float Nearest = 2f;

    /// <summary>A grain goes on for so many lengths, the last half of one under the next grain.</summary>
    private const float Lifetime = 1.5f;

    /// <summary>How far a fitting place is looked for: a wave of 75 Hz.</summary>
    private const int Search = Mixer.Rate / 75;
    private const int Compared = 256;
    private const int Coarse = 4;

    private const int Longest = (int)((HighestPitch - 1f) * Lifetime * Mixer.Rate / FewestGrains) + Search + Compared + 8;

    private const float Furthest = Longest - Compared;

    private readonly float[] recent = new float[Compared];
    private readonly float[] candidates = new float[Compared + Search];
    private DelayLine left = new(Longest);
    private DelayLine right = new(Longest);
    private Glide pitch = new();

    // How many samples ago the present grain and the one before it read.
    private float now = Nearest;
    private float before = Nearest;
    private float age;

    /// <summary>2 is an octave up, 0.5 one down; from 0.25 to 4.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>Grains a second, from 10 to 100: few for music, more for voices and what is short.</summary>
    public float GrainFrequency { get; set; } = 25f;

    public override void Process(Span<float> left, Span<float> right)
    {
        float wanted = Math.Clamp(Pitch, LowestPitch, HighestPitch);
        pitch.Follow(wanted);
        float length = Mixer.Rate / Math.Clamp(GrainFrequency, FewestGrains, MostGrains);
        for (int i = 0; i < left.Length; i++)
        {
            this.left.Put(left[i]);
            this.right.Put(right[i]);
            float speed = pitch.Next();
            if (++age >= length && speed != 1f)
                BeginGrain(wanted, length);

            float share = MathF.Min(2f * age / length, 1f);
            share *= share * (3f - 2f * share);
            left[i] = Read(this.left, share);
            right[i] = Read(this.right, share);
            now = Math.Clamp(now + 1f - speed, Nearest, Furthest);
            before = Math.Clamp(before + 1f - speed, Nearest, Furthest);
        }
    }

    private float Read(in DelayLine line, float share) =>
        share >= 1f ? line.Between(now) : float.Lerp(line.Between(before), line.Between(now), share);

    /// <summary>A faster grain has to begin so far back that it does not catch up with the present.</summary>
    private void BeginGrain(float speed, float length)
    {
        (before, age) = (now, 0f);
        int from = (int)(Nearest + MathF.Max(speed - 1f, 0f) * Lifetime * length);
        Gather((int)before, recent);
        Gather(from, candidates);

        int best = 0;
        float mostAlike = float.NegativeInfinity;
        for (int place = 0; place <= Search; place += Coarse)
            Compare(place);
        int middle = best;
        for (int place = Math.Max(middle - Coarse + 1, 0); place < Math.Min(middle + Coarse, Search); place++)
            Compare(place);
        now = from + best + before - MathF.Floor(before);

        void Compare(int place)
        {
            float alike = Likeness(candidates.AsSpan(place, Compared));
            if (alike > mostAlike)
                (mostAlike, best) = (alike, place);
        }
    }

    private void Gather(int delay, Span<float> sums)
    {
        for (int i = 0; i < sums.Length; i++)
            sums[i] = left[delay + i] + right[delay + i];
    }

    private float Likeness(ReadOnlySpan<float> other)
    {
        float product = 0f;
        float power = 1e-9f;
        for (int i = 0; i < Compared; i += Coarse)
        {
            product += recent[i] * other[i];
            power += other[i] * other[i];
        }

        return product / MathF.Sqrt(power);
    }
}
