using System;
using System.Numerics;

namespace Engine;

/// <summary>The inner loops of the mixer.</summary>
internal static class Samples
{
    /// <summary>How many frames after the present one are looked at.</summary>
    internal const int Reach = 2;

    /// <summary>
    /// Added to what fades for ever. It is far too soft to be heard, and keeps numbers from becoming so small that the processor needs
    /// many times as long for them.
    /// </summary>
    internal const float Whisper = 1e-18f;

    /// <summary>180 decibels below full level.</summary>
    private const float Inaudible = 1e-9f;

    private const float Scale = 1f / 32768f;

    /// <summary>
    /// Reads a clip at any speed. Beyond <paramref name="loopEnd"/>, if there is one, it goes on at <paramref name="loopStart"/>.
    /// </summary>
    internal static void Read(AudioClip clip, double position, double step, Span<float> left, Span<float> right, int loopEnd, int loopStart)
    {
        if (step == 1.0 && position == Math.Floor(position))
        {
            Copy(clip, (int)position, left, right);
            return;
        }

        int last = (loopEnd > 0 ? loopEnd : clip.Frames) - 1 - Reach;
        for (int i = 0; i < left.Length; i++, position += step)
        {
            int frame = (int)position;
            float part = (float)(position - frame);
            var samples = frame > 0 && frame <= last ? clip.Read(frame - 1, 4) : [];
            if (samples.Length == 4 * clip.Channels)
            {
                if (clip.Channels == 1)
                {
                    left[i] = right[i] = Scale * Between(samples[0], samples[1], samples[2], samples[3], part);
                }
                else
                {
                    left[i] = Scale * Between(samples[0], samples[2], samples[4], samples[6], part);
                    right[i] = Scale * Between(samples[1], samples[3], samples[5], samples[7], part);
                }
            }
            else
            {
                left[i] = AtEdge(clip, frame, part, 0, loopEnd, loopStart);
                right[i] = AtEdge(clip, frame, part, clip.Channels - 1, loopEnd, loopStart);
            }
        }
    }

    /// <summary>Adds samples whose loudness goes from one number to another.</summary>
    internal static void AddRamped(Span<float> to, ReadOnlySpan<float> from, float start, float end)
    {
        if (start == 0f && end == 0f)
            return;
        float step = (end - start) / to.Length;
        int i = 0;
        if (to.Length >= Vector<float>.Count)
        {
            var level = new Vector<float>(start) + Vector<float>.Indices * step;
            var further = new Vector<float>(step * Vector<float>.Count);
            for (; i <= to.Length - Vector<float>.Count; i += Vector<float>.Count)
            {
                var target = to.Slice(i, Vector<float>.Count);
                (new Vector<float>(target) + new Vector<float>(from.Slice(i, Vector<float>.Count)) * level).CopyTo(target);
                level += further;
            }
        }

        for (; i < to.Length; i++)
            to[i] += from[i] * (start + step * i);
    }

    /// <summary>Replaces a share of the samples by others. The share goes from one number to another.</summary>
    internal static void Blend(Span<float> to, ReadOnlySpan<float> other, float start, float end)
    {
        float step = (end - start) / to.Length;
        for (int i = 0; i < to.Length; i++)
            to[i] += (other[i] - to[i]) * (start + step * (i + 1));
    }

    /// <summary>Bends samples so that they go on from another one.</summary>
    internal static void Join(float last, Span<float> samples)
    {
        float gap = last - samples[0];
        for (int i = 0; i < samples.Length; i++)
            samples[i] += gap * (samples.Length - i) / samples.Length;
    }

    /// <summary>What nobody can hear becomes silence.</summary>
    internal static void Hush(Span<float> samples)
    {
        foreach (ref float sample in samples)
            sample = MathF.Abs(sample) < Inaudible ? 0f : sample;
    }

    internal static float Peak(ReadOnlySpan<float> samples)
    {
        float peak = 0f;
        foreach (float sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    /// <summary>A smooth curve through four samples, between the second and the third.</summary>
    internal static float Between(float a, float b, float c, float d, float part)
    {
        float slope = 0.5f * (c - a);
        float nextSlope = 0.5f * (d - b);
        float bend = b - c;
        return b + part * (slope + part * (-3f * bend - 2f * slope - nextSlope + part * (2f * bend + slope + nextSlope)));
    }

    private static void Copy(AudioClip clip, int frame, Span<float> left, Span<float> right)
    {
        while (left.Length > 0)
        {
            var samples = clip.Read(frame, left.Length);
            int count = samples.Length / clip.Channels;
            if (count == 0)
                break;
            Copy(samples, clip.Channels, left[..count], right[..count]);
            frame += count;
            left = left[count..];
            right = right[count..];
        }

        left.Clear();
        right.Clear();
    }

    private static void Copy(ReadOnlySpan<short> samples, int channels, Span<float> left, Span<float> right)
    {
        if (channels == 1)
        {
            for (int i = 0; i < left.Length; i++)
                left[i] = samples[i] * Scale;
            left.CopyTo(right);
            return;
        }

        right = right[..left.Length];
        for (int i = 0; i < left.Length; i++)
        {
            left[i] = samples[2 * i] * Scale;
            right[i] = samples[2 * i + 1] * Scale;
        }
    }

    private static float AtEdge(AudioClip clip, int frame, float part, int channel, int loopEnd, int loopStart) => Scale * Between(
        At(clip, frame - 1, channel, loopEnd, loopStart),
        At(clip, frame, channel, loopEnd, loopStart),
        At(clip, frame + 1, channel, loopEnd, loopStart),
        At(clip, frame + 2, channel, loopEnd, loopStart),
        part);

    private static float At(AudioClip clip, int frame, int channel, int loopEnd, int loopStart)
    {
        if (loopEnd > 0 && frame >= loopEnd)
            frame -= loopEnd - loopStart;
        return (uint)frame < (uint)clip.Frames && clip.Read(frame, 1) is { Length: > 0 } samples ? samples[channel] : 0f;
    }
}
