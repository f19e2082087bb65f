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

    /// <summary>Packed, in the frame that belongs around it.</summary>
    Deflate,

    /// <summary>The same without that frame, as some servers do it.</summary>
    BareDeflate,

    /// <summary>As usual but for one byte in the middle.</summary>
    Damaged,

    /// <summary>Whole in itself, but the record that is asked for is "null".</summary>
    Null,

    /// <summary>The same, with nothing in its place.</summary>
    Empty,

    /// <summary>The same, with a record of no fields.</summary>
    Blank,

    /// <summary>The same, with a list.</summary>
    List,

    /// <summary>The same, with half of the record.</summary>
    Half,

    /// <summary>Somebody between has the caller log in to their network first: a page, with the status that follows 2000.</summary>
    Hotel = 2200,

    /// <inheritdoc cref="Hotel"/>
    HotelMoved = 2302,

    /// <inheritdoc cref="Hotel"/>
    HotelForbidden = 2403,

    /// <inheritdoc cref="Hotel"/>
    HotelLogin = 2511,
}
