using System;
using System.Threading;

namespace Engine;

/// <summary>The mixer's side of a voice. Nothing here is touched by the game while the voice sounds.</summary>
public sealed partial class Voice
{
    /// <summary>In place of a clip that may be large, for a voice that has been given back.</summary>
    private static readonly AudioClip nothing = new(0, 1, Mixer.Rate);

    private AudioClip clip = nothing;
    private Bus bus = null!;
    private double position;
    private int loopStart;
    private int loopEnd;

    private Voice? next;
    private double nextAt = double.PositiveInfinity;
    private Voice? companion;
    private float nextFadeIn;
    private float fadeOutAtNext;

    private Ramp fade = new(1f);
    private Ramp volume = new(1f);
    private Ramp gain = new(1f);
    private Ramp pan = new(0f);
    private Ramp pitch = new(1f);
    private float lastLeft;
    private float lastRight;

    // What was read last, from which a jump to another place begins.
    private float endLeft;
    private float endRight;
    private bool hasJumped;

    /// <summary>What it has come to is still being written or unpacked.</summary>
    private bool isWaiting;

    private Ramp dullness = new(0f);
    private LowpassState filter;

    private Phase phase;
    private bool isReleased;
    private bool isListed;

    /// <summary>Frames that pass before it sets in.</summary>
    private int delay;

    private enum Phase
    {
        Silent,
        Playing,
        Pausing,
        Paused,
        Stopping,
    }

    internal bool IsActive => phase != Phase.Silent;

    internal void Take(in Order order)
    {
        switch (order.Kind)
        {
            case OrderKind.Play:
                // A recording sets in as it was made; one that is entered in its middle would crack.
                Begin((int)Math.Max(order.Frame - mixer.Now, 0.0),
                    position > 0.0 ? MathF.Max(order.Seconds, (float)Mixer.ShortestFade / Mixer.Rate) : order.Seconds);
                break;
            case OrderKind.Release:
                isReleased = true;
                End(order.Seconds);
                break;
            case OrderKind.Stop:
                End(order.Seconds);
                break;
            case OrderKind.Pause when phase == Phase.Playing:
                phase = Phase.Pausing;
                fade.MoveTo(0f, Smooth(order.Seconds));
                break;
            case OrderKind.Resume when phase is Phase.Pausing or Phase.Paused:
                phase = Phase.Playing;
                fade.MoveTo(1f, Smooth(order.Seconds));
                break;
            case OrderKind.Seek:
                position = order.Frame;
                hasJumped = phase != Phase.Silent;
                break;
            case OrderKind.Loop:
                (loopStart, loopEnd) = ((int)order.Value, (int)order.Frame);
                break;
            case OrderKind.Continue:
                // The game asks for a frame that is still to come, but this voice may have passed it meanwhile.
                (next, nextAt, nextFadeIn, fadeOutAtNext) = (order.Next, Math.Max(order.Frame, position), order.Value, order.Seconds);
                break;
            case OrderKind.Join:
                order.Next!.companion = companion;
                companion = order.Next;
                break;
            case OrderKind.Volume:
                volume.MoveTo(order.Value, Smooth(order.Seconds));
                break;
            case OrderKind.Gain:
                gain.MoveTo(order.Value, Smooth(order.Seconds));
                break;
            case OrderKind.Pan:
                pan.MoveTo(order.Value, Smooth(order.Seconds));
                break;
            case OrderKind.Pitch:
                pitch.MoveTo(order.Value, (int)(order.Seconds * Mixer.Rate));
                break;
            case OrderKind.Lowpass:
                dullness.MoveTo(LowpassState.KeptFor(order.Value), Smooth(order.Seconds));
                break;
        }
    }

    /// <summary>Adds the next frames of the clip to the bus.</summary>
    internal void Mix(Span<float> left, Span<float> right)
    {
        Need();
        if (phase == Phase.Paused)
            return;
        int frames = left.Length;
        isWaiting = false;
        bool goesOn = Read(left, right);
        if (hasJumped)
        {
            Samples.Join(endLeft, left);
            Samples.Join(endRight, right);
        }

        (endLeft, endRight, hasJumped) = (left[^1], right[^1], hasJumped && isWaiting);
        float dulled = dullness.Now;
        if (dulled > 0f || dullness.IsMoving)
            filter.Process(left, right, dulled, dullness.Advance(frames));

        // What nobody hears yet does not fade in.
        float level = fade.Advance(isWaiting && phase == Phase.Playing ? 0 : frames) * volume.Advance(frames) * gain.Advance(frames);
        float side = pan.Advance(frames);
        float nowLeft = level * PanLeft(side);
        float nowRight = level * PanLeft(-side);
        Samples.AddRamped(bus.left.AsSpan(0, frames), left, lastLeft, nowLeft);
        Samples.AddRamped(bus.right.AsSpan(0, frames), right, lastRight, nowRight);
        (lastLeft, lastRight) = (nowLeft, nowRight);

        Volatile.Write(ref loudness, level);
        Volatile.Write(ref heardFrame, position);
        if (!goesOn || (phase == Phase.Stopping && !fade.IsMoving))
            Silence();
        else if (phase == Phase.Pausing && !fade.IsMoving)
            phase = Phase.Paused;
    }

    /// <summary>The mixer no longer calls it. One that was given back is as new.</summary>
    internal void Leave()
    {
        isListed = false;
        if (!isReleased)
            return;
        isReleased = false;
        clip = nothing;
        (loopStart, loopEnd) = (0, 0);
        (volume, gain, pan, pitch, dullness) = (new Ramp(1f), new Ramp(1f), new Ramp(0f), new Ramp(1f), new Ramp(0f));
        mixer.TakeBack(this);
    }

    private static float PanLeft(float side) => MathF.Min(1f, MathF.Sqrt(2f) * MathF.Cos((side + 1f) * MathF.PI / 4f));

    /// <summary>A voice that sounds never jumps, or it would crack.</summary>
    private int Smooth(float seconds)
    {
        int frames = (int)(seconds * Mixer.Rate);
        return IsActive ? Math.Max(frames, Mixer.ShortestFade) : 0;
    }

    private void Begin(int delay, float fadeIn)
    {
        this.delay = delay;
        filter = default;
        fade = new Ramp(fadeIn > 0f ? 0f : 1f);
        fade.MoveTo(1f, (int)(fadeIn * Mixer.Rate));

        float level = fade.Now * volume.Now * gain.Now;
        (lastLeft, lastRight) = (level * PanLeft(pan.Now), level * PanLeft(-pan.Now));
        phase = Phase.Playing;
        Volatile.Write(ref begunRun, run);
        if (!isListed)
            isListed = mixer.Add(this);
        if (!isListed)
            Silence();
        var joined = companion;
        companion = null;
        joined?.Begin(delay, fadeIn);
    }

    private void End(float fadeOut)
    {
        if (phase is Phase.Playing or Phase.Pausing)
        {
            phase = Phase.Stopping;
            fade.MoveTo(0f, Smooth(fadeOut));
        }
        else if (phase != Phase.Stopping)
        {
            Silence();
            if (!isListed)
                Leave();
        }
    }

    private void Silence()
    {
        phase = Phase.Silent;
        (next, nextAt, companion) = (null, double.PositiveInfinity, null);
        Volatile.Write(ref loudness, 0f);
        Volatile.Write(ref endedRun, run);
    }
}
