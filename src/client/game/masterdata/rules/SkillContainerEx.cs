using System;

namespace Paperlight;

/// <summary>What kind of motion a skill plays, and the special moves among a card's skills.</summary>
public static class SkillContainerEx
{
    private const string SpecialMotion = "SKILL_SP";
    private const int SkillSlots = 5;

    public static SkillContainer.Item? Get(this SkillContainer? table, int skillId, int level) => table.Get(skillId);

    /// <summary>The first special move in any slot, also behind an empty one.</summary>
    public static SkillContainer.Item? GetSpecial(this SkillContainer? table, BattleCardContainer.Item? card)
    {
        for (int i = 0; card is not null && i < SkillSlots; i++)
        {
            if (table.Get(card.GetSkillID(i)) is { type: SkillType.Special } skill)
                return skill;
        }

        return null;
    }

    /// <summary>"SKILL_SP01" gives "sp01"; null for a skill that is no special move.</summary>
    public static string? GetSkillSpName(this SkillContainer? table, int skill_id)
    {
        string motion = table.Get(skill_id)?.skill_motion ?? "";
        return IsSpecial(motion) ? motion.Replace(SpecialMotion, "sp", StringComparison.Ordinal) : null;
    }

    /// <summary>Adds the names of the card's special moves that are not in the list yet.</summary>
    public static void GetSkillSpNames(this SkillContainer? table, BattleCardContainer.Item card, Lenient.List<string>? sp_names)
    {
        for (int i = 0; sp_names is not null && i < SkillSlots; i++)
        {
            if (table.GetSkillSpName(card.GetSkillID(i)) is { } name && !sp_names.Contains(name))
                sp_names.Add(name);
        }
    }

    public static SKILL_MOTION GetSkillMotionEnum(string? skill_motion) => skill_motion switch
    {
        "SKILL_BUFF" => SKILL_MOTION.SKILL_BUFF,
        "SKILL_BUFF2" => SKILL_MOTION.SKILL_BUFF2,
        "SKILL_DEBUFF" => SKILL_MOTION.SKILL_DEBUFF,
        "SKILL_DEBUFF2" => SKILL_MOTION.SKILL_DEBUFF2,
        "SKILL_ATTACK" => SKILL_MOTION.SKILL_ATTACK,
        _ => IsSpecial(skill_motion) ? SKILL_MOTION.SPECIAL : SKILL_MOTION.NONE,
    };

    private static bool IsSpecial(string? motion) => motion?.StartsWith(SpecialMotion, StringComparison.Ordinal) == true;
}
