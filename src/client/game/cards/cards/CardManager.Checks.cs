using static Paperlight.ElementType;

namespace Paperlight;

/// <summary>What the player can get and raise, and which element beats which.</summary>
public partial class CardManager
{
    /// <summary>The player does not have the card, but pieces enough to exchange for it.</summary>
    public bool isCanGet(int cardid)
    {
        if (isHave(cardid) || CardContainerEx.Find(cardid) is not { } card || !(CardId.IsBattle(cardid) || CardId.IsAssist(cardid)))
            return false;
        int needed = CardUtility.ExchangeNeedMaterialNum(card.rarity);
        return needed > 0 && UserItemInfoListEx.FindTypeParam(PlayerData.Store?.user_item, ItemType.CardLimitBreak, cardid)?.num >= needed;
    }

    /// <summary>The player has pieces enough to raise the card now.</summary>
    public bool IsLimitBreak(int cardid, long uniqid)
    {
        var card = GetOwned(cardid);
        var row = GetOwned(GetCharacterType(cardid), uniqid).row;
        if (!card.exists || row is null || CardUtility.IsLimitBreakMax(card.limit_break_count) || !ItemManager.isValid)
            return false;
        int held = ItemManager.instance.GetHaveNum(ItemManager.instance.GetLimitBreakItemID(), cardid);
        return CardLimitBreakCostContainer.instance.Get(row.rarity)?.IsLimitBreak(card.limit_break_count, held) ?? false;
    }

    /// <summary>The player's card of that kind can rise no further; false without one.</summary>
    public bool IsLimitBreakMax(int cardid) => CardUtility.IsLimitBreakMax(GetOwned(cardid).limit_break_count);

    /// <summary>Red beats green, green beats blue, blue beats red; yellow and purple beat each other.</summary>
    public static ElementRelation GetElementRelation(ElementType from, ElementType to)
    {
        if (from == to)
            return ElementRelation.Normal;
        return (EnumGenEx.ToBaseElement(from), EnumGenEx.ToBaseElement(to)) switch
        {
            (Red, Green) or (Green, Blue) or (Blue, Red) or (Yellow, Purple) or (Purple, Yellow) => ElementRelation.Strong,
            (Green, Red) or (Blue, Green) or (Red, Blue) => ElementRelation.Weak,
            _ => ElementRelation.Normal,
        };
    }
}
