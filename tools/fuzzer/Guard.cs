/*
 * Tests a Reader on numbered inputs in a worker process and starts another behind the input that
 * ended the last one. The worker keeps the number of its current input in a progress file, which
 * outlives it. From that number and the seed, Run makes the same input again to report it.
 */
using System;
using System.Diagnostics;
using System.IO;

namespace Paperlight.Fuzzer;

/// <summary>Runs a reader in processes of its own, since some damage ends those or keeps them busy for ever.</summary>
internal sealed class Guard(Reader reader, int seed)
{
    internal const string WorkerMark = "--work";

    private const int MostDeaths = 5;
    private const string MostMemory = "0x60000000";

    /// <summary>False when an input broke the reader.</summary>
    internal bool Run(int count)
    {
        string progress = Path.GetTempFileName();
        // Eight zero bytes let the number be read even if the worker dies before it writes one.
        File.WriteAllBytes(progress, new byte[sizeof(long)]);
        bool isSound = true;
        long next = 0;
        for (int deaths = 0; next < count && deaths < MostDeaths; deaths++)
        {
            int exit = RunWorker(next, count, progress);
            isSound &= exit == 0;
            // With these codes the worker ended of its own accord, so there is nothing to resume.
            if (exit is 0 or Worker.FoundFaults)
                break;
            next = BitConverter.ToInt64(File.ReadAllBytes(progress));
            Worker.Report(reader, Worker.MakeSpoiler(reader, seed).Make(next),
                exit == Worker.Late ? "It does not end." : $"The process ends with code {exit}.");
            next++;
        }

        File.Delete(progress);
        return isSound;
    }

    private int RunWorker(long first, long last, string progress)
    {
        var start = new ProcessStartInfo(
            "dotnet", [typeof(Guard).Assembly.Location, WorkerMark, reader.Name, $"{seed}", $"{first}", $"{last}", progress]);
        // The runtime reads this limit as hexadecimal, here 1.5 GiB, so a reader that asks for too
        // much fails by itself.
        start.Environment["DOTNET_GCHeapHardLimit"] = MostMemory;
        start.Environment["DOTNET_gcServer"] = "0";
        using var process = Process.Start(start)!;
        process.WaitForExit();
        return process.ExitCode;
    }
}
