using proto;
using Quarn;

namespace Paperlight;

/// <summary>The quizzes of events.</summary>
public partial class QuizManager : SceneSingleton<QuizManager>
{
    /// <summary>The last answer about the quiz that is open now; null when nobody has asked.</summary>
    public GetEventNowQuizStoryidReceiveData? eventNowQuizStoryIdInfo { get; set; }

    /// <summary>An event with a quiz of that number is running.</summary>
    public bool IsQuizEventTopId(int event_top_id)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (top.event_topid == event_top_id && top.quizzes is { Length: > 0 } && ScheduleSimpleEx.Available(top.main_schedule))
                return true;
        }

        return false;
    }
}
