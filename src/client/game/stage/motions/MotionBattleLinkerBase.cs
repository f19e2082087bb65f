/*
 * Names the states that battle motions are linked to and decides which animation file fills each
 * of them. The base check takes a file whose state name equals the link. Failing that, a link that
 * is not set yet may take the motion that StandInFor names for it.
 */
using System;

namespace Paperlight;

/// <summary>The motions that a character has in every battle.</summary>
public class MotionBattleLinkerBase : MotionBattleLinker
{
    private const string Debuff = "debuff_";

    public static readonly string[] DefNameList =
    [
        "buff_0", "buff_1", "buff_2", "buff2_0", "buff2_1", "buff2_2",
        "damage1", "damage2",
        "debuff_0", "debuff_1", "debuff_2", "debuff_influence_0", "debuff_influence_1", "debuff_influence_2",
        "debuff_stepin", "debuff_stepin_pose", "debuff_stepout", "debuff_stepout_end", "debuff_stepout_pose",
        "debuff2_0", "debuff2_1", "debuff2_2", "debuff2_influence_0", "debuff2_influence_1", "debuff2_influence_2",
        "debuff2_stepin", "debuff2_stepin_pose", "debuff2_stepout", "debuff2_stepout_end", "debuff2_stepout_pose",
        "down", "down_loop",
        "entry_1", "entry_2", "entry_3", "entry_idle",
        "guard", "lose",
        "skill_0_0", "skill_set",
        "stepin", "stepin_pose", "stepout", "stepout_end", "stepout_pose",
        "wait", "win", "win_loop",
    ];

    /// <summary>Whoever weakens others steps up to them like an attacker, unless there is a motion for it.</summary>
    public bool autoSettingDebuffStep;

    public override string[] GetLinkNameList() => DefNameList;

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        base.CheckAutoSettingFile(file_name, check_link_name, is_set_already)
        || (!is_set_already && MotionOf(file_name) is { } motion && motion == StandInFor(check_link_name));

    /// <summary>
    /// With the flag on, "debuff_stepin" loses "debuff_" and gives "stepin". "debuff2_stepin"
    /// begins differently and gives null, while "lose" does not depend on the flag.
    /// </summary>
    private string? StandInFor(string link) => link switch
    {
        "lose" => "debuff_influence_1",
        _ when autoSettingDebuffStep && link.StartsWith(Debuff + "step", StringComparison.Ordinal) => link[Debuff.Length..],
        _ => null,
    };
}
