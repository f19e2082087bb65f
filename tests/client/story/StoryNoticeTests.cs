/*
 * Drives StoryManager on a page stage, with hand-made player data, tables and a settable clock,
 * and checks which dialogs and pages it opens. A test fills the store or tables, calls one method
 * of the manager, and lets stage.Settle() carry out the page changes before stage.Take() hands
 * over the notes of what was opened and closed. Callbacks write to the shared field heard, so the
 * tests can tell a callback that comes at once from one that waits for a dialog to close. The
 * constructor puts the store into the static PlayerData.Store, and Dispose has to take it out
 * again.
 */
using System;
using System.Collections;
using Engine;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Net;
using Paperlight.Tests.Shell;
using Paperlight.Tests.UserData;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What the player is told of stories and events, and where that leads.</summary>
public sealed class StoryNoticeTests : IDisposable
{
    /// <summary>
    /// An end time long past on the clock's date. An end time of 0 does not count as past, as the
    /// first row of the event-end test shows.
    /// </summary>
    private const long Over = 1;
    private static readonly string[] eventPages = ["HomeTop", "StoryEventBase", "RaidTop", "GuildBattleTop"];

    private readonly DeviceClock clock = new(0, "2024-01-01T12:00:00");
    /// <summary>
    /// Four pages share the class EventPage, which notes the page name and the id it receives. The
    /// scene of dialogs holds the three that StoryManager may open here, and their notes read like
    /// "SystemMessage(over|||-,-)" on opening and "SystemMessage&lt;[OK]&gt;" on closing.
    /// </summary>
    private readonly PageStage stage = new(
        $"<scenes name='Home' contextName='Normal'>{string.Concat(Array.ConvertAll(eventPages, static name => $"<pages name='{name}' className='{nameof(EventPage)}' />"))}</scenes>"
        + PageStage.Scene("Dialogs", "System", "SystemMessage", "CommonStoryChapterUnlock", "SystemStoryOriginalPointNotice"));
    private readonly DiffResultDataManager store = new();
    private readonly TableSet tables = new();
    private readonly StoryManager stories;
    private string heard = "";

    public StoryNoticeTests()
    {
        // The markup names the class as text, so the type has to be known before one of these
        // pages is opened.
        TypeRegistry.Add<EventPage>();
        PlayerData.Store = store;
        // The expected messages are made from these texts: "{0}: more to come" with type 1 and the
        // book Hill gives "Main Hill: more to come".
        tables.Add("string.json", """
            { "event_deadline_caution": { "2": "over" }, "story_caming_soon": { "2": "{0}: more to come" },
              "story_type_name": { "1": "Main", "2": "Side", "10": "Shadows" } }
            """);
        stage.Root.Add<TutorialManager>();
        stage.Root.Add<CardManager>();
        stories = stage.Root.Add<StoryManager>();
    }

    public void Dispose()
    {
        // The stage goes first, while the store, tables and clock that its managers read still
        // exist. The static reference is cleared before the store behind it is disposed.
        stage.Dispose();
        PlayerData.Store = null;
        store.Dispose();
        tables.Dispose();
        clock.Dispose();
    }

    /// <summary>Nobody has drawn a page for the last one.</summary>
    [Theory]
    [InlineData(1, "RaidTop 1")]
    [InlineData(2, "GuildBattleTop 2")]
    [InlineData(3, "StoryEventBase 400030000")]
    [InlineData(4, "")]
    [InlineData(9, "")]
    public void AnEventOpensThePageThatItIsPlayedOn(int id, string expected)
    {
        // The lists overlap to fix the order of choice: event 1 has raids and guild battles and
        // opens the raid, event 2 has guild battles and stories and opens the battle. Event 3 has
        // stories alone and opens 400030000, which is 400000000 + 3 * 10000. Event 4 has worlds
        // alone, and 9 is not in the list.
        store.event_top_cache.SetList(
            [new() { event_topid = 1, raids = [new()], guild_battles = [new()] },
                new() { event_topid = 2, guild_battles = [new()], stories = [new()] },
            new() { event_topid = 3, stories = [new()] }, new() { event_topid = 4, worlds = [new()] }]);
        // The result tells whether a page was found; the page itself opens while the stage
        // settles.
        Assert.Equal(expected.Length > 0, stories.ChangeEventTop(id, null));
        stage.Settle();
        Assert.Equal(expected, stage.Take());
    }

