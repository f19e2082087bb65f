global using AssistCardContainerEx = Paperlight.CardContainerEx;
global using BattleCardContainerEx = Paperlight.CardContainerEx;

namespace Paperlight;

/// <summary>Names and skills of cards, those of battle and those of assist.</summary>
public static partial class CardContainerEx
{
    private const int SkillSlots = 5;

    /// <summary>The card's row in the table of its kind, or null.</summary>
    public static ICardRow? Find(int card_id) => Find(!CardId.IsBattle(card_id), card_id);

    /// <summary>The card's row in one of the tables, or null.</summary>
    public static ICardRow? Find(bool is_assist, int card_id) =>
        is_assist ? AssistCardContainer.instance.Get(card_id) : BattleCardContainer.instance.Get(card_id);

    /// <summary>The character's name as this card gives it.</summary>
    public static string name(this ICardRow card) => Alias(card)?.name ?? card.basename();

    /// <summary>The character's own name.</summary>
    public static string basename(this ICardRow card) => CharaContainer.instance.Get(card.charaid)?.name ?? "";

    public static string shortName(this ICardRow card) =>
        Alias(card)?.shortName() ?? CharaContainer.instance.Get(card.charaid)?.shortName() ?? "";

    /// <summary>The character whose voice the card speaks with.</summary>
    public static int GetVoiceCharaId(this ICardRow card) => card.voiceCharaid != 0 ? card.voiceCharaid : card.charaid;

    /// <summary>The character whose voice the card speaks with; 0 for an unknown card.</summary>
    public static int GetVoiceCharaId(int card_id) => Find(card_id)?.GetVoiceCharaId() ?? 0;

    /// <summary>Whether the card may be shown: a released card of a character.</summary>
    public static bool IsValid(this ICardRow? card) =>
        card is not null && CardId.IsChara(card.key) && ScheduleTags.IsReleased(card.scheduleTag);

    /// <summary>The ids of its skills up to the first empty slot.</summary>
    public static Lenient.EquatableValueList<int> skills(this ICardRow card)
    {
        var ids = new Lenient.EquatableValueList<int>(SkillSlots);
        for (int i = 0; i < SkillSlots && card.GetSkillID(i) > 0; i++)
            ids.Add(card.GetSkillID(i));
        return ids;
    }

    public static int GetSkillID(this ICardRow card, int index) => index switch
    {
        0 => card.skillid1,
        1 => card.skillid2,
        2 => card.skillid3,
        3 => card.skillid4,
        4 => card.skillid5,
        _ => 0,
    };

    public static bool IsAwakenSkill(this ICardRow card) => CardAwakenStatusOpenContainer.instance.Find(card.key);

    private static CharaAliasContainer.Item? Alias(ICardRow card)
    {
        var type = card is BattleCardContainer.Item ? CharaAliasType.BattleCard : CharaAliasType.AssistCard;
        return CharaAliasContainer.instance.Get(card.charaid, type, card.key);
    }
}
