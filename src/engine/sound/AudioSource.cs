using System;
using System.Numerics;

namespace Engine;

/// <summary>Plays a clip, from wherever its object is if it is spatial.</summary>
public sealed class AudioSource : Component
{
    /// <summary>Starts by itself whenever it is switched on.</summary>
    public bool PlayOnStart;

    private AudioClip? clip;
    private Voice? voice;
    private float volume = 1f;
    private float pitch = 1f;
    private float pan;
    private float spatialBlend;
    private bool loop;
    private float startAt;

    /// <summary>A new clip ends the one that plays.</summary>
    [Authored]
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            Stop();
            clip = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (voice is { } playing)
                playing.SetVolume(value);
        }
    }

    /// <summary>The speed, which also moves the tone.</summary>
    [Authored]
    public float Pitch
    {
        get => pitch;
        set
        {
            pitch = MathF.Max(value, 0.01f);
            if (voice is { } playing)
                playing.SetPitch(pitch);
        }
    }

    /// <summary>From -1, left, to 1, right.</summary>
    [Authored]
    public float Pan
    {
        get => pan;
        set
        {
            pan = value;
            Place();
        }
    }

    /// <summary>0 is heard the same everywhere, 1 altogether from its place.</summary>
    [Authored]
    public float SpatialBlend
    {
        get => spatialBlend;
        set
        {
            spatialBlend = value;
            Place();
        }
    }

    [Authored]
    public bool Loop
    {
        get => loop;
        set
        {
            loop = value;
            ApplyLoop();
        }
    }

    /// <summary>Up to here the sound is at its loudest.</summary>
    [Authored]
    public float MinDistance { get; set; } = 1f;

    /// <summary>From here on it is not heard.</summary>
    [Authored]
    public float MaxDistance { get; set; } = 50f;

    /// <summary>Until the clip has ended, and not while it pauses.</summary>
    public bool IsPlaying => voice is { IsPlaying: true } && !IsPaused;

    public bool IsPaused { get; private set; }

    /// <summary>The place in the clip, in seconds.</summary>
    public float Position
    {
        get => voice is { IsPlaying: true } playing && clip != null ? (float)(playing.Frame / clip.Rate) : startAt;
        set
        {
            startAt = MathF.Max(value, 0f);
            if (voice is { IsPlaying: true } playing && clip != null)
                playing.Seek(Math.Min(startAt * (double)clip.Rate, clip.Frames));
        }
    }

    /// <summary>Starts from the beginning, or from the <see cref="Position"/> set before.</summary>
    public void Play()
    {
        float from = voice is { IsPlaying: true } ? 0f : startAt;
        Stop();
        if (clip == null || !IsActiveAndEnabled)
            return;
        voice = Mixer.Current.Take();
        voice.SetVolume(volume);
        voice.SetPitch(pitch);
        ApplyLoop();
        Place();
        voice.Play(clip, Mixer.Current.Main, from * (double)clip.Rate);
    }

    public void Stop()
    {
        if (voice is { } playing)
            playing.Release();
        voice = null;
        IsPaused = false;
        startAt = 0f;
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPaused = true;
        voice!.Pause();
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        voice!.Resume();
    }

    protected internal override void OnEnabled()
    {
        if (PlayOnStart)
            Play();
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void OnLateFrame()
    {
        if (spatialBlend > 0f)
            Place();
    }

    private void ApplyLoop()
    {
        if (voice is { } playing)
            playing.SetLoop(0, loop && clip != null ? clip.Frames : 0);
    }

    private void Place()
    {
        if (voice is not { } playing)
            return;
        var heard = spatialBlend > 0f ? Listener.Current.Hear(Transform.Position, MinDistance, MaxDistance) : new Hearing(1f, 0f);
        playing.SetGain(float.Lerp(1f, heard.Gain, spatialBlend));
        playing.SetPan(Math.Clamp(float.Lerp(pan, pan + heard.Pan, spatialBlend), -1f, 1f));
    }
}
