namespace Paperlight;

/// <summary>How a paper fortune is laid out.</summary>
public enum OmikujiNoticeType
{
    None = -1,

    /// <summary>With the rewards that came with it.</summary>
    AdsNotice = 0,
    Memories = 1,
    Max = 2,
}
