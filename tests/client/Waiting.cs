using System;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Threading;
using Engine.Testing;

namespace Paperlight.Tests;

/// <summary>Lets the game go on until something is to be seen.</summary>
internal static class Waiting
{
    /// <summary>Far more than it ever takes, but a machine may be busy.</summary>
    private const double Longest = 60;

    /// <summary>For what threads of the game's own bring, such as whatever is loaded.</summary>
    public static void StepUntil(this TestHost host, Func<bool> isOver, [CallerArgumentExpression(nameof(isOver))] string what = "")
    {
        var limit = Stopwatch.StartNew();
        while (!isOver())
        {
            if (limit.Elapsed.TotalSeconds > Longest)
                throw new TimeoutException($"There is no end to the wait for {what}.");
            Thread.Sleep(1);
            host.Step();
        }
    }

    /// <summary>What is read once a frame has passed.</summary>
    public static T Next<T>(this TestHost host, Func<T> read)
    {
        host.Step();
        return read();
    }
}
