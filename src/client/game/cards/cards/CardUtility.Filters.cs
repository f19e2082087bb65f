using System;

namespace Paperlight;

/// <summary>Narrows lists of cards. Every question here asks whether a card is left out.</summary>
public static partial class CardUtility
{
    private const int NoAttackType = -1;
    private const int PhysicalSkill = 1;
    private const int MagicalSkill = 2;

    /// <summary>A new list of those that stay, in their order.</summary>
    public static Lenient.List<T> Filter<T>(Lenient.List<T> cards, in CardListFilter filter) where T : CardData
    {
        var kept = new Lenient.List<T>(cards.Count);
        foreach (var card in cards)
        {
            if (!IsFilterCard(card.row, filter))
                kept.Add(card);
        }

        return kept;
    }

    public static bool IsFilterBattleCard(BattleCardContainer.Item card, in CardListFilter filter) => IsFilterCard(card, filter);

    /// <summary>Assist cards have no special move, and no search for one leaves them out.</summary>
    public static bool IsFilterAssistCard(AssistCardContainer.Item card, in CardListFilter filter) => IsFilterCard(card, filter);

    /// <param name="filter">What the list is narrowed by.</param>
    /// <param name="chara">The card's character.</param>
    /// <param name="element">The card's element.</param>
    /// <param name="attack_type">0 for physical, 1 for magical, -1 for a card that does not attack.</param>
    /// <param name="is_awaken">The card can awaken.</param>
    /// <param name="is_limit_break">It can be raised now.</param>
    /// <param name="is_favorite">It is a favourite.</param>
    /// <param name="skill_ids">Its skills.</param>
    public static bool IsFilterCard(
        in CardListFilter filter,
        CharaContainer.Item? chara,
        ElementType element,
        int attack_type,
        bool is_awaken,
        bool is_limit_break,
        bool is_favorite,
        ReadOnlySpan<int> skill_ids) =>
        chara is null
        || (filter.texts.HasFlag(CardTextFilterBit.Name) && CharaUtility.IsFilterName(filter.name, chara))
        || IsHidden(filter.flags, chara.faction, element, attack_type)
        || IsLacking(filter.flags, is_awaken, is_limit_break, is_favorite)
        || (filter.texts.HasFlag(CardTextFilterBit.SkillExplan) && IsFilterSkillExplan(filter.skillExplan, skill_ids))
        || (filter.texts.HasFlag(CardTextFilterBit.SPExplan) && IsFilterSPExplan(filter.spExplan, skill_ids));

    /// <summary>The bits of chosen elements and factions, given as one bit for the number of each.</summary>
    public static CardFilterBit GetFilterFlags(uint element_flags, uint faction_flags, uint characterbonus_flags, uint attack_type_flags) =>
        (CardFilterBit)(((element_flags >> 6 << (int)CardFilter.RedEx) & 0x1FFFF)
            | ((element_flags >> 1) & 0x1F)
            | ((faction_flags << 4) & 0x1E0)
            | ((characterbonus_flags & 1) << (int)CardFilter.CharacterBonus)
            | ((attack_type_flags & 3) << (int)CardFilter.AttackTypePhysical));

    /// <summary>Gathers what the filter asks for, and no more.</summary>
    private static bool IsFilterCard(ICardRow card, CardListFilter filter)
    {
        bool isAssist = card is AssistCardContainer.Item;
        if (isAssist)
            filter = filter with { texts = filter.texts & ~CardTextFilterBit.SPExplan };
        bool isRaised = filter.flags.HasFlag(CardFilterBit.LimitBreak)
            && CardManager.instance.IsLimitBreak(card.key, CardManager.instance.GetOwned(card.key).uniqid);
        bool isFavorite = filter.flags.HasFlag(CardFilterBit.Favorite) && CardInventoryManager.isValid
            && CardInventoryManager.instance.IsFavoriteCard(card.key, isAssist, false);
        return IsFilterCard(
            filter,
            CharaContainer.instance.Get(card.charaid),
            card.element,
            card is not BattleCardContainer.Item battle ? NoAttackType : battle.attackSkillid == PhysicalSkill ? 0 : 1,
            filter.flags.HasFlag(CardFilterBit.AwakenSkill) && card.IsAwakenSkill(),
            isRaised,
            isFavorite,
            [card.skillid1, card.skillid2, card.skillid3, card.skillid4, card.skillid5]);
    }

    /// <summary>Whether a choice is hidden that the card belongs to. All choices of a group together hide nothing.</summary>
    private static bool IsHidden(CardFilterBit flags, Faction faction, ElementType element, int attackType)
    {
        var ex = EnumGenEx.IsEx(element) ? CardFilterBit.FilterExElementEx : CardFilterBit.FilterExElementNormal;
        return IsOff(CardFilterBit.ElementAll, GetFilterFlags(1u << (int)element, 0, 0, 0))
            || IsOff(CardFilterBit.FilterExAll, ex)
            || IsOff(CardFilterBit.FactionAll, GetFilterFlags(0, 1u << (int)faction, 0, 0))
            || (attackType >= 0 && IsOff(CardFilterBit.AttackTypeAll, GetFilterFlags(0, 0, 0, 1u << attackType)));

        bool IsOff(CardFilterBit group, CardFilterBit choice) => (flags & group) != group && (flags & choice) != 0;
    }

    /// <summary>
    /// Whether the card lacks what is asked for. Only the list of those that grow asks who can be raised, and the lists that show
    /// favourites in other ways do not ask for them.
    /// </summary>
    private static bool IsLacking(CardFilterBit flags, bool isAwaken, bool isLimitBreak, bool isFavorite)
    {
        var list = CardInventoryManager.isValid ? CardInventoryManager.instance.inventoryType : CardInventoryManager.InventoryType.None;
        return (flags.HasFlag(CardFilterBit.AwakenSkill) && !isAwaken)
            || (flags.HasFlag(CardFilterBit.LimitBreak) && !isLimitBreak && list == CardInventoryManager.InventoryType.GrowList)
            || (flags.HasFlag(CardFilterBit.Favorite) && !isFavorite
                && list is not (CardInventoryManager.InventoryType.List or CardInventoryManager.InventoryType.Profile));
    }
}
