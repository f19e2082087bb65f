/*
 * Builds names and paths from ids, flags and enum values by string formatting, and loads nothing
 * itself. Where a picture is offered both as text and as an AssetPath, one form is made from the
 * other, so each pattern is written once. Small private helpers supply the parts that vary: the
 * ending for limit-broken cards, the partner letter, the element's frame, the story number of a
 * series. Event pictures go through Event, which reads GlobalSettings at each call, so the same id
 * can lead to another folder once that setting changes. Prefixes, padding widths and the order of
 * the parts must match the packed names exactly.
 */
using Quarn;

namespace Paperlight;

/// <summary>
/// The catalogue of the game's pictures: each line says how the packed asset of one kind is called. Numbers are not checked; one
/// that nobody has drawn gives a load that fails. Names without a path are those of sprites in an atlas or assets in a bundle.
/// </summary>
public static partial class LoadSupportUtility
{
    /// <summary>
    /// Frame number used when the element's value is zero or below, so that a card without an
    /// element still gets a background and a frame.
    /// </summary>
    private const int NoElementFrame = 6;

    // Characters and portraits
    public static string GetCharacterIconPath(int id) => GetCharacterIconAssetPath(id).ToString();
    /// <summary>
    /// Goes through Numbered with an empty ending: id 12 gives character_icon_ followed by
    /// 000000012. The text form above is made from this one, so a change here reaches both.
    /// </summary>
    public static AssetPath GetCharacterIconAssetPath(int id) => Numbered("xor/one/character_icon", "character_icon_", id, "");
    /// <summary>
    /// D9 and D2 pad with zeros but never cut: character 12 with the default variation gives
    /// character_bustup_000000012_00, while a longer number simply makes a longer name.
    /// </summary>
    public static string GetBustUpImageName(int chara_id, int var = 0) => $"character_bustup_{chara_id:D9}_{var:D2}";
    /// <summary>
    /// The padded id appears twice, once as the character's own folder and once inside the file
    /// name, so both must keep the same width.
    /// </summary>
    public static AssetPath GetBustUpImageAssetPath(int chara_id, int var = 0) =>
        new($"xor/dir/bustup/{chara_id:D9}/{GetBustUpImageName(chara_id, var)}");
    public static string GetFaceImageName(int chara_id, int var = 0) => $"character_face_{chara_id:D9}_{var:D2}";
    public static AssetPath GetFaceImageAssetPath(int chara_id, int var = 0) =>
        new($"xor/dir/face/{chara_id:D9}/{GetFaceImageName(chara_id, var)}");
    /// <summary>
    /// Same scheme as bust-ups and faces: a folder for the id, then the id and a two-digit
    /// variation in the name.
    /// </summary>
    public static string GetActorPropImageName(int id, int var = 0) => $"actor_prop_{id:D9}_{var:D2}";
    public static AssetPath GetActorPropImagePath(int id, int var = 0) =>
        new($"xor/dir/actor_prop/{id:D9}/{GetActorPropImageName(id, var)}");

