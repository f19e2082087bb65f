using cache;

namespace Paperlight;

/// <summary>
/// The numbers of cards. Every screen asks here, so that a card is worth the same everywhere. Rates are parts of 10000; each step
/// is rounded down, and the steps with fractions are in single precision, in the order in which they are written.
/// </summary>
public static partial class CardStatus
{
    /// <summary>All five nodes of a grade are taken.</summary>
    public const long MAX_NODE_FLAG = 31;

    /// <summary>What awakening gives is written in these parts.</summary>
    public const int AWAKEN_STATUS_PER = 1000;

    /// <summary>
    /// When above 0, counts as the rank of every character. Only <see cref="CardUtility"/> sets it, for as long as it works out
    /// the least and the most that a card can be.
    /// </summary>
    public static int FIX_CP_RANK;

    /// <summary>When above 0, counts as the rank of every faction.</summary>
    public static int FIX_FACTION_RANK;

    private const int RateUnit = 10000;

    public static int CardRankMin => 1;

    public static int CardStatusRankMin => 1;

    /// <summary>The rank for which a card's row gives its second HP.</summary>
    public static int CardRankHpMax => 220;

    public static int CardStatusTypeNodeRateMax => 100;

    public static int CardRankMax => PlayerData.Store?.server_const?.user_rank_max ?? 1;

    public static int CardStatusRankMax(CardManager.CharacterType type)
    {
        var constants = PlayerData.Store?.server_const;
        int? highest = type == CardManager.CharacterType.Assist ? constants?.assist_card_status_rank_max : constants?.card_status_rank_max;
        return int.Max(highest ?? 1, 1);
    }

    /// <summary>HP grow in a straight line from the first rank to <see cref="CardRankHpMax"/> and beyond.</summary>
    /// <param name="rank1hp">At rank 1.</param>
    /// <param name="rank220hp">At rank 220.</param>
    /// <param name="card_rank">The rank asked for.</param>
    /// <param name="limit_break_count">How often the card has risen.</param>
    /// <param name="awaken_idx">The step of the awakening that it drew; -1 for none.</param>
    public static long CalcHp(long rank1hp, long rank220hp, int card_rank, int limit_break_count, int awaken_idx)
    {
        long hp = rank1hp + (rank220hp - rank1hp) * (card_rank - 1) / (CardRankHpMax - 1);
        if (CardLimitBreakParamRateContainer.instance.Get(limit_break_count) is { } rates)
            hp = hp * rates.hp_rank1 / RateUnit;
        return hp + hp * GetAwakenRate(CardStatusAwakenType.Hp, awaken_idx, limit_break_count) / AWAKEN_STATUS_PER;
    }

    public static long CalcHp(CardStatusCommon status, CardGrowCommon grow) =>
        CalcHp(status.hp_rank1, status.hp_rank220, grow.rank, grow.limit_break_count, grow.awaken_status_hp_idx);

    public static long CalcHp(ICardRow? card, int card_rank, int limit_break_count, int awaken_idx) =>
        card is null ? 0 : CalcHp(card.hp_rank1, card.hp_rank220, card_rank, limit_break_count, awaken_idx);

    /// <summary>At the card's own rank, with or without what awakening gives.</summary>
    public static long CalcHp(OwnedCard card, bool is_awaken) => CalcHp(
        card.row,
        card.rank,
        card.limit_break_count,
        is_awaken ? UserCardInfoEx.GetAwakenIndex(card, CardStatusAwakenType.Hp) : NoAwakening);

    /// <summary>At a given rank. A <paramref name="limit_break_num"/> of 0 stands for the card's own.</summary>
    public static long CalcHp(OwnedCard card, int card_rank, int limit_break_num) => CalcHp(
        card.row,
        card_rank,
        limit_break_num == 0 ? card.limit_break_count : limit_break_num,
        UserCardInfoEx.GetAwakenIndex(card, CardStatusAwakenType.Hp));

    /// <summary>Of the player's card of that number.</summary>
    public static long CalcHp(CardManager.CharacterType type, long uniq_id) => CalcHp(Find(type, uniq_id), is_awaken: true);

    /// <inheritdoc cref="CalcHp(CardManager.CharacterType, long)"/>
    public static long CalcHp(CardManager.CharacterType type, long uniq_id, int card_rank) => CalcHp(Find(type, uniq_id), card_rank, 0);

    private static OwnedCard Find(CardManager.CharacterType type, long uniqId) =>
        CardManager.isValid ? CardManager.instance.GetOwned(type, uniqId) : default;
}
