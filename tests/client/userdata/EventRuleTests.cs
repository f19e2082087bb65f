/*
 * Checks the rules that turn event data into phases, kinds, guild battle days and wheel results,
 * using hand-built events and, where time matters, a chosen clock. The constructor stores a day
 * change at four o'clock before each test, and the guild battle cases count their days from it.
 * Times are written in UTC, so four in the morning in Japan appears as 19:00 of the day before.
 * Event, At and Unix turn these texts into the Unix seconds that schedules hold.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using cache;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>When events are on and what they are. The server stands in Japan and begins its day at four.</summary>
public sealed class EventRuleTests : IDisposable
{
    private readonly StoredPlayer player = new("2024-05-10T03:00:00", -7);

    public EventRuleTests()
    {
        player.Store.SetMemberByName("_server_const", new ServerConstInfo { date_change_hour = 4 });
    }

    public void Dispose() => player.Dispose();

    /// <summary>
    /// Both windows include their first second and exclude their last. The event is still open at
    /// 08:59 and no longer at 09:00, while held and available go on until the outer window ends at
    /// 11:00, when after alone remains.
    /// </summary>
    [Theory]
    [InlineData("02:59", "notice available")]
    [InlineData("03:00", "open held available")]
    [InlineData("08:59", "open held available")]
    [InlineData("09:00", "held additional after available")]
    [InlineData("11:00", "after")]
    public void AnEventIsAnnouncedThenOpenThenOver(string time, string expected)
    {
        var top = Event("01:00", "03:00", "09:00", "11:00");
        player.Clock.Utc = At(time);
        (string Name, bool Is)[] phases =
        [
            ("notice", EventTopCacheInfoEx.IsNotice(top)), ("open", EventTopCacheInfoEx.IsOpen(top)),
            ("held", EventTopCacheInfoEx.IsHeld(top)),
            ("additional", EventTopCacheInfoEx.IsAdditional(top)), ("after", EventTopCacheInfoEx.IsAfter(top)),
            ("available", EventTopCacheInfoEx.IsAvailable(top)),
        ];
        // Joining the names of the phases that are true checks the false ones too, since one phase
        // too many changes the text as much as one missing. The names come out in the order of the
        // array, which the expected texts must follow.
        Assert.Equal(expected, string.Join(' ', phases.Where(phase => phase.Is).Select(phase => phase.Name)));
    }

    /// <summary>
    /// Several rows carry parts of more than one kind, to pin down which wins: raids beat stories,
    /// while a preliminary or a panel mission beats raids. An empty guild_battles list does not
    /// count. A battle boost makes a PLvSupport event only if it names a target rank; without one,
    /// the quiz beside it decides. Encouragement alone is no kind.
    /// </summary>
    public static TheoryData<EventStoryType, EventTopCacheInfo> Kinds => new()
    {
        { EventStoryType.Raid, new() { raids = [new()], stories = [new()] } },
        { EventStoryType.Story, new() { stories = [new()], worlds = [new()], guild_battles = [] } },
        { EventStoryType.GuildPreliminary, new() { guild_battles = [new() { preliminary = [1] }], raids = [new()] } },
        { EventStoryType.GuildLeague, new() { guild_battles = [new() { guild_battle_type = GuildBattleType.EventRaidLeague }] } },
        { EventStoryType.GuildRaid, new() { guild_battles = [new()] } },
        { EventStoryType.PanelMission, new() { event_beginners = [new() { panel_missions = [new()] }], raids = [new()] } },
        { EventStoryType.PLvSupport, new() { battle_boosts = [new() { target_user_rank = [30] }], quizzes = [new()] } },
        { EventStoryType.Quiz, new() { battle_boosts = [new()], quizzes = [new()] } },
        { EventStoryType.None, new() { guild_encourage = [new()] } },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AnEventCountsAsTheFirstOfWhatItIs(EventStoryType expected, EventTopCacheInfo top) =>
        Assert.Equal(expected, EventTopCacheInfoEx.GetEventStoryType(top));

    /// <summary>It opened on the 10th at noon in Japan.</summary>
    [Theory]
    [InlineData("2024-05-10T03:00", 1, "2024-05-10T03:00", "2024-05-10T19:00")]
    [InlineData("2024-05-10T18:59", 1, "2024-05-10T03:00", "2024-05-10T19:00")]
    [InlineData("2024-05-10T19:00", 2, "2024-05-10T19:00", "2024-05-11T19:00")]
    [InlineData("2024-05-11T19:00", 3, "2024-05-12T01:00", "2024-05-12T05:30")]
    public void GuildsFightFromChangeToChangeUnlessADayHasItsOwnHours(string utc, int day, string start, string end)
    {
        // The event itself ends on the 10th, yet the cases run to the 11th, so neither the day
        // count nor the battle hours may stop at its end. Day 1 is short, from the opening at
        // 03:00 to the change at 19:00; day 2 lasts from change to change.
        var top = Event("01:00", "03:00", "09:00", "11:00");
        var limit = new ScheduleStartEndSimple { start_time = (uint)Unix("2024-05-12T01:00"), end_time = (uint)Unix("2024-05-12T05:30") };
        // One boss schedule stands for each day, in order. The third alone has hours of its own,
        // so day 3 yields 01:00 to 05:30 on the 12th, although that day already begins at 19:00 on
        // the 11th.
        top.guild_battles = [new() { boss_schedules = [new(), new(), new() { battle_limit_schedule = [limit] }] }];
        player.Clock.Utc = DateTimeOffset.Parse(utc + "Z");
        var battle = EventTopCacheInfoEx.GetGuildBattleBossSchedule(top, 0);
        Assert.Equal((day, Unix(start), Unix(end)), (EventTopCacheInfoEx.TodayCount(top), battle.start_time, battle.end_time));
        var rest = EventTopCacheInfoEx.GetGuildBattleRestSchedule(top, 0);
        // Days without their own hours have no rest, which reads as zero for both ends. On day 3
        // the expected rest begins at 05:00, half an hour before the battle hours end, and stops
        // at 18:59, a minute before the next change.
        Assert.Equal(day == 3 ? (Unix("2024-05-12T05:00"), Unix("2024-05-12T18:59")) : (0L, 0L), (rest.start_time, rest.end_time));
    }

    [Fact]
    public void WithoutATutorialThereIsNoTimeForBeginners()
    {
        var top = Event("01:00", "03:00", "09:00", "11:00");
        top.event_beginners = [new() { panel_missions = [new() { type_info = new() { param = 7 } }] }];
        Assert.Null(EventTopCacheInfoEx.GetEventBeginnerSchedule(top));
        // The finish time has no zone and is read on the device's clock, seven hours behind UTC:
        // 21:00 on the 9th becomes 04:00 on the 10th. That is later than the event's opening at
        // 03:00, so the expected start can only come from the tutorial.
        player.Store.SetMemberByName("_user_tutorial", new UserTutorialInfo { prologue_finish_time = "2024-05-09 21:00:00" });
        var window = EventTopCacheInfoEx.GetEventBeginnerSchedule(top)!;
        Assert.Equal((Unix("2024-05-10T04:00"), top.schedule.end_time), (window.start_time, window.end_time));
    }

    [Fact]
    public void PartsOfAnEventAreFoundByTheirType()
    {
        List<string> found = [];
        EventStoryCache[] stories =
            [new() { event_info = new() { eventid = 1, event_type = PyxEventType.Story } }, new() { event_info = new() { eventid = 2 } }];
        // One second after the start of 1970 is long past, so this story counts as over. The last
        // argument of MultiFind decides whether that matters: with false the story is found, with
        // true it is passed by.
        stories[0].event_info.schedule.end_time = 1;
        EventTopCacheInfoEx.MultiFind(null, stories, PyxEventType.Story, story => found.Add($"story {story.event_info.eventid}"), false);
        EventTopCacheInfoEx.MultiFind(null, stories, PyxEventType.Story, _ => found.Add("over"), true);
        // The effect has neither a type nor an end time set here, and must still be found when
        // ended parts are left out.
        EventTopCacheInfoEx.MultiFind(null, new[] { new EventHomeEffectCache() }, PyxEventType.Story, _ => found.Add("effect"), true);
        // The given event has id 5 and the call asks for 6, so the callback must not run even for
        // a story of the right type.
        EventTopCacheInfoEx.MultiFind(new() { event_topid = 5 }, 6, stories, PyxEventType.Story, _ => found.Add("other event"), false);
        Assert.Equal(["story 1", "effect"], found);
        // The last two digits are the index and the rest is the id of the top event. Both keep the
        // sign, as C# division and remainder do: -12345 splits into -123 and -45.
        Assert.Equal((-123, -45), (EventCacheEx.EventIdToEventTopId(-12345), EventCacheEx.GetIndex(new() { eventid = -12345 })));
    }

    [Fact]
    public void TheWheelTellsWhatEachTurnGave()
    {
        var wheel = new NoticeLotteryRouletteInfo
        {
            play_count = 2,
            reward_iconid = 1203,
            roulettes_reward = [new() { received_iconid = [1101] }, new() { received_iconid = [9999] }, new() { fixed_iconid = [1305] },
                new()],
        };
        // Turns count from 1, so turn 1 reads the first entry. Turn 2 equals play_count and takes
        // reward_iconid, 1203, over the 9999 in its own entry. Turn 3 has not been played and
        // shows its fixed icon. Turns 0 and 5 are outside the list and, like the empty fourth
        // entry, give 0.
        Assert.Equal([0, 1101, 1203, 1305, 0, 0],
            Enumerable.Range(0, 6).Select(play => NoticeLotteryRouletteInfoEx.GetIconID(wheel, play)));
        Assert.Equal([false, false, false, true, false, false],
            Enumerable.Range(0, 6).Select(play => NoticeLotteryRouletteInfoEx.IsFixed(wheel, play, false)));
        Assert.Equal(3, NoticeLotteryRouletteInfoEx.GetCurrentResult(wheel));
    }

    /// <summary>
    /// The outer window runs from announcement to end and the inner one from opening to closing, so
    /// callers must pass the four times in rising order.
    /// </summary>
    private static EventTopCacheInfo Event(string announced, string opens, string closes, string ends) => new()
    {
        schedule = new() { start_time = At(announced).ToUnixTimeSeconds(), end_time = At(ends).ToUnixTimeSeconds() },
        main_schedule = new() { start_time = At(opens).ToUnixTimeSeconds(), end_time = At(closes).ToUnixTimeSeconds() },
    };

    /// <summary>
    /// The Z matters: without it the text would be read in the zone of the machine that runs the
    /// tests.
    /// </summary>
    private static DateTimeOffset At(string time) => DateTimeOffset.Parse($"2024-05-10T{time}Z");

    private static long Unix(string utc) => DateTimeOffset.Parse(utc + "Z").ToUnixTimeSeconds();
}
