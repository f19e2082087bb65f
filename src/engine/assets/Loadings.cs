using System;
using System.Collections.Generic;
using System.Diagnostics;

namespace Engine;

/// <summary>What is being loaded over frames. Each ends in the first frame that finds it read.</summary>
internal static class Loadings
{
    // Little enough that a frame in which much arrives at once is hardly late.
    private static readonly TimeSpan timeInFrame = TimeSpan.FromMilliseconds(10);

    private static readonly List<ILoading> running = new();

    internal static void Add(ILoading loading) => running.Add(loading);

    internal static void RunFrame()
    {
        if (running.Count == 0)
            return;
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < running.Count; i++)
        {
            var loading = running[i];
            if (!loading.IsRead)
                continue;
            running.RemoveAt(i--);
            End(loading, true);
            if (Stopwatch.GetElapsedTime(start) > timeInFrame)
                return;
        }
    }

    /// <summary>Ends everything with nothing loaded.</summary>
    internal static void Reset()
    {
        foreach (var loading in running.ToArray())
            End(loading, false);
        running.Clear();
    }

    private static void End(ILoading loading, bool isWanted)
    {
        try
        {
            loading.End(isWanted);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}

internal interface ILoading
{
    bool IsRead { get; }

    void End(bool isWanted);
}
