/*
 * Answers for a reward type which picture it has, what it is called and how much of it the player
 * holds. A lookup by type yields a RewardKind, three functions of which the caller invokes the one
 * it needs with the reward's id and param. Small factories bind a fixed picture, a setting or a
 * text number into such functions, while named methods serve the kinds that must look at id or
 * param, whose meaning differs from kind to kind. Settings, texts and balances are read at each
 * call, not when the table is built.
 */
using System;
using System.Collections.Generic;
using cache;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The kinds of rewards. A line without a last entry is of a kind that nobody counts.</summary>
internal static class RewardKinds
{
    /// <summary>
    /// Kept apart from 0, which is a real count of nothing held.
    /// </summary>
    private const long Uncounted = -1;

    /// <summary>Of anything without a picture of its own.</summary>
    private const int Parcel = 0;

    private const int Costume = 150005001;
    /// <summary>
    /// Shared by ShowStatusup, Box and BoxRepeat, so a new number changes the picture of all three.
    /// </summary>
    private const int SurpriseBox = 150006001;

    /// <summary>
    /// The answer for types without a line in the table: a parcel, an empty name and no count.
    /// </summary>
    private static readonly RewardKind other = Kind(Image(Parcel), Nameless);

    /// <summary>
    /// The amount functions get the reward type passed in, so one Purse serves many currencies. The
    /// indexer form lets a second line for the same type silently replace the first instead of
    /// throwing.
    /// </summary>
    private static readonly Dictionary<RewardType, RewardKind> kinds = new()
    {
        [RewardType.Money] = Kind(Set(static s => s.moneyIcon), Text(8), Purse),
        [RewardType.MoneyDungeon] = Kind(Set(static s => s.moneyIconDungeon), Text(9), Purse),
        [RewardType.MoneyArena] = Kind(Set(static s => s.moneyIconArena), Text(10), Purse),
        [RewardType.MoneyQuest] = Kind(Set(static s => s.moneyIconQuest), Text(13), Purse),
        [RewardType.MoneyLimitBreakPieceBattle] = Kind(Set(static s => s.moneyIconLimitBreakBattle), Text(16), Purse),
        [RewardType.MoneyLimitBreakPieceAssist] = Kind(Set(static s => s.moneyIconLimitBreakAssist), Text(17), Purse),
        [RewardType.ExpUser] = Kind(Set(static s => s.userExpIcon), Text(5)),
        [RewardType.BattleCard] = Kind(CardIcon, CardName),
        [RewardType.AssistCard] = Kind(CardIcon, CardName),
        [RewardType.Item] = Kind(ItemIcon, ItemName, Bag),
        [RewardType.PaypointFree] = Kind(CrystalIcon, CrystalName, Crystals),
        [RewardType.ExpCharaUnique] = Kind(Image(Parcel), Text(6)),
        [RewardType.CostumeAnime] = Kind(Image(Costume), CostumeName),
        [RewardType.CostumeAdventure] = Kind(Image(Costume), CostumeName),
        [RewardType.Stamina] = Kind(Image(150001001), Text(15)),
        [RewardType.UserTitle] = Kind(UserTitleIcon, UserTitleName),
        [RewardType.UserTitleWithChara] = Kind(UserTitleIcon, UserTitleName),
        [RewardType.MoneyEventPoint] = Kind(Image(Parcel), Text(11), StoryPurse),
        [RewardType.MoneyEventBossTicket] = Kind(Image(Parcel), Text(12), StoryPurse),
        [RewardType.EventCardLimitBreakParam1] = Kind(Image(Parcel), Nameless, Pieces),
        [RewardType.EventCardLimitBreakParam2] = Kind(Image(Parcel), Nameless, Pieces),
        [RewardType.ShowStatusup] = Kind(Image(SurpriseBox), Text(14)),
        [RewardType.MoneyRaidBeat] = Kind(Image(140005001), Text(18), RaidPurse),
        [RewardType.MoneyRaidRescue] = Kind(Image(140004001), Text(19), RaidPurse),
        [RewardType.RaidRescueTicket] = Kind(Image(140006001), Text(20), RescueTickets),
        [RewardType.Box] = Kind(Image(SurpriseBox), Text(14)),
        [RewardType.UserTitleRanking] = Kind(UserTitleIcon, UserTitleName),
        [RewardType.MoneyArenaTrinity] = Kind(Set(static s => s.moneyIconArenaTrinity), Text(21), Purse),
        [RewardType.MoneyGuild] = Kind(Set(static s => s.moneyIconGuild), Text(22), Purse),
        [RewardType.MoneyLimitBreakPieceBattleFestival] = Kind(Set(static s => s.moneyIconLimitBreakBattleFestival), Text(23), Purse),
        [RewardType.MoneyLimitBreakPieceAssistFestival] = Kind(Set(static s => s.moneyIconLimitBreakAssistFestival), Text(24), Purse),
        [RewardType.Stamp] = Kind(StampIcon, Text(25)),
        [RewardType.BoxRepeat] = Kind(Image(SurpriseBox), Text(14)),
        [RewardType.MoneyEventGuildBattleRaid] = Kind(Set(static s => s.moneyIconGuildBattleMedal), Text(26), GuildPurse),
        [RewardType.MoneyGuildBattle] = Kind(Set(static s => s.moneyIconGuildBattle), Text(27)),
        [RewardType.MoneyLimitBreakPieceBattleShopLimited] = Kind(Set(static s => s.moneyIconLimitBreakBattleShopLimited), Text(28), Purse),
        [RewardType.MoneyLimitBreakPieceAssistShopLimited] = Kind(Set(static s => s.moneyIconLimitBreakAssistShopLimited), Text(29), Purse),
        [RewardType.MoneyRepublish] = Kind(Set(static s => s.moneyIconRepublishes), Text(30), Purse),
        [RewardType.MoneyRaidSpawnTicket] = Kind(Image(140010001), Text(31), RaidPurse),
        [RewardType.MoneyRaidExSpawnTicket] = Kind(Image(140010002), Text(32), RaidPurse),
        [RewardType.MoneyEventShop] = Kind(Image(Parcel), static (_, param) => Utility.Text("money_eventshop", param)),
        [RewardType.MoneyRecapture] = Kind(RecaptureIcon, Text(33), ParamPurse),
        [RewardType.MoneyStaminaTradeTicket] = Kind(Set(static s => s.moneyIconStaminaTradeTicket), Text(34), Purse),
        [RewardType.StaminaSpecial] = Kind(static (_, param) => Picture(param), static (id, _) => Utility.Text("stamina_special", id)),
        [RewardType.MoneyArenaClass] = Kind(Set(static s => s.moneyIconArenaClass), Text(55), Purse),
        [RewardType.GuildTitle] = Kind(GuildTitleIcon, GuildTitleName),
        [RewardType.GuildTitleRanking] = Kind(GuildTitleIcon, GuildTitleName),
        [RewardType.ItemStatusupTicket] = Kind(ItemIcon, ItemName, Bag),
        [RewardType.MoneyVoteTicket] = Kind(Image(Parcel), Text(59), ParamPurse),
        [RewardType.LimitedDailyGachaPoint] = Kind(
            Image(Parcel), Text(61), static (_, id, _) => UserManager.instance.GetLimitedPoint(LimitedPointType.DailyGachaPoint, id)),
    };

