using Quarn;

namespace Paperlight;

/// <summary>The quizzes of events.</summary>
public partial class QuizManager : SceneSingleton<QuizManager>;
