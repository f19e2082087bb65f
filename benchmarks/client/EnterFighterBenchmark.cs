using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Tests.Story;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// A card that has been on the stage before comes again, beside loading its files and making its figure by hand. Frames follow one
/// another without a pause. Motions, faces and events find their places in 3.3 ms at most, a tenth of a frame.
/// </summary>
[MemoryDiagnoser]
public class EnterFighterBenchmark
{
    private const int Member = 1000101;
    private const string Motions = "off/one/chara_anim_battle/";

    private static readonly string[] files =
    [
        $"xor/one/chara_model_base/model_base_{Member:D9}", Motions + "anim_ctrl", Motions + "anim_event",
        $"{Motions}motion_battle_{Member:D9}",
        $"{Motions}face_battle_{Member:D9}", $"{Motions}camera_battle_{Member:D9}", $"{Motions}motion_battle_{Member:D9}_sp01",
        $"{Motions}face_battle_{Member:D9}_sp01", $"{Motions}camera_battle_{Member:D9}_sp01",
        $"off/one/chara_event_battle/anim_event_{Member:D9}", $"off/one/chara_event_battle/anim_event_{Member:D9}_sp01",
    ];

    private Theatre theatre = null!;

    [GlobalSetup]
    public void Setup()
    {
        theatre = new Theatre(false);
        StageObjectManager.Create(null);
        InGameManager.Create(true, false);
        Fighter();
    }

    [GlobalCleanup]
    public void Cleanup() => theatre.Dispose();

    [Benchmark]
    public void Fighter()
    {
        var fighter = StageObjectManager.instance.CreateInGameCharacter(
            "Fighter", Member, Member, Member, Member, "sp01", true, null, null, false);
        while (fighter.isLoading)
            theatre.Host.Step();
        EngineObject.DestroyNow(fighter.SceneObject);
    }

    [Benchmark(Baseline = true)]
    public void ByHand()
    {
        var place = new SceneObject("Files");
        var loader = place.Add<AssetLoader>();
        foreach (string file in files)
            loader.Load<EngineObject>(new AssetPath(file));
        while (loader.isLoading)
            theatre.Host.Step();
        EngineObject.Instantiate(loader.Get<SceneObject>(new AssetPath(files[0]))!.GetAsset<SceneObject>()!, place.Transform);
        EngineObject.DestroyNow(place);
    }
}
