using System;
using System.IO;
using Engine;

namespace Paperlight;

/// <summary>A file that takes single lines, for whoever looks into a fault on a player's machine.</summary>
public static class DebugLog
{
    public static string outputFilename => Path.Combine(Folders.Persistent, "log.txt");

    public static bool enableFile { get; set; } = true;

    /// <summary>Appends a line to the given file, or else to the usual one. A failure is only logged.</summary>
    public static void OutputLogFile(string? fname, string? msg)
    {
        if (!enableFile || string.IsNullOrEmpty(msg))
            return;
        Try(() => File.AppendAllText(string.IsNullOrEmpty(fname) ? outputFilename : fname, msg + "\r\n"));
    }

    public static void DeleteLogFile() => Try(() => File.Delete(outputFilename));

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error.Message);
        }
    }
}
