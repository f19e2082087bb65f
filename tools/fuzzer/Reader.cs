using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Paperlight.Fuzzer;

/// <summary>Something that reads what may be damaged. It refuses its input with one kind of error, in little time and memory.</summary>
/// <param name="Samples">Whole files or messages, as many as one likes.</param>
/// <param name="Read">Reads one and uses what it got as the game would.</param>
public sealed record Reader(string Name, Func<IEnumerable<Input>> Samples, Action<Input> Read)
{
    public Type Error { get; init; } = typeof(InvalidDataException);

    /// <summary>Makes the checksums fit after the damage, so that what lies behind them is reached.</summary>
    public Action<byte[]>? Seal { get; init; }

    public int MostMegabytes { get; init; } = 64;

    /// <summary>What the reader does wrong with this input, or null.</summary>
    public string? FindFault(Input input)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        try
        {
            Read(input);
        }
        catch (Exception error) when (Error.IsInstanceOfType(error))
        {
            // That is how it should be refused.
        }
        catch (LoggedException error)
        {
            return error.Message;
        }
        catch (Exception error)
        {
            return Describe(error);
        }

        long megabytes = (GC.GetAllocatedBytesForCurrentThread() - before) >> 20;
        return megabytes > MostMegabytes ? $"It takes up to {BitOperations.RoundUpToPowerOf2((uint)megabytes)} MB." : null;
    }

    /// <summary>The error and where it comes from, which tells one fault from another.</summary>
    private static string Describe(Exception error)
    {
        while (error.InnerException is { } inner)
            error = inner;
        var places = new StackTrace(error).GetFrames().Take(4).Select(static frame => frame.GetMethod())
            .Select(static method => $"{method?.DeclaringType?.Name}.{method?.Name}");
        return $"{error.GetType().Name} in {string.Join(" < ", places)}";
    }
}

/// <summary>An error that went no further than the log, and has left something half done.</summary>
internal sealed class LoggedException(string message) : Exception(message);
