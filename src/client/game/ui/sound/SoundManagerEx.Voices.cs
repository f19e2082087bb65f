using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Voices of characters, cards and stories.</summary>
public partial class SoundManagerEx
{
    private const string ProfileCardKey = "select_profile_cardid";

    /// <summary>What a name begins with that tells where its voice lies: "vc_story_" and "vc_chara_".</summary>
    private const int VoicePrefixLength = 9;

    private int voiceCharaRandomSeed;

    /// <summary>Another voice that wants to be alone ends this one.</summary>
    private SoundHandler? singlePlayVoice;

    /// <summary>What a voice belongs to: the first digit of its category.</summary>
    public enum VoiceCharaSystemID
    {
        System = 1,
        Home = 2,
        Portrait2d = 3,
        Battle = 4,
    }

    [Flags]
    public enum VoiceCharaFlag
    {
        None = 0,

        /// <summary>Exactly this number, costume and variation, whatever the settings say.</summary>
        ForcePlayID = 1,
        IgnoreCostumeID = 2,
        IgnoreVariationID = 4,

        /// <summary>Ends the last voice that was played like this.</summary>
        PlaySingleOn = 8,
    }

    /// <summary>Chooses anew among the voices that keep their choice.</summary>
    public void UpdateVoiceCharaRandom() => voiceCharaRandomSeed = Random.Shared.Next(int.MaxValue);

    public void StopVoice()
    {
        StopSound(Type.Voice2D);
        StopSound(Type.Voice3D);
    }