    // Cards
    public static string GetCardIconImagePath(int id, bool is_limit_break_max = false) =>
        GetCardIconImageAssetPath(id, is_limit_break_max).ToString();
    /// <summary>
    /// The ending depends on the limit break: id 12 gives 000000012 after the prefix, and
    /// 000000012_e once the card is at its maximum.
    /// </summary>
    public static AssetPath GetCardIconImageAssetPath(int id, bool is_limit_break_max = false) =>
        Numbered("xor/one/card_icon", "card_icon_", id, Grown(is_limit_break_max));
    /// <summary>
    /// The partner letter comes before the growth ending, so card 12 with combination 1 at maximum
    /// limit break gives card_cutin_000000012_m_e. Swapping the two would name another asset.
    /// </summary>
    public static AssetPath GetCardCutinImageAssetPath(int id, bool is_limit_break_max = false, int combination_index = 0) =>
        new($"xor/one/card_cutin/card_cutin_{id:D9}{Partner(combination_index)}{Grown(is_limit_break_max)}");
    /// <summary>
    /// The index tells apart several home pictures of one card: card 12, index 1, not at maximum
    /// gives card_home_000000012_01.
    /// </summary>
    public static AssetPath GetCardHomeImageAssetPath(int id, int index_num, bool is_limit_break_max = false) =>
        new($"xor/one/card_home/card_home_{id:D9}_{index_num:D2}{Grown(is_limit_break_max)}");
    /// <summary>
    /// The full picture is home picture 1, so it has no asset name of its own.
    /// </summary>
    public static AssetPath GetCardFullAssetPath(int id, bool is_limit_break_max = false) =>
        GetCardHomeImageAssetPath(id, 1, is_limit_break_max);
    /// <summary>
    /// Uses home picture 2 and always the _e ending, whatever state the card is in: card 12 gives
    /// card_home_000000012_02_e. There is no name for an effect without that ending.
    /// </summary>
    public static AssetPath GetCardFullEffectAssetPath(int id) => GetCardHomeImageAssetPath(id, 2, true);
    public static AssetPath GetCardCircleImageAssetPath(int id, bool is_limit_break_max = false) =>
        new($"xor/one/card_circle/card_circle_{id:D9}{Grown(is_limit_break_max)}");
    /// <summary>
    /// A sprite name, not a path. Element value 3 on a thumbnail gives deck_thumbnail_bg_03; value
    /// 0 on the larger form gives deck_bg_06, because Frame replaces it.
    /// </summary>
    public static string GetCardIconBGName(bool is_thumbnail, ElementType element) => $"{Deck(is_thumbnail)}_bg_{Frame(element):D2}";
    public static string GetCardIconFrameName(bool is_thumbnail, ElementType element) => $"{Deck(is_thumbnail)}_frame_{Frame(element):D2}";
    /// <summary>
    /// The flag becomes the number: 01 for assist cards, 00 for the others. The detail sprite below
    /// follows the same numbering, so base and detail stay a pair.
    /// </summary>
    public static string GetLimitBreakIconBaseName(bool is_assist) => $"common_limitbreak_icon_base_{(is_assist ? 1 : 0):D2}";
    public static string GetLimitBreakIconDetailName(bool is_assist) => $"common_limitbreak_icon_detail_{(is_assist ? 1 : 0):D2}";
    /// <summary>
    /// Here the number tells event from non-event, not assist from battle, so this flag can't be
    /// exchanged with that of the base and the detail.
    /// </summary>
    public static string GetLimitBreakIconFrameName(bool is_event) => $"common_limitbreak_icon_frame_{(is_event ? 1 : 0):D2}";
    /// <summary>
    /// Takes the element's value as it is, without the replacement that Frame makes: value 0 gives
    /// bg_element_00, not 06.
    /// </summary>
    public static AssetPath GetElementLargeBGPath(ElementType element) => new($"xor/one/common/bg_element_{(int)element:D2}");

    // Items, skills, stamps and titles
    public static string GetItemIconPath(int id) => $"xor/one/icon_item/icon_item_{id:D9}";
    public static AssetPath GetItemIconAssetPath(int id) => new(GetItemIconPath(id));
    public static AssetPath GetSkillIconAssetPath(int id) => new($"xor/one/skill_icon/skill_icon_{id:D9}");
    public static AssetPath GetLatentAbilityIconAssetPath(int id) => new($"xor/one/potentialicon/potential_icon_{id:D9}");
    /// <summary>
    /// The only state picture key is text, inserted unchanged, so the caller must pass it exactly
    /// as the asset name ends.
    /// </summary>
    public static AssetPath GetStateAssetIconPath(string icon_name) => new($"xor/one/state_icon/state_icon_{icon_name}");
    public static string GetStampIconPath(int id) => $"xor/one/stamp/icon_stamp_{id:D9}";
    public static AssetPath GetStampAssetPath(int id) => new(GetStampIconPath(id));
    public static string GetGachaStampIconPath(int id) => $"xor/one/gacha/gacha_stamp_{id:D9}";
    public static AssetPath GetGachaStampAssetPath(int id) => new(GetGachaStampIconPath(id));
    /// <summary>
    /// Title icons are padded to four digits, not nine: id 12 gives usertitle_icon_0012.
    /// </summary>
    public static AssetPath GetUserTitleAssetPath(int id) => new($"xor/one/usertitle/usertitle_icon_{id:D4}");
    /// <summary>
    /// Chosen by rarity and not by title id, so titles of one rarity share a background.
    /// </summary>
    public static AssetPath GetUserTitleBGAssetPath(int rarity) => new($"xor/one/usertitle/usertitle_bg_{rarity:D2}");
    public static AssetPath GetUserTitleRankAssetPath(int rank) => new($"xor/one/usertitle/usertitle_rankingicon_{rank:D2}");
    public static AssetPath GetMenuDecorationIconAssetPath(int id) => new($"xor/one/menu_decoration/menu_decoration_icon_{id:D9}");
    /// <summary>
    /// Two bonus types share label 02. Types without a label give an empty string rather than null,
    /// so a caller has to test for empty before it looks up a sprite.
    /// </summary>
    public static string GetCharacterBonusIconName(EventRewardBonusType bonus_type) => bonus_type switch
    {
        EventRewardBonusType.GuildBattleScorePointPer => "common_tmb_label_cb_01",
        EventRewardBonusType.RecaptureBattleBonus or EventRewardBonusType.ArenaClassOneCardDamageBonus => "common_tmb_label_cb_02",
        _ => "",
    };

