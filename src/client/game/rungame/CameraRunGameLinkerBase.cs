namespace Paperlight;

/// <summary>How the camera follows somebody in the running game.</summary>
public class CameraRunGameLinkerBase : MotionLinker
{
    protected override string FilePrefix => "camera_rungame_";

    public override string[] GetLinkNameList() => ["down", "down_loop"];
}
