using Quarn;

namespace Paperlight;

/// <summary>The texts of the story that plays.</summary>
public partial class StoryText : SceneSingleton<StoryText>;