    // Stories and backgrounds
    public static AssetPath GetStoryKeyVisualAssetPath(int story_id) => new($"xor/one/story/keyvisual_image_{story_id:D9}");
    /// <summary>
    /// Expects the number of a series, not a story id. SeriesStory first turns it into a main-story
    /// id, and that id is then padded like any other key visual.
    /// </summary>
    public static AssetPath GetStorySeriesKeyVisualAssetPath(int series) => GetStoryKeyVisualAssetPath(SeriesStory(series));
    /// <summary>
    /// Bare asset name; the path below is built on it, so the two can't drift apart. It uses the
    /// same series id as the key visual.
    /// </summary>
    public static string GetStorySeriesIconAssetName(int series) => $"series_image_{SeriesStory(series):D9}";
    public static AssetPath GetStorySeriesIconAssetPath(int series) => new($"xor/one/story/{GetStorySeriesIconAssetName(series)}");
    public static AssetPath GetStoryCoverIconAssetPath(int id) => new($"xor/one/story/cover_tmb_{id:D9}");
    public static AssetPath GetStoryChapterIconAssetPath(int id) => new($"xor/one/story/list_tmb_{id:D9}");
    public static AssetPath GetCoverSubIconAssetPath(int id) => new($"xor/one/story/cover_sub_tmb_{id:D9}");
    /// <summary>
    /// Chapters of original stories borrow the event list thumbnail, so this path follows the event
    /// folder setting, unlike the chapter icon two lines up.
    /// </summary>
    public static AssetPath GetOriginalStoryChapterIconAssetPath(int id) => GetEventListTmbAssetPath(id);
    public static string GetBackGroundName(int id) => $"bg_{id:D9}";
    public static string GetBackGroundPath(int id) => $"xor/one/background/{GetBackGroundName(id)}";
    public static AssetPath GetBackGroundAssetPath(int id) => new(GetBackGroundPath(id));
    public static AssetPath GetStoryBackGroundAssetPath(int id) => GetBackGroundAssetPath(id);
    /// <summary>
    /// Has the same bg_ name as the full background and differs only in the folder, so the two must
    /// not be looked up by name alone.
    /// </summary>
    public static AssetPath GetPrivateBGIconAssetPath(int id) => new($"xor/one/bg_thumbnail/bg_{id:D9}");
    /// <summary>
    /// Lies in the folder of the ordinary backgrounds but has a prefix of its own and two digits:
    /// spot 3 gives bg_spot_03.
    /// </summary>
    public static AssetPath GetSpotBGPath(int id) => new($"xor/one/background/bg_spot_{id:D2}");
    public static AssetPath GetSpotCharacterIconPath(int id) => new($"xor/one/spot/spot_icon_{id:D9}");
    public static AssetPath GetSpotAreaIconPath(int id) => new($"xor/one/spot/spot_{id:D9}");
    /// <summary>
    /// One id can have several pages; the page is the second number, so id 12 page 2 ends in
    /// 000000012_02.
    /// </summary>
    public static AssetPath GetPanelBGAssetPath(int id, int page) => new($"xor/one/panel_bg/panel_bg_{id:D9}_{page:D2}");
    public static AssetPath GetTipsAssetPath(int id) => new($"xor/one/tips/tips_{id:D9}");
    public static string GetMotionViewerBackGround(int id) => $"motionviewer_tmb_{id:D2}";
    public static string GetMotionViewerBackGroundPath(int id) => $"xor/one/motionviewer/{GetMotionViewerBackGround(id)}";
    public static AssetPath GetMotionViewerBackGroundAssetPath(int id) => new(GetMotionViewerBackGroundPath(id));

