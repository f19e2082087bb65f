using System;
using System.Threading;

namespace Engine;

/// <summary>A sound as samples of 16 bits. It may be played while it is still being written.</summary>
public sealed class AudioClip : EngineObject
{
    private readonly UnpackedBlocks? blocks;
    private int ready;

    /// <param name="samples">Those of all channels side by side, frame after frame.</param>
    public AudioClip(short[] samples, int channels, int rate)
        : this(samples, channels, rate, samples.Length / Math.Max(1, channels))
    {
    }

    /// <summary>
    /// Silence of this many frames, to be written into <see cref="Samples"/>. Tell <see cref="Ready"/> how far it has come.
    /// </summary>
    public AudioClip(int frames, int channels, int rate)
        : this(new short[frames * channels], channels, rate, 0)
    {
    }

    /// <summary>A long recording, which is unpacked little by little as it plays.</summary>
    public AudioClip(IPackedSamples packed, int frames, int channels, int rate)
        : this(new UnpackedBlocks(packed, frames, channels), frames, channels, rate)
    {
    }

    private AudioClip(UnpackedBlocks blocks, int frames, int channels, int rate)
        : this([], channels, rate, frames)
    {
        this.blocks = blocks;
        Frames = frames;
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

    /// <summary>None when it is packed.</summary>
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

    internal override EngineObject CopyAsset() =>
        blocks is null
            ? new AudioClip(Samples, Channels, Rate, Ready) { Name = Name } : new AudioClip(blocks, Frames, Channels, Rate) { Name = Name };

    /// <summary>
    /// Tells what is played soon, while the mixer has come to <paramref name="now"/>. Ask it again with each of its rounds.
    /// </summary>
    /// <param name="frame">From here on.</param>
    /// <param name="loopEnd">Up to here, if there is a loop before which the frame lies.</param>
    /// <param name="loopStart">And then from here on.</param>
    /// <param name="now">As <see cref="Mixer.Now"/> counts.</param>
    internal void Need(double frame, int loopEnd, int loopStart, long now)
    {
        bool isLooping = loopEnd > loopStart && frame < loopEnd;
        blocks?.Need((int)Math.Min(frame, Frames), isLooping ? loopEnd : Frames, isLooping ? loopStart : -1, now);
    }

    /// <summary>Up to which frame it can be played from another one on.</summary>
    internal int FindReady(double frame) => blocks is null ? Ready : blocks.FindReady((int)Math.Min(frame, Frames));

    /// <summary>As many frames as lie side by side in memory, up to a number of them.</summary>
    internal ReadOnlySpan<short> Read(int frame, int most) =>
        blocks is null ? Samples.AsSpan(frame * Channels, most * Channels) : blocks.Read(frame, most);
}
