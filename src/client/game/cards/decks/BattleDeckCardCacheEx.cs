/*
 * Works out the power of a cached pair from the stats stored with it, not from the player's own
 * cards. Total compares the elements of the two cards, then adds the battle half and the assist
 * half; each half passes its stats, skill kinds and growth to the private Total, which raises the
 * stats if the pair matches and leaves the rest to CardStatus.
 */
using cache;
using static Paperlight.CardStatus;

namespace Paperlight;

/// <summary>
/// How strong a pair of cards is that belongs to somebody else, or to the past. Cards of one element are stronger together, but not in a
/// history, whose numbers have that in them.
/// </summary>
public static class BattleDeckCardCacheEx
{
    public static int TotalBattleCard(BattleDeckCardCache card_cache, bool is_match, bool is_history, bool is_ex_match)
    {
        var card = card_cache.battle_card;
        // Id 0 is an empty place and gives 0 before its status or growth is read. With is_match
        // and is_history both true, no bonus is added.
        return card.battle_cardid == 0 ? 0 : Total(
            card_cache.battle_card_status, card.card_grow, CardUtility.GetBattleSkillTypes(card.battle_cardid), is_match && !is_history,
            is_ex_match);
    }

    public static int TotalAssistCard(BattleDeckCardCache card_cache, bool is_match, bool is_history, bool is_ex_match)
    {
        var card = card_cache.assist_card;
        return card.assist_cardid == 0 ? 0 : Total(
            card_cache.assist_card_status, card.card_grow, CardUtility.GetAssistSkillTypes(card.assist_cardid), is_match && !is_history,
            is_ex_match);
    }

    public static int Total(BattleDeckCardCache card_cache, bool is_history)
    {
        bool isMatch = false;
        bool isExMatch = false;
        // If either card has no row, both flags stay false and the halves are added without a
        // bonus.
        if (BattleCardContainer.instance.Get(card_cache.battle_card.battle_cardid) is { } battle
            && AssistCardContainer.instance.Get(card_cache.assist_card.assist_cardid) is { } assist)
        {
            isMatch = CardUtility.IsElementMatch(battle.element, assist.element);
            isExMatch = CardUtility.IsElementMatchEx(battle.element, assist.element);
        }

        return TotalBattleCard(card_cache, isMatch, is_history, isExMatch) + TotalAssistCard(card_cache, isMatch, is_history, isExMatch);
    }

    /// <summary>
    /// No match flag comes in here, so the result does not depend on the partner's element.
    /// </summary>
    public static long RankBattleHP(BattleDeckCardCache card_cache) =>
        CalcHp(card_cache.battle_card_status, card_cache.battle_card.card_grow);

    public static long RankAssistHP(BattleDeckCardCache card_cache) =>
        CalcHp(card_cache.assist_card_status, card_cache.assist_card.card_grow);

    /// <summary>
    /// The bonus goes into HP and each stat before the power is calculated; isEx has no effect
    /// unless hasBonus is true.
    /// </summary>
    private static int Total(CardStatusCommon status, CardGrowCommon grow, SkillType[] skills, bool hasBonus, bool isEx)
    {
        return CalcTotalPower(
            hasBonus ? CalcBonusHp(status.hp_rank1, isEx) : status.hp_rank1,
            Get(status.str, StatusupParam.Str),
            Get(status.inte, StatusupParam.Inte),
            Get(status.vit, StatusupParam.Vit),
            Get(status.mind, StatusupParam.Mind),
            Get(status.dex, StatusupParam.Dex),
            skills,
            CardGrowCommonEx.GetSkillRanks(grow),
            CardGrowCommonEx.GetPotentialSkillRanks(grow),
            grow.limit_break_count);

        int Get(int value, StatusupParam param) => hasBonus ? CalcBonusParam(value, param, isEx) : value;
    }
}