    // Home, gacha and banners
    public static string GetBannerPath(string name) => $"xor/one/home/{name}";
    public static AssetPath GetBannerAssetPath(string name) => new(GetBannerPath(name));
    public static string GetCampaignPath(string name) => $"xor/one/home/{name}";
    public static AssetPath GetCampaignAssetPath(string name) => new(GetCampaignPath(name));
    public static AssetPath GetGachaBannerAssetPath(int id) => new($"xor/one/home/banner_gacha_{id:D9}");
    public static string GetGachaPath(int id) => $"xor/one/gacha/gacha_{id:D9}";
    public static AssetPath GetGachaAssetPath(int id) => new(GetGachaPath(id));
    public static AssetPath GetGachaBackGroundAssetPath(int id) => new($"xor/one/gacha/gachabg_{id:D9}");
    /// <summary>
    /// The index defaults to 1, so a caller that knows of just one label gets the one ending in
    /// _01. Step images count in the same way.
    /// </summary>
    public static string GetGachaLabelPath(int id, int index = 1) => $"xor/one/gacha/gacha_promotion_label_{id:D9}_{index:D2}";
    public static AssetPath GetGachaLabelAssetPath(int id, int index = 1) => new(GetGachaLabelPath(id, index));
    public static string GetGachaStepImagePath(int id, int index = 1) => $"xor/one/gacha/gacha_step_{id:D9}_{index:D2}";
    public static AssetPath GetGachaStepImageAssetPath(int id, int index = 1) => new(GetGachaStepImagePath(id, index));

    // Events
    public static AssetPath GetEventBackGroundAssetPath(int id) => new(Event("background", $"bg_{id:D9}"));
    public static AssetPath GetEventCoverTmbAssetPath(int id) => new(Event("covertmb", $"cover_tmb_{id:D9}"));
    public static AssetPath GetEventListTmbAssetPath(int id) => new(Event("listtmb", $"list_tmb_{id:D9}"));
    /// <summary>
    /// Top and exchange thumbnails share kind and id, and only the fixed ending parts them: 01
    /// here, 02 for the exchange.
    /// </summary>
    public static AssetPath GetEventTopTmbAssetPath(int id) => new(Event("toptmb", $"top_tmb_{id:D9}_01"));
    public static AssetPath GetEventExchangeTmbAssetPath(int id) => new(Event("toptmb", $"top_tmb_{id:D9}_02"));
    public static AssetPath GetEventTopRewardAssetPath(int id) => new(Event("eventreward", $"eventreward_{id:D9}"));
    public static string GetEventTopBanner(int id) => Event("banner", $"banner_{id:D9}");
    public static string GetEventBigBanner(int id) => Event("banner", $"banner_event_big_{id:D9}");
    /// <summary>
    /// The id fills just the last three digits after a fixed 000003: id 7 gives banner_000003007.
    /// From 1000 on the number grows to ten digits instead of wrapping.
    /// </summary>
    public static string GetRecaptureBattleBanner(int id) => Event("banner", $"banner_000003{id:D3}");
    public static string GetEventMissionIconName(int id) => $"mission_icon_{id:D9}";
    public static AssetPath GetEventMissionIconAssetPath(int id) => new(Event("icon", GetEventMissionIconName(id)));

