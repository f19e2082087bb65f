using Quarn;

namespace Paperlight;

/// <summary>The packed ids of voices, and what has to be downloaded for a card to speak.</summary>
public partial class SoundManagerEx
{
    public static long GetCharaVoiceID(int chara_id, int costume_id, int variation_id, int voice_category_id) =>
        new CharaVoice(chara_id, costume_id, variation_id, voice_category_id).Packed;

    /// <summary>-1 for an unknown card.</summary>
    public static long GetCharaVoiceIDFromCardID(int card_id, int voice_category_id)
    {
        if (FindVoice(card_id) is not { } voice)
            return -1;
        if (CharaVoiceSettingsContainer.instance.Get(voice_category_id) is { } settings)
        {
            voice = voice with
            {
                Costume = settings.applyCostume ? voice.Costume : 0,
                Variation = settings.applyVariation ? voice.Variation : 0,
            };
        }

        return (voice with { Category = voice_category_id }).Packed;
    }

    /// <summary>The id for every costume and variation.</summary>
    public static long GetCharaVoiceCommonID(int chara_id, int voice_category_id) => GetCharaVoiceID(chara_id, 0, 0, voice_category_id);

    /// <inheritdoc cref="GetCharaVoiceIDFromCardID"/>
    public static long GetCharaVoiceCommonIDFromCardID(int card_id, int voice_category_id) =>
        FindVoice(card_id) is { } voice ? GetCharaVoiceCommonID(voice.Chara, voice_category_id) : -1;

    /// <summary>Chooses the voices of a character in play, with and without those of the costume and variation.</summary>
    public static void CheckAddFilesCard(AssetBundleFiles files, int chara_id, int costume_id, int variation_id)
    {
        Add(costume_id, variation_id);
        Add(0, variation_id);
        Add(costume_id, 0);
        Add(0, 0);

        void Add(int costume, int variation) => files.Add(
            $"xor/dir/voice_chara/{CharaVoice.BundleOf(chara_id, costume, variation)}{(int)VoiceCharaSystemID.Battle}", true, true, true);
    }

    public static void CheckAddFilesCard(AssetBundleFiles files, ICardRow? card)
    {
        if (card is not null)
            CheckAddFilesCard(files, card.charaid, card.voiceCostumeid, card.voiceVariationid);
    }

    private static CharaVoice? FindVoice(int card_id) => CardContainerEx.Find(card_id) is { } card
        ? new CharaVoice(card.GetVoiceCharaId(), card.voiceCostumeid, card.voiceVariationid, 0)
        : null;
}
