using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The faces that a character makes in its motions, as <see cref="FaceAnimation"/> reads them.</summary>
public abstract class FaceBattleLinker : AssetLinkData<TextAsset>
{
    public override string GetFileExtension() => ".txt";

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.MotionOf("face_battle_", file_name) == check_link_name;
}
