using System.Reflection;
using System.Runtime.InteropServices;

namespace Paperlight;

/// <summary>What the client tells servers of itself and the machine it runs on.</summary>
public static class Device
{
    public static string AppVersion { get; } = Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? "0.0.0";

    public static string Model => $"Desktop {RuntimeInformation.OSArchitecture}";

    public static string System => RuntimeInformation.OSDescription;
}
