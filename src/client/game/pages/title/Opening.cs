using System.Collections;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The curtain rises for a new player: the prologue plays.</summary>
public class Opening : Page
{
    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        if (BackGroundManager.isValid)
            BackGroundManager.instance.Disable();
        if (TutorialManager.isValid)
            TutorialManager.instance.PlayTutorial(TutorialType.Prologue, TutorialManager.FirstStep);
        return base.OnPretreat(ev);
    }
}
