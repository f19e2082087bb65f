using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Background music by its number. Two loaders take turns, so that one piece can fade while the next one comes.</summary>
public partial class SoundManagerEx
{
    private const int NoMusic = -1;

    private readonly AssetLoader?[] bgmLoader = new AssetLoader?[2];
    private readonly Tween bgmVolumeTween = new(Tween.ValueType.Float);
    private int bgmIndex;
    private int currentBGMID = NoMusic;

    /// <summary>The last one that could be played; what <see cref="currentBGMID"/> goes back to when the next one cannot.</summary>
    private int playedBGMID = NoMusic;
    private int bgmRequest;
    private Routine? volumeChange;

    /// <summary>Changes the music once the present one has faded out. A number of 0 or less leaves silence.</summary>
    public virtual void ChangeBGM(int bgm_id, float volume = 1f, float fadeout_time = 1f)
    {
        if (bgm_id == currentBGMID)
            return;
        currentBGMID = bgm_id;
        if (bgmVolumeTween.isPlaying)
            SetBGMVolume(bgmVolumeTween.to.x);
        volume = System.Math.Clamp(volume, 0f, 1f);
        int request = ++bgmRequest;
        if (bgm_id <= 0)
        {
            playedBGMID = bgm_id;
            PlayBGM(null, volume, fadeout_time);
            return;
        }

        var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "bgm", $"bgm_{bgm_id:d9}{BankEnding}");
        TakeOtherLoader().Load<TextAsset>(path, AssetLoadFlag.IgnoreError, OnLoaded, OnFailed);

        // Another piece, or silence, may have been asked for since.
        void OnLoaded()
        {
            if (request != bgmRequest)
                return;
            if (AssetLoadManager.current!.GetAsset<TextAsset>() is not { } music)
            {
                OnFailed();
                return;
            }

            playedBGMID = bgm_id;
            PlayBGM(music, volume, fadeout_time);
        }

        void OnFailed()
        {
            if (request == bgmRequest)
                currentBGMID = playedBGMID;
        }
    }

    public int GetBGMID() => currentBGMID;

    /// <summary>Also while a piece is being loaded, or gives way to the next.</summary>
    public bool isPlayingBGM() => isChangingMusic || IsLoading(bgmLoader[0]) || IsLoading(bgmLoader[1]) || isMusicHeard;

    public void SetBGMVolume(float volume)
    {
        StopVolumeChange();
        bgmVolume = System.Math.Clamp(volume, 0f, 1f);
    }

    /// <summary>Moves the volume, or sets it when the piece that is coming plays.</summary>
    public void SetBGMVolumeFade(float volume, float fade_time = 1f)
    {
        StopVolumeChange();
        volume = System.Math.Clamp(volume, 0f, 1f);
        if (isMusicComing())
        {
            volumeChange = StartRoutine(SetVolumeWhenPlaying(volume));
            return;
        }

        if (fade_time > 0f)
            bgmVolumeTween.Play(
                new Float4(bgmVolume), new Float4(volume), fade_time, 0f, null, () => bgmVolume = volume,
                () => bgmVolume = bgmVolumeTween.value.x);
        else
            bgmVolume = volume;
    }

    private static bool IsLoading(AssetLoader? loader) => loader != null && loader.isLoading;

    private bool isMusicComing() => isChangingMusic || IsLoading(bgmLoader[bgmIndex]);

    private void StopVolumeChange()
    {
        bgmVolumeTween.Stop();
        volumeChange?.Stop();
        volumeChange = null;
    }

    private IEnumerator SetVolumeWhenPlaying(float volume)
    {
        while (isMusicComing())
            yield return null;
        bgmVolume = volume;
    }

    private AssetLoader TakeOtherLoader()
    {
        bgmIndex = 1 - bgmIndex;
        var loader = AssetLoader.For(this, ref bgmLoader[bgmIndex]);
        loader.ReleaseAllAssetLoadObjects();
        return loader;
    }
}
