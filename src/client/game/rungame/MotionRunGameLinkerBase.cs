namespace Paperlight;

/// <summary>What somebody does in the running game.</summary>
public class MotionRunGameLinkerBase : MotionLinker
{
    public static readonly string[] DefNameList =
    [
        "walk", "walk_loop", "run", "run_loop", "dash", "dash_loop", "sliding", "sliding_loop", "jump", "jump_loop", "jump2", "jump2_loop",
        "damage", "down", "down_loop", "entry_1", "entry_2", "entry_3", "entry_idle", "wait",
    ];

    protected override string FilePrefix => "motion_rungame_";

    public override string[] GetLinkNameList() => DefNameList;
}
