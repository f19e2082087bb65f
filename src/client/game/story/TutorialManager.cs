using Quarn;

namespace Paperlight;

/// <summary>Leads new players through their first steps.</summary>
public partial class TutorialManager : SceneSingleton<TutorialManager>
{
    public bool isTutorial => false;

    /// <summary>The player has not come to the home page yet.</summary>
    public bool isPrologueBeforeHome => false;
}
