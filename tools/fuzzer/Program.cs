/*
 * Runs in two roles. Started by hand, it sorts the arguments into options and reader names and
 * runs one Guard for each wanted reader, several at once. Started with Guard.WorkerMark first, it
 * hands a range of numbered copies to Worker.Run and exits with what that returns. By hand the
 * exit code is 0 when nothing broke, 1 when some reader did, and 2 when the arguments were
 * refused.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading.Tasks;

namespace Paperlight.Fuzzer;

/// <summary>Feeds damaged files and messages to everything that reads some, and prints what breaks a reader.</summary>
internal static class Program
{
    private static readonly string Usage = $"""
        fuzzer [--count 1000000] [--seed 1] [--at-once 4] [READER...]

        Readers: {string.Join(", ", Readers.All.Select(static reader => reader.Name))}
        """;

    private static int Main(string[] arguments)
    {
        if (arguments is [Guard.WorkerMark, var reader, var seed, var first, var last, var progress])
            return Worker.Run(Readers.Find(reader), int.Parse(seed), long.Parse(first), long.Parse(last), progress);

        var options = new Dictionary<string, int> { ["--count"] = 1000000, ["--seed"] = 1, ["--at-once"] = 4 };
        var names = new List<string>();
        for (int i = 0; i < arguments.Length; i++)
        {
            // A value is taken together with its option: after "--count 500" the i++ below skips
            // 500, so it isn't mistaken for a reader. An option at the very end, or a value below
            // 1, is refused.
            if (!options.ContainsKey(arguments[i]))
                names.Add(arguments[i]);
            else if (i + 1 == arguments.Length || !int.TryParse(arguments[i + 1], out int value) || value < 1)
                return Refuse();
            else
                options[arguments[i++]] = value;
        }

        // A misspelled option ends up among the names too, and is refused here.
        if (!names.TrueForAll(static name => Array.Exists(Readers.All, reader => reader.Name == name)))
            return Refuse();
        var wanted = names.Count == 0 ? Readers.All : names.Select(Readers.Find).ToArray();
        int broken = 0;
        Parallel.ForEach(wanted, new ParallelOptions { MaxDegreeOfParallelism = options["--at-once"] }, wish =>
        {
            var watch = Stopwatch.StartNew();
            bool isSound = new Guard(wish, options["--seed"]).Run(options["--count"]);
            Console.WriteLine(
                $"{(isSound ? "sound " : "BROKEN")} {wish.Name}: {options["--count"]} damaged copies in {watch.Elapsed.TotalSeconds:0} s");
            // The loop bodies run on several threads and share this count.
            if (!isSound)
                System.Threading.Interlocked.Increment(ref broken);
        });
        return broken > 0 ? 1 : 0;
    }

    private static int Refuse()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }
}
