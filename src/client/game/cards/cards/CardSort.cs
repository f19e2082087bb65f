namespace Paperlight;

/// <summary>By what cards are sorted. The player's choice is stored by number.</summary>
public enum CardSort
{
    Available,
    Rank,
    Grade,
    Rarity,
    BaseRarity,
    Power,
    Selected,
    Hp,
    Str,
    Inte,
    Vit,
    Mind,
    Dex,
    Time,
    Element,
    Arrow,
    Challenged,
    CharacterBonus,
    CharacterBonusValue,
    CardSort_None,
    ElementExBattle,
    ElementExAssist,
}

/// <summary>Down begins with the most.</summary>
public enum CardSortDir
{
    Down,
    Up,
}
