namespace Paperlight;

/// <summary>When the battle leaves out its scenes.</summary>
public enum InGameDirectionSkipType
{
    NotSkip,

    /// <summary>They are shown once a day.</summary>
    OnlyOnceDay,
    Skip,
}
