namespace Paperlight;

/// <summary>Whether the player has stories of some kind, and which events are on.</summary>
public partial class StoryManager
{
    /// <inheritdoc cref="OwnStories.Exists(int, int, int, bool, bool)"/>
    public bool IsExistStory(int category, int llll, int mm, bool is_stamina, bool is_not_clear) =>
        OwnStories.Exists(category, llll, mm, is_stamina, is_not_clear);

    /// <inheritdoc cref="OwnStories.IsNotAllClear"/>
    public bool IsNotAllClear(bool? is_hard, StoryType story_type, int seriesid, int bookid) =>
        OwnStories.IsNotAllClear(is_hard, story_type, seriesid, bookid);

    /// <summary>How many quests of each kind the player has of an event, and whether any of them is new.</summary>
    public void GetEventQuestCount(
        int event_topid, out int normal, out bool is_new_normal, out int hard, out bool is_new_hard, out int boss, out bool is_new_boss)
    {
        (normal, hard, boss, is_new_normal, is_new_hard, is_new_boss) = (0, 0, 0, false, false, false);
        foreach (var story in OwnStories.OfGroup((int)StoryType.Event, event_topid))
        {
            switch (StoryId.MiddleId(story.storyid))
            {
                case EVENT_BATTLE_MIDDLE_NUM when StoryUtility.IsHard(story.storyid):
                    (hard, is_new_hard) = (hard + 1, is_new_hard || UserStoryInfoEx.IsNew(story));
                    break;
                case EVENT_BATTLE_MIDDLE_NUM:
                    (normal, is_new_normal) = (normal + 1, is_new_normal || UserStoryInfoEx.IsNew(story));
                    break;
                case EVENT_BOSS_MIDDLE_NUM:
                    (boss, is_new_boss) = (boss + 1, is_new_boss || UserStoryInfoEx.IsNew(story));
                    break;
            }
        }
    }

    /// <inheritdoc cref="EventTopCacheInfoListEx.GetAvailableStoryId"/>
    public int GetAvailableSenarioEventTopId() => EventTopCacheInfoListEx.GetAvailableStoryId();

    /// <inheritdoc cref="EventTopCacheInfoListEx.GetAvailableRaidId"/>
    public int GetAvailableRaidEventTopId() => EventTopCacheInfoListEx.GetAvailableRaidId();

    /// <inheritdoc cref="EventTopCacheInfoListEx.GetAvailableGuildId"/>
    public int GetAvailableGuildEventTopId() => EventTopCacheInfoListEx.GetAvailableGuildId();
}
