namespace Paperlight;

/// <summary>The faces that somebody makes in the running game.</summary>
public abstract class FaceRunGameLinker : FaceLinker
{
    protected override string FilePrefix => "face_rungame_";
}
