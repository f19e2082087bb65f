/*
 * Puts events into the player's store and asks UserManager which campaigns apply and how much they
 * take off. The constructor builds a StoredPlayer with a fixed clock, one story and a rank, and
 * then lets the manager read it. Hold adds battle boosts, each in an event of its own, while the
 * test for beginners fills the events itself because they also depend on the clock. Rates of
 * several events add up.
 */
using System;
using cache;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>What events make cheaper or better. The player is of rank 20 and has one story of event 12, which costs breath.</summary>
public sealed class CampaignTests : IDisposable
{
    /// <summary>
    /// The player's story 400120101 begins with this number, which makes it a book with stories.
    /// </summary>
    private const int EventBook = 4001201;

    private readonly StoredPlayer player = new StoredPlayer("2024-05-10T03:00:00").Add("story.csv", "key,stamina", "400120101,5");
    private readonly UserManager user;

    public CampaignTests()
    {
        var root = new SceneObject("game");
        root.Add<StoryManager>();
        user = root.Add<UserManager>();
        player.Store.user_story.SetList([new() { storyid = 400120101 }]);
        player.Store.SetMemberByName("_user_status", new UserStatusInfo { rank = 20 });
        // Stories and status have to be in the store before this call, which takes the user from
        // there.
        user.GetUserOffline();
    }

    public void Dispose() => player.Dispose();

    [Fact]
    public void WithoutEventsNothingIsDifferent()
    {
        Assert.False(user.IsCampaign(ContentType.StoryMain, false, 0, 0, false) || user.IsStaminaZeroCampaign(
            ContentType.StoryMain, false, 100010101));
        Assert.Equal(0, user.GetCutStaminaRate(ContentType.StoryMain, false, 0) + user.GetCutCardGrowCostRate(
            EventCutCardGrowCostType.SkillRankup, false));
    }

    /// <param name="targetRank">0 for everybody.</param>
    /// <param name="isForAll">Whether it applies to everybody.</param>
    /// <param name="isForRank">Whether it applies to players up to a rank, this one among them.</param>
    [Theory]
    [InlineData(0, true, false)]
    [InlineData(20, false, true)]
    [InlineData(19, false, false)]
    public void SomeCampaignsAreForPlayersUpToARank(int targetRank, bool isForAll, bool isForRank)
    {
        Hold(
            new EventBattleBoostCache
            {
                story_type = StoryType.Main, event_info = Info(PyxEventType.BattleBoostMoney),
                target_user_rank = targetRank > 0 ? [targetRank] : null
            });
        // The limit counts as inside: rank 20 passes a limit of 20 but not one of 19. IsCampaign
        // says no to a campaign with a limit even where the player is within it, so a caller has
        // to ask the second method as well.
        Assert.Equal(
            (isForAll, isForRank, false),
            (user.IsCampaign(ContentType.StoryMain, false, 0, 0, false),
                user.IsTargetUserRankBattleBoostCampaign(ContentType.StoryMain, false, 0, 0),
                user.IsCampaign(ContentType.StoryMain, true, 0, 0, false)));
    }

    /// <summary>The boost is for the series 3 of some stories; books of that series begin with it.</summary>
    [Theory]
    [InlineData(0, 3, true, 0)]
    [InlineData(0, 0, true, 0)]
    [InlineData(0, 4, false, 0)]
    [InlineData(1000301, 0, true, 10)]
    [InlineData(1000401, 0, true, 0)]
    public void SomeAreForASeries(int book, int series, bool isOn, int breath)
    {
        Hold(new EventBattleBoostCache { story_seriesid = 1000003, event_info = Info(PyxEventType.CutStamina), rate = 10 });
        // IsCampaign compares the series only if it is given: with 0 it says yes even for book
        // 1000401. The rate goes by the book, so just 1000301, which belongs to series 1000003,
        // gets 10.
        Assert.Equal((isOn, breath),
            (user.IsCampaign(ContentType.StoryMain, false, book, series, false),
                user.GetCutStaminaRate(ContentType.StoryMain, false, book)));
    }

    [Theory]
    [InlineData(EventBook, true, 30)]
    [InlineData(0, true, 30)]
    [InlineData(4009901, false, 0)]
    public void ABookOfAnEventHasToHaveStories(int book, bool isOn, int breath)
    {
        Hold(new EventBattleBoostCache { story_type = StoryType.Event, event_info = Info(PyxEventType.BattleBoostExpUser) });
        // Book 0 stands for no particular book and passes. 4009901 has no story in the store and
        // is refused.
        Assert.Equal(isOn, user.IsCampaign(ContentType.StoryEvent, false, book, 0, false));
        var cut = new EventBattleBoostCache { story_type = StoryType.Event, event_info = Info(PyxEventType.CutStamina), rate = 15 };
        // The same cut in two events counts twice: 15 + 15 = 30.
        Hold(cut, cut);
        Assert.Equal(breath, user.GetCutStaminaRate(ContentType.StoryEvent, false, book));
    }

    [Fact]
    public void BeginnersPayLessOnlyForTheirDays()
    {
        var cost = new EventCutCardGrowCostCache { event_info = Info(PyxEventType.CutCardGrowCost), rate = 20 };
        player.Store.event_top_cache.SetList(
        [
            new() { event_topid = 1, cut_card_grow_costs = [cost, cost] },
            new() { event_topid = 2,
                event_beginners = [new() { cut_card_grow_costs = [new() { data = cost, type_info = new() { param = 7 } }] }] },
        ]);
        // Two cuts of 20 make 40. The one for beginners is left out as long as it is not known
        // when the player finished the prologue.
        Assert.Equal((40, 0), (Cut(false), Cut(true)));
        player.Store.SetMemberByName("_user_tutorial", new UserTutorialInfo { prologue_finish_time = "2024-05-04 00:00:00" });
        // About six days have gone by since the prologue, fewer than the 7 of the event, so its 20
        // is added to the 40.
        Assert.Equal((60, 20), (Cut(false), Cut(true)));
        // Two more days make about eight, and the cut for beginners ends while the others stay.
        player.Clock.Utc = player.Clock.Utc.AddDays(2);
        Assert.Equal((40, 0), (Cut(false), Cut(true)));

        int Cut(bool isForBeginners) => user.GetCutCardGrowCostRate(EventCutCardGrowCostType.SkillRankup, isForBeginners);
    }

    /// <summary>One event for each boost.</summary>
    private void Hold(params EventBattleBoostCache[] boosts)
    {
        // SetList keeps what earlier calls brought under other numbers, so each boost needs its
        // own event_topid or it would replace the one before.
        for (int i = 0; i < boosts.Length; i++)
            player.Store.event_top_cache.SetList([new() { event_topid = i + 1, battle_boosts = [boosts[i]] }]);
    }

    private static EventCache Info(PyxEventType type) => new() { event_type = type };
}
