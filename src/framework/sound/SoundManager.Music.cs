using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>One piece of music at a time.</summary>
public partial class SoundManager
{
    private object? bgm;
    private Routine? bgmFader;
    private float bgmAudioVolume = 1f;
    private float _bgmVolume = 1f;

    public override float bgmVolume
    {
        get => _bgmVolume;
        set
        {
            if (_bgmVolume == value)
                return;
            _bgmVolume = value;
            UpdateMusicVolume();
        }
    }

    protected bool isChangingMusic => bgmFader is { IsDone: false };

    protected bool isMusicHeard => bgm is not null && controller is { } output && output.IsPlaying(bgm);

    public override void PlayBGM(object? clip, float volume, float fadeout_time)
    {
        bgmAudioVolume = volume;
        if (controller is not { } output || bgm is null)
            return;
        if (!isChangingMusic && !output.IsPlaying(bgm))
        {
            StartMusic(output, bgm, clip);
            return;
        }

        bgmFader?.Stop();
        bgmFader = StartRoutine(_PlayBGM(output, bgm, clip, fadeout_time));
    }

    /// <summary>
    /// Fades the old piece out from where it is. The new one starts with the frame that ends it: a frame may take long while a scene is
    /// loaded.
    /// </summary>
    protected virtual IEnumerator _PlayBGM(ISoundController output, object source, object? clip, float fadeout_time)
    {
        float volume = output.GetVolume(source);
        float rate = volume / MathF.Max(fadeout_time, 1e-6f);
        while ((volume -= rate * Time.Delta) > 0f)
        {
            output.SetVolume(source, volume);
            yield return null;
        }

        output.Stop(source);
        output.Dispose(source);
        StartMusic(output, source, clip);
    }

    private void StartMusic(ISoundController output, object source, object? clip)
    {
        if (clip is null || !output.Setup(source, clip))
            return;
        output.SetVolume(source, GetMusicVolume());
        output.Play(source, clip, true);
    }

    private float GetMusicVolume() => bgmAudioVolume * _bgmVolume * _masterVolume;

    private void UpdateMusicVolume()
    {
        if (bgm is not null && !isChangingMusic)
            controller?.SetVolume(bgm, GetMusicVolume());
    }
}
