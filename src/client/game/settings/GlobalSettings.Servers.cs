/*
 * Chooses the login server by comparing defaultServerName with the entries of serverInfos in
 * order, and falls back to serverInfo when none has that name.
 */
using Quarn;

namespace Paperlight;

/// <summary>Which login server is in use.</summary>
public partial class GlobalSettings : SceneSingleton<GlobalSettings>
{
    /// <summary>Used when no named entry applies.</summary>
    public ServerInfo serverInfo = new();

    public ServerInfo[] serverInfos = [];

    public string defaultServerName = "";

    public ServerInfo CurrentServerInfo()
    {
        foreach (var info in serverInfos)
        {
            // An empty defaultServerName matches nothing, so an entry left without a name is not
            // picked by accident.
            if (defaultServerName.Length > 0 && info.name == defaultServerName)
                return info;
        }
        return serverInfo;
    }

    public class ServerInfo
    {
        public string name = "";
        public string phpPath = "";
        public string phpHost = "";
        public string phpPort = "";
        public string[] certificatePubKeyList = [];
        public bool isKestraProduction;
        public bool isDisableDebugTable;

        public bool isHttps => phpPort == "443";
    }
}
