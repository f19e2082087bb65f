/*
 * Holds the numbers behind one card's power so that it can be worked out again without a table
 * lookup. The constructor gathers them from the card, its tables and its growth, one Stat for each
 * of five values, and CalcPower combines them with the hit points and the skills. The constructor
 * ends by comparing the result with the power the game gave the card, so the benchmark's loop
 * cannot drift from the real formula unnoticed.
 */
using System;
using System.Linq;
using proto;

namespace Paperlight.Benchmarks.Cards;

/// <summary>One card with everything that its numbers are made of at hand.</summary>
internal readonly struct PlainCard
{
    /// <summary>
    /// CalcPower picks the parts by their place here: 0 and 1 make the attack, 2 and 3 the defence,
    /// 4 is dex. A new order would change the result.
    /// </summary>
    private static readonly StatusupParam[] stats =
        [StatusupParam.Str, StatusupParam.Inte, StatusupParam.Vit, StatusupParam.Mind, StatusupParam.Dex];

    public readonly ElementType Element;
    private readonly Stat[] parts;
    private readonly BattleCardContainer.Item row;
    private readonly int rank;
    private readonly int hpRate;
    private readonly int hpAwakening;
    private readonly float skills;

    /// <summary>
    /// The card must have its info, and the tables must have rows for its limit break and growth; a
    /// missing one fails here.
    /// </summary>
    public PlainCard(BattleCardData card, ServerConstInfo constants)
    {
        row = card.item;
        var info = card.info!;
        Element = row.element;
        rank = info.card_grow_rank;
        int limitBreak = info.card_grow_limit_break_count;
        bool isAwaken = UserCardInfoEx.IsAwaken(info);
        var rates = CardLimitBreakParamRateContainer.instance.Get(limitBreak)!;
        hpRate = rates.hp_rank1;
        hpAwakening = isAwaken ? CardAwakenStatusParamContainer.instance.Get((int)CardStatusAwakenType.Hp, 1, limitBreak) : 0;
        var growth = CardManager.instance.GetCardStatusGrowRate(row.statusGrowName, info.card_grow_status_rank)!;
        var nodes = CardStatus.GetCardStatusRankInfo(row.key, info.card_grow_status_rank, 0).node!;
        var types = CardUtility.GetBattleSkillTypes(row);
        skills = CardStatus.CalcSkillPower(types, UserCardInfoEx.GetSkillRanks(info));
        // Indexed by the number of the stat, hence the filler in front. Dex has no entry and is
        // kept from looking one up below.
        CardStatusAwakenType[] awakenings =
            [default, CardStatusAwakenType.StrInte, CardStatusAwakenType.StrInte, CardStatusAwakenType.Vit, CardStatusAwakenType.Mind];
        parts = Array.ConvertAll(stats, stat => new Stat(
            CardStatus.GetBase(card.item, stat),
            CardStatus.GetRate(growth, stat),
            nodes.Where((node, i) => (info.card_grow_statusup_node_flag >> i & 1) == 0).Sum(node => node.GetValue(stat)),
            CardStatus.GetLimitBreakParamRate(rates, stat),
            UserCardInfoEx.GetCpBonus(info, stat) + UserCardInfoEx.GetFactionBonus(info, stat),
            isAwaken && stat != StatusupParam.Dex
                ? CardAwakenStatusParamContainer.instance.Get((int)awakenings[(int)stat], 1, limitBreak)
                : 0));
        if (CalcPower(constants, true) != card.status.power)
            throw new InvalidOperationException($"The loop makes {CalcPower(constants, true)} of a card with {card.status.power}.");
    }

    public int CalcPower(ServerConstInfo constants, bool isAwaken)
    {
        // Goes in a straight line from rank 1 to rank 220, which are 219 steps apart. From 100 to
        // 2290, rank 11 gives 100 + 2190 * 10 / 219 = 200. Awakening then adds thousandths: 50 of
        // them make it 210.
        long hp = (row.hp_rank1 + (row.hp_rank220 - row.hp_rank1) * (rank - 1) / 219) * hpRate / 10000;
        hp += isAwaken ? hp * hpAwakening / 1000 : 0;
        int attack = parts[0].Calc(isAwaken) + parts[1].Calc(isAwaken);
        int defence = parts[2].Calc(isAwaken) + parts[3].Calc(isAwaken);
        float dex = MathF.Pow(parts[4].Calc(isAwaken), constants.card_power_dex_rate * 0.0001f) * constants.card_power_dex_rate2 * 0.0001f;
        return (int)MathF.Ceiling(
            constants.card_power_attack_rate * attack * 0.0001f + hp * constants.card_power_hp_rate * 0.0001f
            + constants.card_power_defence_rate * defence * 0.0001f + dex + skills);
    }

    private readonly record struct Stat(int Base, int Rate, int Missing, int LimitBreakRate, int Bonus, int Awakening)
    {
        public int Calc(bool isAwaken)
        {
            // The casts cut off fractions at two points, and the order matters for equal results.
            // Base 1000 at rate 12000 gives 1200; less 50 missing, 1150; at limit break rate
            // 11000, 1265. Awakening 100 adds 126 and a bonus of 20 makes 1411. The bonus itself
            // is not raised by awakening.
            int grown = (int)(LimitBreakRate * (float)((int)(Base * (float)Rate / 10000f) - Missing) / 10000f);
            return Bonus + grown + (isAwaken ? grown * Awakening / 1000 : 0);
        }
    }
}
