namespace Paperlight;

/// <summary>Rules over cards, owned or not.</summary>
public static partial class CardUtility
{
    private const int LimitBreakMax = 6;

    public static bool IsLimitBreakMax(int count) => count >= LimitBreakMax;

    /// <summary>Whether the card may be shown: a released card of a character.</summary>
    public static bool IsValidCard(int card_id) => IsValidCard(CardContainerEx.Find(card_id));

    public static bool IsValidCard(ICardRow? card) =>
        card is not null && CardId.IsChara(card.key) && ScheduleTags.IsReleased(card.scheduleTag);
}
