using Quarn;

namespace Paperlight;

/// <summary>For those who test the game.</summary>
public class DebugSettings : SceneSingleton<DebugSettings>
{
    /// <summary>The web page on which to report a fault.</summary>
    public string mantisRegistURL = "";
}
