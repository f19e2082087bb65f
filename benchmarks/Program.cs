/*
 * Runs one of two kinds of measurement. Unless the first argument is "pictures", the arguments go
 * to BenchmarkDotNet, which chooses among the benchmarks of this assembly. Otherwise the picture
 * benchmarks are made and run in turn in this process, without BenchmarkDotNet.
 */
using System;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Paperlight.Benchmarks.Cards;
using Paperlight.Benchmarks.Client;
using Paperlight.Benchmarks.Ground;

namespace Paperlight.Benchmarks;

public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is not ["pictures", ..])
        {
            // A process for each would build the whole game anew before it measures anything.
            var here = new Job().WithToolchain(InProcessEmitToolchain.Instance).AsMutator();
            BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments, DefaultConfig.Instance.AddJob(here));
            return;
        }

        foreach (PictureBenchmark benchmark in new PictureBenchmark[] { new CardScrollBenchmark(), new AlbumBenchmark(),
            new CanvasBenchmark(), new FiguresBenchmark(), new ParticlesBenchmark(), new ScreenEffectsBenchmark(), new SceneBenchmark() })
        {
            // "pictures" alone runs the whole list. Further words pick by the start of a class
            // name, whatever the case: "card" runs CardScrollBenchmark.
            if (arguments.Length == 1
                || Array.Exists(arguments, name => benchmark.GetType().Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)))
                benchmark.Run();
        }
    }
}