    /// <summary>
    /// Read anew at each use. The table holds only functions that come here later, so building it
    /// does not touch the settings.
    /// </summary>
    private static GlobalSettings Settings => GlobalSettings.instance;

    /// <summary>
    /// Does not return null or throw for an unlisted type, so callers can use the result at once.
    /// </summary>
    public static RewardKind Get(RewardType type) => kinds.GetValueOrDefault(type, other);

    /// <summary>
    /// A kind given without an amount function gets one that answers -1, so Held can be called on
    /// any kind without a null check.
    /// </summary>
    private static RewardKind Kind(
        Func<int, int, string> icon, Func<int, int, string> name, Func<RewardType, int, int, long>? held = null) =>
            new(icon, name, held ?? (static (_, _, _) => Uncounted));

    // Pictures

    private static string Picture(int image) => LoadSupportUtility.GetItemIconPath(image);

    private static Func<int, int, string> Image(int image) => (_, _) => Picture(image);

    /// <summary>
    /// Takes a function rather than a number, so that the setting is read when the picture is asked
    /// for.
    /// </summary>
    private static Func<int, int, string> Set(Func<GlobalSettings, int> image) => (_, _) => Picture(image(Settings));

    /// <summary>A card may have an icon of its own besides those that it shares.</summary>
    private static string CardIcon(int id, int param)
    {
        string own = LoadSupportUtility.GetCardIconImagePath(id);
        // The card's shared imageid is used only if the bundle for its own id is missing. For a
        // card that is not found either, the path of its own icon is returned all the same,
        // although no bundle backs it.
        return !AssetLoadManager.instance.CheckBundleExist(own) && CardContainerEx.Find(id) is { } card
            ? LoadSupportUtility.GetCardIconImagePath(card.imageid)
            : own;
    }

