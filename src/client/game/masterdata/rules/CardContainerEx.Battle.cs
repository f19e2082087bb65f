namespace Paperlight;

/// <summary>What only those who fight can do.</summary>
public static partial class CardContainerEx
{
    /// <summary>The first slot that holds this skill, or -1.</summary>
    public static int GetSkillIndex(this BattleCardContainer.Item card, int skill_id)
    {
        for (int i = 0; i < SkillSlots; i++)
        {
            if (card.GetSkillID(i) == skill_id)
                return i;
        }

        return -1;
    }

    /// <summary>The card's special move and its slot; null and -1 when it has none.</summary>
    public static SkillContainer.Item? GetSpecialSkill(this BattleCardContainer.Item card, out int base_index) =>
        FindSkill(card, isSpecial: true, 0, out base_index);

    /// <inheritdoc cref="GetSpecialSkill"/>
    public static SkillContainer.Item? GetCombinationAwakeningSpecialSkill(this BattleCardContainer.Item card, out int base_index) =>
        card.GetSpecialSkill(out base_index);

    public static Lenient.List<SkillContainer.Item> GetNormalSkills(this BattleCardContainer.Item card)
    {
        var normal = new Lenient.List<SkillContainer.Item>();
        while (FindSkill(card, isSpecial: false, normal.Count, out _) is { } skill)
            normal.Add(skill);
        return normal;
    }

    /// <summary>The skill of this number among those that are no special moves, and its slot; null and -1 when there is none.</summary>
    public static SkillContainer.Item? GetNormalSkill(this BattleCardContainer.Item card, int normal_index, out int base_index) =>
        FindSkill(card, isSpecial: false, normal_index, out base_index);

    private static SkillContainer.Item? FindSkill(BattleCardContainer.Item card, bool isSpecial, int number, out int slot)
    {
        for (slot = 0; slot < SkillSlots && card.GetSkillID(slot) > 0; slot++)
        {
            var skill = SkillContainer.instance.Get(card.GetSkillID(slot));
            if (skill is not null && skill.type == SkillType.Special == isSpecial && number-- == 0)
                return skill;
        }

        slot = -1;
        return null;
    }
}
