/*
 * Drops messages below Level and hands the others to the listeners of Written, or to standard
 * error when there are none. The public methods differ only in the level and text they pass to
 * Write.
 */
using System;

namespace Engine;

public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
}

/// <summary>One line for each message, to the console unless <see cref="Written"/> has other listeners.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    public static LogLevel Level { get; set; } = LogLevel.Info;

    public static void Debug(string message) => Write(LogLevel.Debug, message);

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    public static void Exception(Exception error, Component? where = null) =>
        Write(LogLevel.Error, where is null ? error.ToString() : $"{where.SceneObject.Path} ({where.GetType().Name}): {error}");

    private static void Write(LogLevel level, string message)
    {
        // Levels compare by their order in the enum: at Warning (2), Debug (0) and Info (1) are
        // dropped.
        if (level < Level)
            return;
        if (Written is { } listeners)
            listeners(level, message);
        else
            Console.Error.WriteLine($"[{level}] {message}");
    }
}
