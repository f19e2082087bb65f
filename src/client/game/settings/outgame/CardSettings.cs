using Engine;

namespace Paperlight;

/// <summary>When and in what steps cards are awakened.</summary>
[Authored]
public class CardSettings
{
    public int awakenOpenLimitBreakCount = 5;

    /// <summary>Awakening values are written in parts of this.</summary>
    public int awakenRateUnit = 1000;

    public int awakenStatusItemId = 110088001;
}
