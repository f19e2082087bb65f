using System;
using Engine;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>
/// What the player's data tells and asks the managers that stand on it, under the names of their own operations. Each manager sets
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

    /// <summary>The story manager's: takes up the stories that the home page is to announce.</summary>
    public static Action<GetHome2_2ReceiveData>? CreateUnlockStoryAnnounceList { get; set; }

    /// <summary>The quiz manager's: its last answer about the quiz that is open now.</summary>
    public static Func<GetEventNowQuizStoryidReceiveData?>? eventNowQuizStoryIdInfo { get; set; }

    /// <summary>The card manager's: whether the player's card of that id has reached its limit.</summary>
    public static Func<int, bool>? IsLimitBreakMax { get; set; }

    /// <summary>The home manager's: an empty table of what a character says.</summary>
    public static Func<UserManager.ICharaReactionData>? CreateCharaReactionData { get; set; }

    /// <summary>The interface manager's: loads a picture from the web, or gives null when that fails.</summary>
    public static Action<string, Action<Texture?>>? LoadTextureFromURL { get; set; }
}
