using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>What a row of the player's stories says. Every story that the data holds counts as open and as cleared.</summary>
public static partial class UserStoryInfoEx
{
    private const int AllSubgoals = 15;

    public static bool IsOpen(UserStoryInfo info) => true;

    /// <summary>Also gives the reasons why a story is closed: none.</summary>
    public static bool IsOpen(UserStoryInfo info, out List<string?> open_condition_texts)
    {
        open_condition_texts = new List<string?>();
        open_condition_texts.Add(null);
        return true;
    }

    /// <inheritdoc cref="IsOpen(UserStoryInfo, out List{string?})"/>
    public static bool IsOpenMemories(UserStoryInfo info, out List<string?> open_condition_texts) => IsOpen(info, out open_condition_texts);

    public static bool IsClear(UserStoryInfo info) => true;

    public static bool IsComplete(UserStoryInfo info) => info.subgoal_flag == AllSubgoals;

    public static bool IsNew(UserStoryInfo info) => info.state == StoryState.Open;
}
