namespace Paperlight;

/// <summary>What somebody does in the running game.</summary>
public abstract class MotionRunGameLinker : MotionLinker
{
    protected override string FilePrefix => "motion_rungame_";
}
