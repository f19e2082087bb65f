global using UserAssistCardInfoEx = Paperlight.UserCardInfoEx;
global using UserBattleCardInfoEx = Paperlight.UserCardInfoEx;

using cache;
using proto;
using static Paperlight.CardStatus;

namespace Paperlight;

/// <summary>
/// The numbers of one of the player's cards, of both kinds, as it is or as it would be. A limit-break count <c>lb</c> of 0 or below
/// stands for the card's own.
/// </summary>
public static partial class UserCardInfoEx
{
    public static int Str(OwnedCard card, int lb) => Calc(card, StatusupParam.Str, lb, GetAwakenIndex(card, CardStatusAwakenType.StrInte));

    public static int Inte(OwnedCard card, int lb) =>
        Calc(card, StatusupParam.Inte, lb, GetAwakenIndex(card, CardStatusAwakenType.StrInte));

    public static int Vit(OwnedCard card, int lb) => Calc(card, StatusupParam.Vit, lb, GetAwakenIndex(card, CardStatusAwakenType.Vit));

    public static int Mind(OwnedCard card, int lb) => Calc(card, StatusupParam.Mind, lb, GetAwakenIndex(card, CardStatusAwakenType.Mind));

    public static int Dex(OwnedCard card, int lb) => Calc(card, StatusupParam.Dex, lb, NoAwakening);

    /// <summary>Without what awakening gives, like all that begin with "Base".</summary>
    public static int BaseStr(OwnedCard card, int lb) => Calc(card, StatusupParam.Str, lb, NoAwakening);

    /// <inheritdoc cref="BaseStr"/>
    public static int BaseInte(OwnedCard card, int lb) => Calc(card, StatusupParam.Inte, lb, NoAwakening);

    /// <inheritdoc cref="BaseStr"/>
    public static int BaseVit(OwnedCard card, int lb) => Calc(card, StatusupParam.Vit, lb, NoAwakening);

    /// <inheritdoc cref="BaseStr"/>
    public static int BaseMind(OwnedCard card, int lb) => Calc(card, StatusupParam.Mind, lb, NoAwakening);

    /// <summary>At another grade, without any of its nodes, like all that end with "2".</summary>
    public static int Str2(OwnedCard card, int status_rank, int lb) => GetStats(card, status_rank, 0, lb, isAwaken: true).str;

    /// <inheritdoc cref="Str2"/>
    public static int Inte2(OwnedCard card, int status_rank, int lb) => GetStats(card, status_rank, 0, lb, isAwaken: true).inte;

    /// <inheritdoc cref="Str2"/>
    public static int Vit2(OwnedCard card, int status_rank, int lb) => GetStats(card, status_rank, 0, lb, isAwaken: true).vit;

    /// <inheritdoc cref="Str2"/>
    public static int Mind2(OwnedCard card, int status_rank, int lb) => GetStats(card, status_rank, 0, lb, isAwaken: true).mind;

    /// <inheritdoc cref="Str2"/>
    public static int Dex2(OwnedCard card, int status_rank, int lb) => GetStats(card, status_rank, 0, lb, isAwaken: true).dex;

    public static long RankHP(OwnedCard card, int rank, int lb) =>
        CalcHp(card.row, rank, OwnIfNone(card, lb), GetAwakenIndex(card, CardStatusAwakenType.Hp));

    public static long RankHP(OwnedCard card) => RankHP(card, card.rank, 0);

    public static long BaseRankHP(OwnedCard card) => CalcHp(card.row, card.rank, card.limit_break_count, NoAwakening);

    /// <summary>How strong the card is. Potential skills count by <paramref name="lb"/> as it is given: 0 for none of them.</summary>
    public static int Total(OwnedCard card, int rank, int lb) =>
        GetPower(card, RankHP(card, rank, lb), GetOwnStats(card, lb, isAwaken: true), lb);

    public static int Total(OwnedCard card) => Total(card, card.rank, card.limit_break_count);

    /// <inheritdoc cref="Str2"/>
    public static int Total2(OwnedCard card, int rank, int status_rank, int lb) => GetPower(
        card,
        RankHP(card, rank, lb),
        GetStats(card, status_rank, 0, lb, isAwaken: true),
        lb);

    /// <param name="card">The card.</param>
    /// <param name="rank">Makes no difference: the card's own counts.</param>
    /// <param name="lb">The limit-break count.</param>
    public static int BaseTotal(OwnedCard card, int rank, int lb) =>
        GetPower(card, BaseRankHP(card), GetOwnStats(card, lb, isAwaken: false), lb);

    public static int BaseTotal(OwnedCard card) => BaseTotal(card, 0, card.limit_break_count);

    /// <summary>How strong the card would be with other skill ranks.</summary>
    public static int TotalDiffSkillRank(OwnedCard card, int[] skill_ranks) =>
        GetPower(card, RankHP(card), GetOwnStats(card, 0, isAwaken: true), card.limit_break_count, skill_ranks);

    /// <inheritdoc cref="TotalDiffSkillRank"/>
    public static int TotalDiffPotentialSkillRank(OwnedCard card, int[] potential_skill_ranks) =>
        GetPower(card, RankHP(card), GetOwnStats(card, 0, isAwaken: true), card.limit_break_count, null, potential_skill_ranks);