    /// <summary>Torn pieces show the face of their card.</summary>
    private static string ItemIcon(int id, int param)
    {
        var item = ItemContainer.instance.Get(id);
        // For torn pieces param is the id of the card. Without such a card, as with param 0 when
        // no card has that id, the item's own picture is used.
        return item.IsCardLimitBreak() && CardContainerEx.Find(param) is { } card
            ? LoadSupportUtility.GetCardIconImagePath(card.imageid)
            : Picture(item?.image ?? Parcel);
    }

    /// <summary>
    /// Here the id is itself a picture number, and 0 asks for the default from the settings.
    /// </summary>
    private static string CrystalIcon(int id, int param) => Picture(id != 0 ? id : Settings.paypointFreeIcon);

    /// <summary>
    /// Here param carries the picture number, while ParamPurse uses the same param to pick the
    /// balance.
    /// </summary>
    private static string RecaptureIcon(int id, int param) => Picture(param != 0 ? param : Settings.moneyIconRecapture);

    private static string StampIcon(int id, int param) =>
        StampContainer.instance.Get(id) is { } stamp ? LoadSupportUtility.GetStampIconPath(stamp.iconid) : Picture(Parcel);

    /// <summary>
    /// The picture number is a base plus the rarity number, so a base of 100 and rarity 3 would
    /// give 103. The pictures of the rarities must therefore follow each base in the order of those
    /// numbers. Event titles count from the ranking base.
    /// </summary>
    private static string UserTitleIcon(int id, int param) => Picture(
        (EnumGenEx.IsEvent(UserTitleId.Category(id)) ? Settings.userTitleRankingIcon : Settings.userTitleIcon)
            + UserTitleId.RarityType(id));

    /// <summary>
    /// Works like the icon of a user title, but with the guild's own two bases and categories.
    /// </summary>
    private static string GuildTitleIcon(int id, int param) => Picture(
        (EnumGenEx.IsEvent(GuildTitleId.Category(id)) ? Settings.guildTitleRankingIcon : Settings.guildTitleIcon)
            + (int)GuildTitleId.RarityType(id));

    // Names

    private static Func<int, int, string> Text(int number) => (_, _) => Utility.Text("reward_type", number);

    private static string Nameless(int id, int param) => "";

    private static string CardName(int id, int param) => Or(CharaUtility.GetCharacterName(CardContainerEx.Find(id)), 2);

    private static string ItemName(int id, int param) => Or(ItemUtility.GetItemName(id, param), 1);

    /// <summary>
    /// Param 0 means crystals of both sorts together. Otherwise the id tells them apart: the
    /// paypointIcon setting gives text 56, any other id 57. Crystals splits the same way, so the
    /// two must change together or a name would stand beside the wrong amount.
    /// </summary>
    private static string CrystalName(int id, int param) =>
        Utility.Text("reward_type", param == 0 ? 7 : id == Settings.paypointIcon ? 56 : 57);

