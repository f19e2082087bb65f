using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Engine;
using Paperlight.Benchmarks.Ground;
using Paperlight.Tests.Boot;
using Paperlight.Tests.Story;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// A picture of the stage and one of the run in each quality, beside the same with nothing but the figures. What counts is the work of all
/// processors together, which is what a computer without a graphics card runs out of: with eight of them, 30 pictures a second leave each
/// 266 ms.
/// </summary>
public class SceneBenchmark : PictureBenchmark
{
    private const int Turns = 9;
    private const int PicturesInTurn = 3;

    private static PageContextBase Context => PageManager.instance.mainContext!;

    public override void Run()
    {
        using var theatre = new Theatre();
        theatre.Host.IsShown = false;
        new Player(theatre.Host).GoOnTo("HomeTop");
        foreach (int quality in new[] { 2, 1, 0 })
        {
            GlobalSettings.instance.option.ingameQuality = quality;
            Visit(theatre, "MotionViewer", quality, static () => !Context.topPage!.isBusy && !AssetLoadManager.instance.isLoading);
            Visit(theatre, "RunGameMain", quality, static () => RunGameMainManager.instance.roadMove > 8.0);
        }
    }

    private protected override void Setup()
    {
    }

    private protected override void Measure()
    {
    }

    private static void Visit(Theatre theatre, string page, int quality, Func<bool> isReady)
    {
        Context.Change(page);
        theatre.WaitFor(page, () => IsOpen(page) && isReady());
        if (Context.topPage is MotionViewer viewer)
            viewer.SwitchUI(false);
        theatre.Run(1f);
        var scenery = Renderer.Active.Where(static renderer => renderer.SceneObject.GetInParents<CharacterObject>() == null).ToArray();
        var whole = new List<double>();
        var figures = new List<double>();
        for (int i = 0; i <= Turns; i++)
        {
            whole.Add(Draw(theatre));
            Array.ForEach(scenery, static renderer => renderer.Enabled = false);
            figures.Add(Draw(theatre));
            Array.ForEach(scenery, static renderer => renderer.Enabled = true);
        }

        Console.WriteLine($"{page}, quality {quality}: {Least(whole):0} ms, figures alone {Least(figures):0} ms");
        Context.Change("HomeTop");
        theatre.WaitFor("home", static () => IsOpen("HomeTop"));
    }

    private static bool IsOpen(string page) => Context.hierarchy.last?.name == page && !PageManager.instance.isChanging;

    /// <summary>
    /// Milliseconds of all processors for each picture. Time goes on so little that all pictures are the same, but what moves has moved.
    /// </summary>
    private static double Draw(Theatre theatre)
    {
        double passed = 0.0;
        for (int i = 0; i < PicturesInTurn; i++)
        {
            theatre.Host.StepBy(1e-4);
            var before = Environment.CpuUsage.TotalTime;
            Drawing.MarkStale();
            Drawing.Run(true);
            Gpu.Gl.Finish();
            passed += (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }

        return passed / PicturesInTurn;
    }

    /// <summary>The first turn warms up. Neighbours on the machine can only make a turn longer.</summary>
    private static double Least(List<double> turns) => turns.Skip(1).Min();
}
