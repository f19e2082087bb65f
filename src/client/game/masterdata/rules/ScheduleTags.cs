using System;

namespace Paperlight;

/// <summary>Asks whether rows that wait for a date are out yet.</summary>
public static class ScheduleTags
{
    /// <summary>The game manager's answer for one tag. Until it is there, all is released.</summary>
    public static Func<string, bool>? IsReleasedScheduleTag { get; set; }

    public static bool IsReleased(string tag) => tag.Length == 0 || IsReleasedScheduleTag?.Invoke(tag) != false;
}
