using System.Linq;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Which stories the player has, and what comes after one.</summary>
public partial class StoryManager : SceneSingleton<StoryManager>
{
    /// <summary>The story that plays; 0 for none.</summary>
    public int storyId;

    /// <summary>It is played again from the memories.</summary>
    public bool isMemories;

    /// <summary>The player wants the battles without their scenes.</summary>
    public bool isSkip;

    /// <summary>What had been reached in the story that plays before it was last written.</summary>
    public int prevStorySubGoalFlag;

    /// <summary>The one that was cleared last.</summary>
    public UserStoryInfo? clearStory;

    /// <summary>The one that was unlocked last.</summary>
    public UserStoryInfo? newStory;

    /// <summary>The main story has more than one series.</summary>
    public bool isMultiSeries => GetSeriesNum() > 1;

    /// <summary>How many series of the main story are out.</summary>
    public int GetSeriesNum() =>
        StoryBookContainer.instance.Gets(StoryType.Main, -1, 1, true).DistinctBy(static book => StoryId.LargeIdForBookId(book.key)).Count();

    /// <summary>Called while the store still holds the old row.</summary>
    public virtual void OnUpdateUserStoryInfo(UserStoryInfo data, UserStoryInfo modify)
    {
        if (storyId != 0 && storyId == modify.storyid)
            prevStorySubGoalFlag = data.subgoal_flag;
        bool isOpen = UserStoryInfoEx.IsOpen(modify);
        if (isOpen && !UserStoryInfoEx.IsOpen(data))
            OnAddUserStoryInfo(modify, true);
        if (UserStoryInfoEx.IsClear(modify) && !UserStoryInfoEx.IsClear(data))
            clearStory = modify;
        if (isOpen && data.state == StoryState.Close)
            newStory = modify;
    }
}
