/*
 * Translates between ShopType and the other shop numberings, and gives each reward type its
 * possession limit and the warning for going over it. The translations all read one table, in
 * which a row ties a ShopType to its number in each numbering. Converters from ShopType find the
 * row by Type and read a column; converters to ShopType search a column and read Type. Without a
 * matching row the answer is None. The two currency methods do not use the table, but share
 * IsPiece to treat the limit break pieces as one group.
 */
using System;

namespace Paperlight;

/// <summary>Rules of the shops: what they are called in each numbering, and how much of a currency fits into a purse.</summary>
public static class ShopUtility
{
    /// <summary>
    /// A shop without a row converts to None everywhere, as ShopType.Event does. Find takes the
    /// first match, so a Type or a nonzero number within one column must not occur in two rows.
    /// </summary>
    private static readonly Shop[] shops =
    [
        new(ShopType.Normal, SHOP_TYPE.Normal, Tutorial: SHOP_SUBTUTORIAL.Normal),
        new(ShopType.Dungeon, SHOP_TYPE.Dungeon, Tutorial: SHOP_SUBTUTORIAL.Dungeon),
        new(ShopType.Arena, SHOP_TYPE.Arena, Tutorial: SHOP_SUBTUTORIAL.Arena),
        new(ShopType.LimitBreak, SHOP_TYPE.LimitBreak, Tutorial: SHOP_SUBTUTORIAL.LimitBreak),
        new(ShopType.Quest, SHOP_TYPE.Quest, Tutorial: SHOP_SUBTUTORIAL.Quest),
        new(ShopType.Limited, SHOP_TYPE.Limited, Tutorial: SHOP_SUBTUTORIAL.Limited),
        new(ShopType.ArenaTrinity, SHOP_TYPE.ArenaTrinity, Tutorial: SHOP_SUBTUTORIAL.ArenaTrinity),
        new(ShopType.Guild, SHOP_TYPE.Guild, Tutorial: SHOP_SUBTUTORIAL.Guild),
        new(ShopType.GuildBattle, OfEvent: EVENT_SHOP_TYPE.GuildBattle, Tutorial: SHOP_SUBTUTORIAL.GuildBattle),
        new(ShopType.Republish, OfEvent: EVENT_SHOP_TYPE.Republish, Tutorial: SHOP_SUBTUTORIAL.Republish),
        new(ShopType.Recapture, OfEvent: EVENT_SHOP_TYPE.Recapture, Tutorial: SHOP_SUBTUTORIAL.Recapture),
        new(ShopType.ArenaClass, OfEvent: EVENT_SHOP_TYPE.ArenaClass, Tutorial: SHOP_SUBTUTORIAL.ArenaClass),
        new(ShopType.CardAwakenStatus, Later: SHOP_TYPE2.AwakenStatus, Tutorial: SHOP_SUBTUTORIAL.AwakenStatus),
    ];

    /// <summary>
    /// The numberings differ, so a cast will not do: LimitBreak is 7 here and 4 in ShopType. The
    /// test against 0 is needed because event shops have 0 in this column; without it None would
    /// find GuildBattle.
    /// </summary>
    public static ShopType ConvSHOPTYPE2ShopType(SHOP_TYPE type) => Find(shop => type != 0 && shop.Listed == type).Type;

    public static SHOP_TYPE ConvShopType2SHOPTYPE(ShopType type) => Find(type).Listed;

    public static SHOP_SUBTUTORIAL ConvShopType2SHOPSUBTUTORIAL(ShopType type) => Find(type).Tutorial;

    /// <summary>
    /// Here the test against 0 keeps None from finding Normal, the first row with 0 in this column.
    /// </summary>
    public static ShopType ConvEVENTSHOPTYPE2ShopType(EVENT_SHOP_TYPE type) => Find(shop => type != 0 && shop.OfEvent == type).Type;

