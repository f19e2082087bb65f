using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Framework;

/// <summary>
/// A frame with 200 effects of ten particles each, beside one with the same particles alone. Together they may take a tenth of a frame at
/// 60 a second, which is 1.7 milliseconds, and allocate nothing.
/// </summary>
[MemoryDiagnoser]
public class EffectsBenchmark
{
    private const int Count = 200;

    private EngineHost host = null!;

    [Params(false, true)]
    public bool WithEffects { get; set; }

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        var template = SceneObject.CreateTemplate("ef_benchmark");
        var particles = template.Add<ParticleSystem>();
        (particles.Rate, particles.Lifetime) = (20f, new(0.5f, 0.5f));
        var effects = new SceneObject("Effects").Add<Loaded>();
        if (WithEffects)
            effects.Take(template).flags |= EffectCtrl.Flag.IsLoop;
        for (int i = 0; i < Count; i++)
        {
            if (WithEffects)
                effects.Create(template.Name);
            else
                EngineObject.Instantiate(template);
        }

        for (int i = 0; i < 60; i++)
            host.Step(1.0 / 60.0);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void Frame() => host.Step(1.0 / 60.0);

    private sealed class Loaded : EffectManager
    {
        internal EffectCtrl Take(SceneObject template)
        {
            AddTemplate(template);
            return template.Get<EffectCtrl>()!;
        }
    }
}
