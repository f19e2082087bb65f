using System;
using System.Diagnostics;
using System.Linq;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// What is measured with a window that nobody sees, and a camera in it. All ways to do the same are tried in one process and in turns,
/// so that they meet the same driver, the same memory and the same neighbours.
/// </summary>
public abstract class PictureBenchmark
{
    private const int WarmUps = 20;
    private const int Turns = 60;
    private const int CallsInTurn = 10;

    private protected EngineHost Host { get; private set; } = null!;

    private protected Camera Camera { get; private set; } = null!;

    public virtual void Run()
    {
        using var window = new Window("Benchmark", Screen.Width, Screen.Height, offscreen: true);
        using var host = new EngineHost(window);
        Host = host;
        Camera = new SceneObject("Camera").Add<Camera>();
        Setup();
        Measure();
    }

    private protected abstract void Setup();

    private protected abstract void Measure();

    /// <summary>Writes the median of each side, in milliseconds and as a share of the first one, and what a call allocates.</summary>
    private protected void Compare(string title, params Action[] sides)
    {
        for (int i = 0; i < WarmUps; i++)
            Array.ForEach(sides, static side => Take(side));

        var turns = Enumerable.Range(0, Turns).Select(_ => Array.ConvertAll(sides, Take)).ToArray();
        Console.WriteLine($"{GetType().Name}, {title}");
        double first = 0.0;
        for (int i = 0; i < sides.Length; i++)
        {
            double median = turns.Select(turn => turn[i].Milliseconds).Order().ElementAt(Turns / 2);
            first = i == 0 ? median : first;
            Console.WriteLine(
                $"  {sides[i].Method.Name,-16}{median,8:0.000} ms{median / first,7:0.00}{turns.Min(turn => turn[i].Bytes),8} bytes");
        }
    }

    private static (double Milliseconds, long Bytes) Take(Action side)
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long started = Stopwatch.GetTimestamp();
        for (int i = 0; i < CallsInTurn; i++)
            side();
        double passed = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        return (passed / CallsInTurn, (GC.GetAllocatedBytesForCurrentThread() - allocated) / CallsInTurn);
    }
}
