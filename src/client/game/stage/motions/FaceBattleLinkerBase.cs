using System.Linq;

namespace Paperlight;

/// <summary>For the motions of every battle, but for those that keep the face of the one before.</summary>
public class FaceBattleLinkerBase : FaceBattleLinker
{
    public static readonly string[] DefNameList = [.. MotionBattleLinkerBase.DefNameList.Except(["entry_idle", "lose"])];

    public override string[] GetLinkNameList() => DefNameList;
}
