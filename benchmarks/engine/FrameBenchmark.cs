/*
 * Measures what the engine's frame costs over bare virtual calls on 10,000 components. Setup fills
 * one array and steps the host once; PlainLoop then calls Move on that array, while Frame lets the
 * host reach the same components through OnFrame.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// A frame over 10,000 components, beside the same calls in a plain loop. It may take twice as long and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    private const int Components = 10_000;

    private EngineHost host = null!;
    private Mover[] movers = [];

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        // The two types alternate, so neighbouring calls go to different overrides.
        movers = Enumerable.Range(0, Components)
            .Select(static index => index % 2 == 0 ? new SceneObject("a").Add<Mover>() : new SceneObject("b").Add<FastMover>())
            .ToArray();
        host.Step(1.0 / 30.0);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        foreach (var mover in movers)
            mover.Move();
    }

    [Benchmark]
    public void Frame() => host.Step(1.0 / 30.0);

    public class Mover : Component
    {
        protected float place;

        /// <summary>
        /// Move and OnFrame must add the same amount within a type, or the two benchmarks no longer
        /// do equal work.
        /// </summary>
        public virtual void Move() => place += 1f;

        protected internal override void OnFrame() => place += 1f;
    }

    public class FastMover : Mover
    {
        public override void Move() => place += 2f;

        protected internal override void OnFrame() => place += 2f;
    }
}
