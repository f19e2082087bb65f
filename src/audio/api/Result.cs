namespace DWAL;

/// <summary>What the entry points answer, as a number. Failures are below 0.</summary>
public enum Result
{
    Done = 0,

    /// <summary>The library, or its layout layer, does not run.</summary>
    NotActive = -1,

    /// <summary>The handle names nothing, or nothing of that kind.</summary>
    NoObject = -2,

    /// <summary>There is none of that number or name.</summary>
    NotFound = -3,

    /// <summary>The memory or file holds no bank, or a damaged one.</summary>
    Damaged = -4,

    /// <summary>As many sounds play as there are tracks.</summary>
    NoTrack = -5,
}
