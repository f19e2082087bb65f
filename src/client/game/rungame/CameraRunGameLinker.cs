namespace Paperlight;

/// <summary>How the camera follows somebody in the running game.</summary>
public abstract class CameraRunGameLinker : MotionLinker
{
    protected override string FilePrefix => "camera_rungame_";
}
