/*
 * Hands newly opened stories to a story manager and looks at what becomes of them: shown at once,
 * kept for later or passed over. The constructor puts the managers on one root, and the tests fill
 * the player's store or the user manager with what a case needs before the story manager has to
 * decide. The points test calls no method for this, as the manager follows the store by itself.
 */
using System;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>Which new stories wait to be announced, and which one the next list shows.</summary>
public sealed class AnnouncementTests : IDisposable
{
    /// <summary>
    /// Each value is one bit, so that a row can join them: Unlocking | InTutorial is 5, and the
    /// test takes it apart again with &amp;.
    /// </summary>
    private const int Unlocking = 1;
    private const int FromChapter = 2;
    private const int InTutorial = 4;

    /// <summary>
    /// A book's key is the story's id without its last two digits: 900010101 belongs to 9000101,
    /// while 900030101 would need 9000301, which has no row.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer().Add("storybook.csv", "key", "9000101", "9000201");
    private readonly SceneObject root = new("root");
    private readonly StoryManager stories;

    public AnnouncementTests()
    {
        root.Add<UserManager>();
        root.Add<TutorialManager>();
        root.Add<QuizManager>();
        stories = root.Add<StoryManager>();
    }

    public void Dispose() => player.Dispose();

    /// <summary>Of the last ones, one belongs to a quiz, and one is in no book.</summary>
    [Theory]
    [InlineData(100010101, Unlocking, "shown")]
    [InlineData(100010101, 0, "")]
    [InlineData(100019901, Unlocking, "")]
    [InlineData(100010101, Unlocking | InTutorial, "")]
    [InlineData(200010101, 0, "")]
    [InlineData(200010102, 0, "waits")]
    [InlineData(200010102, FromChapter, "shown")]
    [InlineData(300010102, FromChapter, "waits")]
    [InlineData(400010102, Unlocking, "waits")]
    [InlineData(400010102, 0, "")]
    [InlineData(400010281, Unlocking, "waits")]
    [InlineData(400010282, Unlocking, "shown")]
    [InlineData(400010201, Unlocking, "")]
    [InlineData(400010301, 0, "")]
    [InlineData(400020301, 0, "waits")]
    [InlineData(700010102, Unlocking, "")]
    [InlineData(800010101, 0, "waits")]
    [InlineData(900010101, 0, "waits")]
    [InlineData(900020101, 0, "")]
    [InlineData(900030101, 0, "")]
    public void ANewStoryIsAnnouncedWhereThePlayerMissesIt(int id, int how, string expected)
    {
        // The second event holds a quiz, which is why 900020101 is passed over although its book
        // exists.
        player.Store.event_top_cache.SetList(
            [new() { event_topid = 1, stories = [new() { event_info = { event_type = PyxEventType.StoryDaily } }] },
                new() { event_topid = 2, quizzes = [new()] }]);
        if ((how & InTutorial) != 0)
            player.Store.SetMemberByName(
                "_user_tutorial", new UserTutorialInfo { play_tutorial_type = TutorialType.Quest, play_tutorial_idx = 1 });
        stories.isShowSideStory = (how & FromChapter) != 0;
        stories.OnAddUserStoryInfo(new UserStoryInfo { storyid = id, state = StoryState.Open }, (how & Unlocking) != 0);
        // Shown comes before waits, so a row that expects "waits" also proves that the story was
        // not put up for the effect.
        Assert.Equal(expected, stories.unlockEffectStoryId == id ? "shown" : stories.isAddStory ? "waits" : "");
    }

    [Fact]
    public void ACharactersStoryWaitsOnceAndIsThenOnlyShown()
    {
        var story = new UserStoryInfo { storyid = 500010102, state = StoryState.Open };
        stories.OnAddUserStoryInfo(story, true);
        stories.OnAddUserStoryInfo(story, true);
        // Adding the same story twice leaves one entry. Once the list is cleared, a third call
        // shows the story instead of listing it again.
        Assert.Equal((1, 0), (stories.addedStory.Count, stories.unlockEffectStoryId));
        stories.ClearAddedStory();
        stories.OnAddUserStoryInfo(story, true);
        Assert.Equal((0, story.storyid), (stories.addedStory.Count, stories.unlockEffectStoryId));
    }

    [Fact]
    public void TheHomePageTellsOnlyOfStoriesThatAreOpen()
    {
        // Story 7 is missing here, so its announcement must drop out. The other two part ways:
        // 1000010101 goes to the original stories, 100010101 to the common list.
        player.Store.user_story.SetList([new() { storyid = 1000010101 }, new() { storyid = 100010101 }]);
        UserManager.instance.getHomeData2 = new GetHome2_2ReceiveData
        {
            open_announce_stories =
                [new() { popup_storyid = 1000010101 }, new() { popup_storyid = 100010101 }, new() { popup_storyid = 7 }],
        };
        stories.CreateUnlockStoryAnnounceList();
        Assert.Equal(1000010101, Assert.Single(stories.addedOriginalStory).popup_storyid);
        Assert.Equal(100010101, Assert.Single(stories.announceList).popup_storyid);
    }

    [Theory]
    [InlineData(9, 10, 1, 9)]
    [InlineData(10, 9, 0, 9)]
    [InlineData(5, 9, 0, 5)]
    public void ThePlayerHearsOfPointsThatAreEnoughForOneMore(int before, int after, int isTold, int fewest)
    {
        player.Store.SetMemberByName("_server_const", new ServerConstInfo { story_original_challenge_point_need_stamina = 5 });
        // One more try costs 5 points. From 9 to 10 the tries grow from one to two, so the player
        // is told; from 5 to 9 they stay at one. The first value is just a start, and the lower of
        // the two is kept.
        foreach (int point in new[] { before, after })
            player.Store.user_limited_point.SetList([new() { type = LimitedPointType.StoryOriginalChallengePoint, point = point }]);
        Assert.Equal((isTold, fewest),
            (Preferences.GetInt(StoryManager.SHOW_ORIGINAL_STORY_POINT_NOTICE_FLAG), stories.beforeStoryOriginalPoint));
    }
}
