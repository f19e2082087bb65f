namespace Paperlight;

/// <summary>Rules over cards, owned or not.</summary>
public static partial class CardUtility
{
    private const int LimitBreakMax = 6;

    public static bool IsLimitBreakMax(int count) => count >= LimitBreakMax;

    /// <summary>Whether the card may be shown: a released card of a character.</summary>
    public static bool IsValidCard(int card_id) => CardId.IsBattle(card_id)
        ? IsValidCard(BattleCardContainer.instance.Get(card_id))
        : CardId.IsAssist(card_id) && IsValidCard(AssistCardContainer.instance.Get(card_id));

    public static bool IsValidCard(BattleCardContainer.Item? card) =>
        card is not null && CardId.IsChara(card.key) && ScheduleTags.IsReleased(card.scheduleTag);

    public static bool IsValidCard(AssistCardContainer.Item? card) =>
        card is not null && CardId.IsChara(card.key) && ScheduleTags.IsReleased(card.scheduleTag);
}
