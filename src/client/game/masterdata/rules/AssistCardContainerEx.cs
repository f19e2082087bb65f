/*
 * Resolves the names of an assist card and collects its skill ids. A name comes from the alias row
 * kept for this character and card, and otherwise from the character's own row, or is empty when
 * both are missing.
 */
using Quarn.Collections;

namespace Paperlight;

/// <summary>Names and skills of assist cards.</summary>
public static class AssistCardContainerEx
{
    private const int SkillSlots = 5;

    /// <inheritdoc cref="BattleCardContainerEx.name"/>
    public static string name(this AssistCardContainer.Item card) => Alias(card)?.name ?? card.basename();

    /// <inheritdoc cref="BattleCardContainerEx.basename"/>
    public static string basename(this AssistCardContainer.Item card) => CharaContainer.instance.Get(card.charaid)?.name ?? "";

    /// <summary>
    /// An alias without a short name answers with its full name, so the character's short name is
    /// used only when there is no alias row.
    /// </summary>
    public static string shortName(this AssistCardContainer.Item card) =>
        Alias(card)?.shortName() ?? CharaContainer.instance.Get(card.charaid)?.shortName() ?? "";

    /// <inheritdoc cref="BattleCardContainerEx.skills"/>
    public static EquatableValueList<int> skills(this AssistCardContainer.Item card)
    {
        var ids = new EquatableValueList<int>(SkillSlots);
        // Stops at the first id of 0 or less, so slots 7, 8, 0, 9, 0 give 7 and 8, and a place in
        // the list equals its slot.
        for (int i = 0; i < SkillSlots && card.GetSkillID(i) > 0; i++)
            ids.Add(card.GetSkillID(i));
        return ids;
    }

    /// <summary>
    /// Slots count from 0, the columns from 1; an index outside 0 to 4 reads as an empty slot.
    /// </summary>
    public static int GetSkillID(this AssistCardContainer.Item card, int index) => index switch
    {
        0 => card.skillid1,
        1 => card.skillid2,
        2 => card.skillid3,
        3 => card.skillid4,
        4 => card.skillid5,
        _ => 0,
    };

    public static bool IsAwakenSkill(this AssistCardContainer.Item card) => CardAwakenStatusOpenContainer.instance.Find(card.key);

    private static CharaAliasContainer.Item? Alias(AssistCardContainer.Item card) =>
        CharaAliasContainer.instance.Get(card.charaid, CharaAliasType.AssistCard, card.key);
}
