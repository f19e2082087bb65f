using System.Linq;

namespace Paperlight;

/// <summary>For every motion but the wait before an entry, which keeps the face of the one before.</summary>
public class FaceRunGameLinkerBase : FaceRunGameLinker
{
    public static readonly string[] DefNameList = [.. MotionRunGameLinkerBase.DefNameList.Except(["entry_idle"])];

    public override string[] GetLinkNameList() => DefNameList;
}
