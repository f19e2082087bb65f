using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the shown favourite says, and its voice.</summary>
public partial class HomeManager
{
    private readonly CharaReactionData charaReactionData = new();
    private readonly CharaReactionData voiceCharaReactionData = new();

    /// <summary>The favourite speaks with another one's voice, and says what that one says.</summary>
    private bool isValidVoiceChara;

    /// <summary>When each line was said last.</summary>
    private readonly Dictionary<string, int> turns = new();

    private int turn;
    private CharaReactionData.Reaction _prevReaction = new();
    private SoundHandler? voiceHandler;
    private Routine? voiceRoutine;

    /// <summary>What was said last.</summary>
    public CharaReactionData.Reaction prevReaction
    {
        get => _prevReaction;
        set
        {
            _prevReaction = value;
            turns[value.text] = ++turn;
        }
    }

    /// <summary>What the favourite's living model answers to touches, by costume.</summary>
    public CharaReactionData charaPortrait2dReactionData { get; } = new();

    /// <summary>The voice that is heard; 0 for none.</summary>
    public long nowVoice { get; private set; }

    /// <summary>A voice has begun that is not the home page's own.</summary>
    public event Action? onPlayVoice;

    public void LoadReaction()
    {
        if (loader == null)
            return;
        var info = favoriteInfo;
        charaReactionData.Load(loader, info.charaid, null);
        int voice = info.is_anime != 0 ? CardUtility.GetVoiceCharaIDFromCostumeID(info.costume_id) : CardUtility.GetVoiceCharaIDFromCardID(info.cardid);
        isValidVoiceChara = voice != 0 && voice != info.charaid;
        if (isValidVoiceChara)
            voiceCharaReactionData.Load(loader, voice, null);
    }

    public CharaReactionData.Reaction GetReactionRandom(int type, bool is_voice_chara) => Lines(is_voice_chara).GetRandom(type);

    public CharaReactionData.Reaction? GetReaction(int type, bool is_voice_chara, int idx) => Lines(is_voice_chara).Get(type, idx);

    public CharaReactionData.Reaction? GetReactionRandomIncludCard(int type, int card_id, bool is_voice_chara) =>
        Lines(is_voice_chara).GetRandomIncludeCard(type, card_id);

    public CharaReactionData.Reaction? GetReactionIncludCard(int type, int card_id, bool is_voice_chara, int idx) =>
        Lines(is_voice_chara).GetIncludeCard(type, card_id, idx);

    public void PlayVoice(long id, Action<SoundHandler>? cb) => PlayVoice(id, -1, cb, null);

    /// <param name="id">A packed voice.</param>
    /// <param name="motion">What the favourite does while it is heard, if above 0.</param>
    /// <param name="start_cb">Told when it begins.</param>
    /// <param name="end_cb">Told when it has been heard to its end.</param>
    public void PlayVoice(long id, int motion, Action<SoundHandler>? start_cb, Action? end_cb)
    {
        StopVoice();
        SoundManagerEx.instance.PlayVoiceChara(id, 0, handler =>
        {
            if (this == null)
                return;
            voiceHandler = handler;
            nowVoice = id;
            onPlayVoice?.Invoke();
            if (motion > 0 && navigator is { } shown)
                shown.SetAnimMotion(motion, -1);
            start_cb?.Invoke(handler);
            voiceRoutine = StartRoutine(WaitVoice(end_cb));
        });
    }

    public void StopVoice()
    {
        voiceRoutine?.Stop();
        voiceRoutine = null;
        if (voiceHandler is not { } handler)
            return;
        if (handler.IsPlaying())
        {
            if (_homeTop != null && _homeTop.navigator is { } shown)
                shown.SetAnimMotion(0, -1);
            handler.Stop();
        }

        voiceHandler = null;
        nowVoice = 0;
    }

    /// <summary>Grows with each line; 0 for one that was not said yet.</summary>
    internal int GetTurn(CharaReactionData.Reaction line) => turns.GetValueOrDefault(line.text);

    private CharaReactionData Lines(bool isOfVoice) => isOfVoice && isValidVoiceChara ? voiceCharaReactionData : charaReactionData;

    private IEnumerator WaitVoice(Action? end)
    {
        while (voiceHandler is { } handler && handler.IsPlaying())
            yield return null;
        if (navigator is { } shown)
            shown.SetAnimMotion(0, -1);
        voiceHandler = null;
        nowVoice = 0;
        voiceRoutine = null;
        end?.Invoke();
    }
}
