using Quarn;

namespace Paperlight;

/// <summary>Which stories are open, and what comes after one.</summary>
public partial class StoryManager : SceneSingleton<StoryManager>
{
    /// <summary>The story whose unlocking the next list of stories shows; 0 for none.</summary>
    public int unlockEffectStoryId;
}
