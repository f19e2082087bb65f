namespace Paperlight;

/// <summary>What a character does in battle.</summary>
public abstract class MotionBattleLinker : MotionLinker
{
    protected override string FilePrefix => "motion_battle_";
}
