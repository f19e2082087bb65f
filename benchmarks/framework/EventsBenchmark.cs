/*
 * Measures a pass of AnimEventProcessor over 50 figures when no event is due. Setup plays the
 * figures halfway through a one-second clip, past the first event and short of the second. Nothing
 * advances them afterwards, so ComparedByHand and Pass meet the same state on each call.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Framework;

/// <summary>One pass over 50 figures whose next event is still to come, beside a loop that only compares the times.</summary>
[MemoryDiagnoser]
public class EventsBenchmark : IProceduralEventProcessor
{
    private const int Count = 50;

    private EngineHost host = null!;
    private Animator[] animators = [];
    private AnimEventProcessor[] processors = [];
    private ProceduralEventData.EventInfo[] events = [];
    private int fired;

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        events = [new() { name = "a", time = 0.2f }, new() { name = "b", time = 0.9f }];
        // The name "wait" has to be that of the animation state below, since it ties the events to
        // it.
        var data = new AnimEventData { stateInfos = [new() { name = "wait", eventInfos = events }] };
        var state = new AnimationState { Name = "wait", Clip = new ClipBuilder(1f, true).Build("wait") };
        var controller = new AnimationController { Layers = [new() { States = [state] }] };
        animators = [.. Enumerable.Range(0, Count).Select(_ => new SceneObject("Figure").Add<Animator>())];
        processors = [.. animators.Select(_ => new AnimEventProcessor())];
        for (int i = 0; i < Count; i++)
        {
            animators[i].Controller = controller;
            processors[i].Initialize(this, data, animators[i], null);
            // Five steps of 0.1 bring the time to about 0.5, between the events at 0.2 and 0.9.
            // The processor is updated after each step and so follows the time as it passes the
            // first.
            for (int step = 0; step < 5; step++)
            {
                animators[i].Advance(0.1f);
                processors[i].OnUpdate();
            }
        }
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public int ComparedByHand()
    {
        int due = 0;
        foreach (var animator in animators)
        {
            if (events[1].time <= animator.GetState().Time)
                due++;
        }

        return due;
    }

    [Benchmark]
    public int Pass()
    {
        foreach (var processor in processors)
            processor.OnUpdate();
        return fired;
    }

    /// <summary>
    /// Counts over the object's whole life, Setup included, so what Pass returns is a running
    /// total.
    /// </summary>
    public void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo event_info) => fired++;
}
