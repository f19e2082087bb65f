/*
 * Both benchmarks do nothing but step the theatre's host; the setup belonging to each decides what
 * is on the page. SetupBare opens a page that only waits and hangs the pictures from the prefab on
 * it, while SetupStaging plays the real staging from stored results. Both go through Play, which
 * returns once the page is open, and then run on for a while so that the opening is not measured.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Tests.Story;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// The winner of a tournament at rest, with rays, crown, titles and falling paper, beside the same pictures on a bare canvas. It may take
/// 1.7 ms, a tenth of a frame, and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class StagingBenchmark
{
    private const string Template = "xor/one/ui_prefab/arenaleaguetournamentfinalresultstaging";

    private Theatre theatre = null!;

    [GlobalSetup(Target = nameof(Bare))]
    public void SetupBare()
    {
        theatre = new Theatre(false);
        var page = Play("wait,1000000");
        var load = page.loader!.Load<SceneObject>(new AssetPath(Template));
        theatre.WaitFor("the pictures", () => !load.isLoading);
        // Only the Base branch is copied, so components on the prefab's root do not take part.
        EngineObject.Instantiate(load.GetAsset<SceneObject>()!.Transform.Find("Base")!.SceneObject, page.Transform);
        theatre.Run(5f);
    }

    [GlobalSetup(Target = nameof(Staging))]
    public void SetupStaging()
    {
        theatre = new Theatre(false);
        var past = Json.Read<OfflineManager.CeremonieReceiveData>(OfflineSettings.instance.playerData.pastEvents!.Text);
        // The results have to be in the list before Play starts the staging that shows them.
        HomeManager.instance.arenaLeagueTournamentCeremonyInfos.AddArray(past.arenaClassTournamentCeremonies);
        Play("arena_league_final_result,1,1");
        theatre.WaitFor("the winner", static () => PageManager.instance.skitContext!.topPage is ArenaLeagueTournamentFinalResultStaging);
        theatre.Run(5f);
    }

    [GlobalCleanup]
    public void Cleanup() => theatre.Dispose();

    [Benchmark(Baseline = true)]
    public void Bare() => theatre.Host.Step();

    [Benchmark]
    public void Staging() => theatre.Host.Step();

    private SkitTop Play(string line)
    {
        SkitTop.PlayInstance(line, "", null);
        // The page must be alive and its context done changing before callers may use it.
        theatre.WaitFor("the page",
            static () => SkitTop.instanse.Alive is { } page && PageManager.instance.skitContext is { isChanging: false });
        return SkitTop.instanse!;
    }
}
