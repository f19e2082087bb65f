using BenchmarkDotNet.Running;

namespace Paperlight.Benchmarks;

public static class Program
{
    public static void Main(string[] arguments) =>
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments);
}
