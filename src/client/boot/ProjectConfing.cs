using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the game asks of the engine and the framework, once, before anything else happens.</summary>
public static class ProjectConfing
{
    private const int FaderSortID = 16;

    public static void RuntimeInitializeOnLoad()
    {
        Common();
        EffectManager.nameToPath = static name => new AssetPath(AssetPacking.one, AssetEncrypt.off, "effect", name);
        UISystemManager.faderSortID = FaderSortID;
    }

    public static void Common()
    {
        Time.TargetFrameRate = Const.BaseFps;
        UIUtility.screenSize = Const.ScreenSize;
    }
}
