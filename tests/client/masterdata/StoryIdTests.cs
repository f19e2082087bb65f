/*
 * Checks how plain numbers are read: a story number yields its short name, the method that resumes
 * it and its kind of battle, while book and raid numbers yield event flags or the top number of an
 * event. Most cases are pure calls on static methods. Only the ticket test puts entries into the
 * event cache of the stored player first, and xUnit builds and disposes a new player for each
 * case, so no entry reaches the next one.
 */
using System;
using cache;
using proto;
using Xunit;

namespace Paperlight.Tests.MasterData;

/// <summary>What the numbers of stories, books and raids say.</summary>
public sealed class StoryIdTests : IDisposable
{
    private readonly StoredPlayer player = new();

    public void Dispose() => player.Dispose();

    /// <summary>
    /// The short name is the last two digits, less 80 where they reach 80: 100010285 gives 05 and
    /// 100010280 gives 00. Length counts as well as the first digit, since 1000010101 is an
    /// original story although it begins with 1 like 100010205.
    /// </summary>
    [Theory]
    [InlineData(100010205, "05", "ResumeStory", WorkerType.Story)]
    [InlineData(100010285, "05", "ResumeStory", WorkerType.Story)]
    [InlineData(100010280, "00", "ResumeStory", WorkerType.Story)]
    [InlineData(321010005, "05", "ResumeGrowStory", WorkerType.Story)]
    [InlineData(600010101, "01", "ResumeSpotEvent", WorkerType.None)]
    [InlineData(700010101, "01", "ResumeDungeon", WorkerType.Dungeon)]
    [InlineData(1000010101, "01", "ResumeOriginalStory", WorkerType.StoryOriginal)]
    [InlineData(1100010101, "01", "ResumeStory", WorkerType.None)]
    public void AStoryIsShownAndGoesOnByItsNumber(int id, string name, string resume, WorkerType battle) =>
        Assert.Equal((name, resume, battle), (StoryId.SmallName(id), StoryId.ResumeStoryName(id), StoryId.GetWorkerType(id)));

    /// <summary>
    /// The rows stand on both sides of the limits: 4149999 still gives 1 and 4150000 already 2,
    /// 4189999 gives 4 and 4190000 nothing.
    /// </summary>
    [Theory]
    [InlineData(StoryManager.STORY_GUILDRAID_BOOKID_P, 1, 0)]
    [InlineData(4149999, 1, 0)]
    [InlineData(4150000, 2, 0)]
    [InlineData(4189999, 4, 0)]
    [InlineData(4190000, 0, 0)]
    [InlineData(StoryManager.STORY_ARENALEAGUE_BOOKID_P, 0, 1)]
    public void EventsOfGuildsAndTheLeagueHaveTheirBooks(int book, int guild, int league) =>
        Assert.Equal((guild, league), (StoryUtility.GetGuildRaidBookFlag(book), StoryUtility.GetArenaLeagueBookFlag(book)));

    /// <summary>
    /// 1012303 is 1000000 and 12303, which without its last two digits is 123. With a 2 in front,
    /// or with nothing there, the answer is 0.
    /// </summary>
    [Theory]
    [InlineData(1012303, 123)]
    [InlineData(2012303, 0)]
    [InlineData(12303, 0)]
    public void OnlyARaidOfAnEventLeadsToOne(int raid, int eventTop) => Assert.Equal(eventTop, RaidId.GetEventTopID(raid));

    /// <summary>Of several events that name the same boss, the last one counts.</summary>
    [Fact]
    public void TheBossOfAnEventTakesItsOwnTickets()
    {
        player.Store.event_top_cache.Add(Top(103, BossType.Hard, 1));
        player.Store.event_top_cache.Add(Top(103, BossType.Hard, 2));
        // This entry comes last but belongs to another event, so a lookup that merely took the end
        // of the list would give 3.
        player.Store.event_top_cache.Add(Top(203, BossType.Hard, 3));
        // In 400010301 the digits before the last two end in 103, the event asked for. Its two
        // entries hold 1 and 2 tickets, and the later one wins.
        Assert.Equal(2, StoryId.GetTicketCache(400010301, BossType.Hard)?.boss_ticket_num);
        Assert.Null(StoryId.GetTicketCache(400010301, BossType.Normal));

        static EventTopCacheInfo Top(int id, BossType boss, int tickets) => new()
        {
            bosses =
            [
                new EventBossCache
                {
                    event_info = new EventCache { eventid = id, event_type = PyxEventType.Boss },
                    ticket_info = [new EventBossTicketCache { boss_type = boss, boss_ticket_num = tickets }],
                },
            ],
        };
    }
}
