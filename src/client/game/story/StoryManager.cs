using Quarn;

namespace Paperlight;

/// <summary>Which stories are open, and what comes after one.</summary>
public partial class StoryManager : SceneSingleton<StoryManager>;
