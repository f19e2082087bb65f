/*
 * Fills voiceList with one category of the favourite's voices at a time, chosen through
 * UpdateVoiceList. Common and costume voices are gathered as numbers and named by a label, while
 * secret ones come from the character's own table and may be locked by the bond. Lines of
 * conversation are taken from the data that LoadReaction and the living model have loaded, so the
 * list has to be built again when the favourite changes.
 */
using System;
using System.Globalization;
using Engine;

namespace Paperlight;

/// <summary>What of the favourite's voice can be heard again.</summary>
public partial class HomeManager
{
    /// <summary>Cards from this rarity on have a line for their first meeting.</summary>
    private const Rarity SpeaksAtMeeting = Rarity.Sr;

    /// <summary>
    /// Only the CP1 step of each part is asked for, for both of a pair.
    /// </summary>
    private static readonly CharaReactionData.ReactionType[] costumeTouches =
    [
        CharaReactionData.ReactionType.PORTRAIT2D_HEAD_CP1,
        CharaReactionData.ReactionType.PORTRAIT2D_BODY_CP1,
        CharaReactionData.ReactionType.PORTRAIT2D_ARM_CP1,
        CharaReactionData.ReactionType.PORTRAIT2D_SUB_HEAD_CP1,
        CharaReactionData.ReactionType.PORTRAIT2D_SUB_BODY_CP1,
        CharaReactionData.ReactionType.PORTRAIT2D_SUB_ARM_CP1,
    ];

    /// <summary>
    /// UpdateVoiceList gets these as plain numbers, 0 to 2; with any other number the list stays
    /// empty.
    /// </summary>
    public enum VOICE_CATEGORY
    {
        COSTUME,
        SECRET,
        COMMON,
    }

    /// <summary>The numbers of the labels among the texts "myroom_voice".</summary>
    private enum VoiceLabel
    {
        /// <summary>
        /// The values are written out because they are keys of texts; another value would show
        /// another text.
        /// </summary>
        Meeting = 10,
        CardTouch = 11,
        CostumeTouch = 12,
        TitleCall = 20,
        Appointment = 21,
        SettingOut = 22,
        ComingBack = 23,
        RankUp = 24,
        LimitBreak = 25,
        Present = 26,
        CloserBond = 27,
        Touch = 28,
    }

    public Lenient.List<VoiceData> voiceList { get; } = new();

    /// <summary>Adds the voices of a conversation up to the first that is in the list already.</summary>
    public static void RegistReactionVoice(Lenient.List<long>? id_list, CharaReactionData.Reaction? reaction)
    {
        // Each number is added before the step to next_talk, so a conversation that leads back to
        // itself ends too. With 5 in the list, a talk of 7, 5, 9 adds 7 and stops: 9 is not
        // reached.
        for (; id_list is not null && reaction is not null && id_list.IndexOf(reaction.voice_id) < 0; reaction = reaction.next_talk)
            id_list.Add(reaction.voice_id);
    }

    /// <param name="category">One of <see cref="VOICE_CATEGORY"/>.</param>
    public void UpdateVoiceList(int category)
    {
        voiceList.Clear();
        if (UserCharaInfoEx.GetCharaInfo(favoriteCharaID) is not { } record)
            return;
        switch ((VOICE_CATEGORY)category)
        {
            case VOICE_CATEGORY.COMMON:
                AddCommonVoices();
                break;
            case VOICE_CATEGORY.SECRET:
                AddSecretVoices(record.charaid, record.chara_rank);
                break;
            case VOICE_CATEGORY.COSTUME:
                AddCostumeVoices();
                break;
        }
    }

    private void AddCommonVoices()
    {
        var info = favoriteInfo;
        // The common voices are found by card, so a costume is first turned into the card that
        // belongs to it.
        int card = info.is_anime != 0 ? CardUtility.GetCardIDForCostumeID(info.costume_id) : info.cardid;
        var occasions = SoundSettings.instance.charaVoiceId;
        AddVoice(VoiceLabel.TitleCall, Voice(occasions.systemTitleCall));
        // The appointment is taken from the favourite's own lines, the touch further down from
        // those of whoever lends the voice.
        AddVoices(VoiceLabel.Appointment, VoicesOf(lines.Get(false), CharaReactionData.ReactionType.APPOINTMENT_REACTION));
        AddVoices(VoiceLabel.SettingOut, Variations(occasions.systemQuestStart));
        AddVoices(VoiceLabel.ComingBack, Variations(occasions.systemQuestResult));
        AddVoice(VoiceLabel.RankUp, Voice(occasions.systemRankUp));
        AddVoice(VoiceLabel.LimitBreak, Voice(occasions.systemLimitBreak));
        var thanks = new Lenient.List<long>();
        foreach (var present in occasions.systemPresentItemIDs)
            thanks.Add(Voice(occasions.systemPresent + present.voiceIndex));
        AddVoices(VoiceLabel.Present, thanks);
        AddVoice(VoiceLabel.CloserBond, Voice(occasions.systemCpUp + 1));
        AddVoices(VoiceLabel.Touch, VoicesOf(lines.Get(true), CharaReactionData.ReactionType.CHARACTER_TAP));

        long Voice(int occasion) => SoundManagerEx.GetCharaVoiceCommonIDFromCardID(card, occasion);

        Lenient.List<long> Variations(int occasion)
        {
            var found = new Lenient.List<long>();
            // Variations are numbered from 1 after the occasion: a randomNum of 3 gives occasion +
            // 1 to occasion + 3. Without a setting the list is empty, and AddVoices then adds
            // nothing.
            for (int i = 1; i <= (CharaUtility.GetVoiceSetting(occasion)?.randomNum ?? 0); i++)
                found.Add(Voice(occasion + i));
            return found;
        }
    }

