/*
 * Passes the network layer's messages to hooks, one for each level, and adds the tag on the way.
 * Pings have their own tag and a switch besides their hook.
 */
namespace Qel;

/// <summary>What the network layer would tell a log. Nothing is written while no hook is set.</summary>
public static class NetworkLog
{
    public const string Tag = "Network";
    public const string TagPing = "Ping";

    /// <summary>
    /// Gets the format unfilled, so filling it in is the hook's work: Log("port {0}", 80) arrives
    /// as "Network", "port {0}" and an array holding 80.
    /// </summary>
    public delegate void Hook(string tag, string format, params object[] args);

    public static Hook? OnLog { get; set; }

    public static Hook? OnLogWarning { get; set; }

    public static Hook? OnLogError { get; set; }

    public static Hook? OnLogPing { get; set; }

    public static bool enablePingLog { get; set; } = true;

    public static void Log(string format, params object[] args) => OnLog?.Invoke(Tag, format, args);

    public static void LogWarning(string format, params object[] args) => OnLogWarning?.Invoke(Tag, format, args);

    public static void LogError(string format, params object[] args) => OnLogError?.Invoke(Tag, format, args);

    public static void LogPing(string format, params object[] args)
    {
        // The switch silences pings alone, even while their hook is set.
        if (enablePingLog)
            OnLogPing?.Invoke(TagPing, format, args);
    }
}
