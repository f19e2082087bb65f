namespace Paperlight;

/// <summary>For what a character does in every battle. Names that end in "_e" are for opponents.</summary>
public class CameraBattleLinkerBase : CameraBattleLinker
{
    public static readonly string[] DefNameList = ["skill_set", "entry_0_e", "entry_1_e", "entry_2_e", "entry_3_e", "win", "win_loop"];

    public override string[] GetLinkNameList() => DefNameList;
}
