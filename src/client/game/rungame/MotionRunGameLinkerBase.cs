/*
 * Names the motions that a runner's linker can hold. FaceRunGameLinkerBase derives its list from
 * DefNameList, so a name added here becomes a face name too.
 */
namespace Paperlight;

/// <summary>The motions of whoever runs.</summary>
public class MotionRunGameLinkerBase : MotionRunGameLinker
{
    public static readonly string[] DefNameList =
    [
        "walk", "walk_loop", "run", "run_loop", "dash", "dash_loop", "sliding", "sliding_loop", "jump", "jump_loop", "jump2", "jump2_loop",
        "damage", "down", "down_loop", "entry_1", "entry_2", "entry_3", "entry_idle", "wait",
    ];

    public override string[] GetLinkNameList() => DefNameList;
}
