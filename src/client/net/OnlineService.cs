using System;
using System.Globalization;
using Engine;

namespace Paperlight;

/// <summary>
/// Whether the game's servers still run. After their end nothing is sent to them, and nothing goes that only they could bring back.
/// </summary>
public static class OnlineService
{
    /// <summary>The preference that holds the end which the content names for its own server.</summary>
    private const string EndKey = "ServiceEnd";

    /// <summary>The clock of the end of service, on every machine.</summary>
    private static readonly TimeSpan JapanOffset = TimeSpan.FromHours(9);

    public static DateTime Now => SvTime.Device.GetUtcNow().UtcDateTime + JapanOffset;

    /// <summary>Where no server is named, a clock that is set wrong does not bring one back.</summary>
    public static bool IsRunning => HasServer && Now < End;

    private static bool HasServer =>
        Auth.GetServerInfo() is { } server ? server.phpHost.Length > 0 : Preferences.Has(EndKey);

    private static DateTime End =>
        NetworkSettings.ServiceEnd ?? (OfflineSettings.isValid ? OfflineSettings.instance.common.serverEndTime : LastEnd);

    private static DateTime LastEnd =>
        DateTime.TryParse(Preferences.GetText(EndKey), CultureInfo.InvariantCulture, out var end) ? end : default;

    /// <summary>Keeps what the settings say for the next start, which loads much before it can read them.</summary>
    public static void KeepEnd()
    {
        if (OfflineSettings.isValid && GlobalSettings.instance.CurrentServerInfo().phpHost.Length > 0)
            Preferences.Set(EndKey, OfflineSettings.instance.common.serverEndTime.ToString("s", CultureInfo.InvariantCulture));
        else
            Preferences.Delete(EndKey);
    }
}
