/*
 * Checks how rows received into the store reach the managers, and what those managers remember of
 * the state before a change. Each test uses a new store, published through the static
 * PlayerData.Store, and adds the managers it needs to one scene object. Data enters either through
 * Receive, as an answer from the server would, or straight through a list's SetList. Most of the
 * checks depend on the order in which rows are stored and managers are told.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class GameStoreTests : IDisposable
{
    private const int Grow = 300010102;

    private readonly SceneObject root = new("root");
    private readonly DiffResultDataManager store = new();
    private readonly System.Collections.Generic.List<string> told = [];

    public GameStoreTests() => PlayerData.Store = store;

    public void Dispose()
    {
        // The store is taken out of the static property before it is disposed, so nothing can
        // reach a disposed store through it.
        PlayerData.Store = null;
        store.Dispose();
        EngineObject.DestroyNow(root);
    }

    [Fact]
    public void ARankChangeIsKeptUntilItIsShown()
    {
        // This row arrives before the manager exists, which gives the next answer something to be
        // compared with.
        Receive(new DiffResultReceiveData { user_status = [Status(9, 100)] });
        var manager = root.Add<UserManager>();
        var changes = EventReceiver.Create(() => told.Add($"rank {manager.status?.rank}"));
        manager.onUserData += changes;

        Receive(new DiffResultReceiveData { user_status = [Status(9, 150)] });
        // Experience alone went from 100 to 150: the old value is kept, but no rank-up is
        // recorded.
        Assert.Equal((null, 100), (manager.rankup, manager.prevPlayerExp));
        Receive(new DiffResultReceiveData { user_status = [Status(11, 300)], user = [new() { modify = [new() { name = "Mio" }] }] });
        Assert.Equal((11, 9, 150), (manager.rankup, manager.beforeRank, manager.prevPlayerExp));
        // The last answer carries both a status and a user, so it notifies twice. Both notices
        // already read rank 11, while beforeRank still holds 9.
        Assert.Equal(["rank 9", "rank 11", "rank 11"], told);
        Assert.Equal("Mio", manager.username);
    }

    [Fact]
    public void StoriesAreToldRowByRowAndAFailingManagerLosesNone()
    {
        var stories = root.Add<FailingStories>();
        stories.Told = old => told.Add($"changed {old.storyid} {store.user_story.datas[0].state}");
        store.user_story.SetList([new() { storyid = Grow, state = StoryState.Close }]);
        // The changed row stands between two new ones, so its exception would lose the last story
        // if it ended the loop.
        store.user_story.SetList(
        [
            new() { storyid = Grow + 1, state = StoryState.Open }, new() { storyid = Grow, state = StoryState.Open },
            new() { storyid = Grow + 2, state = StoryState.Open },
        ]);
        // The callback runs before the row is replaced, so the store still reads Close at that
        // moment. The first list, which filled an empty store, counts neither as a change nor as
        // an addition.
        Assert.Equal([$"changed {Grow} Close"], told);
        Assert.Equal([Grow + 1, Grow + 2], stories.addedStory.Select(static story => story.storyid));
        Assert.Equal((3, StoryState.Open), (store.user_story.Count, store.user_story.datas[0].state));
    }

    [Theory]
    [InlineData(400010101, 0, false)]
    [InlineData(400010101, 1, true)]
    [InlineData(400010102, 0, true)]
    [InlineData(1100010101, 0, true)]
    public void AnExtraChapterWaitsForTheQuizOnItsStory(int story, sbyte isTaken, bool isOpen)
    {
        // For story 400010102 the quiz belongs to another story, so it blocks nothing. Story
        // 1100010101 has an untaken quiz of its own and is open all the same.
        var quiz = new GetEventNowQuizStoryidReceiveData { storyid = story == 400010102 ? 400010101 : story, is_challenged_quiz = isTaken };
        root.Add<QuizManager>().eventNowQuizStoryIdInfo = quiz;
        Assert.Equal(isOpen, UserStoryInfoEx.IsOpenExtra(new UserStoryInfo { storyid = story }, out var reasons));
        // The list of reasons has one place whether or not the story is open; null there means
        // that nothing stands in the way.
        Assert.Equal((1, isOpen), (reasons.Count, reasons.datas[0] is null));
    }

    [Fact]
    public void TheExperienceBeforeAChangeIsKeptByCard()
    {
        var before = root.Add<CardManager>().prevBattleExpDic;
        // The second list changes 10 to 20 and the third repeats 20. The value expected at the end
        // is 20, so an unchanged repeat also overwrites what was remembered.
        foreach (var exp in new[] { 10, 20, 20 })
            store.user_battle_card.SetList([new() { battle_card_uniqid = 5, card_grow_exp = exp }]);
        Assert.Equal((1, 20), (before.list.Count, before[5]));
    }

    [Fact]
    public void ChangedPointsReachTheUserManagerFirst()
    {
        var manager = root.Add<UserManager>();
        root.Add<FailingStories>().Told = _ => told.Add($"max was {manager.beforeStaminaMax}");
        foreach (var max in new[] { 50, 52 })
            store.user_limited_point.SetList([new() { type = LimitedPointType.Stamina, point = 7, point_max = max }]);
        // The first list only adds the row, so there is one call, for the change from 50 to 52. By
        // then the user manager must already have kept the old ceiling.
        Assert.Equal(["max was 50"], told);
        Assert.Equal(7, manager.stamina);
    }

    [Fact]
    public void WithoutDataEverythingReadsAsNothing()
    {
        PlayerData.Store = null;
        var manager = root.Add<UserManager>();
        // This must pass without an exception although there is no store to read from.
        manager.GetUserOffline();
        Assert.Equal(("", 0L, 0, 0, -1, null), (manager.username, manager.money, manager.stamina, manager.GetFavoriteCount(),
            manager.appointmentCharaIndex, manager.guild));
        Assert.False(manager.isAppointment || manager.isAppointmentTime);
    }

    private sealed class FailingStories : StoryManager
    {
        /// <summary>
        /// Has to be set before the first change arrives, since both overrides call it without a
        /// check.
        /// </summary>
        public Action<UserStoryInfo> Told = null!;

        public override void OnUpdateUserStoryInfo(UserStoryInfo data, UserStoryInfo modify)
        {
            Told(data);
            throw new InvalidOperationException("broken");
        }

        public override void OnUpdateUserLimitedPointInfoList(UserLimitedPointInfo data, UserLimitedPointInfo modify) =>
            Told(new UserStoryInfo());
    }

    private static DiffUserStatus Status(int rank, int exp) => new() { modify = [new UserStatusInfo { rank = rank, total_exp = exp }] };

    /// <summary>
    /// Calls the receive delegate directly, so the store gets the data by its normal route without
    /// a server.
    /// </summary>
    private static void Receive(DiffResultReceiveData diff) => SocialsvProtoGen.onDiffResultRecvCall(diff);
}
