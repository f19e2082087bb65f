using System;
using proto;

namespace Paperlight;

/// <summary>Tells of changes in the player's data. Each manager sets its hooks when it is created and clears them when it goes.</summary>
public static class PlayerDataHooks
{
    /// <summary>The tutorial manager's: the old record, which may be null, and the one about to take its place.</summary>
    public static Action<UserTutorialInfo?, UserTutorialInfo>? OnModifyUserTutorial { get; set; }

    /// <summary>The story manager's: a new row, and whether the player has just unlocked it.</summary>
    public static Action<UserStoryInfo, bool>? OnAddUserStoryInfo { get; set; }

    /// <summary>The story manager's: the old row and the one about to take its place.</summary>
    public static Action<UserStoryInfo, UserStoryInfo>? OnUpdateUserStoryInfo { get; set; }

    /// <inheritdoc cref="OnUpdateUserStoryInfo"/>
    public static Action<UserLimitedPointInfo, UserLimitedPointInfo>? OnUpdateUserLimitedPointInfoList { get; set; }

    /// <summary>The story manager's: forgets the stories added so far.</summary>
    public static Action? ClearAddedStory { get; set; }

    /// <summary>The story manager's: takes up the stories that the home page is to announce.</summary>
    public static Action<GetHome2_2ReceiveData>? CreateUnlockStoryAnnounceList { get; set; }

    /// <summary>The home manager's: an empty table of what a character says.</summary>
    public static Func<UserManager.ICharaReactionData>? CreateCharaReactionData { get; set; }

    internal static void Clear()
    {
        OnModifyUserTutorial = null;
        OnAddUserStoryInfo = null;
        OnUpdateUserStoryInfo = null;
        OnUpdateUserLimitedPointInfoList = null;
        ClearAddedStory = null;
        CreateUnlockStoryAnnounceList = null;
        CreateCharaReactionData = null;
    }
}
