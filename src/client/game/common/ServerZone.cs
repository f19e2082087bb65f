namespace Paperlight;

/// <summary>What the settings say of the server's time zone.</summary>
internal static class ServerZone
{
    public static int UtcOffsetHours { get; set; } = 9;

    public static int DateChangeHour { get; set; } = 5;
}