    /// <summary>The stories of an event can still be read when the rest of it is over.</summary>
    [Theory]
    [InlineData(0, 0, "", "")]
    [InlineData(0, Over, "SystemMessage(over|||-,-)", "StoryEventBase 400050000")]
    [InlineData(Over, Over, "SystemMessage(over|||-,-)", "HomeTop 0")]
    public void WhoeverIsAtAnEventThatEndsIsToldAndTakenOn(long end, long mainEnd, string told, string page)
    {
        // The two times decide separately: with only main_schedule over, the way leads to the
        // stories of event 5 (400050000), with both over it leads home, and with neither nothing
        // happens.
        store.event_top_cache.SetList(
            [new() { event_topid = 5, schedule = new() { end_time = end }, main_schedule = new() { end_time = mainEnd } }]);
        // Set beforehand to show that the end of an event resets it to 0, while an event that
        // still runs leaves it alone.
        stories.unlockEffectStoryId = 400050102;
        // Event 6 is not in the cache, so it does not count as ended; a message from this call
        // would turn up in the notes below.
        Assert.False(stories.CheckEventEnd(6));
        Assert.Equal(told.Length > 0, stories.CheckEventEnd(5));
        stage.Settle();
        // At this point the notes hold the message alone: the change of page waits until the
        // dialog is closed.
        Assert.Equal((told, told.Length > 0 ? 0 : 400050102), (stage.Take(), stories.unlockEffectStoryId));
        if (told.Length > 0)
            Close();
        // Closing the dialog is noted before the page that follows, so its note is cut away to
        // leave the page.
        Assert.Equal(page, stage.Take().Replace("SystemMessage<[OK]> ", ""));
    }

    [Fact]
    public void NewStoriesAreAnnouncedOnce()
    {
        stories.OnAddUserStoryInfo(new UserStoryInfo { storyid = 200010102, state = StoryState.Open }, true);
        // In the first round the callback waits for the dialog, so heard is still empty before
        // Close and "[OK] " after it. The second round has nothing left to announce and calls back
        // with null, which makes "[OK] nothing ".
        for (int i = 0; i < 2; i++)
        {
            stories.ShowAdded(ev => heard += $"{ev?.name ?? "nothing"} ");
            stage.Settle();
            Assert.Equal(i == 0 ? "" : "[OK] nothing ", heard);
            Close();
        }

        // One opening and one closing for both rounds: the second added no page.
        Assert.Equal("CommonStoryChapterUnlock(|||List`1) CommonStoryChapterUnlock<[OK]>", stage.Take());
    }

    /// <summary>Otherwise the next home page would tell of it again.</summary>
    [Fact]
    public void TheServerHearsWhichAnnouncementsThePlayerHasSeen()
    {
        // Holds back its answer until Answer is called, which lets the test look at the time
        // between request and reply.
        using var server = new PatientServer();
        store.user_story.SetList([new() { storyid = 1000010101 }, new() { storyid = 1000010201 }]);
        UserManager.instance.getHomeData2 = new GetHome2_2ReceiveData
        {
            open_announce_stories =
                [new() { popup_storyid = 1000010101, reached_storyid = 11 }, new() { popup_storyid = 1000010201, reached_storyid = 12 }],
        };
        // Builds the list from the home data set above, so it has to come after it.
        stories.CreateUnlockStoryAnnounceList();
        foreach (int reached in new[] { 11, 12 })
        {
            stories.ShowAddedOriginalStory(ev => heard += ev?.name);
            stage.Settle();
            // Nothing is sent while the dialog is still open.
            Assert.Equal("", server.Take());
            Close();
            // Closing sends reached_storyid (11, then 12) and not the id of the popup, and the
            // caller hears nothing until the server has answered.
            Assert.Equal(($$"""OPENSTORYOPENANNOUNCE{"reached_storyid":{{reached}}}""", ""), (server.Take(), heard));
            server.Answer();
            Assert.Equal("[OK]", heard);
            heard = "";
        }

        // Both announcements are used up, so the callback comes with null within the call, without
        // a Settle.
        stories.ShowAddedOriginalStory(ev => heard = ev?.name ?? "nothing");
        Assert.Equal("nothing", heard);
    }

