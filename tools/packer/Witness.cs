using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.IO.Pipes;
using System.Linq;

namespace Paperlight.Packer;

/// <summary>
/// Lets a second process do the work and hears from it what it is making. When that one breaks down, which a library can bring about
/// without a word, this one can still tell.
/// </summary>
internal static class Witness
{
    /// <summary>Runs the packer with these arguments and, before them, the handle of the pipe for its notes.</summary>
    internal static int Run(string command, params ReadOnlySpan<string> arguments)
    {
        using var pipe = new AnonymousPipeServerStream(PipeDirection.In, HandleInheritability.Inheritable);
        using var worker = Process.Start(
            "dotnet", [Environment.GetCommandLineArgs()[0], command, pipe.GetClientHandleAsString(), .. arguments]);
        pipe.DisposeLocalCopyOfClientHandle();
        var underway = new List<string>();
        using var notes = new StreamReader(pipe);
        while (notes.ReadLine() is { } note)
        {
            if (note[0] == '+')
                underway.Add(note[1..]);
            else
                underway.Remove(note[1..]);
        }

        worker.WaitForExit();
        if (worker.ExitCode is not (0 or 1))
            Console.Error.WriteLine(
                $"The packer broke down ({worker.ExitCode}) while it made {string.Join(", ", underway.DefaultIfEmpty("nothing in particular"))}");
        return worker.ExitCode;
    }

    /// <summary>Where the second process writes its notes.</summary>
    internal static TextWriter Open(string handle) =>
        TextWriter.Synchronized(new StreamWriter(new AnonymousPipeClientStream(PipeDirection.Out, handle)) { AutoFlush = true });
}
