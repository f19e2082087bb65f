using System;
using Engine;

namespace Paperlight;

public partial class GlobalSettings
{
    /// <summary>The entry of the named server. The name comes with the application unless the settings have one.</summary>
    public ServerInfo CurrentServerInfo()
    {
        if (defaultServerName.Length == 0 && Resources.Load<AppServerInfo>("System/AppServerInfo") is { } shipped)
            defaultServerName = shipped.defaultServerName;
        return Array.Find(serverInfos, server => server.name == defaultServerName) ?? serverInfo;
    }

    /// <summary>Where a login server answers.</summary>
    [Authored]
    public class ServerInfo
    {
        public string name = "";
        public string phpPath = "";
        public string phpHost = "";
        public string phpPort = "";
        public string[] certificatePubKeyList = [];

        /// <summary>The account-link service runs for real players there.</summary>
        public bool isKestraProduction;

        public bool isDisableDebugTable;

        public bool isHttps => phpPort == "443";
    }
}
