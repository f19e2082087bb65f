/*
 * Two benchmarks step an EngineHost by a sixtieth of a second and differ only in what their own
 * setup has put into it. Both setups begin with Start, which fills the host field and hands back a
 * loader, and both call StepUntil to get loading over with before anything is measured.
 * SetupModels puts the two portraits straight into the scene, while SetupHome has a Navigator
 * bring them in.
 */
using System;
using System.Threading;
using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// A pair of living models at home whom nobody touches: they breathe, blink and look for the pointer. Beside them the same models
/// without a home. Home may take 1.6 ms, a tenth of a frame at 60 a second, and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class HomeBenchmark
{
    private const int Costume = 5000101;
    private const float Frame = 1f / 60f;

    private EngineHost host = null!;

    [GlobalSetup(Target = nameof(Models))]
    public void SetupModels()
    {
        var loader = Start();
        foreach (int costume in new[] { 2000101, 3000101 })
        {
            // D9 pads the number with zeros to nine digits, so 2000101 is loaded from
            // xor/dir/portrait2d/002000101/002000101.
            var model = loader.Load<SceneObject>(new AssetPath($"xor/dir/portrait2d/{costume:D9}/{costume:D9}"));
            StepUntil(() => !model.isLoading);
            EngineObject.Instantiate(model.GetAsset<SceneObject>()!);
        }

        host.Step(Frame);
    }

    [GlobalSetup(Target = nameof(Home))]
    public void SetupHome()
    {
        var loader = Start();
        // The row ties key 5000101 to costumes 2000101 and 3000101, the two that SetupModels
        // loads, so both benchmarks carry the same pair.
        Import("costumecombination.csv",
            $"key,costumeid1,portrait2d_pos_x1,costumeid2,portrait2d_pos_x2\n{Costume},2000101,-0.5,3000101,0.4");
        var template = loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/navigator"));
        StepUntil(() => !template.isLoading);
        var canvas = UISystemManager.instance.canvasContainer.Get(
            "home", 1, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var navigator = EngineObject.Instantiate(template.GetAsset<SceneObject>()!, canvas.transform).Get<Navigator>()!;
        navigator.Initialize();
        bool isThere = false;
        navigator.SetAnime(Costume, () => isThere = true);
        StepUntil(() => isThere && !navigator.isLoading);
        // Without this check, a home that came up empty would be measured as if it were a cheap
        // one.
        if (!navigator.isAnime)
            throw new InvalidOperationException("Nobody is at home.");
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public void Models() => host.Step(Frame);

    [Benchmark]
    public void Home() => host.Step(Frame);

    private static void Import(string table, string rows) => ((ISingletonAsset)new TableImporter().Import(table, rows)!)._SetInstance();

    private AssetLoader Start()
    {
        host = new EngineHost();
        var root = new SceneObject("Game");
        root.Add<InstantiateManager>();
        _ = new SceneObject("UI").Add<UIManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        StepUntil(() => !assets.isLoading);
        return root.Add<AssetLoader>();
    }

    /// <summary>
    /// The condition is tested before the first step, so one that already holds costs none.
    /// </summary>
    private void StepUntil(Func<bool> isOver)
    {
        while (!isOver())
        {
            Thread.Sleep(1);
            host.Step(Frame);
        }
    }
}
