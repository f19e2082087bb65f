using System;
using System.Numerics;
using cache;

namespace Paperlight;

/// <summary>What a card is worth in all, and what it gains in a pair of one element.</summary>
public static partial class CardStatus
{
    private const int PotentialSlots = 3;

    /// <summary>0 when the card has none. <paramref name="is_ex"/> makes no difference.</summary>
    public static long CalcBonusHp(long value, bool is_ex) =>
        value < 1 || PlayerData.Store?.server_const is not { } constants
            ? 0
            : value * GetBonusRate(constants.card_pair_bonus_rate_hp) / RateUnit;

    /// <inheritdoc cref="CalcBonusHp"/>
    public static int CalcBonusParam(int value, StatusupParam param, bool is_ex)
    {
        if (value < 1 || PlayerData.Store?.server_const is not { } constants)
            return 0;
        return param switch
        {
            StatusupParam.Str => GetBonusRate(constants.card_pair_bonus_rate_str),
            StatusupParam.Inte => GetBonusRate(constants.card_pair_bonus_rate_inte),
            StatusupParam.Vit => GetBonusRate(constants.card_pair_bonus_rate_vit),
            StatusupParam.Mind => GetBonusRate(constants.card_pair_bonus_rate_mind),
            StatusupParam.Dex => GetBonusRate(constants.card_pair_bonus_rate_dex),
            _ => 0,
        } * value / RateUnit;
    }

    /// <summary>How much more a card is worth that strikes in several directions, one bit for each.</summary>
    public static float GetDirCoef(int attackDir) => BitOperations.PopCount((uint)attackDir & 7) switch
    {
        0 => 1f,
        1 => 1.1f,
        2 => 1.15f,
        _ => 1.2f,
    };

    /// <param name="skill_types">One for each skill.</param>
    /// <param name="skill_ranks">As many, or more.</param>
    public static float CalcSkillPower(ReadOnlySpan<SkillType> skill_types, ReadOnlySpan<int> skill_ranks)
    {
        if (PlayerData.Store?.server_const is not { } constants)
            return 0f;
        float power = 0f;
        for (int i = 0; i < skill_types.Length; i++)
        {
            int rate = skill_types[i] switch
            {
                SkillType.Normal => constants.card_power_normal_skill_rate,
                SkillType.Special => constants.card_power_special_skill_rate,
                SkillType.Assist => constants.card_power_assist_skill_rate,
                SkillType.Potential => constants.card_power_potential_skill_rate,
                _ => 0,
            };
            if (skill_ranks[i] >= 1)
                power += (float)(skill_ranks[i] * rate) / 10000f;
        }

        return power;
    }

    /// <summary>
    /// Skills count by their types and ranks, potential skills only as far as limit breaks have opened them. 0 before the game
    /// has the player's data.
    /// </summary>
    public static int CalcTotalPower(
        long hp,
        int str,
        int inte,
        int vit,
        int mind,
        int dex,
        ReadOnlySpan<SkillType> skill_types,
        ReadOnlySpan<int> skill_ranks,
        ReadOnlySpan<int> potential_skill_ranks,
        int limit_break_count)
    {
        if (PlayerData.Store?.server_const is not { } constants)
            return 0;
        const float Unit = 0.0001f;
        float health = (float)(hp * constants.card_power_hp_rate) * Unit;
        float attack = (float)(constants.card_power_attack_rate * (str + inte)) * Unit;
        float defence = (float)(constants.card_power_defence_rate * (vit + mind)) * Unit;
        float speed = MathF.Pow((float)dex, (float)constants.card_power_dex_rate * Unit) * (float)constants.card_power_dex_rate2 * Unit;
        float skills = CalcSkillPower(skill_types, skill_ranks);
        Span<SkillType> potential = stackalloc SkillType[PotentialSlots];
        potential[..int.Clamp(limit_break_count / 2, 0, PotentialSlots)].Fill(SkillType.Potential);
        return (int)MathF.Ceiling(attack + health + defence + speed + skills + CalcSkillPower(potential, potential_skill_ranks));
    }

    public static int CalcTotalPower(
        long hp,
        CardStatusCommon status,
        ReadOnlySpan<SkillType> skill_types,
        ReadOnlySpan<int> skill_ranks,
        ReadOnlySpan<int> potential_skill_ranks,
        int limit_break_count) =>
        CalcTotalPower(
            hp,
            status.str,
            status.inte,
            status.vit,
            status.mind,
            status.dex,
            skill_types,
            skill_ranks,
            potential_skill_ranks,
            limit_break_count);

    internal static void SetPower(
        ref CardData.Status status, SkillType[] skillTypes, int[] skillRanks, int[] potentialSkillRanks, int limitBreakCount) =>
        status.power = CalcTotalPower(
            status.hp,
            status.str,
            status.inte,
            status.vit,
            status.mind,
            status.dex,
            skillTypes,
            skillRanks,
            potentialSkillRanks,
            limitBreakCount);

    /// <summary>Where no rate is known, a pair is worth what its cards are.</summary>
    private static int GetBonusRate(int rate) => rate == 0 ? RateUnit : rate;
}
