using proto;
using Quarn;

namespace Paperlight;

/// <summary>Leads new players through their first steps.</summary>
public partial class TutorialManager : SceneSingleton<TutorialManager>
{
    public bool isTutorial => false;

    /// <summary>Plays a tutorial from one of its steps. The prologue is the player's choice of a name.</summary>
    public void PlayTutorial(TutorialType type, int index)
    {
        if (type == TutorialType.Prologue && PageManager.isValid)
            PageManager.instance.mainContext?.Change("UserCreate");
    }

    /// <summary>The player has not come to the home page yet.</summary>
    public bool isPrologueBeforeHome => false;
}