    /// <summary>Of the main story all chapters have to be read, of the others only the one that was played.</summary>
    [Theory]
    [InlineData(100010101, false, "Main Hill: more to come")]
    [InlineData(100010101, true, "")]
    [InlineData(100010181, false, "")]
    [InlineData(100020101, false, "")]
    [InlineData(200010101, false, "Side Wagon: more to come")]
    [InlineData(200010201, false, "")]
    [InlineData(1000010101, false, "Shadows: more to come")]
    [InlineData(700010101, false, "")]
    [InlineData(0, false, "")]
    public void WhoeverHasReadTheLastStoryHearsThatMoreIsToCome(int id, bool wasRead, string expected)
    {
        // A story belongs to the book whose key is its id without the last two digits: 200010101
        // leads to 2000101, Wagon. Barn carries the EndFlag and stays silent, as does 700010101,
        // whose type 7 has no name above. Type 10 is announced by its name alone, without the
        // title Paper.
        tables.Add("story.csv", "key", "100010101", "100020101", "100020201", "200010101", "200010201", "200010301", "700010101",
            "1000010101")
            .Add("storybook.csv", "key,title,EndFlag", "1000101,Hill,", "1000201,Sea,", "1000202,Hut,", "2000101,Wagon,", "2000102,Barn,1",
                "7000101,Deep,", "10000101,Paper,");
        // 100020201 is in the table but not among these, so the main story of 100020101 is not
        // read to its end. 100010181 is the reverse: the player has it, the table does not.
        store.user_story.SetList(
            [new() { storyid = 100010101 }, new() { storyid = 100010181 }, new() { storyid = 100020101 }, new() { storyid = 200010101 },
            new() { storyid = 200010201 }, new() { storyid = 700010101 }, new() { storyid = 1000010101 }]);
        (stories.selectStoryId, stories.prevStoryClear) = (id, wasRead);
        stories.ShowStoryStop(() => heard += "on");
        stage.Settle();
        // Either the message is open and the callback still waits, or there is no message and the
        // callback has already come.
        Assert.Equal((expected.Length > 0 ? $"SystemMessage({expected}|||-,-)" : "", expected.Length > 0 ? "" : "on"),
            (stage.Take(), heard));
        Close();
        // Whatever the row, a second call shows nothing and goes on at once, before any Settle.
        stories.ShowStoryStop(() => heard += " and on");
        Assert.Equal("on and on", heard);
    }

    [Fact]
    public void OnADayThePlayerHearsOnlyOnceOfNewPoints()
    {
        // The notice is due when the points reach this number, so the step from 4 to 5 below is
        // what brings it.
        store.SetMemberByName("_server_const", new ServerConstInfo { story_original_challenge_point_need_stamina = 5 });
        // The hours add up: 12:00 on the first day, 13:00 on the same day, 13:00 on the next, then
        // 13:06. Points rise in the first three rounds, but the second falls on a day that has had
        // its notice, and the last brings no new points, hence "+-+-".
        foreach (double hours in new[] { 0, 1, 24, 0.1 })
        {
            clock.Utc += TimeSpan.FromHours(hours);
            if (hours != 0.1)
            {
                foreach (int point in new[] { 4, 5 })
                    store.user_limited_point.SetList([new() { type = LimitedPointType.StoryOriginalChallengePoint, point = point }]);
            }

            // A null event means that no dialog was shown; otherwise the event is the one that
            // closed it.
            stories.ShowOriginalStoryPointNotice(ev => heard += ev is null ? "-" : "+");
            stage.Settle();
            Close();
        }

        Assert.Equal("+-+-", heard);
    }

    /// <summary>
    /// Can be called with no dialog open: then no event is sent and the stage merely settles.
    /// </summary>
    private void Close()
    {
        if (stage.System.hierarchy.count > 0)
            stage.System.SendEvent("[OK]");
        stage.Settle();
    }

    /// <summary>Notes what it shows.</summary>
    private sealed class EventPage : Page
    {
        /// <summary>
        /// Writes to the notes that stage.Take() reads. The name comes from the hierarchy data, as
        /// one class stands for four pages; event 1 is noted as "RaidTop 1".
        /// </summary>
        protected override IEnumerator? OnInitialize(PageEvent ev)
        {
            NotedPage.Notes.Add($"{hierarchyData!.name} {ev.id}");
            return base.OnInitialize(ev);
        }
    }
}
