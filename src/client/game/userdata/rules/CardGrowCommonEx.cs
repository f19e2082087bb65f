using cache;

namespace Paperlight;

/// <summary>How far a card has grown that belongs to somebody else, or to the past.</summary>
public static class CardGrowCommonEx
{
    public static int[] GetSkillRanks(CardGrowCommon info) =>
        [info.skill_rank1, info.skill_rank2, info.skill_rank3, info.skill_rank4, info.skill_rank5];

    public static int[] GetPotentialSkillRanks(CardGrowCommon info) =>
        [info.potential_skill_rank1, info.potential_skill_rank2, info.potential_skill_rank3];
}
