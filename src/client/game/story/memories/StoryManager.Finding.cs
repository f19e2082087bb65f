using System;
using proto;

namespace Paperlight;

/// <summary>Whether the player has stories of some kind, and which events are on. Ids of 0 stand for any.</summary>
public partial class StoryManager
{
    private const int Any = 0;

    /// <param name="category">The kind of story.</param>
    /// <param name="llll">Its large number.</param>
    /// <param name="mm">Its middle number.</param>
    /// <param name="is_stamina">Only stories that cost breath.</param>
    /// <param name="is_not_clear">Only stories that are not cleared.</param>
    public bool IsExistStory(int category, int llll, int mm, bool is_stamina, bool is_not_clear) => Exists(
        story => IsIn(story.storyid, category, llll, mm) && (!is_not_clear || !UserStoryInfoEx.IsClear(story)) && (!is_stamina || CostsStamina(story)));

    /// <summary>Something that costs breath is not cleared: of a kind of story, else of a series, else of a book, else of all.</summary>
    public bool IsNotAllClear(bool? is_hard, StoryType story_type, int seriesid, int bookid) => Exists(story => (story_type, seriesid, bookid) switch
    {
        (>= StoryType.Main and <= StoryType.Limit, _, _) => StoryId.GetStoryType(story.storyid) == (int)story_type,
        (_, > 0, _) => StoryId.LargeId(story.storyid) == StoryId.LargeIdForSeriesId(seriesid),
        (_, _, > 0) => StoryId.BookId(story.storyid) == bookid,
        _ => true,
    } && CostsStamina(story) && (is_hard is null || StoryUtility.IsHard(story.storyid) == is_hard) && !UserStoryInfoEx.IsClear(story));

    /// <summary>How many quests of each kind the player has of an event, and whether any of them is new.</summary>
    public void GetEventQuestCount(
        int event_topid, out int normal, out bool is_new_normal, out int hard, out bool is_new_hard, out int boss, out bool is_new_boss)
    {
        (normal, hard, boss, is_new_normal, is_new_hard, is_new_boss) = (0, 0, 0, false, false, false);
        foreach (var story in OfGroup((int)StoryType.Event, event_topid))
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

    /// <summary>The first event with stories that is on; 0 for none.</summary>
    public int GetAvailableSenarioEventTopId() => GetAvailableEventTopId(static top => top.stories);

    /// <summary>The same for raids.</summary>
    public int GetAvailableRaidEventTopId() => GetAvailableEventTopId(static top => top.raids);

    /// <summary>The same for battles of guilds.</summary>
    public int GetAvailableGuildEventTopId() => GetAvailableEventTopId(static top => top.guild_battles);

    private static int GetAvailableEventTopId(Func<EventTopCacheInfo, Array?> part)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (part(top) is { Length: > 0 } && ScheduleSimpleEx.Available(top.schedule))
                return top.event_topid;
        }

        return 0;
    }

    private static bool Exists(Func<UserStoryInfo, bool> isMeant)
    {
        foreach (var story in PlayerData.Store?.user_story ?? [])
        {
            if (isMeant(story))
                return true;
        }

        return false;
    }

    private static bool IsIn(int story, int category, int llll, int mm) =>
        (category <= Any || StoryId.CategoryId(story) == category) && (llll <= Any || StoryId.LargeId(story) == llll)
            && (mm <= Any || StoryId.MiddleId(story) == mm);

    private static bool CostsStamina(UserStoryInfo story) => StoryContainer.instance.Get(story.storyid) is { stamina: > 0 };
}
