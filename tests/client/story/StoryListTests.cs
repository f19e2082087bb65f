using System;
using System.Linq;
using Engine;
using Paperlight.Tests.MasterData;
using proto;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What the player finds in the lists of stories, and in which order.</summary>
public sealed class StoryListTests : IDisposable
{
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("story.csv", "key,hasScriptIntro,hasScriptOutro,enemy_deckid", "100010101,true,,", "100010102,true,true,7", "100010181,,,7")
        .Add("storybook.csv", "key,title,sortid,EndFlag", "1000101,Hill,,", "1000102,Sea,,", "2000201,Wagon,,", "2000301,Workshop,,",
            "4000101,Lanterns,7,", "4100001,Raid,5,", "4110001,Raid again,8,", "4190101,Party,9,", "10000101,Paper,,1")
        .Add("chara.csv", "key,name,kana", "1,Suzu,スズ", "2,ポム,", "3,Ren,れん", "4,Kaede,かえで")
        .Add("charaorganization.csv", "key,name,ruby", "2,The Wagon,Wagon", "3,The Workshop,こうぼう");
    private readonly StoryManager stories;

    public StoryListTests()
    {
        var root = new SceneObject("root");
        root.Add<UserManager>();
        root.Add<CardManager>();
        root.Add<TutorialManager>();
        stories = root.Add<StoryManager>();
    }

    public void Dispose() => player.Dispose();

    /// <summary>The player has no card of the third character.</summary>
    [Theory]
    [InlineData(StoryType.Chara, StoryManager.TitleFilter.All, "1 2 4")]
    [InlineData(StoryType.Chara, StoryManager.TitleFilter.New, "2")]
    [InlineData(StoryType.Chara, StoryManager.TitleFilter.AToSa, "4 1")]
    [InlineData(StoryType.Chara, StoryManager.TitleFilter.TaToHa, "2")]
    [InlineData(StoryType.Chara, StoryManager.TitleFilter.MaToWa, "")]
    [InlineData(StoryType.Side, StoryManager.TitleFilter.All, "2 3")]
    [InlineData(StoryType.Side, StoryManager.TitleFilter.AToSa, "3")]
    [InlineData(StoryType.Side, StoryManager.TitleFilter.MaToWa, "2")]
    public void NamesAreFoundInTheirTabs(StoryType type, StoryManager.TitleFilter tab, string expected)
    {
        CharaCards(1, 2, 4);
        Play("500040101 500010101 500010102 500030101 500020101+ 200030101 200020101");
        string? found = null;
        if (type == StoryType.Chara)
            stories.GetCharacterStoryLargeItems((int)type, tab, Note);
        else
            stories.GetSideStoryLargeItems((int)type, tab, Note);
        Assert.Equal(expected, found);
        Assert.Equal(expected.Length > 0, stories.IsExistStory((int)type, tab) && found is not null);

        void Note(Detail.LargeItems items) => found = string.Join(' ', items.Select(static item => item.llll));
    }

    [Theory]
    [InlineData("100010101 100010201", 1, "99 2 1")]
    [InlineData("100010101", 1, "1")]
    [InlineData("100010101 100010102 100010201 100019801", 1, "99 2 1")]
    [InlineData("1000010101", 10, "1")]
    [InlineData("200020101", 2, "1")]
    [InlineData("", 1, "")]
    public void AChapterToComeIsShownWhenAllIsReadAndMoreWillBeWritten(string played, int category, string expected)
    {
        using var fewer = new TableSet().Add("story.csv", "key", "100010101", "100010201", "200020101", "1000010101");
        Play(played);
        stories.GetMiddleItems(category, category == 2 ? 2 : 1, false, null, true);
        Assert.Equal(expected, string.Join(' ', stories.middleItems.Select(static item => item.mm)));
        Assert.Equal(expected.StartsWith("99", StringComparison.Ordinal), stories.middleItems.Any(static item => item.isComingSoon));
    }

    [Theory]
    [InlineData(0, 0, "100010103 100010102 100010101")]
    [InlineData(1, 0, "100010101")]
    [InlineData(2, 0, "100010102")]
    [InlineData(0, 1, "100010102")]
    [InlineData(3, 2, "100010102 100010101")]
    public void AChapterShowsTheStoriesThatAreAskedForTheLastFirst(int types, int states, string expected)
    {
        Play("100010101 100010102+ 100010103 100010181 100010201");
        stories.GetSmallItems(1, 1, 1, null, types, states);
        Assert.Equal(expected, Small);
        stories.GetHardSmallItems(1, 1, 1, null);
        Assert.Equal("100010181", Small);
    }

    /// <summary>Two raids of guilds share one entry, and its list goes on through all their chapters.</summary>
    [Fact]
    public void RaidsOfGuildsAreOneEvent()
    {
        Play("410000101 411000101 400010101 419010101 410000201");
        stories.GetEventStoryLargeItems(4, null);
        Assert.Equal("1901 1 1000", string.Join(' ', stories.largeItems.Select(static item => item.llll)));
        stories.GetSmallItems(4, 1000, 1, null);
        Assert.Equal("410000201 410000101", Small);
    }