    public void PlayVoice(string path_name, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play2D(path_name, Type.Voice2D, cb, on_error);

    public void PlayVoice3D(string path_name, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Play3D(path_name, Type.Voice3D, master, cb, on_error);

    /// <summary>By the name alone, which tells the folder too.</summary>
    public void PlayVoice2FileName(string file_name, Action<SoundHandler>? cb = null)
    {
        if (GetVoicePath(file_name) is { } path)
            PlayVoice(path, cb);
    }

    /// <inheritdoc cref="PlayVoice2FileName"/>
    public void PlayVoice3D2FileName(string file_name, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null)
    {
        if (GetVoicePath(file_name) is { } path)
            PlayVoice3D(path, master, cb, on_error);
    }

    /// <summary>By a packed id, which is taken as it stands.</summary>
    public void PlayVoiceChara(long voice_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null, int offset_id = 0)
    {
        var id = CharaVoice.Unpack(voice_id);
        PlayVoiceChara(id.Chara, id.Costume, id.Variation, id.Category, flags | VoiceCharaFlag.ForcePlayID, cb, offset_id);
    }

    public void PlayVoiceChara(int chara_id, int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null) =>
        PlayVoiceChara(chara_id, 0, 0, voice_category_id, flags, cb);

    /// <summary>Plays what a character says on an occasion. Of several voices the settings choose one.</summary>
    public void PlayVoiceChara(
        int chara_id, int costume_id, int variation_id, int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null,
        int offset_id = 0, Action? on_error = null)
    {
        var voice = new CharaVoice(chara_id, costume_id, variation_id, voice_category_id);
        var settings = CharaUtility.GetVoiceSetting(voice.Category);
        if ((flags & VoiceCharaFlag.ForcePlayID) == 0)
            voice = Choose(voice, settings, flags, offset_id);
        bool isSingle = settings is { playSingle: true } || (flags & VoiceCharaFlag.PlaySingleOn) != 0;
        PlayVoice(voice.Path, handler => Begin(handler, isSingle, cb), on_error);
    }

    public void PlayVoiceCharaCard(int card_id, int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null)
    {
        if (CardId.IsBattle(card_id))
            PlayVoiceCharaCard(BattleCardContainer.instance.Get(card_id), voice_category_id, flags, cb);
        else
            PlayVoiceCharaCard(AssistCardContainer.instance.Get(card_id), voice_category_id, flags, cb);
    }

    public void PlayVoiceCharaCard(
        AssistCardContainer.Item? card, int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null)
    {
        if (card is null || card.voiceDisabled)
            return;
        PlayVoiceChara(card.GetVoiceCharaId(), card.voiceCostumeid, card.voiceVariationid, voice_category_id, flags, cb);
    }

    /// <summary>
    /// On a card of two characters, <paramref name="chara_index"/> says which of them speaks, or chance when it is negative. Where they
    /// have no voices in common, the character's own serves.
    /// </summary>
    public void PlayVoiceCharaCard(
        BattleCardContainer.Item? card, int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null,
        int chara_index = 0,
        int offset = 0)
    {
        if (card is null || card.voiceDisabled)
            return;
        int chara = card.GetVoiceCharaId();
        if (!card.isCombinationChara)
        {
            Speak(chara, offset, null);
            return;
        }

        int index = chara_index < 0 ? Random.Shared.Next(2) : chara_index;
        int partner = chara_index <= 0 ? card.mainVoiceCharaid : card.subVoiceCharaid;
        Speak(chara, index * 10 + offset, partner > 0 ? () => Speak(partner, offset, null) : null);

        void Speak(int speaker, int number, Action? onError) => PlayVoiceChara(
            speaker, card.voiceCostumeid, card.voiceVariationid, voice_category_id, flags, cb, number, onError);
    }

    /// <summary>The voice of the character on the player's profile.</summary>
    public void PlayVoiceCharaProfile(int voice_category_id, VoiceCharaFlag flags = 0, Action<SoundHandler>? cb = null)
    {
        if (!UserManager.isValid)
            return;
        int card = Preferences.GetInt(ProfileCardKey);
        if (UserManager.instance.userProfileCardId is var present and not 0 && present != card)
        {
            card = present;
            Preferences.Set(ProfileCardKey, card);
        }

        int chara = CardContainerEx.GetVoiceCharaId(card);
        PlayVoiceChara(chara != 0 ? chara : SoundSettings.instance.defaultProfileVoiceCharaID, voice_category_id, flags, cb);
    }

    /// <param name="script_id">The story.</param>
    /// <param name="talk_id">What is said in it.</param>
    /// <param name="voice_input">0 for no voice, 1 for that of this line, else the number of one that fits many stories.</param>
    /// <param name="cb">Told when it has started.</param>
    public void PlayVoiceStory(int script_id, int talk_id, int voice_input, Action<SoundHandler>? cb = null)
    {
        if (voice_input == 0)
            return;
        if (voice_input != 1)
        {
            PlayVoice($"xor/one/voice_story_generic/vc_story_{voice_input:D9}", cb);
            return;
        }

        string bundle = $"xor/dir/voice_story/{script_id:D9}";
        if (AssetLoadManager.instance.CheckBundleDownloaded(bundle))
            PlayVoice($"{bundle}/vc_story_{script_id:D9}_{talk_id:D3}", cb);
    }

    /// <summary>Where the voice of this name lies; null when the name tells none.</summary>
    internal static string? GetVoicePath(string file_name)
    {
        const int scriptLength = 9;
        const int storyLength = 22;
        const int bundleLength = 10;
        int end = file_name.IndexOf("_m", StringComparison.Ordinal);
        string name = end < 0 ? file_name : file_name[..end];
        if (name.Contains("vc_story", StringComparison.Ordinal))
        {
            return name.Length == storyLength
                ? $"xor/dir/voice_story/{name.AsSpan(VoicePrefixLength, scriptLength)}/{name}"
                : $"xor/one/voice_story_generic/{name}";
        }

        if (name.Contains("vc_chara", StringComparison.Ordinal))
            return name.Length >= VoicePrefixLength + bundleLength
                ? $"xor/dir/voice_chara/{name.AsSpan(VoicePrefixLength, bundleLength)}/{name}" : null;
        return name.Contains("vc_rungame", StringComparison.Ordinal) ? $"xor/one/voice_rungame/{name}" : null;
    }

    private CharaVoice Choose(CharaVoice voice, CharaVoiceSettingsContainer.Item? settings, VoiceCharaFlag flags, int offset)
    {
        int number = System.Math.Max(voice.Number, 1);
        if (voice.Number == 0 && settings is { randomNum: >= 2 })
            number = (settings.randomKeep ? voiceCharaRandomSeed : Random.Shared.Next(int.MaxValue)) % settings.randomNum + 1;
        return voice with
        {
            Category = voice.Category - voice.Number + number + offset,
            Costume = settings is { applyCostume: true } && (flags & VoiceCharaFlag.IgnoreCostumeID) == 0 ? voice.Costume : 0,
            Variation = settings is { applyVariation: true } && (flags & VoiceCharaFlag.IgnoreVariationID) == 0 ? voice.Variation : 0,
        };
    }

    private void Begin(SoundHandler handler, bool isSingle, Action<SoundHandler>? cb)
    {
        if (isSingle)
        {
            var last = singlePlayVoice;
            singlePlayVoice = handler;
            last?.Stop();
        }

        cb?.Invoke(handler);
    }
}
