/*
 * Times two ways of carrying out the same script text. Setup makes a host, a scene object and the
 * scripter on it, and fills a dictionary with one command object for each word the script uses.
 * ByHand splits the text itself and takes commands from that dictionary, while Interpreted hands
 * the text to the scripter and runs frames until it has no command left. A word added to the
 * script lines needs an entry in the dictionary too, or ByHand ends with a KeyNotFoundException.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Testing;
using Skit;

namespace Paperlight.Benchmarks.Stories;

/// <summary>A script of 5,000 lines that all begin in one frame, beside splitting its text and calling the same commands.</summary>
[MemoryDiagnoser]
public class RunScript
{
    private const int Times = 1000;

    private static readonly string[] lines = ["+talk,12", "+place,suzu,,kaede", "+wait,0", "+toma.facial,11", "+bgm,play,10020001,0.7,1.5"];

    /// <summary>
    /// There is no line break at the end, so splitting gives no empty last line, on which taking
    /// the command's word would throw.
    /// </summary>
    private readonly string text = string.Join('\n', Enumerable.Repeat(lines, Times).SelectMany(static part => part));
    private readonly Dictionary<string, ICommand> commands = new();
    private TestHost host = null!;
    private SceneObject page = null!;
    private SkitScripter scripter = null!;

    [GlobalSetup]
    public void Setup()
    {
        host = new TestHost();
        page = new SceneObject("page");
        scripter = page.Add<SkitScripter>();
        // As many words as a scene with four figures has.
        foreach (string figure in new[] { "suzu", "kaede", "ren", "toma" })
        {
            foreach (string word in new[] { "shake", "fade", "facial", "effect", "move", "prop", "silhouette" })
                scripter.AddCommand(new DummyCmd($"{figure}.{word}"));
        }

        foreach (ICommand command in new ICommand[] { new TalkCmd(), new PlaceCmd(), new WaitCmd(), new DummyCmd("toma.facial"),
            new BgmCmd() })
            commands.Add(command.Name, command);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public int ByHand()
    {
        int finished = 0;
        foreach (string line in text.Split('\n'))
        {
            string[] cells = line.Split(',');
            // For "+talk,12" the first cell is "+talk", which gives the key "talk", and the reader
            // gets only "12".
            var command = commands[cells[0][1..]];
            command.Exec(new Reader(cells[1..]));
            finished += command.Update() ? 0 : 1;
        }

        return finished;
    }

    [Benchmark]
    public void Interpreted()
    {
        scripter.Play(text);
        // An empty nowCommand is the only way out, so a command that never finishes would hang the
        // run.
        while (scripter.nowCommand.Length > 0)
            page.RunFrame();
    }
}
