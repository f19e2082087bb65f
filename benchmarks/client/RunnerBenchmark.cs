/*
 * Setup starts a run in a Theatre, waits until the course has loaded and the road moves, then
 * copies the colliders of the things on it into shapes. Frame measures a whole frame of the run.
 * Contacts asks RunGameUtility about the player and the things on the road, and ContactsByHand
 * answers the same kind of question from the copied numbers, as the baseline.
 */
using System;
using System.Linq;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Tests.Story;
using proto;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// What a run does in a frame with the whole course in view, and of that who touches whom, beside a plain loop over the same spheres and
/// boxes. The frame may take 1.6 ms, a tenth of one at 60 Hz, and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class RunnerBenchmark
{
    /// <summary>Metres into the first stage, where nothing is in reach.</summary>
    private const double Place = 1.0;

    private Theatre theatre = null!;
    private RunGameMainManager run = null!;
    /// <summary>
    /// World places are worked out once, at the end of Setup, so these entries stay put even if the
    /// things move afterwards.
    /// </summary>
    private (Vector3 Center, float Radius, Vector3 Middle, Vector3 Size)[] shapes = [];

    [GlobalSetup]
    public void Setup()
    {
        theatre = new Theatre(false);
        PlayerData.Store = new DiffResultDataManagerGen();
        PlayerData.Store.SetMemberByName(
            "_server_const", new ServerConstInfo { run_game_life_point_start = 3, run_game_life_point_max = 5 });
        RunGameMainManager.Create();
        run = RunGameMainManager.instance;
        StageObjectManager.Create(run.Transform);
        bool isReady = false;
        run.GameInitialize(run.Transform, () => isReady = true);
        // Only the first Count entries of datas are looked at. The callback has to come first,
        // because All is also true of a list that is still empty.
        theatre.WaitFor("the course",
            () => isReady && run.gimmickObjects.datas.Take(run.gimmickObjects.Count).All(static thing => !thing.isLoading));
        run.Play();
        theatre.WaitFor("the first stage", () => run.roadMove > 0);
        shapes = [.. run.gimmickObjects.datas.Take(run.gimmickObjects.Count).Where(static thing => thing.searchCollider != null)
            .Select(static thing =>
            {
                var (ball, box) = ((SphereCollider)thing.searchCollider!, thing.crashColliders![0]);
                return (ball.Transform.TransformPoint(ball.Center), ball.Radius, box.Transform.TransformPoint(box.Center), box.Size);
            })];
        // This count includes things without a search collider, which shapes leaves out.
        Console.WriteLine($"{run.gimmickObjects.Count} things are on the road.");
    }

    [GlobalCleanup]
    public void Cleanup() => theatre.Dispose();

    [Benchmark]
    public void Frame()
    {
        // Putting the road back before the frame keeps the run at the same spot, however many
        // frames are measured.
        run.roadMove = Place;
        run.SceneObject.RunFrame();
    }

    [Benchmark]
    public int Contacts()
    {
        int met = 0;
        var suzu = run.characterPlayer!;
        foreach (var thing in run.gimmickObjects)
        {
            // The crash test runs only for things that pass the search test.
            if (RunGameUtility.IsHitSearch(out _, suzu, thing) && RunGameUtility.IsHitCrash(out _, suzu, thing))
                met++;
        }

        return met;
    }

    [Benchmark(Baseline = true)]
    public int ContactsByHand()
    {
        int met = 0;
        var suzu = run.characterPlayer!;
        var (ball, box) = ((SphereCollider)suzu.searchCollider!, suzu.crashColliders![0]);
        var (center, middle) = (ball.Transform.TransformPoint(ball.Center), box.Transform.TransformPoint(box.Center));
        foreach (var shape in shapes)
        {
            // Squares are compared to spare a root: radii 0.5 and 1 reach 1.5, so spheres are
            // apart once the squared distance exceeds 2.25.
            float reach = ball.Radius + shape.Radius;
            if ((shape.Center - center).LengthSquared() > reach * reach)
                continue;
            // Sizes are subtracted whole, along the world's axes. Centres 1 apart with sizes 0.4
            // and 0.5 leave a gap of 0.1 and do not meet; a gap of zero counts as contact.
            var gap = Vector3.Abs(shape.Middle - middle) - shape.Size - box.Size;
            if (gap.X <= 0f && gap.Y <= 0f && gap.Z <= 0f)
                met++;
        }

        return met;
    }
}
