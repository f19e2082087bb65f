using System.Threading;

namespace Engine;

/// <summary>
/// Plays one clip at a time. <see cref="Mixer.Take"/> gives one, and <see cref="Release"/> gives it back. Everything here is for the
/// thread of the game; the mixer takes it up with its next block, and smooths what would crack.
/// </summary>
public sealed partial class Voice
{
    private readonly Mixer mixer;
    private int run;
    private int begunRun;
    private int endedRun;
    private double heardFrame;
    private float loudness;

    internal Voice(Mixer mixer)
    {
        this.mixer = mixer;
    }

    /// <summary>From <see cref="Play"/> until the clip has ended or faded out; also while it pauses.</summary>
    public bool IsPlaying => run != Volatile.Read(ref endedRun);

    /// <summary>The mixer has come to its first frame.</summary>
    public bool HasBegun => run == Volatile.Read(ref begunRun);

    /// <summary>The frame of the clip that the mixer has come to.</summary>
    public double Frame => Volatile.Read(ref heardFrame);

    /// <summary>How much of the clip is heard, with all fades.</summary>
    public float Loudness => Volatile.Read(ref loudness);

    /// <summary>Starts a clip on a voice that is silent, at once or when the mixer comes to <paramref name="at"/>.</summary>
    public void Play(AudioClip clip, Bus bus, double frame = 0.0, float fadeIn = 0f, long at = 0)
    {
        Prepare(clip, bus, frame);
        Start(fadeIn, at);
    }

    /// <summary>Starts what it was prepared for.</summary>
    public void Start(float fadeIn = 0f, long at = 0) => mixer.Send(new Order(OrderKind.Play, this, Seconds: fadeIn, Frame: at));

    /// <summary>Plays another voice from the very sample at which this one comes to a frame, and fades this one out from there.</summary>
    /// <param name="next">Silent, and <see cref="Prepare"/>d. Null just ends this one there.</param>
    /// <param name="frame">Infinity takes back what was asked before.</param>
    public void Continue(Voice? next, double frame, float fadeOut = 0f, float fadeIn = 0f) =>
        mixer.Send(new Order(OrderKind.Continue, this, fadeIn, fadeOut, frame, next));

    /// <summary>Plays another prepared voice from the moment when this one begins.</summary>
    public void Join(Voice companion) => mixer.Send(new Order(OrderKind.Join, this, Next: companion));

    /// <summary>Loads a silent voice that is to follow or join another one.</summary>
    public void Prepare(AudioClip clip, Bus bus, double frame = 0.0)
    {
        run++;
        this.clip = clip;
        this.bus = bus;
        position = frame;
        Volatile.Write(ref heardFrame, frame);
        clip.Need(frame, 0, 0, mixer.Now);
    }

    public void Stop(float fadeOut = 0f) => mixer.Send(new Order(OrderKind.Stop, this, Seconds: fadeOut));

    public void Pause(float fadeOut = 0f) => mixer.Send(new Order(OrderKind.Pause, this, Seconds: fadeOut));

    public void Resume(float fadeIn = 0f) => mixer.Send(new Order(OrderKind.Resume, this, Seconds: fadeIn));

    /// <summary>Stops it and gives it back; it must not be used any more.</summary>
    public void Release(float fadeOut = 0f) => mixer.Send(new Order(OrderKind.Release, this, Seconds: fadeOut));

    public void Seek(double frame)
    {
        Volatile.Write(ref heardFrame, frame);
        mixer.Send(new Order(OrderKind.Seek, this, Frame: frame));
    }

    /// <summary>Repeats the frames from <paramref name="start"/> up to <paramref name="end"/>; 0 and 0 end the repeating.</summary>
    public void SetLoop(int start, int end) => mixer.Send(new Order(OrderKind.Loop, this, start, Frame: end));

    /// <summary>From 0 to 1.</summary>
    public void SetVolume(float volume, float seconds = 0f) => mixer.Send(new Order(OrderKind.Volume, this, volume, seconds));

    /// <summary>A second volume, for what surrounds the sound: its distance, or the volume of all of its kind.</summary>
    public void SetGain(float gain, float seconds = 0f) => mixer.Send(new Order(OrderKind.Gain, this, gain, seconds));

    /// <summary>From -1, left, to 1, right.</summary>
    public void SetPan(float pan, float seconds = 0f) => mixer.Send(new Order(OrderKind.Pan, this, pan, seconds));

    /// <summary>The speed: 2 is an octave up and half as long.</summary>
    public void SetPitch(float pitch, float seconds = 0f) => mixer.Send(new Order(OrderKind.Pitch, this, pitch, seconds));

    /// <summary>Dulls what is above this many hertz; 0 lets all through.</summary>
    public void SetLowpass(float hertz, float seconds = 0f) => mixer.Send(new Order(OrderKind.Lowpass, this, hertz, seconds));
}
