namespace Paperlight;

/// <summary>Reads card ids: the kind in front, then three digits of the character and five that tell its cards apart.</summary>
public static partial class CardId
{
    private const int KindUnit = 100000000;
    private const int CharacterUnit = 100000;

    public static CardType GetType(int cardid) => (CardType)(cardid / KindUnit);

    public static bool IsBattle(int cardid) => cardid / KindUnit is >= 1 and <= 19 and var kind && kind % 2 == 1;

    public static bool IsAssist(int cardid) => cardid / KindUnit is >= 2 and <= 20 and var kind && kind % 2 == 0;

    /// <summary>Whether the card shows a character and not an enemy.</summary>
    public static bool IsChara(int cardid) => GetType(cardid) is >= CardType.BattleChara and <= CardType.DummyAssistShopLimitedChara
        and not (CardType.BattleEnemy or CardType.AssistEnemy or CardType.DummyBattleEnemy or CardType.DummyAssistEnemy);

    public static bool IsEventChara(int cardid) => GetType(cardid) is CardType.BattleEventChara or CardType.AssistEventChara
        or CardType.DummyBattleEventChara or CardType.DummyAssistEventChara;

    public static bool IsFestivalChara(int cardid) => GetType(cardid) is CardType.BattleFestivalChara or CardType.AssistFestivalChara
        or CardType.DummyBattleFestivalChara or CardType.DummyAssistFestivalChara;

    public static bool IsShopLimitedChara(int cardid) => GetType(cardid) is
        CardType.BattleShopLimitedChara or CardType.AssistShopLimitedChara
        or CardType.DummyBattleShopLimitedChara or CardType.DummyAssistShopLimitedChara;

    /// <summary>The number of the card's pictures; 0 for an unknown card.</summary>
    public static int GetImageId(int cardid) => CardContainerEx.Find(cardid)?.imageid ?? 0;

    public static int GetCharaId(int cardid) => cardid / CharacterUnit % 1000;

    /// <summary>The money that a card's torn pieces become, and that breaks its limits.</summary>
    public static RewardType GetPieceMoney(int cardid)
    {
        bool isAssist = IsAssist(cardid);
        if (IsFestivalChara(cardid))
            return isAssist ? RewardType.MoneyLimitBreakPieceAssistFestival : RewardType.MoneyLimitBreakPieceBattleFestival;
        if (IsShopLimitedChara(cardid))
            return isAssist ? RewardType.MoneyLimitBreakPieceAssistShopLimited : RewardType.MoneyLimitBreakPieceBattleShopLimited;
        return isAssist ? RewardType.MoneyLimitBreakPieceAssist : RewardType.MoneyLimitBreakPieceBattle;
    }
}
