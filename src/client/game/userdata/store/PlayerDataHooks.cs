using System;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>
/// What the player's data tells the managers that stand on it, under the names of their own operations. Each manager sets
/// its hooks when it is created and clears them when it goes; a hook that nobody set is passed over.
/// </summary>
public static class PlayerDataHooks
{
    /// <summary>The card manager's: after the table took the change.</summary>
    public static Action<DiffUserAssistCard>? OnDiffUserAssistCardReceive { get; set; }

    /// <inheritdoc cref="OnDiffUserAssistCardReceive"/>
    public static Action<DiffUserBattleCard>? OnDiffUserBattleCardReceive { get; set; }

    /// <inheritdoc cref="OnDiffUserAssistCardReceive"/>
    public static Action<DiffUserItem>? OnDiffUserItemReceive { get; set; }

    /// <summary>The card manager's: the experience that cards and characters had before their last change, by their ids.</summary>
    public static LongKeyDictionary<int>? prevAssistExpDic { get; set; }

    /// <inheritdoc cref="prevAssistExpDic"/>
    public static LongKeyDictionary<int>? prevBattleExpDic { get; set; }

    /// <inheritdoc cref="prevAssistExpDic"/>
    public static IntKeyDictionary<int>? prevCPDic { get; set; }

    /// <summary>The card inventory's: what it lists may have changed.</summary>
    public static Action? ClearCardInventory { get; set; }

    /// <summary>The deck manager's: after the table took the change.</summary>
    public static Action<DiffUserDeck>? OnDiffUserDeckReceive { get; set; }

    /// <inheritdoc cref="OnDiffUserDeckReceive"/>
    public static Action<DiffUserDeckType>? OnDiffUserDeckTypeReceive { get; set; }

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
}
