/*
 * Follows one story from its start to its end or its giving up, and checks both the request sent
 * and the manager's state while the answer is still out. The server holds each request until the
 * test calls Answer or Refuse, so a test can look at the time between. Callbacks write into one
 * string, which shows whether, when and in what order they ran.
 */
using System;
using System.Linq;
using Engine;
using Paperlight.Tests.Net;
using proto;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What the server is told of a story that the player plays, and what is known of it meanwhile.</summary>
public sealed class PlayedStoryTests : IDisposable
{
    private const int Hill = 100010101;
    private const int Sea = 100010102;

    private readonly StoredPlayer player = new StoredPlayer().Add("battlecard.csv", "key,imageid,element", "100100001,11,Blue");
    private readonly PatientServer server = new();
    private readonly StoryManager stories;
    /// <summary>
    /// Most callbacks add to this instead of replacing it, so that a second call would show up in
    /// the text.
    /// </summary>
    private string heard = "";

    public PlayedStoryTests()
    {
        var root = new SceneObject("root");
        root.Add<OutGameSettings>();
        root.Add<UserManager>();
        root.Add<CardManager>();
        root.Add<RewardManager>();
        root.Add<TutorialManager>();
        stories = root.Add<StoryManager>();
    }

    public void Dispose()
    {
        server.Dispose();
        player.Dispose();
    }

    /// <summary>The page after a battle shows what has grown since the story began.</summary>
    [Fact]
    public void AStoryBeginsWithNothingLeftOfTheLast()
    {
        Begin(Hill);
        server.Answer();
        // The second pass replaces 5 with 9, and the manager then keeps 5 as the earlier value.
        // The card's experience is kept in the same way, as one entry.
        foreach (int experience in new[] { 5, 9 })
        {
            player.Store.user_story.SetList([new() { storyid = Hill, subgoal_flag = experience }]);
            player.Store.user_battle_card.SetList([new() { battle_card_uniqid = 1, card_grow_exp = experience }]);
        }

        Assert.Equal((5, 1), (stories.prevStorySubGoalFlag, CardManager.instance.prevBattleExpDic.list.Count));
        // Takes the first story's request away, so that the next Take gives the second one alone.
        server.Take();
        Begin(Sea);
        Assert.Equal("""STARTSTORY{"storyid":100010102,"select_deckid":3,"guest_userid":9}""", server.Take());
        // Both are empty before the server has answered, so the clearing belongs to the request
        // and happens even if the start is then refused.
        Assert.Equal((0, 0), (stories.prevStorySubGoalFlag, CardManager.instance.prevBattleExpDic.list.Count));
        server.Refuse(SvErr.StartStoryClosedWarn);
        Assert.Equal("begun StartStoryClosedWarn", heard);

        void Begin(int id) => stories.StartStory(id, 3, 9, _ => heard += "begun", (error, _) => heard += $" {(SvErr)error}");
    }

    [Theory]
    [InlineData(70, Sea)]
    [InlineData(71, 0)]
    public void WhichStoryALimitedOneIsShowsWhenTheServerHasAnswered(long number, int expected)
    {
        stories.storyId = Hill;
        stories.StartLimitStory(number, 3, 0, _ => heard = $"{stories.storyId}", null);
        // Hill is dropped as soon as the request goes out, as the story behind the number is not
        // known yet.
        Assert.Equal((0, ""), (stories.storyId, heard));
        // The record arrives before the answer and is looked up then: 70 leads to Sea, while 71
        // has no record and leaves 0. The callback reads the id, so it must be set before the
        // callback runs.
        player.Store.user_limit_story.SetList([new() { limit_story_uniqid = 70, storyid = Sea }]);
        server.Answer();
        Assert.Equal($"{expected}", heard);
    }

    [Theory]
    [InlineData(false, "over", 0)]
    [InlineData(true, "refused", Hill)]
    public void AStoryPlaysOnUntilTheServerLetsItBeGivenUp(bool isRefused, string expected, int left)
    {
        // A reward that waits means the battle was won, so this call sets both the story's id and
        // isBattleWin.
        stories.GetStory(new UserPlayStoryInfo { storyid = Hill, state = PlayStoryState.WaitReceiveOnceReward }, null);
        // A refusal reaches the callback as null. The story and its win are then kept, and they
        // are cleared when the server agrees.
        stories.CancelStory(data => heard = data is null ? "refused" : "over");
        if (isRefused)
            server.Refuse(SvErr.StartStoryClosedWarn);
        else
            server.Answer();
        Assert.Equal((expected, left, isRefused), (heard, stories.storyId, stories.isBattleWin));
    }

    /// <summary>Only a reward that waits has to be asked for, and is shown later.</summary>
    [Theory]
    [InlineData(null, "", Hill)]
    [InlineData(PlayStoryState.BattleBefore, "", 0)]
    [InlineData(PlayStoryState.BattleNow, "", 0)]
    [InlineData(PlayStoryState.WaitReceiveOnceReward, "RECEIVESTORYONCEREWARD", 0)]
    public void WhoeverEndsAStoryGetsWhatItGivesOnce(PlayStoryState? state, string request, int left)
    {
        stories.storyId = Hill;
        // Without a record there is nothing to end: the callback still runs, but the id stays.
        // With a battle before or under way the id is cleared at once and no request is sent.
        if (state is { } reached)
            player.Store.SetMemberByName("_user_play_story", new UserPlayStoryInfo { storyid = Hill, state = reached });
        stories.EndStory(() => heard += $"{stories.storyId}");
        Assert.Equal(request, server.Take());
        if (request.Length > 0)
        {
            // While the reward is being asked for, the story is still the current one and the
            // caller has heard nothing.
            Assert.Equal((Hill, ""), (stories.storyId, heard));
            server.Answer("""{"once_rewards":[{"id":30,"num":2}]}""");
        }

        // The callback writes the id it finds, so "0" proves that the story was cleared first, and
        // "00" would mean two calls.
        Assert.Equal($"{left}", heard);
        Assert.Equal(request.Length > 0 ? [30] : [], RewardManager.instance.GetRewards().Select(static reward => reward.id));
    }

    /// <summary>A new player has no record of the first story, and no server knows what waits there.</summary>
    [Fact]
    public void TheStoryOfTheProloguePlaysWithoutAServer()
    {
        // Enemy 7 has no row among the cards and must still be listed, with image 0 and no
        // element: "0None".
        var tutorial = OutGameSettings.instance.tutorial;
        (tutorial.totalPower, tutorial.Enemies) = (500, [100100001, 7]);
        // The prologue is answered from the settings at once. In the second pass the missing
        // record gives null, hence the bare ":", and the details wait for the server.
        foreach (var step in new[] { TutorialType.Prologue, TutorialType.None })
        {
            player.Store.SetMemberByName("_user_tutorial", new UserTutorialInfo { play_tutorial_type = step });
            stories.GetStory(Hill, story => heard += $"{story?.state}:");
            stories.GetStoryDetailReceiveData(
                Hill, detail => heard +=
                    $"{detail.recommend_power} {string.Join(',', detail.enemies?.Select(static enemy => $"{enemy.imageid}{enemy.element}") ?? [])};", null);
        }

        // A single request for two passes shows that the prologue sent none. The reply names no
        // enemies, so the list is null and the text ends in "800 ;".
        Assert.Equal("""GETSTORYDETAIL{"storyid":100010101}""", server.Take());
        server.Answer("""{"recommend_power":800}""");
        Assert.Equal(("Open:500 11Blue,0None;:800 ;", 800), (heard, stories.storyDetailData!.recommend_power));
    }
}
