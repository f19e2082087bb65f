namespace LocalServer;

/// <summary>How a call is answered.</summary>
public enum Way
{
    Normal,
    Warning = 403,
    Error = 405,
    Broken = 500,

    /// <summary>Not at all, while the connection stays open.</summary>
    Silence = 0x1000,

    /// <summary>The connection is closed without a word.</summary>
    Lost,

    Gzip,
    Missing = 404,
}
