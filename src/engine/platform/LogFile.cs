using System;
using System.Globalization;
using System.IO;

namespace Engine;

/// <summary>
/// Writes down what the log says, for programs that nobody reads the console of. That hears of it as well. The file of the last time is
/// kept beside.
/// </summary>
public sealed class LogFile : IDisposable
{
    private const string Before = ".before";

    /// <summary>An error that comes with every frame must not fill the disk.</summary>
    private const long Longest = 4 << 20;

    private readonly StreamWriter file;

    private LogFile(string path)
    {
        if (File.Exists(path))
            File.Move(path, path + Before, true);
        file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete))
        { AutoFlush = true };
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    /// <summary>Null, with a word in the log, when the file cannot be written: a game is not worth less for that.</summary>
    public static LogFile? TryOpen(string path)
    {
        try
        {
            return new LogFile(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There will be no log file: {error.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        Log.Written -= Write;
        lock (file)
            file.Dispose();
    }

    private void Write(LogLevel level, string message)
    {
        string line = $"[{level}] {message}";
        Console.Error.WriteLine(line);
        Write(line);
    }

    /// <summary>The system tells the console itself.</summary>
    private void WriteLast(object sender, UnhandledExceptionEventArgs last) => Write($"Unhandled exception: {last.ExceptionObject}");

    private void Write(string line)
    {
        lock (file)
        {
            try
            {
                if (file.BaseStream is { CanWrite: true, Length: < Longest })
                    file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss} {line}"));
            }
            catch (IOException)
            {
                // The disk is full. Whoever stores something tells the player.
            }
        }
    }
}
