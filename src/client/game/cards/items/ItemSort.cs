namespace Paperlight;

/// <summary>What lists of items are sorted by. Each list knows the kinds that mean something for it.</summary>
public enum ItemSort
{
    Common_ItemType,
    Common_Possession,
    StatusUp_GrowTarget,
    StatusUp_Lv,
    StatusUp_Category,
    Ability_Name,
    LimitBreak_Chara,
    LimitBreak_Rarity,
    LimitBreak_CardType,
    LimitBreak_Possession,
    LimitTime,
}

public enum ItemSortDir
{
    Down,
    Up,
}
