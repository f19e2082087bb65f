namespace Paperlight;

/// <summary>Asks whether rows that wait for a date are out yet. All are before the game manager knows the dates.</summary>
internal static class ScheduleTags
{
    public static bool IsReleased(string tag) => !GameManager.isValid || GameManager.instance.IsReleasedScheduleTag(tag);
}
