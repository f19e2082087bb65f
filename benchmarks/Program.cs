using System;
using BenchmarkDotNet.Running;
using Paperlight.Benchmarks.Ground;

namespace Paperlight.Benchmarks;

public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is not ["pictures", ..])
        {
            BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments);
            return;
        }

        foreach (PictureBenchmark benchmark in new PictureBenchmark[] { new CanvasBenchmark(), new FiguresBenchmark(), new ParticlesBenchmark() })
        {
            if (arguments.Length == 1 || Array.Exists(arguments, name => benchmark.GetType().Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)))
                benchmark.Run();
        }
    }
}
