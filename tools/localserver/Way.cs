namespace LocalServer;

/// <summary>How a call is answered.</summary>
public enum Way
{
    Normal,

    /// <summary>Sends the caller on to another call.</summary>
    Moved = 307,

    Warning = 403,
    Missing = 404,
    Error = 405,
    Broken = 500,

    /// <summary>Not at all, while the connection stays open.</summary>
    Silence = 1000,

    /// <summary>The connection breaks off in the middle of the answer.</summary>
    Lost,

    Gzip,
}
