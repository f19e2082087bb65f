/*
 * Checks what event and place pages take from the tables, the player's store and the server's
 * event data: backgrounds, places on the map, quizzes, boss tickets and locked content. The
 * constructor puts the managers on one root, and the tests reach several of them through their
 * static instance. Each test stores its data first and then asks, since the answers depend on what
 * the store holds at that moment or held at an earlier call.
 */
using System;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What the pages of events and places show.</summary>
public sealed class EventTests : IDisposable
{
    /// <summary>
    /// The first book has a gap before card 14, and the second names no background at all. Tale 4
    /// lies at place 9, which the list of places does not have, and shares its story with tale 1.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("storybook.csv", "key,bgid,bgcardid,bgcardid2,bgcardid3,bgcardid4", "4000101,7,11,12,,14", "4000201,,,,,")
        .Add("spot.csv", "key,name", "1,Tower", "2,Market", "3,Ferry")
        .Add("spotevent.csv", "spotEventid,spotid,title,storyid", "1,1,Noon,600010101", "2,2,Yellow,600020101", "3,3,Light,600030101",
            "4,9,Lost,600010101",
            "5,1,Night,600010102");
    private readonly SceneObject root = new("root");
    private readonly StoryManager stories;

    public EventTests()
    {
        root.Add<OutGameSettings>();
        root.Add<UserManager>();
        root.Add<TutorialManager>();
        root.Add<SpotManager>();
        root.Add<QuizManager>();
        stories = root.Add<StoryManager>();
    }

    /// <summary>
    /// Puts the list into one string, such as "7/11 7/12", so that a single comparison covers
    /// order, number and cards.
    /// </summary>
    private static string Backgrounds =>
        string.Join(' ', BackGroundManager.instance.bgInfoList.Select(static info => $"{info.bgid}/{info.cardid}"));

    public void Dispose() => player.Dispose();

    /// <summary>Each as its number and that of the card on it.</summary>
    [Theory]
    [InlineData(1, false, "7/11 7/12")]
    [InlineData(2, false, "5/1 6/2 6/3")]
    [InlineData(3, true, "6001/0")]
    [InlineData(3, false, "0/0")]
    public void AnEventHasTheBackgroundsOfItsBookOrElseItsOwn(int id, bool isRaid, string expected)
    {
        // Cards are given by key but shown by image: 100100002 becomes 2 in the expected text.
        using var cards = new TableSet().Add("battlecard.csv", "key,imageid", "100100001,1", "100100002,2", "100100003,3");
        var ui = root.Add<UIManager>();
        ui.CreateBackScreen(null, null, UISystemManager.BackscreenMatchMode.Stretch);
        var backgrounds = EngineObject.Instantiate(Resources.Load<SceneObject>("System/BackGroundManager")!, root.Transform)
            .Get<BackGroundManager>()!;
        backgrounds.StartRoutine(backgrounds.DoInitialize());
        var top = new EventTopCacheInfo
        {
            event_topid = 2, stories = [new() { top_cardids = [100100001, 0, 100100002, 100100003] }],
            page_backgrounds = [new() { bgid = 5 }, new() { bgid = 6 }],
        };
        // Event 1 takes background 7 from its book and stops at the gap, so card 14 is not shown.
        // Event 2 pairs its own backgrounds with its cards: the 0 is left out, and the third card
        // uses 6 again because no background is left. Event 3 has neither and gets 6001 for a
        // raid, else 0.
        stories.LoadEventBackground(isRaid, null, id == 2 ? top : null, id);
        Assert.Equal(expected, Backgrounds);

        // Whoever comes back to the page sees what was there.
        int last = backgrounds.bgInfoList.Count - 1;
        // This overload picks a background by its index. Loading the same event again must keep
        // that index, for example 2 with the three of event 2, and not go back to 0.
        stories.LoadEventBackground(last);
        stories.LoadEventBackground(isRaid, null, id == 2 ? top : null, id);
        Assert.Equal(last, backgrounds.bgIndex);
        // The cast gives null a type, which tells the compiler which overload is meant. Without
        // event data a raid goes back to index 0 and image 6001.
        stories.LoadEventBackground(true, (EventTopCacheInfo?)null);
        Assert.Equal((0, 6001), (backgrounds.bgIndex, stories.GetEventRewardImageId()));
    }

    /// <summary>A tale at a place that is on no map is nowhere.</summary>
    [Fact]
    public void TheMapShowsPlacesWithTalesThatCanBeRead()
    {
        // These two stories open tale 5 at Tower and tale 3 at Ferry. Noon is at Tower too, but
        // its story is not here, so Tower lists Night alone.
        player.Store.user_story.SetList([new() { storyid = 600010102 }, new() { storyid = 600030101 }]);
        var spots = SpotManager.instance;
        spots.GetMemoriesSpotEvent(null);
        Assert.Equal("Tower Ferry", string.Join(' ', spots.spotMemoriesShowList.Select(static spot => spot.name)));
        Assert.Equal("Night", Assert.Single(spots.GetShowMemoriesSpotEvent(0)!.list).item.title);
        // Two places are shown, so index 2 is past the end and gives null instead of an exception.
        Assert.Equal(("Ferry", null), (spots.GetShowMemoriesSpotEvent(1)!.item.name, spots.GetShowMemoriesSpotEvent(2)));

        // What could not be read is gone until the game starts anew.
        player.Store.user_story.SetList([new() { storyid = 600020101 }]);
        spots.GetMemoriesSpotEvent(null);
        // Worked out from the new store alone, the map would hold just Market and the count would
        // be 1. It stays at 2.
        Assert.Equal(2, spots.spotMemoriesShowList.Count);
    }

