using System;
using System.Collections.Generic;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>What is heard of its acts.</summary>
public partial class InGameCharacterObject
{
    private const string BankEnding = "_m";

    /// <summary>By their names, until the direction ends. They are heard to their end.</summary>
    private readonly Dictionary<string, SoundHandler> voiceHandlers = new();

    /// <summary>It is to be heard above the others.</summary>
    public bool isVoicePickup { get; set; }

    /// <summary>What it was told to say last, for as long as that is heard.</summary>
    public SoundHandler? lastVoice { get; set; }

    /// <summary>The occasion of <see cref="lastVoice"/>; -1 before the first.</summary>
    public int lastVoiceCategory { get; set; } = -1;

    /// <summary>When its last voice was over.</summary>
    public float lastVoiceTime { get; private set; }

    /// <summary>Voices come from the events of its motions; those of the battle's commands belong to whoever gives them.</summary>
    public void PlayVoice(int voice_category_id, int voice_chara_flag, bool is_next) { }

    /// <summary>Nobody goes on announcing a special skill when all is over.</summary>
    public void StopResultVoice()
    {
        if (lastVoice is not { } voice || !voice.IsPlaying() || !SoundSettings.isValid)
            return;
        var ids = SoundSettings.instance.charaVoiceId;
        if (lastVoiceCategory == ids.ingameSpecial2 || lastVoiceCategory == ids.ingameCombinationSpecial2)
            voice.Stop();
    }

    private bool PlaySoundEvent(EventInfo info)
    {
        switch ((ID)info.enumValue)
        {
            case ID.PLAY_VOICE:
                return true;
            case ID.PLAY_VOICE2:
                if (InGameManager.instance.gameSpeedType != InGameManager.InGameSpeedType.UltraSpeed)
                    StartVoice(CutEnding(info), info.GetIntParamSafe(0));
                return true;
            case ID.STOP_VOICE2:
                if (voiceHandlers.TryGetValue(CutEnding(info), out var voice))
                    voice.Stop();
                return true;
            case ID.CHANGE_BGM:
                isChangeBGM = info.GetIntParamSafe(0) >= 1;
                if (isChangeBGM && SoundManagerEx.isValid)
                    SoundManagerEx.instance.ChangeBGM(info.GetIntParamSafe(0));
                return true;
            case ID.BGM_VOLUME:
                if (SoundManagerEx.isValid)
                    SoundManagerEx.instance.SetBGMVolumeFade(float.Clamp(info.GetFloatParamSafe(0), 0f, 1f) * GetMusicVolume());
                isChangeBGMVolume = true;
                return true;
            default:
                return false;
        }
    }

    private static string CutEnding(EventInfo info)
    {
        string name = info.GetStringParamSafe(0) ?? "";
        int end = name.IndexOf(BankEnding, StringComparison.Ordinal);
        return end < 0 ? name : name[..end];
    }

    /// <summary>Of several ways to say it one is drawn; they differ in the last two digits.</summary>
    private void StartVoice(string name, int variations)
    {
        if (!SoundManagerEx.isValid || SoundManagerEx.GetVoicePath(name) is null)
            return;
        if (variations >= 2)
            name = $"{name.AsSpan(0, name.Length - 2)}{Random.Shared.Next(variations) + 1:D2}";
        SoundManagerEx.instance.PlayVoice2FileName(name, handler =>
        {
            if (voiceHandlers.TryGetValue(name, out var before))
                before.Stop();
            voiceHandlers[name] = handler;
        });
    }

    private void UpdateVoice()
    {
        if (lastVoice is null || lastVoice.IsPlaying())
            return;
        lastVoice = null;
        lastVoiceTime = Engine.Time.Now;
    }
}