    /// <summary>
    /// Only an unknown costume falls back to the general text; one whose name is empty stays empty,
    /// unlike in CardName and ItemName.
    /// </summary>
    private static string CostumeName(int id, int param) => CostumeContainer.instance.Get(id)?.name ?? Utility.Text("reward_type", 2);

    /// <summary>
    /// An unknown title gives an empty name, and the category in the id decides which of the two
    /// text fields of a title is read.
    /// </summary>
    private static string UserTitleName(int id, int param) => UserTitleContainer.instance.Get(id) is not { } title ? ""
        : EnumGenEx.IsEvent(UserTitleId.Category(id)) ? title.event_user_title : title.title;

    private static string GuildTitleName(int id, int param) => GuildTitleContainer.instance.Get(id) is not { } title ? ""
        : EnumGenEx.IsEvent(GuildTitleId.Category(id)) ? title.event_guild_title : title.title;

    /// <summary>
    /// Expects a name that is not null; an empty one is the sign that nothing was found.
    /// </summary>
    private static string Or(string name, int number) => name.Length > 0 ? name : Utility.Text("reward_type", number);

    // Amounts

    private static long Purse(RewardType type, int id, int param) => UserManager.instance.GetMoney(type);

    /// <summary>
    /// Hands param on as it is, 0 included, whereas the purses for story, raid and guild replace it
    /// by an event that is available.
    /// </summary>
    private static long ParamPurse(RewardType type, int id, int param) => UserManager.instance.GetMoney(type, param);

    /// <summary>
    /// Rewards may come without their event; a param of 0 or less then means the story event that
    /// is available now.
    /// </summary>
    private static long StoryPurse(RewardType type, int id, int param) =>
        UserManager.instance.GetMoney(type, param > 0 ? param : EventTopCacheInfoListEx.GetAvailableStoryId());

    private static long RaidPurse(RewardType type, int id, int param) => UserManager.instance.GetMoney(type, Raid(param));

    private static long GuildPurse(RewardType type, int id, int param) =>
        UserManager.instance.GetMoney(type, param > 0 ? param : EventTopCacheInfoListEx.GetAvailableGuildId());

    /// <summary>
    /// Rescue tickets are kept as limited points, not as money, but belong to a raid in the same
    /// way as the raid currencies.
    /// </summary>
    private static long RescueTickets(RewardType type, int id, int param) =>
        UserManager.instance.GetLimitedPoint(LimitedPointType.RaidRescueTicket, Raid(param));

    private static int Raid(int param) => param > 0 ? param : EventTopCacheInfoListEx.GetAvailableRaidId();

    private static long Crystals(RewardType type, int id, int param)
    {
        var user = UserManager.instance;
        // Param 0 gives the whole balance; otherwise the id chooses between the charged and the
        // free part.
        return param == 0 ? user.paypoint : id == Settings.paypointIcon ? user.chargesPaypoint : user.freePaypoint;
    }

    /// <summary>
    /// The id is that of the card, and param is not used. Without a card the answer is -1 rather
    /// than 0, as there is nothing to count.
    /// </summary>
    private static long Pieces(RewardType type, int id, int param) => id > 0 ? ItemManager.instance.GetHaveNumLimitBreak(id) : Uncounted;

    /// <summary>Pieces count for a card only, and what grows inside a character not at all.</summary>
    private static long Bag(RewardType type, int id, int param)
    {
        var item = ItemContainer.instance.Get(id);
        // Param 0 rules out torn pieces only, since they need a card to be counted by. Pieces with
        // param 0 give -1, while an ordinary item with param 0 is still counted.
        bool isCounted = !item.IsCharaStatus() && (param != 0 || !item.IsCardLimitBreak());
        return isCounted ? ItemManager.instance.GetHaveNum(item, param) : Uncounted;
    }
}
