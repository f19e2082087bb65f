using System;
using System.Threading;

namespace Engine;

/// <summary>A sound as samples of 16 bits. It may be played while it is still being written.</summary>
public sealed class AudioClip : EngineObject
{
    private int ready;

    /// <param name="samples">Those of all channels side by side, frame after frame.</param>
    public AudioClip(short[] samples, int channels, int rate)
        : this(samples, channels, rate, samples.Length / Math.Max(1, channels))
    {
    }

    /// <summary>Silence of this many frames, to be written into <see cref="Samples"/>. Tell <see cref="Ready"/> how far it has come.</summary>
    public AudioClip(int frames, int channels, int rate)
        : this(new short[frames * channels], channels, rate, 0)
    {
    }

    private AudioClip(short[] samples, int channels, int rate, int ready)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(rate, 1);
        if (channels is not (1 or 2))
            throw new ArgumentOutOfRangeException(nameof(channels), channels, "A clip has one or two channels.");
        Samples = samples;
        Channels = channels;
        Rate = rate;
        Frames = samples.Length / channels;
        this.ready = ready;
    }

    public short[] Samples { get; }

    /// <summary>1, or 2 with the left one first.</summary>
    public int Channels { get; }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }

    /// <summary>A frame is one sample of each channel.</summary>
    public int Frames { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Frames / Rate;

    /// <summary>How many frames are written. Playing waits there until there are more.</summary>
    public int Ready
    {
        get => Volatile.Read(ref ready);
        set => Volatile.Write(ref ready, value);
    }

    internal override EngineObject CopyAsset() => new AudioClip(Samples, Channels, Rate, Ready) { Name = Name };
}
