namespace Engine;

/// <summary>Solid things may be drawn in two rounds.</summary>
internal enum DrawRound
{
    /// <summary>Everything at once.</summary>
    Only,

    /// <summary>How far away solid things are, and nothing else.</summary>
    Depth,

    /// <summary>The colours of solid things, where they are as far away as was found; all else as ever.</summary>
    Color,
}
