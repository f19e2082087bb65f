/*
 * Weighs one of the player's cards against money, items, experience and the cost tables, and
 * changes none of them. IsGrowup looks the card up and drops the cases that never count, then
 * tries grade, rank, skills and hidden talents in turn until one succeeds. Each check looks at its
 * own price alone, so a yes does not mean that several steps can be paid together. The helpers
 * rely on IsGrowup for a card that exists and has a row.
 */
using System;

namespace Paperlight;

/// <summary>Whether a card could grow at once. Lists ask it for every card that they show.</summary>
public partial class CardManager
{
    private const int GradeSteps = 5;
    private const int SkillSlots = 5;
    private const int PotentialSlots = 3;

    /// <summary>
    /// The player can afford some step for this card now. One that can rise shows that instead, and slots of hidden talents open one after
    /// the other: the first closed one ends the search.
    /// </summary>
    public bool IsGrowup(int cardid, long uniqid)
    {
        var type = GetCharacterType(cardid);
        var card = GetOwned(cardid);
        var grown = GetOwned(type, uniqid);
        if (!card.exists || grown.row is not { } row || IsLimitBreak(cardid, uniqid))
            return false;
        return GetCardStatusRank(row.rarity, type, grown.status_rank) is { } grade
            && (CanRaiseStatus(card, row, type, grown.status_rank, grade) || CanRaiseRank(card) || CanRaiseSkill(card, row)
                || CanRaisePotentialSkill(card, row));
    }

    /// <summary>A step of the card's grade, or the next grade once all are taken.</summary>
    private bool CanRaiseStatus(
        OwnedCard card, ICardRow row, CharacterType type, int grown, CardStatusRankContainer.ContainerItem.Item grade)
    {
        // The price of the present grade guards both ways out below, so too little money also
        // rules out the next grade.
        if (UserManager.instance.money < (type == CharacterType.Battle ? grade.battleUseMoney : grade.assistUseMoney))
            return false;
        var need = GetCardStatusRankNeedItem(row.statusTypeName, grown);
        for (int step = 1; step <= GradeSteps; step++)
        {
            // Step n is bit n - 1 of the flag: with 0b00101, steps 1 and 3 are taken and 2, 4 and
            // 5 are tried. Any open step will do, in any order.
            if ((card.statusup_node_flag >> (step - 1) & 1) == 0 && Has(step))
                return true;
        }

        // Needs every bit of the mask, a row for the next grade and a high enough card rank. Index
        // 0 asks for the item of the grade itself, 1 to 5 for those of its steps.
        return (card.statusup_node_flag & CardStatus.MAX_NODE_FLAG) == CardStatus.MAX_NODE_FLAG
            && GetCardStatusRank(row.rarity, type, card.status_rank + 1) is { } next && card.rank >= next.needCardRank && Has(0);

        bool Has(int step) => ItemManager.instance.GetHaveNum(GetNeedItemId(need, step), 0) >= GetNeedItemNum(need, step);
    }

    /// <summary>
    /// Without a status the comparison with null is false. Holding more than 0 is asked separately
    /// because the difference is zero or less once the card's experience reaches the total.
    /// </summary>
    private static bool CanRaiseRank(OwnedCard card) =>
        card.rank < UserManager.instance.status?.rank && CardRankContainer.instance.Get(card.rank + 1) is { } next
            && ItemManager.instance.GetHaveExp() is > 0 and var held && held >= next.totalExp - card.exp;

    private static bool CanRaiseSkill(OwnedCard card, ICardRow row)
    {
        var costs = CardSkillRankCostContainer.instance;
        // Without a row for the next rank nothing can rise. The price goes by the card's rank, so
        // it is the same for each slot.
        if (!TutorialManager.instance.isPlayedGrowUp || costs.Get(card.rank + 1) is null || costs.Get(card.rank) is not { } cost
            || UserManager.instance.money < cost.useMoney)
            return false;
        for (int slot = 0; slot < SkillSlots; slot++)
        {
            if (row.GetSkillID(slot) != 0 && card.GetSkillRank(slot) < card.rank)
                return true;
        }

        return false;
    }

    private static bool CanRaisePotentialSkill(OwnedCard card, ICardRow row)
    {
        var faction = CharaContainer.instance.Get(row.charaid)?.faction ?? Faction.None;
        for (int slot = 0; slot < PotentialSlots; slot++)
        {
            if (GetPotentialSkill(row, slot) == 0)
                continue;
            // Slots 0, 1 and 2 need 2, 4 and 6 limit breaks, so no later slot can be open either.
            if (card.limit_break_count < 2 * (slot + 1))
                return false;
            int rank = card.GetPotentialSkillRank(slot);
            // A talent cannot pass the card's rank. The slot helps to choose the cost table, as a
            // character of both sides changes faction from slot to slot.
            if (rank >= card.rank || CardPotentialSkillRankCostContainer.instance.Get(GetPotentialFaction(faction, slot)) is not { } costs)
                continue;
            if (costs.container.Get(rank + 1) is null)
                return false;
            if (costs.container.Get(rank) is { } cost && ItemManager.instance.GetHaveNum(cost.itemid, 0) >= cost.num)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Any slot but 0 and 1 gives the third talent, so a higher PotentialSlots needs a new case
    /// here.
    /// </summary>
    private static int GetPotentialSkill(ICardRow row, int slot) => slot switch
    {
        0 => row.potentialSkillid1,
        1 => row.potentialSkillid2,
        _ => row.potentialSkillid3,
    };

    /// <summary>Who belongs to both sides, or to none, learns from both in turn.</summary>
    private static Faction GetPotentialFaction(Faction faction, int slot) => (faction, slot) switch
    {
        (Faction.Other, 1) or (Faction.MagicAndScience, not 1) => Faction.Magic,
        (Faction.Other, _) or (Faction.MagicAndScience, _) => Faction.Science,
        _ => faction,
    };
}
