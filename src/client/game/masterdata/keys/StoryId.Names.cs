using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>What the number of a story tells about how it is shown and played.</summary>
public static partial class StoryId
{
    private const int HardOffset = 80;

    /// <summary>The part of the chapter as players read it: "05", or a name of its own. Hard stories count anew.</summary>
    public static string SmallName(int story_id)
    {
        if (StoryContainerEx.Find(story_id)?.storyid_s_alias is { Length: > 0 } alias)
            return alias;
        int number = SmallId(story_id);
        return $"{(number >= HardOffset ? number - HardOffset : number):d2}";
    }

    /// <summary>The page event that goes on with the story.</summary>
    public static string ResumeStoryName(int story_id) => (StoryType)CategoryId(story_id) switch
    {
        StoryType.Grow => "ResumeGrowStory",
        StoryType.Spot => "ResumeSpotEvent",
        StoryType.Dungeon => "ResumeDungeon",
        StoryType.Original => "ResumeOriginalStory",
        _ => "ResumeStory",
    };

    /// <summary>The kind of battle that belongs to the story.</summary>
    public static WorkerType GetWorkerType(int story_id) => (StoryType)CategoryId(story_id) switch
    {
        StoryType.Event => StoryContainerEx.Find(story_id) is { bossType: not BossType.None } ? WorkerType.EventBoss : WorkerType.Story,
        StoryType.Main or StoryType.Grow => WorkerType.Story,
        StoryType.Dungeon => WorkerType.Dungeon,
        StoryType.Original => WorkerType.StoryOriginal,
        _ => WorkerType.None,
    };

    /// <summary>What tickets the boss of an event takes; null when it takes none.</summary>
    public static EventBossTicketCache? GetTicketCache(int story_id, BossType boss_type)
    {
        int eventId = EventId(LargeId(story_id), MiddleId(story_id));
        EventBossTicketCache? found = null;
        GetCommonEventTopCache(top =>
        {
            foreach (var boss in top.bosses ?? [])
            {
                if (boss is { event_info: { event_type: PyxEventType.Boss } info, ticket_info: { } tickets } && info.eventid == eventId)
                    found = tickets.FirstOrDefault(ticket => ticket.boss_type == boss_type) ?? found;
            }
        });
        return found;
    }

    /// <summary>Calls back for each event that the player's data knows.</summary>
    public static void GetCommonEventTopCache(Action<EventTopCacheInfo>? cb)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
            cb?.Invoke(top);
    }
}
