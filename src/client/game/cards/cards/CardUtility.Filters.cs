using System;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Narrows lists of cards. Every question here asks whether a card is left out.</summary>
public static partial class CardUtility
{
    private const int NoAttackType = -1;
    private const int PhysicalSkill = 1;
    private const int MagicalSkill = 2;

    /// <summary>A new list of those that stay, in their order.</summary>
    /// <param name="card_list">The cards.</param>
    /// <param name="filter_flags">Of <see cref="CardFilterBit"/>.</param>
    /// <param name="textfilter_flags">Of <see cref="CardTextFilterBit"/>: which of the texts count.</param>
    /// <param name="filter_name">As <see cref="CharaUtility.GetFilterCharacterName"/> makes it.</param>
    /// <param name="filter_skillexplan">Words that a skill's description must have.</param>
    /// <param name="filter_spexplan">The same for special moves.</param>
    /// <param name="deck_type">Makes no difference.</param>
    public static List<BattleCardData> Filter(
        List<BattleCardData> card_list,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type)
    {
        var kept = new List<BattleCardData>(card_list.Count);
        foreach (var card in card_list)
        {
            if (!IsFilterBattleCard(card.item, 0, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan, deck_type))
                kept.Add(card);
        }

        return kept;
    }

    /// <inheritdoc cref="Filter(List{BattleCardData}, uint, uint, string, string, string, DeckType)"/>
    public static List<AssistCardData> Filter(
        List<AssistCardData> card_list,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type)
    {
        var kept = new List<AssistCardData>(card_list.Count);
        foreach (var card in card_list)
        {
            if (!IsFilterAssistCard(card.item, 0, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan, deck_type))
                kept.Add(card);
        }

        return kept;
    }

    public static bool IsFilterBattleCard(
        BattleCardContainer.Item card,
        int limit_break_count,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type)
    {
        int attackType = card.attackSkillid == PhysicalSkill ? 0 : 1;
        return IsFilterCard(card, attackType, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan);
    }

    /// <summary>Assist cards have no special move, and no search for one leaves them out.</summary>
    public static bool IsFilterAssistCard(
        AssistCardContainer.Item card,
        int limit_break_count,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type)
    {
        textfilter_flags &= ~(uint)CardTextFilterBit.SPExplan;
        return IsFilterCard(card, NoAttackType, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan);
    }

    public static bool IsFilterBattleCard(
        UserBattleCardInfo card,
        int limit_break_count,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type) =>
        BattleCardContainer.instance.Get(card.battle_cardid) is not { } row || IsFilterBattleCard(
            row, limit_break_count, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan, deck_type);

    public static bool IsFilterAssistCard(
        UserAssistCardInfo card,
        int limit_break_count,
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        DeckType deck_type) =>
        AssistCardContainer.instance.Get(card.assist_cardid) is not { } row || IsFilterAssistCard(
            row, limit_break_count, filter_flags, textfilter_flags, filter_name, filter_skillexplan, filter_spexplan, deck_type);

    /// <param name="filter_flags">Of <see cref="CardFilterBit"/>.</param>
    /// <param name="textfilter_flags">Of <see cref="CardTextFilterBit"/>.</param>
    /// <param name="filter_name">As <see cref="CharaUtility.GetFilterCharacterName"/> makes it.</param>
    /// <param name="filter_skillexplan">Words of a skill.</param>
    /// <param name="filter_spexplan">Words of a special move.</param>
    /// <param name="chara">The card's character.</param>
    /// <param name="element">The card's element.</param>
    /// <param name="is_character_bonus">Makes no difference.</param>
    /// <param name="attack_type">0 for physical, 1 for magical, -1 for a card that does not attack.</param>
    /// <param name="is_awaken">The card can awaken.</param>
    /// <param name="is_limit_break">It can be raised now.</param>
    /// <param name="is_favorite">It is a favourite.</param>
    /// <param name="skill_ids">Its skills.</param>
    public static bool IsFilterCard(
        uint filter_flags,
        uint textfilter_flags,
        string filter_name,
        string filter_skillexplan,
        string filter_spexplan,
        CharaContainer.Item? chara,
        ElementType element,
        bool is_character_bonus,
        int attack_type,
        bool is_awaken,
        bool is_limit_break,
        bool is_favorite,
        ReadOnlySpan<int> skill_ids)
    {
        var texts = (CardTextFilterBit)textfilter_flags;
        return chara is null
            || (texts.HasFlag(CardTextFilterBit.Name) && CharaUtility.IsFilterName(filter_name, chara))
            || IsHidden((CardFilterBit)filter_flags, chara.faction, element, attack_type)
            || IsLacking((CardFilterBit)filter_flags, is_awaken, is_limit_break, is_favorite)
            || (texts.HasFlag(CardTextFilterBit.SkillExplan) && IsFilterSkillExplan(filter_skillexplan, skill_ids))
            || (texts.HasFlag(CardTextFilterBit.SPExplan) && IsFilterSPExplan(filter_spexplan, skill_ids));
    }

    /// <summary>The bits of chosen elements and factions, given as one bit for the number of each.</summary>
    public static CardFilterBit GetFilterFlags(uint element_flags, uint faction_flags, uint characterbonus_flags, uint attack_type_flags) =>
        (CardFilterBit)(((element_flags >> 6 << (int)CardFilter.RedEx) & 0x1FFFF)
            | ((element_flags >> 1) & 0x1F)
            | ((faction_flags << 4) & 0x1E0)
            | ((characterbonus_flags & 1) << (int)CardFilter.CharacterBonus)
            | ((attack_type_flags & 3) << (int)CardFilter.AttackTypePhysical));

    /// <summary>Gathers what the filter asks for, and no more.</summary>
    private static bool IsFilterCard(ICardRow card, int attackType, uint flags, uint texts, string name, string skillExplan, string spExplan)
    {
        var wanted = (CardFilterBit)flags;
        return IsFilterCard(
            flags,
            texts,
            name,
            skillExplan,
            spExplan,
            CharaContainer.instance.Get(card.charaid),
            card.element,
            is_character_bonus: false,
            attackType,
            wanted.HasFlag(CardFilterBit.AwakenSkill) && card.IsAwakenSkill(),
            wanted.HasFlag(CardFilterBit.LimitBreak) && CardManager.instance.IsLimitBreak(card.key, CardManager.instance.GetOwned(card.key).uniqid),
            wanted.HasFlag(CardFilterBit.Favorite) && CardInventoryManager.isValid
                && CardInventoryManager.instance.IsFavoriteCard(card.key, card is AssistCardContainer.Item, false),
            [card.skillid1, card.skillid2, card.skillid3, card.skillid4, card.skillid5]);
    }

    /// <summary>Whether a choice is hidden that the card belongs to. All choices of a group together hide nothing.</summary>
    private static bool IsHidden(CardFilterBit flags, Faction faction, ElementType element, int attackType)
    {
        return IsOff(CardFilterBit.ElementAll, GetFilterFlags(1u << (int)element, 0, 0, 0))
            || IsOff(CardFilterBit.FilterExAll, EnumGenEx.IsEx(element) ? CardFilterBit.FilterExElementEx : CardFilterBit.FilterExElementNormal)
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
