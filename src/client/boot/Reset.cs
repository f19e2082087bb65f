using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Takes the running game down and starts it again; it lies in the scene "Reset", and loading that scene is the only way to it. Each
/// wait lets objects say farewell, which give back what the next step drops.
/// </summary>
public class Reset : Component
{
    private const string BootScene = "Main";
    private const int FramesToSettle = 3;

    /// <summary>Seconds that bundles which are being opened have to end.</summary>
    public static float unloadAllWaitMaxSecond = 15f;

    private IDisposable? hurry;

    protected override void OnCreated() => hurry = Time.Hurry();

    protected override void OnStarted() => StartRoutine(Run());

    protected override void OnDestroyed() => hurry?.Dispose();

    private static IEnumerator Run()
    {
        if (Main.isValid)
        {
            if (Main.clearCamera is { } camera)
                camera.Enabled = true;
            Destroy(Main.instance.SceneObject);
            yield return Settle();
        }

        SceneObjectPoolBase.DeleteAllPools();
        ObjectPoolBase.DeleteAllPools();
        SingletonBase.DeleteAll();
        GC.Collect();
        yield return Settle();
        yield return AssetLoadManager.UnloadAllAssetBundles(unloadAllWaitMaxSecond);
        yield return Resources.ReleaseUnused();
        Scenes.Load(BootScene);
    }

    private static IEnumerator Settle()
    {
        for (int i = 0; i < FramesToSettle; i++)
            yield return null;
    }
}
