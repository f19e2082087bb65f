using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The faces that a character makes in its motions, as <see cref="FaceAnimation"/> reads them.</summary>
public abstract class FaceLinker : AssetLinkData<TextAsset>
{
    /// <summary>How the names of the files begin. A number and a "_" follow, and then the state.</summary>
    protected abstract string FilePrefix { get; }

    public override string GetFileExtension() => ".txt";

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.MotionOf(FilePrefix, file_name) == check_link_name;
}
