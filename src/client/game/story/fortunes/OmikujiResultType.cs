namespace Paperlight;

/// <summary>How good a paper fortune is. Scripts write the numbers.</summary>
public enum OmikujiResultType
{
    None = -1,

    /// <summary>The best.</summary>
    DaiDaikichi = 0,
    Daikichi = 1,
    Chukichi = 2,

    /// <summary>A little luck.</summary>
    Shokichi = 3,
    Max = 4,
}
