using proto;

namespace Paperlight;

/// <summary>What the player is told of new stories: some wait to be announced, of one the next list shows how it unlocks.</summary>
public partial class StoryManager
{
    /// <summary>Those that wait to be announced.</summary>
    public Lenient.List<UserStoryInfo> addedStory { get; } = new();

    /// <summary>Stories of characters that were announced already. It only grows.</summary>
    public Lenient.List<UserStoryInfo> addedCharaStory { get; } = new();

    /// <summary>What the last home page has to tell, but for <see cref="addedOriginalStory"/>.</summary>
    public Lenient.List<StoryOpenAnnounceInfo> announceList { get; } = new();

    public Lenient.List<StoryOpenAnnounceInfo> addedOriginalStory { get; } = new();

    /// <summary>The story whose unlocking the next list of stories shows; 0 for none.</summary>
    public int unlockEffectStoryId { get; set; }

    /// <summary>The story that plays was chosen among those of its chapter, where the player will see what is new.</summary>
    public bool isShowSideStory { get; set; }

    public bool isAddStory => addedStory.Count > 0;

    public void ClearAddedStory() => addedStory.Clear();

    /// <param name="modify">The row that is new, or is open now.</param>
    /// <param name="is_unlock">The player had it before, but closed.</param>
    public void OnAddUserStoryInfo(UserStoryInfo modify, bool is_unlock)
    {
        if ((TutorialManager.isValid && TutorialManager.instance.isPrologue)
            || modify.state is not (StoryState.Open or StoryState.OnceRewardNone))
            return;
        switch (StoryNews.Judge(this, modify, is_unlock))
        {
            case StoryNews.Verdict.Mark:
                bool isTutorial = TutorialManager.isValid && TutorialManager.instance.isTutorial;
                unlockEffectStoryId = isTutorial ? 0 : modify.storyid;
                break;
            case StoryNews.Verdict.Queue:
                if (StoryId.CategoryId(modify.storyid) == (int)StoryType.Chara)
                    addedCharaStory.Add(modify);
                addedStory.Add(modify);
                break;
        }
    }

    /// <summary>Takes up what the last home page has to tell of stories that are open.</summary>
    public void CreateUnlockStoryAnnounceList()
    {
        announceList.Clear();
        addedOriginalStory.Clear();
        if (!UserManager.isValid)
            return;
        foreach (var announcement in UserManager.instance.getHomeData2?.open_announce_stories ?? [])
        {
            if (IsUnlockStoryAnnounce(announcement))
                (StoryId.IsOriginal(announcement.popup_storyid) ? addedOriginalStory : announceList).Add(announcement);
        }
    }

    public static bool IsUnlockStoryAnnounce(StoryOpenAnnounceInfo info) =>
        OwnStories.Find(info.popup_storyid) is { } story && UserStoryInfoEx.IsOpen(story);

    private static bool Has(Lenient.List<UserStoryInfo> stories, int id)
    {
        foreach (var story in stories)
        {
            if (story.storyid == id)
                return true;
        }

        return false;
    }
}
