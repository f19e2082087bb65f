using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the shown favourite says, and the voice with which they say it.</summary>
public partial class HomeManager
{
    private readonly Lines lines = new();
    private readonly HomeVoice homeVoice;

    /// <summary>What was said last.</summary>
    public CharaReactionData.Reaction prevReaction
    {
        get => lines.Last;
        set => lines.Last = value;
    }

    /// <summary>What the favourite's living model answers to touches, by costume.</summary>
    public CharaReactionData charaPortrait2dReactionData { get; } = new();

    /// <summary>The voice that is heard; 0 for none.</summary>
    public long nowVoice => homeVoice.Id;

    /// <summary>A voice has begun that is not the home page's own.</summary>
    public event Action? onPlayVoice;

    public void LoadReaction()
    {
        if (loader.Alive is { } own)
            lines.Load(own, favoriteInfo);
    }

    public CharaReactionData.Reaction GetReactionRandom(int type, bool is_voice_chara) => lines.Get(is_voice_chara).GetRandom(type);

    public CharaReactionData.Reaction? GetReaction(int type, bool is_voice_chara, int idx) => lines.Get(is_voice_chara).Get(type, idx);

    public CharaReactionData.Reaction? GetReactionRandomIncludCard(int type, int card_id, bool is_voice_chara) =>
        lines.Get(is_voice_chara).GetRandomIncludeCard(type, card_id);

    public CharaReactionData.Reaction? GetReactionIncludCard(int type, int card_id, bool is_voice_chara, int idx) =>
        lines.Get(is_voice_chara).GetIncludeCard(type, card_id, idx);

    public void PlayVoice(long id, Action<SoundHandler>? cb) => PlayVoice(id, -1, cb, null);

    /// <param name="id">A packed voice.</param>
    /// <param name="motion">What the favourite does while it is heard, if above 0.</param>
    /// <param name="start_cb">Told when it begins.</param>
    /// <param name="end_cb">Told when it has been heard to its end.</param>
    public void PlayVoice(long id, int motion, Action<SoundHandler>? start_cb, Action? end_cb)
    {
        StopVoice();
        homeVoice.Play(id, Begin, End);

        void Begin(SoundHandler handler)
        {
            onPlayVoice?.Invoke();
            if (motion > 0 && navigator is { } shown)
                shown.SetAnimMotion(motion, -1);
            start_cb?.Invoke(handler);
        }

        void End()
        {
            if (navigator is { } shown)
                shown.SetAnimMotion(0, -1);
            end_cb?.Invoke();
        }
    }

    public void StopVoice()
    {
        if (homeVoice.Stop() && _homeTop != null && _homeTop.navigator is { } shown)
            shown.SetAnimMotion(0, -1);
    }

    /// <inheritdoc cref="Lines.GetTurn"/>
    internal int GetTurn(CharaReactionData.Reaction line) => lines.GetTurn(line);
}
