using System;
using System.Collections.Generic;
using Engine;

namespace DWAL;

/// <summary>
/// Lets an author listen to banks: it runs the library by the <see cref="DwalInitializer"/> beside it for as long as that takes.
/// </summary>
public class DwalPreviewer : Component
{
    public List<TextAsset> SoundList = new();

    private readonly Dictionary<TextAsset, BankData> bankDict_ = new();
    private DwalInitializer? initializer_;
    private bool isPreviewing_;

    public bool IsPreviewing => isPreviewing_;

    public DwalInitializer? Initializer => initializer_ != null ? initializer_ : initializer_ = Get<DwalInitializer>();

    public void StartPreview()
    {
        if (Initializer is not { } initializer)
            return;
        initializer.Initialize();
        isPreviewing_ = initializer.IsActive;
    }

    public void EndPreview()
    {
        if (!isPreviewing_ || Initializer is not { } initializer)
            return;
        foreach (var bank in bankDict_.Values)
            API.dwalBankDestroy(bank.hbank, false);
        bankDict_.Clear();
        initializer.Release();
        isPreviewing_ = false;
    }

    /// <summary>Plays the first sound of a sound bank, or the first music or instrument of a music bank.</summary>
    public void Play(TextAsset asset)
    {
        if (!bankDict_.TryGetValue(asset, out var bank))
        {
            API.dwalCreateBank(out ulong handle, asset.Bytes);
            bank = new BankData(handle, new List<ulong>());
            bankDict_.Add(asset, bank);
        }

        ulong sound = Create(bank.hbank, asset.Name);
        if (sound == Define.DWAL_INVALID_HANDLE)
            return;
        API.dwalSoundPlay(sound, 0f, 0f);
        bank.soundlist.Add(sound);
    }

    public bool IsPlaying(TextAsset asset) =>
        bankDict_.TryGetValue(asset, out var bank) &&
        bank.soundlist.Exists(static sound => API.dwalSoundGetState(sound) == DWAL_SOUND_STATE.PLAYING);

    public void Stop(TextAsset asset)
    {
        if (bankDict_.Remove(asset, out var bank))
            API.dwalBankDestroy(bank.hbank, false);
    }

    private static ulong Create(ulong bank, string name)
    {
        ulong sound = Define.DWAL_INVALID_HANDLE;
        if (name.EndsWith("sab", StringComparison.Ordinal))
            API.dwalBankCreateSound(bank, out sound, 0);
        else if (name.EndsWith("mab", StringComparison.Ordinal) && API.dwalResultFailed(API.dwalBankCreateMusic(bank, out sound, 0)))
            API.dwalBankCreateInstrument(bank, out sound, 0);
        return sound;
    }

    /// <summary>A loaded bank, and the sounds begun from it.</summary>
    private readonly record struct BankData(ulong hbank, List<ulong> soundlist);
}
