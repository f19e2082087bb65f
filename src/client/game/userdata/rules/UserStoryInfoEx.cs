using proto;

namespace Paperlight;

/// <summary>What a row of the player's stories says. Every story that the data holds counts as open and as cleared.</summary>
public static class UserStoryInfoEx
{
    private const int AllSubgoals = 15;

    public static bool IsOpen(UserStoryInfo info) => true;

    /// <summary>Also gives the reasons why a story is closed: none.</summary>
    public static bool IsOpen(UserStoryInfo info, out Lenient.List<string?> open_condition_texts)
    {
        open_condition_texts = new Lenient.List<string?>();
        open_condition_texts.Add(null);
        return true;
    }

    /// <inheritdoc cref="IsOpen(UserStoryInfo, out Lenient.List{string?})"/>
    public static bool IsOpenMemories(UserStoryInfo info, out Lenient.List<string?> open_condition_texts) =>
        IsOpen(info, out open_condition_texts);

    /// <summary>The extra chapter of a story from the past stays closed while a quiz on that story waits for the player.</summary>
    public static bool IsOpenExtra(UserStoryInfo info, out Lenient.List<string?> open_condition_texts)
    {
        var quiz = QuizManager.isValid ? QuizManager.instance.eventNowQuizStoryIdInfo : null;
        var isPending = quiz is { storyid: > 0, is_challenged_quiz: <= 0 } && quiz.storyid == info.storyid;
        if (!isPending || StoryId.GetStoryType(info.storyid) == (int)StoryType.Reproduce)
            return IsOpen(info, out open_condition_texts);
        open_condition_texts = new Lenient.List<string?>();
        open_condition_texts.Add(Utility.Text("memories_extra", 1));
        return false;
    }

    public static bool IsClear(UserStoryInfo info) => true;

    public static bool IsComplete(UserStoryInfo info) => info.subgoal_flag == AllSubgoals;

    public static bool IsNew(UserStoryInfo info) => info.state == StoryState.Open;
}
