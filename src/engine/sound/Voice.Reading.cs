using System;

namespace Engine;

/// <summary>How a voice walks through its clip.</summary>
public sealed partial class Voice
{
    /// <summary>
    /// Reads as many frames as fit, with silence after the last one. False when the clip has ended. The voice that follows this one is
    /// started at its very frame.
    /// </summary>
    private bool Read(Span<float> left, Span<float> right)
    {
        double step = pitch.Advance(left.Length) * clip.Rate / Mixer.Rate;
        int at = Math.Min(delay, left.Length);
        delay -= at;
        left[..at].Clear();
        right[..at].Clear();
        if (delay > 0)
            return true;
        int start = at;
        while (true)
        {
            bool isLooping = loopEnd > loopStart && position < loopEnd;
            double end = isLooping ? loopEnd : clip.Frames;
            bool isFollowed = position <= nextAt && nextAt < double.PositiveInfinity && (nextAt <= end || !isLooping);
            if (isFollowed)
                end = Math.Min(end, nextAt);
            int ready = clip.FindReady(position);
            if (ready < clip.Frames)
                ready -= Samples.Reach;
            bool isLate = end > ready;
            if (isLate)
                end = ready;

            int count = position < end ? (int)Math.Min(left.Length - at, Math.Ceiling((end - position) / step)) : 0;
            if (count > 0)
            {
                Samples.Read(clip, position, step, left.Slice(at, count), right.Slice(at, count), isLooping ? loopEnd : 0, loopStart);
                position += count * step;
                at += count;
            }

            if (position < end)
                return true;
            if (isFollowed && !isLate && HandOver(at))
                continue;
            if (isLooping && !isLate && !isFollowed)
            {
                position -= loopEnd - loopStart;
                continue;
            }

            left[at..].Clear();
            right[at..].Clear();
            isWaiting = isLate && at == start;
            return isLate;
        }
    }

    /// <summary>Has all unpacked that this voice plays soon, and those that wait for it.</summary>
    private void Need()
    {
        for (var voice = this; voice is not null; voice = voice.companion)
            voice.clip.Need(voice.position, voice.loopEnd, voice.loopStart, mixer.Now);
        for (var voice = next; voice is not null; voice = voice.companion)
            voice.clip.Need(voice.position, voice.loopEnd, voice.loopStart, mixer.Now);
    }

    /// <summary>Starts the one that follows. False when this one is cut off there; else it fades out.</summary>
    private bool HandOver(int at)
    {
        next?.Begin(at, nextFadeIn);
        (next, nextAt) = (null, double.PositiveInfinity);
        // What is left of this one is its last sound, not the beginning of another round.
        (loopStart, loopEnd) = (0, 0);
        if (fadeOutAtNext <= 0f)
            return false;
        phase = Phase.Stopping;
        fade.MoveTo(0f, (int)(fadeOutAtNext * Mixer.Rate));
        return true;
    }
}
