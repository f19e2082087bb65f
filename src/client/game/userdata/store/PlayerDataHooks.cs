using System;
using proto;

namespace Paperlight;

/// <summary>What the player's data tells and asks managers that cannot answer yet. Each sets its hook when it can.</summary>
public static class PlayerDataHooks
{
    /// <summary>The tutorial manager's: the old record, which may be null, and the one about to take its place.</summary>
    public static Action<UserTutorialInfo?, UserTutorialInfo>? OnModifyUserTutorial { get; set; }

    /// <summary>The home manager's: an empty table of what a character says.</summary>
    public static Func<UserManager.ICharaReactionData>? CreateCharaReactionData { get; set; }

    internal static void Clear()
    {
        OnModifyUserTutorial = null;
        CreateCharaReactionData = null;
    }
}
