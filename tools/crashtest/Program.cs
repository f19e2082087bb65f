/*
 * Holds both sides of the crash test in one program. With the game mark it runs the Game until
 * that is killed; otherwise it runs a Killer, which starts this same program with the mark. It
 * returns 0 without faults, 1 with some and 2 for arguments it cannot read.
 */
using System;
using System.Globalization;

namespace Paperlight.CrashTest;

/// <summary>Kills a game that saves without pause, again and again, and looks for its player after each time.</summary>
internal static class Program
{
    private const int UsualKills = 300;

    private static int Main(string[] arguments)
    {
        if (arguments is [Killer.GameMark, var folder, var first])
        {
            Game.Run(folder, Number(first));
            return 0;
        }

        if (arguments.Length > 2 || !Array.TrueForAll(arguments, static text => int.TryParse(text, out _)))
        {
            Console.Error.WriteLine($"crashtest [KILLS, else {UsualKills}] [SEED]");
            return 2;
        }

        int kills = arguments.Length > 0 ? Number(arguments[0]) : UsualKills;
        // The seed is printed at the end, so the same random choices can be asked for again.
        int seed = arguments.Length > 1 ? Number(arguments[1]) : Environment.TickCount;
        var killer = new Killer(seed);
        killer.Run(kills);
        Console.WriteLine($"{killer}. Seed {seed}.");
        return killer.Faults.Count > 0 ? 1 : 0;
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