    [Fact]
    public void AQuizThatIsOverIsStillKnown()
    {
        long now = UnixTime.Now;
        // Builds a quiz event that began 900 before now. A negative end puts its close in the
        // past, so -300 makes it over and 300 leaves it running.
        EventTopCacheInfo Top(int id, int end, string banner) => new()
        {
            event_topid = id, quizzes = [new() { event_info = { banner_name = banner } }],
            main_schedule = { start_time = (uint)(now - 900), end_time = (uint)(now + end) },
        };
        player.Store.event_top_cache.SetList([new() { event_topid = 1 }, Top(2, -300, "over"), Top(3, 300, "now"), Top(4, 300, "too")]);
        var quizzes = QuizManager.instance;
        // Events 3 and 4 are running, hence 2. For the banner, -1 means no certain event and gives
        // the first one running, "now"; event 2 is found just by the method that also looks at
        // those that are over.
        Assert.Equal((2, "now", false, true),
            (quizzes.GetQuizEventCount(), quizzes.GetQuizBannerName(-1), quizzes.IsQuizEventTopId(2), quizzes.IsQuizEventTopIdAll(2)));
        // Event 1 has no quiz, so even the wider search denies it. Here -1 is no wildcard, unlike
        // in the call for the banner.
        Assert.Equal((false, false, null, "over"),
            (quizzes.IsQuizEventTopIdAll(1), quizzes.IsQuizEventTopId(-1), quizzes.GetQuizCache(2),
                quizzes.GetQuizCacheAll(2)!.event_info.banner_name));
    }

    /// <summary>An event can have its own price.</summary>
    [Theory]
    [InlineData(BossType.Normal, 9)]
    [InlineData(BossType.Hard, 2)]
    [InlineData(BossType.VeryHard, 3)]
    [InlineData(BossType.VeryHardNoLimit, 4)]
    [InlineData(BossType.None, 0)]
    public void ABossTakesTickets(BossType boss, int expected)
    {
        // With neither prices nor events in the store the answer is 0 for each boss, not an error.
        Assert.Equal(0, stories.GetUseBossTicketNum(400010301, boss));
        player.Store.SetMemberByName("_server_const", new ServerConstInfo
        {
            use_event_boss_ticket_normal = 1, use_event_boss_ticket_hard = 2, use_event_boss_ticket_very_hard = 3,
            use_event_boss_ticket_very_hard_no_limit = 4,
        });
        // The event's own price wins where it has one: Normal costs 9 instead of 1. Hard has -1,
        // which counts as none and falls back to 2, and the very hard ones are not listed, so they
        // keep 3 and 4.
        player.Store.event_top_cache.SetList([new()
        {
            event_topid = 1,
            bosses = [new()
            {
                event_info = new() { event_type = PyxEventType.Boss, eventid = 103 },
                ticket_info = [new() { boss_type = BossType.Normal, boss_ticket_num = 9 },
                    new() { boss_type = BossType.Hard, boss_ticket_num = -1 }],
            }],
        }]);
        Assert.Equal(expected, stories.GetUseBossTicketNum(400010301, boss));
    }

    [Theory]
    [InlineData(-1L, 0, false)]
    [InlineData(0L, 0, true)]
    [InlineData(1L << 5, 0, false)]
    [InlineData(0L, 70, true)]
    public void WhatThePlayerWasNotShownIsLocked(long completed, int shown, bool isLocked)
    {
        // A completed value of -1 stands for a player without any tutorial record, and then
        // nothing is locked. A record of 0 locks the event page, and one with bit 5 set opens it.
        if (completed >= 0)
            player.Store.SetMemberByName("_user_tutorial", new UserTutorialInfo { complete_flag = completed });
        // Flags lie in words of 64 bits, and % binds tighter than <<. Number 70 gives index 1 and
        // bit 6, number 0 gives index 0 and bit 0. Having seen 70 does not open the event page.
        player.Store.user_flag.SetList([new() { flag_type = FlagType.SubTutorial, flag_index = shown / 64, flag = 1L << shown % 64 }]);
        var tutorials = TutorialManager.instance;
        Assert.Equal((isLocked, shown == 70, shown == 0),
            (tutorials.IsContentLock(TutorialType.Event), tutorials.IsPlayedSubTutorial(70), tutorials.IsPlayedSubTutorial(0)));
    }
}
