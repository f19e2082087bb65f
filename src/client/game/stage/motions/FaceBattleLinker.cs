namespace Paperlight;

/// <summary>The faces that a character makes in battle.</summary>
public abstract class FaceBattleLinker : FaceLinker
{
    protected override string FilePrefix => "face_battle_";
}
