namespace Paperlight;

/// <summary>Rules over a server's entry in the settings.</summary>
public static class ServerInfoEx
{
    /// <summary>The entry names no server at all.</summary>
    public static bool IsStandalone(GlobalSettings.ServerInfo info) =>
        info.phpHost.Length == 0 && info.phpPath.Length == 0 && info.phpPort.Length == 0;
}