    /// <summary>Of those that wait for a closer bond only the next one is told of, at the top.</summary>
    private void AddSecretVoices(int charaid, int reached)
    {
        if (CharaReactionVoiceContainer.instance.Get(charaid) is not { } row)
            return;
        VoiceData? next = null;
        foreach (var item in row.container.items)
        {
            // Without an index name the voice is open from the start. A name that no rank opens
            // gives -1, and the voice is left out altogether.
            int needed = item.indexName.Length > 0 ? FindOpeningRank(item.indexName) : 0;
            if (needed < 0)
                continue;
            var voice = new VoiceData
            {
                param = item, name = item.name, voiceID = item.reactionVoiceid, needRank = needed,
                isLock = reached < needed
            };
            if (voice.isLock)
            {
                // Above 0 means that it would be sorted behind the one kept so far, so it needs a
                // lower rank. At rank 5, with voices waiting for 20 and 10, the one for 10 is
                // kept.
                if (next is null || CompareSecrets(voice, next.Value) > 0)
                    next = voice;
                // Leaves before the mark is written, so a locked voice is still new once it opens.
                continue;
            }

            string key = string.Create(CultureInfo.InvariantCulture, $"private_voice_new_{charaid}_{item.reactionVoiceid}");
            // Has to be set before the voice is added, as the list gets a copy of the struct. The
            // mark is written at once, so the next update no longer shows it as new.
            voice.isNew = Preferences.GetInt(key) == 0;
            if (voice.isNew)
                Preferences.Set(key, 1);
            voiceList.Add(voice);
        }

        voiceList.Sort(System.Collections.Generic.Comparer<VoiceData>.Create(CompareSecrets));
        // Keeps the order intact, as the rank it needs is above the one reached and so above that
        // of each open voice.
        if (next is { } waiting)
            voiceList.Insert(0, waiting);
    }

    private void AddCostumeVoices()
    {
        var info = favoriteInfo;
        if (info.is_anime != 0)
        {
            // The living model's data is kept by costume, so charaId is compared with the
            // costume's number. Until the right one is loaded, the list stays empty.
            if (charaPortrait2dReactionData.isLoaded && charaPortrait2dReactionData.charaId == info.costume_id)
                AddVoices(VoiceLabel.CostumeTouch, VoicesOf(charaPortrait2dReactionData, costumeTouches));
            return;
        }

        if (info.cardid <= 0)
            return;
        // A card that isn't found has no rarity, and the comparison with null is false, so it gets
        // no line for the meeting.
        if (CardContainerEx.Find(info.cardid)?.rarity >= SpeaksAtMeeting)
            AddVoice(VoiceLabel.Meeting,
                SoundManagerEx.GetCharaVoiceIDFromCardID(info.cardid, SoundSettings.instance.charaVoiceId.systemGacha));
        var touches = new Lenient.List<long>();
        foreach (var line in lines.Get(true).GetReactions((int)CharaReactionData.ReactionType.CHARACTER_CARD_TAP, info.cardid) ?? [])
            RegistReactionVoice(touches, line);
        AddVoices(VoiceLabel.CardTouch, touches);
    }

    private static Lenient.List<long> VoicesOf(CharaReactionData lines, params ReadOnlySpan<CharaReactionData.ReactionType> occasions)
    {
        // One list for all the occasions, so a voice that several of them share is listed once.
        var found = new Lenient.List<long>();
        foreach (var occasion in occasions)
        {
            foreach (var line in lines.GetReactions((int)occasion, -1) ?? [])
                RegistReactionVoice(found, line);
        }

        return found;
    }

    /// <summary>Several of one label are numbered.</summary>
    private void AddVoices(VoiceLabel label, Lenient.List<long> ids)
    {
        // Sorts the caller's own list, so that the numbers follow the voices' order. Voices 40 and
        // 30 become 30 with "1" and 40 with "2"; a single one gets no number.
        ids.Sort();
        for (int i = 0; i < ids.Count; i++)
            AddVoice(label, ids.datas[i], ids.Count > 1 ? (i + 1).ToString(CultureInfo.InvariantCulture) : "");
    }

    /// <summary>
    /// The other fields keep their defaults: no param, needRank 0, neither locked nor new.
    /// </summary>
    private void AddVoice(VoiceLabel label, long id, string number = "") =>
        voiceList.Add(new VoiceData { name = StringContainer.instance.Format("myroom_voice", (int)label, number), voiceID = id });

    /// <summary>Where the bond opens it; -1 where it never does.</summary>
    private static int FindOpeningRank(string name)
    {
        foreach (var rank in CharaRankBenefitContainer.instance.Rows())
        {
            // A rank can open up to five voices. The first row with the name wins, and its key is
            // the rank needed.
            if (name == rank.charaRankOpenRewardIndexName1 || name == rank.charaRankOpenRewardIndexName2
                || name == rank.charaRankOpenRewardIndexName3
                || name == rank.charaRankOpenRewardIndexName4 || name == rank.charaRankOpenRewardIndexName5)
                return rank.key;
        }

        return -1;
    }

    /// <summary>Those that took the longest come first.</summary>
    private static int CompareSecrets(VoiceData a, VoiceData b) =>
        a.needRank != b.needRank ? b.needRank.CompareTo(a.needRank) : b.voiceID.CompareTo(a.voiceID);

    public struct VoiceData
    {
        /// <summary>None for what everybody says.</summary>
        public CharaReactionVoiceContainer.ContainerItem.Item? param;

        public string name;
        public long voiceID;

        /// <summary>How close the player has to be.</summary>
        public int needRank;

        public bool isLock;
        public bool isNew;
    }
}
