using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;

namespace Paperlight.Tests.Story;

/// <summary>The game as it ships, with its title open, so that stories can be played over it.</summary>
internal sealed class Theatre : IDisposable
{
    private readonly Startup startup = new();

    public Theatre(bool isDrawn = true)
    {
        Host = isDrawn ? new TestHost(1704, 960) : new TestHost();
        ObjectPoolBase.DeleteAllPools();
        NetworkSettings.Replace("");
        Folders.Content = Path.Combine(AppContext.BaseDirectory, "content");
        startup.OnLoaded();
        Scenes.Load("Main");
        startup.OnFirstScene();
        WaitFor("the title", static () => PageManager.isValid && PageManager.instance is { isChanging: false, mainContext.hierarchy.last.name: "TitleTop" });
    }

    public TestHost Host { get; }

    /// <summary>Lets time pass. What loads is waited for a little.</summary>
    public void Run(float seconds)
    {
        for (int frames = (int)MathF.Ceiling(seconds * 30f); frames > 0; frames--)
        {
            Host.Step();
            if (AssetLoadManager.instance.isLoading)
                Thread.Sleep(2);
        }
    }

    public void WaitFor(string what, Func<bool> isOver)
    {
        var limit = Stopwatch.StartNew();
        while (!isOver())
        {
            if (limit.Elapsed.TotalSeconds > 60)
                throw new TimeoutException($"There is no end to the wait for {what}.");
            Host.Step();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        Host.Dispose();
        GameScreens.Current = new GameScreens();
    }
}
