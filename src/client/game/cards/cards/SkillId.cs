namespace Paperlight;

public static class SkillId
{
    /// <summary>The skill is a showpiece.</summary>
    public static bool IsSpecial(int skill_id) => SkillContainer.instance.Get(skill_id) is { type: SkillType.Special };
}
