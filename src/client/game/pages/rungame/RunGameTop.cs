/*
 * Starts a run on "ToChallenge" and decides what happens to the memory around it: assets are kept
 * between this page and the run, and cleared when the player goes elsewhere.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>From here a run begins.</summary>
public class RunGameTop : Page
{
    private const string Run = nameof(RunGameMain);

    /// <summary>
    /// Kept in the page object, so its title call is not repeated when the page starts again.
    /// </summary>
    private bool isPlayedCall;

    private static PageContextBase Context => PageManager.instance.mainContext!;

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

    /// <summary>What runs have loaded stays for the next one, and goes when the player has had enough.</summary>
    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        // Asked while this page closes: if the run is open or on its way, clearing would only make
        // it load again.
        if (!Context.IsOpenOrComing(Run))
            PageManager.instance.ClearMemoryLight(true, null);
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "ToChallenge":
                SoundManagerEx.instance.PlayVoice2FileName(RunGameSettings.instance.resources.gameStartVoiceName);
                SoundManagerEx.instance.PlaySE(RunGameSettings.instance.resources.gameStartSEName);
                BeginRun();
                return true;
            case "SubTutorial":
                RunGameManager.instance.PlaySubTutorialTop(null, true);
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    private static void BeginRun()
    {
        var ev = (PageEvent?)PageEvent.Get();
        // If the player has just come from a run, what it loaded is still there, so the reset of
        // memory that goes with a change is switched off.
        if (Context.prevSceneData?.name == Run)
            ev!.SetChangeControlFlag(PageEvent.ChangeControlType.ResetMemory, false);
        Context.Change(Run, ev);
        // The event came from Get and is given back once Change has taken it.
        PageEvent.Release(ref ev);
    }
}
