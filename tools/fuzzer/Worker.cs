using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.IO.MemoryMappedFiles;
using System.Linq;
using System.Reflection;
using System.Threading;
using Engine;
using Quarn;

namespace Paperlight.Fuzzer;

/// <summary>Feeds one damaged copy after another to a reader, and writes down which one it is at.</summary>
internal static class Worker
{
    internal const int FoundFaults = 1;
    internal const int Late = 3;

    // Of the processor, since others may use the machine too.
    private static readonly TimeSpan mostTime = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan mostWaiting = TimeSpan.FromSeconds(30);

    internal static int Run(Reader reader, int seed, long first, long last, string progressFile)
    {
        string folder = Directory.CreateTempSubdirectory("fuzzer-").FullName;
        Folders.Use(folder);
        using var host = new EngineHost();
        var spoiler = MakeSpoiler(reader, seed);
        // Read until the very end by the one who watches.
        var progress = MemoryMappedFile.CreateFromFile(progressFile).CreateViewAccessor();
        new Thread(() => Watch(progress)) { IsBackground = true }.Start();

        var known = new HashSet<string>();
        for (long number = first; number < last; number++)
        {
            progress.Write(0, number);
            var input = spoiler.Make(number);
            if (reader.FindFault(input) is { } fault && known.Add(fault))
                Report(reader, Shrinker.Shrink(reader, input, fault), fault);
        }

        progress.Write(0, last);
        Directory.Delete(folder, true);
        return known.Count > 0 ? FoundFaults : 0;
    }

    internal static Spoiler MakeSpoiler(Reader reader, int seed)
    {
        Folders.Content = typeof(Worker).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
            .Single(static item => item.Key == "Content").Value!;
        // Complaints are what readers are for here.
        Log.Written += static (_, _) => { };
        var samples = reader.Samples().ToArray();
        if (samples.Length == 0)
            throw new InvalidOperationException($"There is nothing that {reader.Name} can read.");
        foreach (var sample in samples)
            reader.Read(sample);
        return new Spoiler(reader, samples, seed);
    }

    /// <summary>Prints the input as a line of the tests.</summary>
    internal static void Report(Reader reader, Input input, string fault) =>
        Console.WriteLine($"{reader.Name}: {fault}\n    [InlineData(\"{reader.Name}\", \"{input.Kind}\", \"{input}\")]");

    /// <summary>Ends the process when one input takes too long.</summary>
    private static void Watch(MemoryMappedViewAccessor progress)
    {
        long number = -1;
        TimeSpan begun = default;
        var waiting = Stopwatch.StartNew();
        while (true)
        {
            var now = Environment.CpuUsage.TotalTime;
            if (progress.ReadInt64(0) is var current && current != number)
            {
                (number, begun) = (current, now);
                waiting.Restart();
            }
            else if (now - begun > mostTime || waiting.Elapsed > mostWaiting)
            {
                Environment.Exit(Late);
            }

            Thread.Sleep(50);
        }
    }
}
