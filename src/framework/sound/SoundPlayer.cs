using System;
using Engine;

namespace Quarn;

/// <summary>One sound. Its player serves others when it has ended, so whoever keeps it notes the <see cref="generation"/>.</summary>
public class SoundPlayer
{
    /// <summary>Long enough not to crack.</summary>
    private const float FadeTime = 0.06f;

    private float stopVolume;
    private float volume;
    private OnPlayEnd? endCallback;

    public delegate void OnPlayEnd(SoundPlayer player);

    public object source { get; internal set; } = null!;

    /// <summary>The source, when the controller plays through the engine's own ones.</summary>
    public AudioSource? audioSource => source as AudioSource;

    public SoundManagerBase.Type type { get; private set; }

    /// <summary>Only one sound at a time has an id; -1 is none.</summary>
    public int singleId { get; private set; } = -1;

    public int priority { get; private set; }

    /// <summary>It fades out.</summary>
    public bool isStop { get; private set; }

    /// <summary>Grows when the sound has ended; the player may play another one from then on.</summary>
    public int generation { get; private set; }

    private protected static ISoundController controller => SoundManagerBase.controller!;

    /// <summary>Starts the sound. False when it cannot be played; then the player has already been given back.</summary>
    public bool Initialize(
        SoundManagerBase.Type type, object clip, float volume, bool loop, int single_id, int priority, OnPlayEnd? end_callback)
    {
        if (!Prepare(clip, end_callback))
            return false;
        Begin(type, clip, volume, loop, single_id, priority);
        return true;
    }

    /// <summary>Fades out. With <paramref name="reset_single_id"/> another sound can take the id at once.</summary>
    public void Stop(bool reset_single_id = false)
    {
        isStop = true;
        stopVolume = controller.GetVolume(source) / FadeTime;
        if (reset_single_id)
            ResetSingleId();
    }

    public void UpdateVolume()
    {
        if (isStop)
            return;
        float output = volume;
        if (SoundManagerBase.isValid)
            output *= SoundManagerBase.instance.GetVolume(type) * SoundManagerBase.instance.masterVolume;
        controller.SetVolume(source, output);
    }

    public virtual void OnUpdate()
    {
        if (!controller.IsPlaying(source))
        {
            End();
            return;
        }

        if (!isStop)
            return;
        float left = controller.GetVolume(source) - stopVolume * Engine.Time.Delta;
        controller.SetVolume(source, MathF.Max(left, 0f));
        if (left <= 0f)
            End();
    }

    public virtual void End()
    {
        generation++;
        controller.Stop(source);
        endCallback?.Invoke(this);
    }

    internal void ResetSingleId()
    {
        singleId = -1;
        priority = 0;
    }

    private protected bool Prepare(object clip, OnPlayEnd? end_callback)
    {
        endCallback = end_callback;
        if (controller.Setup(source, clip))
            return true;
        end_callback?.Invoke(this);
        return false;
    }

    private protected void Begin(SoundManagerBase.Type type, object clip, float volume, bool loop, int single_id, int priority)
    {
        this.type = type;
        this.volume = volume;
        singleId = single_id;
        this.priority = priority;
        isStop = false;
        UpdateVolume();
        controller.Play(source, clip, loop);
    }
}
