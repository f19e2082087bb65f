using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading;

namespace Paperlight.CrashTest;

/// <summary>
/// Kills one game after another, at random moments of their starts and saves, and holds what each finds against what was saved.
/// </summary>
public sealed class Killer(int seed)
{
    internal const string GameMark = "--game";

    private const int LongestLife = 200;
    private const int ChangesAtMost = 10000;

    private readonly Random random = new(seed);
    private readonly List<string> faults = [];

    /// <summary>
    /// What the next start may find: the player as last saved and, after a save that was cut off, as it would have become.
    /// </summary>
    private readonly List<string> expected = [];
    private int starts;
    private int changes;
    private int cutOff;
    private int arrived;

    /// <summary>Each start that did not find a whole player, and every complaint of the game.</summary>
    public IReadOnlyList<string> Faults => faults;

    public void Run(int kills)
    {
        string folder = Directory.CreateTempSubdirectory("crashtest-").FullName;
        while (starts < kills)
            RunGame(folder, starts++);
        Directory.Delete(folder, true);
    }

    public override string ToString() =>
        $"{starts} games killed, {changes} changes saved, {cutOff} cut off, {arrived} of which had reached the disk; {faults.Count} faults";

    private void RunGame(string folder, int run)
    {
        // A quarter of them dies while it still starts.
        string mark = random.Next(4) == 0 ? Game.Up : Game.Found;
        var start = new ProcessStartInfo("dotnet", [typeof(Killer).Assembly.Location, GameMark, folder, $"{(run + 1) * ChangesAtMost}"])
        {
            RedirectStandardOutput = true,
        };
        using var game = Process.Start(start)!;
        Timer? killer = null;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (killer is null && line.StartsWith(mark, StringComparison.Ordinal))
                killer = new Timer(_ => game.Kill(), null, random.Next(LongestLife), Timeout.Infinite);
            Follow(line, run);
        }

        game.WaitForExit();
        if (killer is null)
            Note(run, $"The game ended by itself with code {game.ExitCode}.");
        killer?.Dispose();
    }

    private void Follow(string line, int run)
    {
        if (line.StartsWith(Game.Found, StringComparison.Ordinal))
        {
            string player = line[Game.Found.Length..];
            int place = expected.IndexOf(player);
            if (place < 0 && expected.Count > 0)
                Note(run, $"Found {player} in place of {string.Join(" or ", expected)}");
            arrived += place == 1 ? 1 : 0;
            Expect(player);
        }
        else if (line.StartsWith(Game.Next, StringComparison.Ordinal))
        {
            expected.Add(line[Game.Next.Length..]);
            cutOff++;
        }
        else if (line == Game.Done)
        {
            Expect(expected[1]);
            cutOff--;
            changes++;
        }
        else if (line.StartsWith(Game.Fault, StringComparison.Ordinal))
        {
            Note(run, line[Game.Fault.Length..]);
        }
    }

    private void Expect(string player)
    {
        expected.Clear();
        expected.Add(player);
    }

    private void Note(int run, string fault)
    {
        faults.Add($"Start {run}: {fault}");
        Console.WriteLine(faults[^1]);
    }
}
