using System;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>What the player is told of new stories: some wait to be announced, of one the next list shows how it unlocks.</summary>
public partial class StoryManager
{
    /// <summary>Stories below this number begin a chapter, and are announced with it.</summary>
    private const int FirstAnnounced = 2;
    private const int FirstMarkedHard = 82;
    private const int LastChapter = 98;

    private static readonly RowIndex<UserStoryInfo, int> ownStories = new(static story => story.storyid);

    private enum Announcement
    {
        None,

        /// <summary>The next list of stories shows it.</summary>
        Mark,

        /// <summary>It waits in <see cref="addedStory"/>.</summary>
        Queue,
    }

    /// <summary>Those that wait to be announced.</summary>
    public List<UserStoryInfo> addedStory { get; } = new();

    /// <summary>Stories of characters that were announced already. It only grows.</summary>
    public List<UserStoryInfo> addedCharaStory { get; } = new();

    /// <summary>What the last home page has to tell, but for <see cref="addedOriginalStory"/>.</summary>
    public List<StoryOpenAnnounceInfo> announceList { get; } = new();

    public List<StoryOpenAnnounceInfo> addedOriginalStory { get; } = new();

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
        if ((TutorialManager.isValid && TutorialManager.instance.isPrologue) || modify.state is not (StoryState.Open or StoryState.OnceRewardNone))
            return;
        switch (Judge(modify, is_unlock))
        {
            case Announcement.Mark:
                bool isTutorial = TutorialManager.isValid && TutorialManager.instance.isTutorial;
                unlockEffectStoryId = isTutorial ? 0 : modify.storyid;
                break;
            case Announcement.Queue:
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
        FindOwn(info.popup_storyid) is { } story && UserStoryInfoEx.IsOpen(story);

    /// <summary>The player's record of a story; null for none.</summary>
    internal static UserStoryInfo? FindOwn(int id) => ownStories.Find(PlayerData.Store?.user_story, id);

    private static UserStoryInfo? FindStory(List<UserStoryInfo>? stories, int id)
    {
        foreach (var story in stories ?? [])
        {
            if (story.storyid == id)
                return story;
        }

        return null;
    }

    private Announcement Judge(UserStoryInfo story, bool isUnlock)
    {
        int id = story.storyid;
        int number = StoryId.SmallId(id);
        var inList = isShowSideStory ? Announcement.Mark : Announcement.Queue;
        return (StoryType)StoryId.CategoryId(id) switch
        {
            StoryType.None or StoryType.Spot or StoryType.Dungeon or StoryType.Reproduce or StoryType.Limit => Announcement.None,
            StoryType.Main or StoryType.Original => isUnlock && StoryId.MiddleId(id) <= LastChapter ? Announcement.Mark : Announcement.None,
            StoryType.Side => number < FirstAnnounced ? Announcement.None : inList,
            StoryType.Grow => number < FirstAnnounced ? Announcement.None : Announcement.Queue,
            StoryType.Chara => number < FirstAnnounced ? Announcement.None : JudgeCharacterStory(story, inList),
            StoryType.Event => JudgeEventStory(id, isUnlock, inList),
            StoryType.Other => IsOfQuizOrWithoutBook(id) ? Announcement.None : Announcement.Queue,
            _ => Announcement.Queue,
        };
    }

    /// <summary>Such a story is announced once, however often it opens.</summary>
    private Announcement JudgeCharacterStory(UserStoryInfo story, Announcement inList)
    {
        if (inList == Announcement.Mark)
            return Announcement.Mark;
        if (FindStory(addedStory, story.storyid) is not null)
            return Announcement.None;
        if (FindStory(addedCharaStory, story.storyid) is not null)
            return Announcement.Mark;
        addedCharaStory.Add(story);
        return Announcement.Queue;
    }

    private static Announcement JudgeEventStory(int id, bool isUnlock, Announcement inList)
    {
        int number = StoryId.SmallId(id);
        switch (StoryId.MiddleId(id))
        {
            case 1:
                return isUnlock && number >= FirstAnnounced ? inList : Announcement.None;
            case 2 when !isUnlock:
                return Announcement.None;
            case 2 when StoryUtility.IsHard4SS(number):
                return number >= FirstMarkedHard ? Announcement.Mark : Announcement.Queue;
            case 2:
                return number >= FirstAnnounced ? Announcement.Mark : Announcement.None;
            case 3:
                return IsDaily(StoryId.EventTopId(StoryId.LargeId(id))) ? Announcement.None : Announcement.Queue;
            default:
                return Announcement.Queue;
        }
    }

    private static bool IsDaily(int eventTop)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (top.event_topid == eventTop)
                return Array.Exists(top.stories ?? [], static story => story.event_info.event_type == PyxEventType.StoryDaily);
        }

        return false;
    }

    private static bool IsOfQuizOrWithoutBook(int id) => StoryBookContainer.instance != null && QuizManager.isValid
        && (StoryBookContainer.instance.Get(StoryId.BookId(id)) is null || QuizManager.instance.IsQuizEventTopId(StoryId.LargeId(id)));
}
