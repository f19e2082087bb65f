using System;
using System.IO;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The console that the program was started from, if it was.</summary>
public static partial class Terminal
{
    private const int ConsoleOfParent = -1;

    /// <summary>
    /// Makes sure that what is written to the console can be read, and tells whether anybody does: a desktop starts programs without one.
    /// </summary>
    public static bool Open()
    {
        if (!OperatingSystem.IsWindows())
            return !LeadsToJournal();

        // A program with windows gets no console there, unless it asks for that of its parent.
        if (IsClosed())
            AttachConsole(ConsoleOfParent);
        return !IsClosed();
    }

    private static bool IsClosed() => ReferenceEquals(Console.OpenStandardError(), Stream.Null);

    /// <summary>
    /// Linux desktops write down what their programs say. The variable names the socket for that, but a console may inherit it.
    /// </summary>
    private static bool LeadsToJournal() =>
        Environment.GetEnvironmentVariable("JOURNAL_STREAM") is { } journal
        && File.ResolveLinkTarget("/proc/self/fd/2", false)?.Name == $"socket:[{journal[(journal.IndexOf(':') + 1)..]}]";

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