    /// <summary>The ranks of the card's five skills.</summary>
    public static int[] GetSkillRanks(OwnedCard card) => card.GetSkillRanks();

    /// <summary>The ranks of the card's three potential skills.</summary>
    public static int[] GetPotentialSkillRanks(OwnedCard card) => card.GetPotentialSkillRanks();

    /// <summary>What the rank of the card's character adds to a stat.</summary>
    public static int GetCpBonus(OwnedCard card, StatusupParam param)
    {
        if (!card.exists || (FIX_CP_RANK <= 0 && card.row is null))
            return 0;
        return CardManager.instance.CpRewardStatusUp(CardManager.GetCharaRank(card.row?.charaid ?? 0), param);
    }

    /// <summary>What the rank of its character's faction adds to a stat.</summary>
    public static int GetFactionBonus(OwnedCard card, StatusupParam param) =>
        card.row is { } row && CharaContainer.instance.Get(row.charaid) is { } chara
            ? CardManager.instance.GetFactionGrowStatusUp(chara.faction, param)
            : 0;

    /// <summary>The card is one that can awaken, and has risen far enough.</summary>
    public static bool IsAwaken(OwnedCard card) => card.exists
        && card.limit_break_count >= OutGameSettings.instance.cardSettings.awakenOpenLimitBreakCount
        && CardAwakenStatusOpenContainer.instance.Find(card.cardid);

    /// <summary>The step that the card drew for this kind of stat; -1 when it is not awakened.</summary>
    public static int GetAwakenIndex(OwnedCard card, CardStatusAwakenType type) => IsAwaken(card) ? card.GetAwakenPick(type) : NoAwakening;

    /// <summary>A copy that can be changed; an empty card for none.</summary>
    public static UserBattleCardInfo Clone(UserBattleCardInfo? card) =>
        card is null ? new() : Json.Read<UserBattleCardInfo>(Json.Write(card));

    /// <inheritdoc cref="Clone(UserBattleCardInfo)"/>
    public static UserAssistCardInfo Clone(UserAssistCardInfo? card) =>
        card is null ? new() : Json.Read<UserAssistCardInfo>(Json.Write(card));

    public static CardGrowCommon CreateCacheCardGrowCommon(OwnedCard card)
    {
        int[] skills = card.GetSkillRanks();
        int[] potential = card.GetPotentialSkillRanks();
        return new CardGrowCommon
        {
            rank = card.rank,
            exp = card.exp,
            limit_break_count = card.limit_break_count,
            status_rank = card.status_rank,
            statusup_node_flag = card.statusup_node_flag,
            skill_rank1 = skills[0],
            skill_rank2 = skills[1],
            skill_rank3 = skills[2],
            skill_rank4 = skills[3],
            skill_rank5 = skills[4],
            potential_skill_rank1 = potential[0],
            potential_skill_rank2 = potential[1],
            potential_skill_rank3 = potential[2],
            awaken_status_str_int_idx = card.GetAwakenPick(CardStatusAwakenType.StrInte),
            awaken_status_vit_idx = card.GetAwakenPick(CardStatusAwakenType.Vit),
            awaken_status_mind_idx = card.GetAwakenPick(CardStatusAwakenType.Mind),
            awaken_status_hp_idx = card.GetAwakenPick(CardStatusAwakenType.Hp),
        };
    }

    /// <summary>The five stats at the card's own grade.</summary>
    internal static CardData.Status GetOwnStats(OwnedCard card, int lb, bool isAwaken) =>
        GetStats(card, card.status_rank, card.statusup_node_flag, lb, isAwaken);

    private static CardData.Status GetStats(OwnedCard card, int grade, long nodeFlag, int lb, bool isAwaken)
    {
        if (CardGrowth.Find(card.row, grade, nodeFlag, OwnIfNone(card, lb)) is not { } growth)
            return default;
        return !isAwaken || !IsAwaken(card) ? growth.CalcAll() : growth.CalcAll(
            card.GetAwakenPick(CardStatusAwakenType.StrInte),
            card.GetAwakenPick(CardStatusAwakenType.Vit),
            card.GetAwakenPick(CardStatusAwakenType.Mind));
    }

    private static int Calc(OwnedCard card, StatusupParam param, int lb, int awakenIndex) =>
        CalcParam(card, param, OwnIfNone(card, lb), awakenIndex);

    private static int OwnIfNone(OwnedCard card, int lb) => lb <= 0 ? card.limit_break_count : lb;

    /// <summary>By the card's own skill ranks unless others are given.</summary>
    private static int GetPower(
        OwnedCard card, long hp, CardData.Status stats, int lb, int[]? skillRanks = null, int[]? potentialSkillRanks = null)
    {
        if (card.row is not { } row)
            return 0;
        stats.hp = hp;
        skillRanks ??= card.GetSkillRanks();
        potentialSkillRanks ??= card.GetPotentialSkillRanks();
        SetPower(ref stats, CardUtility.GetSkillTypes(row), skillRanks, potentialSkillRanks, lb);
        return stats.power;
    }
}
