using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>From here a run begins.</summary>
public class RunGameTop : Page
{
    private bool isPlayedCall;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        RunGameFigures.LoadBackground();
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        if (!isPlayedCall && SoundManagerEx.isValid)
            SoundManagerEx.instance.PlayVoice2FileName(RunGameSettings.instance.resources.titleCallVoiceName);
        isPlayedCall = true;
        base.OnPageStart();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "ToChallenge":
                SoundManagerEx.instance.PlayVoice2FileName(RunGameSettings.instance.resources.gameStartVoiceName);
                SoundManagerEx.instance.PlaySE(RunGameSettings.instance.resources.gameStartSEName);
                PageManager.instance.mainContext!.Change("RunGameMain");
                return true;
            case "SubTutorial":
                RunGameManager.instance.PlaySubTutorialTop(null, true);
                return true;
            default:
                return base.OnEvent(ev);
        }
    }
}
