using proto;
using Quarn;

namespace Paperlight;

/// <summary>The quizzes of events.</summary>
public partial class QuizManager : SceneSingleton<QuizManager>
{
    /// <summary>The last answer about the quiz that is open now; null when nobody has asked.</summary>
    public GetEventNowQuizStoryidReceiveData? eventNowQuizStoryIdInfo { get; set; }
}
