using proto;

namespace Paperlight;

/// <summary>Rules over cards, owned or not.</summary>
public static partial class CardUtility
{
    private const int LimitBreakMax = 6;

    /// <summary>A count runs from the number of the card's rarity up to 6.</summary>
    public static bool IsLimitBreakMax(int count) => count >= LimitBreakMax;

    /// <inheritdoc cref="CardContainerEx.IsValid"/>
    public static bool IsValidCard(int card_id) => CardContainerEx.Find(card_id).IsValid();

    public static bool IsValidCard(ICardRow? card) => card.IsValid();

    /// <summary>Whether the card gleams: a rare one that can rise no further.</summary>
    public static bool IsShowSREffect(Rarity rarity, int limit_break_count) => rarity > Rarity.R && IsLimitBreakMax(limit_break_count);

    /// <summary>Whether two cards make a pair of one element.</summary>
    public static bool IsElementMatch(ElementType battle, ElementType assist) =>
        EnumGenEx.ToBaseElement(battle) == EnumGenEx.ToBaseElement(assist);

    public static bool IsElementMatchEx(ElementType battle, ElementType assist) => false;

    public static bool IsShowChallenged(DeckType deck_type, bool is_challenged) => is_challenged && deck_type == DeckType.EventRaid;

    public static Rarity GetRarity(int card_id) => CardContainerEx.Find(card_id)?.rarity ?? Rarity.None;

    /// <summary>How many pieces a card of this rarity costs; 0 where none can be had for pieces.</summary>
    public static int ExchangeNeedMaterialNum(Rarity rarity) => PlayerData.Store?.server_const is not { } constants ? 0 : rarity switch
    {
        Rarity.N => constants.card_exchange_need_material_num_n,
        Rarity.R => constants.card_exchange_need_material_num_r,
        Rarity.Sr => constants.card_exchange_need_material_num_sr,
        Rarity.Ssr => constants.card_exchange_need_material_num_ssr,
        Rarity.Ur => constants.card_exchange_need_material_num_ur,
        _ => 0,
    };
}
