using System.Globalization;
using Engine;

namespace Quarn;

/// <summary>Hands formatted lines to the engine's log, with what they are about.</summary>
public static class DebugLog
{
    public static bool enabled { get; set; } = true;

    public static void Log(object? context, string tag, string format, params object?[] args) =>
        Write(LogLevel.Info, context, tag, format, args);

    public static void LogWarning(object? context, string tag, string format, params object?[] args) =>
        Write(LogLevel.Warning, context, tag, format, args);

    public static void LogError(object? context, string tag, string format, params object?[] args) =>
        Write(LogLevel.Error, context, tag, format, args);

    private static void Write(LogLevel level, object? context, string tag, string format, object?[] args)
    {
        if (!enabled || level < Engine.Log.Level)
            return;
        string line = $"{tag}: {string.Format(CultureInfo.InvariantCulture, format, args)}{(context is null ? "" : $" ({context})")}";
        switch (level)
        {
            case LogLevel.Error: Engine.Log.Error(line); break;
            case LogLevel.Warning: Engine.Log.Warning(line); break;
            default: Engine.Log.Info(line); break;
        }
    }
}