    /// <summary>
    /// Recapture, 12 in ShopType, gives 3; a shop that is not an event's, such as Normal, gives
    /// None.
    /// </summary>
    public static EVENT_SHOP_TYPE ConvShopType2EVENTSHOPTYPE(ShopType type) => Find(type).OfEvent;

    /// <summary>
    /// Only CardAwakenStatus has a value in this column, so other shops give None.
    /// </summary>
    public static SHOP_TYPE2 ConvShopType2SHOPTYPE2(ShopType type) => Find(type).Later;

    public static ShopType ConvSHOPTYPE2ToShopType(SHOP_TYPE2 type) => Find(shop => type != 0 && shop.Later == type).Type;

    /// <summary>The most that a player may have; 0 before there is a player.</summary>
    public static long GetMaxPossessions(RewardType reward_type) => PlayerData.Store?.server_const is not { } constants
        ? 0 : reward_type switch
        {
            RewardType.Money => constants.money_max,
            RewardType.MoneyDungeon => constants.money_dungeon_max,
            RewardType.MoneyArena => constants.money_arena_max,
            RewardType.MoneyQuest => constants.money_quest_max,
            _ when IsPiece(reward_type) => constants.money_limit_break_piece_max,
            RewardType.MoneyArenaTrinity => constants.money_arena_trinity_max,
            RewardType.MoneyGuild => constants.money_guild_max,
            RewardType.MoneyGuildBattle => constants.money_guild_battle_max,
            RewardType.MoneyRepublish => constants.money_republish_max,
            RewardType.MoneyRecapture => constants.money_recapture_max,
            RewardType.MoneyStaminaTradeTicket => constants.money_stamina_trade_ticket_max,
            RewardType.MoneyArenaClass => constants.money_arena_class_max,
            _ => constants.inventory_item_max,
        };

    /// <summary>
    /// Types without an arm of their own get PutInPresentBox, for which IsTruncate is false. The
    /// guarded IsPiece arm can stand between the others because no piece type is named in them.
    /// </summary>
    public static OVER_WARNING_TYPE GetOverWarningType(RewardType reward_type) => reward_type switch
    {
        RewardType.Money => OVER_WARNING_TYPE.TruncateMC,
        RewardType.MoneyDungeon or RewardType.MoneyArena or RewardType.MoneyQuest or RewardType.MoneyArenaTrinity
            or RewardType.MoneyGuildBattle or RewardType.MoneyRepublish => OVER_WARNING_TYPE.TruncateCoin,
        _ when IsPiece(reward_type) => OVER_WARNING_TYPE.TruncateLimitBreak,
        RewardType.MoneyStaminaTradeTicket => OVER_WARNING_TYPE.TruncateTicket,
        _ => OVER_WARNING_TYPE.PutInPresentBox,
    };

    /// <summary>
    /// Decides for both the limit and the warning, so a piece type added here gets the shared piece
    /// limit and TruncateLimitBreak together.
    /// </summary>
    private static bool IsPiece(RewardType type) => type
        is RewardType.MoneyLimitBreakPieceBattle or RewardType.MoneyLimitBreakPieceAssist
        or RewardType.MoneyLimitBreakPieceBattleFestival or RewardType.MoneyLimitBreakPieceAssistFestival
        or RewardType.MoneyLimitBreakPieceBattleShopLimited or RewardType.MoneyLimitBreakPieceAssistShopLimited;

    private static Shop Find(ShopType type) => Find(shop => shop.Type == type);

    /// <summary>
    /// Shop is a struct, so a failed search gives a Shop with 0 in each field rather than null.
    /// That is why callers read a field without a check; as a class, Shop would make them throw.
    /// </summary>
    private static Shop Find(Predicate<Shop> isMeant) => Array.Find(shops, isMeant);

    /// <summary>A numbering in which a shop is missing has 0 for it.</summary>
    private readonly record struct Shop(
        ShopType Type, SHOP_TYPE Listed = 0, SHOP_TYPE2 Later = 0, EVENT_SHOP_TYPE OfEvent = 0, SHOP_SUBTUTORIAL Tutorial = 0);
}
