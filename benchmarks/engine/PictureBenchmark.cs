using BenchmarkDotNet.Attributes;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>What is measured with a window that nobody sees, and a camera in it.</summary>
public abstract class PictureBenchmark
{
    private Window window = null!;

    private protected EngineHost Host { get; private set; } = null!;

    private protected Camera Camera { get; private set; } = null!;

    [GlobalSetup]
    public void Open()
    {
        window = new Window("Benchmark", Screen.Width, Screen.Height, offscreen: true);
        Host = new EngineHost(window);
        Camera = new SceneObject("Camera").Add<Camera>();
        Setup();
    }

    [GlobalCleanup]
    public void Close()
    {
        Host.Dispose();
        window.Dispose();
    }

    private protected abstract void Setup();
}