    /// <summary>Those that run come first, then those that are over, then those to come.</summary>
    [Fact]
    public void EventsThatRunComeFirst()
    {
        long now = UnixTime.ToUnixTime(SvTime.Now);
        player.Store.event_top_cache.SetList([Top(1, 900, 1800, 0), Top(2, -900, -800, 0), Top(3, -900, 900, 1), Top(4, -900, 900, 0),
            Top(5, -800, 900, 0), new() { event_topid = 6 }]);
        stories.GetEventLargeItems(null, false);
        Assert.Equal("5 4 3 2 1", string.Join(' ', stories.largeItems.Select(static item => item.llll)));

        EventTopCacheInfo Top(int id, int start, int end, int place) => new()
        {
            event_topid = id, sort_order = place, stories = [new()],
            main_schedule = { start_time = (uint)(now + start), end_time = (uint)(now + end) },
        };
    }

    /// <summary>A book that was never played is full, and one whose time has come is full again.</summary>
    [Theory]
    [InlineData(StoryManager.GrowBookType.Rank, 1, 3, true)]
    [InlineData(StoryManager.GrowBookType.Money, 4, 4, true)]
    [InlineData(StoryManager.GrowBookType.Potential, 5, 5, false)]
    public void EachBookToTrainWithHasItsOwnPlays(StoryManager.GrowBookType book, int left, int most, bool isOpen)
    {
        player.Store.SetMemberByName("_server_const", new ServerConstInfo { limited_point_story_book_grow_play_max = 5 });
        player.Store.user_limited_point.SetList([
            new() { type = LimitedPointType.StoryBookGrowPlay, id = 3210100, point = 1, point_max = 3,
                point_next_time = (uint)UnixTime.Now + 60 },
            new() { type = LimitedPointType.StoryBookGrowPlay, id = 3210200, point = 1, point_max = 4,
                point_next_time = (uint)UnixTime.Now - 60 }]);
        Play("321010001 321020001 321030101");
        stories.GetStoryGrowPlayCount(stories.GetStoryGrowBookId(book), out _, out int max);
        Assert.Equal((left, most, isOpen), (stories.GetStoryGrowRemainPlayCount(book), max, stories.IsStoryGrowOpen(book)));
    }

    /// <summary>What is told before and after the battle.</summary>
    [Theory]
    [InlineData(100010102, false, false, 100010102, 1)]
    [InlineData(100010102, true, false, 100010102, 5)]
    [InlineData(100010102, false, true, 0, 1)]
    [InlineData(100010101, false, true, 100010101, 1)]
    [InlineData(100010101, true, false, 0, 5)]
    [InlineData(7, false, false, 0, 0)]
    public void AStoryGoesOnWhereItsBattleStands(int id, bool isWon, bool isSkip, int script, int scene)
    {
        var state = isWon ? PlayStoryState.WaitReceiveOnceReward : PlayStoryState.BattleBefore;
        stories.GetStory(new UserPlayStoryInfo { storyid = id, state = state }, null);
        stories.isSkip = isSkip;
        Assert.Equal((script, scene), (stories.PlayScriptId, stories.PlayScriptScene));
    }

    /// <summary>Each part by its number, and an x for the storm that stands for a battle.</summary>
    [Theory]
    [InlineData("true,,,,,", "1")]
    [InlineData("true,,,,true,", "1 5")]
    [InlineData("true,,,,true,7", "1 x 5")]
    [InlineData("true,true,,,true,7", "1 2 x 5")]
    [InlineData("true,true,true,true,true,7", "1 2 x 3 x 4 x 5")]
    [InlineData("true,,,,,7", "1")]
    [InlineData(",,,,,7", "")]
    public void ATaleIsReplayedWithoutItsBattles(string told, string expected)
    {
        const string Columns = "key,hasScriptIntro,hasScriptWave1,hasScriptWave2,hasScriptWave3,hasScriptOutro,enemy_deckid";
        using var one = new TableSet().Add("story.csv", Columns, $"100010101,{told}");
        var parts = TaleReplay.GetScripts(100010101).Select(static part => part.scene == 0 ? "x" : $"{part.scene}");
        Assert.Equal(expected, string.Join(' ', parts));
    }

    private string Small => string.Join(' ', stories.smallItems.Select(static story => story.storyid));

    /// <summary>A plus marks a story as new.</summary>
    private void Play(string ids) => player.Store.user_story.SetList(
        [.. ids.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static id =>
            new UserStoryInfo { storyid = int.Parse(id.TrimEnd('+')),
                state = id.EndsWith('+') ? StoryState.Open : StoryState.OnceRewardNone })]);

    private void CharaCards(params int[] characters)
    {
        player.Tables.Add("battlecard.csv", ["key,charaid", .. characters.Select(static id => $"{id}00,{id}")]);
        player.Store.user_battle_card.SetList(
            [.. characters.Select(static id => new UserBattleCardInfo { battle_card_uniqid = id, battle_cardid = id * 100 })]);
    }
}
