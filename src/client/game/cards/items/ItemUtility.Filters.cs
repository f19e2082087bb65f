using System;

namespace Paperlight;

/// <summary>What the filters of lists hide.</summary>
public static partial class ItemUtility
{
    private const int CardSides = (1 << (int)CardType.BattleChara) | (1 << (int)CardType.BattleEventChara)
        | (1 << (int)CardType.BattleFestivalChara) | (1 << (int)CardType.BattleShopLimitedChara);

    public static void FilterLimitBreakItem(ref Lenient.List<LimitBreakItemData> list, uint filter_flags, string? name) => list = Keep(
        list, entry => !IsFilterLimitBreakItem(filter_flags, entry.rarity, CardId.GetType(entry.cardID))
            && !IsFilterLimitBreakItemName(entry.charaID, name));

    /// <summary>Whether the pieces of such a card are hidden. The rarest cards always show.</summary>
    public static bool IsFilterLimitBreakItem(uint filter_flags, Rarity rarity, CardType type) =>
        IsHidden(filter_flags, (uint)LimitBreakItemFillterBit.RarityAll, GetFilterFlags(1u << (int)rarity, 0))
            || IsHidden(filter_flags, (uint)LimitBreakItemFillterBit.SideAll, GetFilterFlags(0, 1u << (int)type));

    /// <summary>Whether the character does not answer to a name that the player looks for.</summary>
    public static bool IsFilterLimitBreakItemName(int chara_id, string? name) =>
        CharaUtility.IsFilterName(name, CharaContainer.instance.Get(chara_id));

    public static void FilterUseGradeItem(ref Lenient.List<UseGradeItemData> list, uint filter_flags) =>
        list = Keep(list, entry => !IsFilterUseGradeItem(filter_flags, entry.statusup_param, entry.is_battle));

    /// <summary>What can be traded is for cards of both sides.</summary>
    public static bool IsFilterUseGradeItem(uint filter_flags, StatusupParam param, bool is_battle)
    {
        const uint All = (uint)GrowItemFillterBit.GrowItemAll;
        if (param == UseGradeItemData.Trade)
            return IsHidden(filter_flags, All, (uint)GrowItemFillterBit.Trade);
        uint side = (uint)(is_battle ? GrowItemFillterBit.Battle : GrowItemFillterBit.Assist);
        return IsHidden(filter_flags, All, GetUseGradeItemFilterFlags(1u << (int)param, 0))
            || IsHidden(filter_flags, (uint)GrowItemFillterBit.CharaAll, side);
    }

    /// <param name="rarity_flags">A bit for each <see cref="Rarity"/>.</param>
    /// <param name="card_type_flags">A bit for each <see cref="CardType"/>.</param>
    public static uint GetFilterFlags(uint rarity_flags, uint card_type_flags)
    {
        uint flags = (rarity_flags >> (int)Rarity.N) & (uint)LimitBreakItemFillterBit.RarityAll;
        if ((card_type_flags & CardSides) != 0)
            flags |= (uint)LimitBreakItemFillterBit.Battle;
        if ((card_type_flags & (CardSides << 1)) != 0)
            flags |= (uint)LimitBreakItemFillterBit.Assist;
        return flags;
    }

    /// <param name="statusup_flags">A bit for each <see cref="StatusupParam"/>.</param>
    /// <param name="character_flags">A bit for each <see cref="CardManager.CharacterType"/>.</param>
    public static uint GetUseGradeItemFilterFlags(uint statusup_flags, uint character_flags)
    {
        const uint Single = (uint)(GrowItemFillterBit.Rainbow - 1);
        uint flags = (statusup_flags >> (int)StatusupParam.Str) & Single;
        if ((statusup_flags & (1 << (int)StatusupParam.SizeofStatusupParam)) != 0)
            flags |= (uint)GrowItemFillterBit.Rainbow;
        return flags | (character_flags << (int)GrowItemFillter.Battle) & (uint)GrowItemFillterBit.CharaAll;
    }

    /// <summary>A group with all its bits set hides nothing.</summary>
    private static bool IsHidden(uint hidden, uint group, uint choice) => (hidden & group) != group && (hidden & choice) != 0;

    private static Lenient.List<T> Keep<T>(Lenient.List<T> list, Func<T, bool> isWanted)
    {
        var kept = new Lenient.List<T>(list.Count);
        foreach (var entry in list)
        {
            if (isWanted(entry))
                kept.Add(entry);
        }

        return kept;
    }
}
