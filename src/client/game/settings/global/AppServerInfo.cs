using Engine;

namespace Paperlight;

/// <summary>Names the server that this build of the application uses.</summary>
public class AppServerInfo : DataAsset
{
    public string defaultServerName = GlobalSettings.ProductServerName;
}