    // Features
    public static AssetPath GetRecaptureBattleBGPath(int id) => new($"xor/one/recapturebattle/bg_recapture_battle_{id:D9}");
    /// <summary>
    /// Composes its number like the banner of this battle: id 7 gives bg_000003007. The plain
    /// background above pads the id alone to nine digits.
    /// </summary>
    public static AssetPath GetRecaptureBattleResultBGPath(int id) => new($"xor/one/recapturebattle/bg_000003{id:D3}");
    /// <summary>
    /// The two flags count in opposite directions: extra is 02 and normal 01, but front is 01 and
    /// back 02. An extra ship seen from the front therefore ends in 02_01.
    /// </summary>
    public static AssetPath GetRecaptureBattleAirShipPath(bool is_extra, bool is_front) =>
        new($"xor/one/recapturebattle/recapture_battle_obj_airship_{(is_extra ? 2 : 1):D2}_{(is_front ? 1 : 2):D2}");
    public static AssetPath GetRecaptureBattleInnerBase(bool is_extra) =>
        new($"xor/one/recapturebattle/recapture_battle_img_innerbase_{(is_extra ? 2 : 1):D2}");
    public static AssetPath GetRecaptureBattleLogBG(bool is_extra) =>
        new($"xor/one/recapturebattle/recapture_battle_img_log_{(is_extra ? 2 : 1):D2}");
    public static AssetPath GetOmnivoGachaBGAssetPath(int id) => new($"xor/one/omnivogacha/omnivogachabg_{id:D9}");
    public static AssetPath GetOmnivoGachaBG2AssetPath(int id) => new($"xor/one/omnivogacha/omnivogachabg2_{id:D9}");
    public static AssetPath GetOmnivoGachaBannerAssetPath(int id) => new($"xor/one/omnivogacha/banner_{id:D9}");
    public static AssetPath GetOmnivoChallengeBGAssetPath(int id) => new($"xor/one/omnivochallenge/omnivochallengebg_{id:D9}");
    public static AssetPath GetOmnivoChallengeBG2AssetPath(int id) => new($"xor/one/omnivochallenge/omnivochallengebg2_{id:D9}");
    public static AssetPath GetOmnivoChallengeBannerAssetPath(int id) => new($"xor/one/omnivochallenge/banner_{id:D9}");
    public static AssetPath GetLoginBonusCampaignBGAssetPath(int id) => new($"xor/one/loginbonuscampaign/loginbonuscampaignbg_{id:D9}");
    public static AssetPath GetLoginBonusCampaignBG2AssetPath(int id) => new($"xor/one/loginbonuscampaign/loginbonuscampaignbg2_{id:D9}");
    public static AssetPath GetLoginBonusCampaignBannerAssetPath(int id) => new($"xor/one/loginbonuscampaign/banner_{id:D9}");
    public static AssetPath GetLoginBonusRouletteBannerAssetPath(int id) => new($"xor/one/loginbonusroulette/banner_{id:D9}");
    public static AssetPath GetLoginBonusRouletteHitAssetPath(int id) =>
        new($"xor/one/loginbonusroulette/loginbonusroulette_text_hit_{id:D2}");
    public static AssetPath GetLoginBonusRouletteDialyIconAssetPath(int id) =>
        new($"xor/one/loginbonusroulette/loginbonusroulette_diary_icon_{id:D2}");
    public static AssetPath GetLoginBonusRouletteDialyFixedIconAssetPath(int id) =>
        new($"xor/one/loginbonusroulette/loginbonusroulette_diary_fixedicon_{id:D2}");
    public static AssetPath GetQuizBGAssetPath(int id) => new($"xor/one/quiz/quizbg_{id:D9}");
    public static AssetPath GetQuizBannerAssetPath(int id) => new($"xor/one/quiz/banner_{id:D9}");
    public static AssetPath GetGuildVendingmachineAssetPath(int id) => new($"xor/one/guild/guild_image_vendingmachine_{id:D2}");
    /// <summary>
    /// League battles take picture 02, the others 01; no rank takes part in the choice.
    /// </summary>
    public static AssetPath GetGuildBattleStartRankBGPath(bool is_league) =>
        new($"xor/one/guild/guild_image_innerbase_{(is_league ? 2 : 1):D2}");
    /// <summary>
    /// Keyed by the group, not by the single class. A caller that holds a class must convert it
    /// first, as the frame path does with ClassToGroup.
    /// </summary>
    public static string GetArenaLeagueClassIconImagePath(ArenaClassClassGroup group) =>
        $"xor/one/arenaleague/arenaleague_img_classicon_{(int)group:D2}";
    public static AssetPath GetArenaLeagueClassIconImageAssetPath(ArenaClassClassGroup group) =>
        new(GetArenaLeagueClassIconImagePath(group));
    public static string GetArenaLeagueClassIconMiniImagePath(ArenaClassClassGroup group) =>
        $"xor/one/arenaleague/arenaleague_img_classicon_mini_{(int)group:D2}";
    public static AssetPath GetArenaLeagueClassIconMiniImageAssetPath(ArenaClassClassGroup group) =>
        new(GetArenaLeagueClassIconMiniImagePath(group));
    /// <summary>
    /// Splits the class into group and rank through ArenaLeagueManager. The group is padded to two
    /// digits and the rank is not, so group 3 with rank 2 ends in frame_03_r2.
    /// </summary>
    public static string GetArenaLeagueClassFrameImagePath(ArenaClassClass arena_class) =>
        $"xor/one/arenaleague/arenaleague_img_frame_{(int)ArenaLeagueManager.ClassToGroup(arena_class):D2}_r{ArenaLeagueManager.ClassToRank(arena_class)}";
    public static AssetPath GetArenaLeagueClassFrameImageAssetPath(ArenaClassClass arena_class) =>
        new(GetArenaLeagueClassFrameImagePath(arena_class));
    public static AssetPath GetCharacterAwardBGAssetPath(int id) => new($"xor/one/characteraward/characterawardbg_{id:D9}");
    public static AssetPath GetCharacterAwardBG2AssetPath(int id) => new($"xor/one/characteraward/characterawardbg2_{id:D9}");
    public static AssetPath GetCharacterAwardBG3AssetPath(int id) => new($"xor/one/characteraward/characterawardbg3_{id:D9}");
    /// <summary>
    /// The list background has two digits, whereas the other award pictures have nine.
    /// </summary>
    public static AssetPath GetCharacterAwardListBGAssetPath(int id) => new($"xor/one/characteraward/characterawardlistbg_{id:D2}");
    public static AssetPath GetCharacterAwardLabelAssetPath(int id) => new($"xor/one/characteraward/characteraward_label_{id:D9}");
    /// <summary>
    /// Two numbers of two digits, faction first: value 1 with index 2 ends in 01_02.
    /// </summary>
    public static AssetPath GetFactionGrowMainVisualPath(Faction faction, int idx) =>
        new($"xor/one/factiongrow/factiongrow_mainvisual_{(int)faction:D2}_{idx:D2}");
    public static AssetPath GetRunGameBGAssetPath(int id) => new($"xor/one/rungame/bg_{id:D9}");
    /// <summary>
    /// Seven digits of character and two of version run together without a separator: character 12,
    /// version 1 gives texture_rungame_000001201. A version above 99 would lengthen the number.
    /// </summary>
    public static AssetPath GetRunGameScoreReachedAssetPath(int chara_id, int ver = 1) =>
        new($"xor/one/rungame/texture_rungame_{chara_id:D7}{ver:D2}");

