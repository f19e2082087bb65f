using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The game's sounds by their names and numbers. This file has the effects and what all share; music and voices have their own.
/// </summary>
public partial class SoundManagerEx : DwalSoundManager
{
    private const string BankEnding = "_m.sab";

    private readonly List<SoundPlayer> tempSoundList = new();

    /// <summary>What is being loaded now. It plays once, however often it is asked for until then.</summary>
    private readonly HashSet<string> loadingSounds = new();

    private AssetLoader? soundLoader;

    public static new SoundManagerEx instance => (SoundManagerEx)SoundManagerBase.instance;

    public void PlaySE(string name, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play2D(GetSEPath(name), Type.SE2D, cb, on_error);

    public void PlaySE(long se_id, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play2D(GetSEPath(se_id), Type.SE2D, cb, on_error);

    public void PlaySE(EngineObject? clip, Action<SoundHandler>? cb = null) => Play(clip, Type.SE2D, null, cb);

    public void PlaySE3D(string name, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play3D(GetSEPath(name), Type.SE3D, master, cb, on_error);

    public void PlaySE3D(long se_id, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play3D(GetSEPath(se_id), Type.SE3D, master, cb, on_error);

    public void Play2D(string path_name, Type type, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play(path_name, type, null, cb, on_error);

    public void Play3D(string path_name, Type type, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play(path_name, type, master, cb, on_error);

    /// <summary>
    /// Loads a sound if need be, and plays it. One that is missing is silent, and no reason to stop the player; whoever gives
    /// <paramref name="on_error"/> hears of it.
    /// </summary>
    public virtual void Play(string path_name, Type type, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null)
    {
        if (loadingSounds.Contains(path_name))
            return;
        var path = new AssetPath(path_name + BankEnding);
        if (AssetLoader.For(this, ref soundLoader).Get<TextAsset>(path) is { } loaded)
        {
            Play(loaded.GetAsset<TextAsset>(), type, master, cb);
            return;
        }

        loadingSounds.Add(path_name);
        soundLoader.Load<TextAsset>(path, AssetLoadFlag.IgnoreError, OnLoaded, OnFailed);

        void OnLoaded()
        {
            loadingSounds.Remove(path_name);
            Play(AssetLoadManager.current!.GetAsset<TextAsset>(), type, master, cb);
        }

        void OnFailed()
        {
            loadingSounds.Remove(path_name);
            on_error?.Invoke();
        }
    }

    /// <summary>Plays a clip unless it has just been started.</summary>
    public void Play(EngineObject? clip, Type type, Transform? master, Action<SoundHandler>? cb = null)
    {
        if (clip == null || isExistLatest(clip))
            return;
        var player = type is Type.SE3D or Type.Voice3D ? Play3D(type, master, clip, 1f, false, -1) : Play2D(type, clip, 1f, false, -1);
        if (player is null)
            return;
        AddLatestList(player, clip);
        cb?.Invoke(new SoundHandler(player));
    }

    public void SetSEVolume(float volume) => SetVolumes(Type.SE2D, Type.SE3D, volume);

    public void SetVoiceVolume(float volume) => SetVolumes(Type.Voice2D, Type.Voice3D, volume);

    /// <summary>Fades out all sounds of a kind.</summary>
    public void StopSound(Type type)
    {
        foreach (var player in playSound)
        {
            if (player.type == type)
                tempSoundList.Add(player);
        }

        foreach (var player in tempSoundList)
            player.Stop();
        tempSoundList.Clear();
    }

    public override void ClearCache()
    {
        if (soundLoader == null)
            return;
        soundLoader.ReleaseAllAssetLoadObjects();
        base.ClearCache();
    }

    public override void EndSound(SoundPlayer player)
    {
        if (singlePlayVoice is { } voice && voice.soundPlayer == player)
            singlePlayVoice = null;
        base.EndSound(player);
    }

    protected override void OnFrame() => bgmVolumeTween.Update();

    private static string GetSEPath(string name) => "xor/one/se/" + name;

    private static string GetSEPath(long id) => $"xor/one/se/se_{id:d13}";

    private void SetVolumes(Type flat, Type placed, float volume)
    {
        volume = System.Math.Clamp(volume, 0f, 1f);
        SetVolume(flat, volume);
        SetVolume(placed, volume);
    }
}
