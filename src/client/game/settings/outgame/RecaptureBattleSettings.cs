using Engine;

namespace Paperlight;

/// <summary>The battle that takes places back.</summary>
[Authored]
public class RecaptureBattleSettings
{
    /// <summary>From so many minutes before the end on, a start is warned of it.</summary>
    public int startConfirmWarningPopupRemainMinutes;
}
