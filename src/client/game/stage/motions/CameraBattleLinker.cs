using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How the camera moves along with a character's motions.</summary>
public abstract class CameraBattleLinker : AssetLinkData<AnimationClip>
{
    public override string GetFileExtension() => ".anim";

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.MotionOf("camera_battle_", file_name) == check_link_name;
}
