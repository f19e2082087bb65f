namespace Paperlight;

/// <summary>The torn pieces of one card.</summary>
public class LimitBreakItemData : ItemData
{
    public int charaID;
    public Rarity rarity;

    /// <summary><see cref="CardType.BattleChara"/> or <see cref="CardType.AssistChara"/>, whatever else the card is.</summary>
    public CardType cardType;

    public int cardID;

    public bool isBattle => cardType == CardType.BattleChara;

    public bool isAssist => cardType == CardType.AssistChara;

    public bool isFestival => CardId.IsFestivalChara(cardID);

    public bool isShopLimited => CardId.IsShopLimitedChara(cardID);

    /// <summary>The money that the pieces become.</summary>
    public RewardType moneyType => ItemUtility.GetLimitBreakMoneyType(cardID);
}