    /// <summary>The picture of the folder that events use now, or one with a bundle of its own.</summary>
    private static string Event(string kind, string name) =>
        GlobalSettings.isValid && GlobalSettings.instance.isEventSpriteLoadDir
            ? $"xor/dir/event_img/{kind}/{name}" : $"xor/one/event_img/{name}";

    /// <summary>For pictures that are asked for all the time, as lists scroll: a path that was never a text.</summary>
    private static AssetPath Numbered(string category, string name, int id, string end)
    {
        // The parts are appended in place after the prefix, so their order matters: first the id,
        // padded with zeros to nine places as D9 does elsewhere, then the ending.
        var path = new AssetPath(category, name, "");
        path.bundle.AppendInt(id, 9, '0');
        path.bundle.Append(end);
        return path;
    }

    /// <summary>
    /// Ending shared by the card pictures, its underscore included, so callers add no separator and
    /// get a valid name in both cases.
    /// </summary>
    private static string Grown(bool is_limit_break_max) => is_limit_break_max ? "_e" : "";

    /// <summary>Cards of two show them together, or one of them.</summary>
    private static string Partner(int combination_index) => combination_index switch
    {
        1 => "_m",
        2 => "_s",
        _ => "",
    };

    /// <summary>
    /// Prefix shared by background and frame, which keeps both sprites of a card in the same size
    /// family.
    /// </summary>
    private static string Deck(bool is_thumbnail) => is_thumbnail ? "deck_thumbnail" : "deck";

    /// <summary>
    /// Compares with zero rather than testing for it, so negative values also end at frame 6.
    /// Positive values pass unchanged, even those for which no frame exists.
    /// </summary>
    private static int Frame(ElementType element) => element > 0 ? (int)element : NoElementFrame;

    /// <summary>The number that stands for a whole series of the main story.</summary>
    private static int SeriesStory(int series) => StoryId.CreateStoryId((int)StoryType.Main, series, 0, 1);
}
