/*
 * Builds the stage, runs the game on it and takes it down again. Prepare creates the managers and
 * waits until they are ready, OnPageStart starts the run, and OnFrame then refreshes the display,
 * passes input on and notices when she is no longer alive. The phases are joined by events:
 * "GameStart", "GameOver" and "GameEnd" each play or send something, whose callback leads on,
 * until "ToResult" is posted. The run lives in a static manager that Release destroys, so code
 * that may be called before or after it asks isValid first.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The page on which a run is played: it prepares the stage, hands on what the player wants, and announces what happens.</summary>
public partial class RunGameMain : Page
{
    /// <summary>Announce the start, the end, that the run goes on, fever, a new stage and a high score.</summary>
    public TweenGroup[] twn_Directions = [];

    private InputArea swipes = null!;

    /// <summary>The pause is asked for already.</summary>
    private bool isLeaving;

    /// <summary>
    /// The value is the index into twn_Directions, so the order here must match the order of the
    /// tween groups there.
    /// </summary>
    private enum Direction
    {
        Start,
        GameOver,
        Resume,
        Fever,
        SpeedUp,
        ScoreReached,
    }

    private static RunGameMainManager run => RunGameMainManager.instance;

    private static RunGameSettings.Resouces names => RunGameSettings.instance.resources;

    protected override IEnumerator? OnPretreat(PageEvent ev) => Prepare(ev);

    protected override void OnPageStart()
    {
        base.OnPageStart();
        // Only a run that has not begun is started here.
        if (!RunGameMainManager.isValid || !run.IsNone())
            return;
        if (run.characterPlayer == null || run.characterPlayer.model == null)
        {
            // The stage is given back before the message is opened; OnFinalize then finds no
            // manager and does not release a second time.
            Release();
            PageManager.instance.OpenSystemMessage(GetString("NOBODY_RUNS"), () => PostEvent("[BACK]"));
            return;
        }

        run.GameStart(() => PostEvent("GameStart"));
        UpdateDisplay();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // Retiring leads to the same "GameOver" as losing the last life. Any other return lets a
        // paused run go on, but only when the announcement has ended.
        if (ev.name == "Retire")
            run.Retire(() => PostEvent("GameOver"));
        else if (run.IsPause())
            Announce(Direction.Resume, run.Play);
        return base.OnReturn(ev);
    }

    /// <summary>Whatever leads away from here, no run goes on behind it.</summary>
    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        // After "GameEnd" the stage is gone already, as it was released before "ToResult".
        if (RunGameMainManager.isValid)
            Release();
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            // The last frame of a run still takes keys, and what they ask for comes after it.
            case "ToPause" or "fever" or "jump" or "lane_l" or "lane_r" when !RunGameMainManager.isValid:
                // Counted as handled: these cases ask the run, which no longer exists.
                return true;
            case "GameStart":
                SoundManagerEx.instance.PlayVoice2FileName(names.gameStartDirectionVoiceName);
                Announce(Direction.Start, run.GameStartEnd);
                return true;
            case "GameOver":
                SoundManagerEx.instance.PlayVoice2FileName(names.gameOverVoiceName);
                Announce(Direction.GameOver, run.GameEnd);
                return true;
            case "GameEnd":
                // The street stands still behind the page until the result has its own background.
                RunGameManager.instance.SendEndRunGame(() => BackGroundManager.instance.PretreatScreenShot(() =>
                {
                    // Last in the chain, after the result is sent and the screen is captured,
                    // because both callbacks come while the stage still stands.
                    Release();
                    PostEvent("ToResult");
                }));
                return true;
            case "SpeedUp":
                SoundManagerEx.instance.PlayVoice2FileName(names.speedLevelUpVoiceName);
                SoundManagerEx.instance.PlaySE(names.speedLevelUpSEName);
                txt_DirectionStageNum.SetInt(run.stageShowIndex);
                twn_SpeedLv.ResetTweens();
                twn_SpeedLv.PlayTweens();
                Announce(Direction.SpeedUp);
                return true;
            case "ScoreReached":
                ShowScoreReached(ev.id);
                return true;
            case "lane_l":
                run.MoveLane(-1);
                return true;
            case "lane_r":
                run.MoveLane(1);
                return true;
            case "jump":
                run.Jump(false);
                return true;
            case "fever":
                StartFever();
                return true;
            case "BACK_KEY":
                // The back key asks for a pause like the button, and so passes the same checks.
                PostEvent("ToPause");
                return true;
            case "ToPause":
                // Cleared even when no pause follows, so that Leave can ask again later.
                isLeaving = false;
                // Outside of play the event ends here. Otherwise the run is paused first, and only
                // then does the base page get the event.
                if (!run.IsPlay())
                    return true;
                run.Pause();
                return base.OnEvent(ev);
            default:
                return base.OnEvent(ev);
        }
    }

    /// <summary>The window is minimised: no frame comes until the player is back.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused && RunGameMainManager.isValid && run.IsPlay())
            Leave();
    }

    protected override void OnFrame()
    {
        if (!RunGameMainManager.isValid || run.IsNone())
            return;
        UpdateDisplay();
        // Between phases the figures are still refreshed, but keys, sliding and the end of the run
        // count only during play.
        if (!run.IsPlay())
            return;
        // Nobody runs on while the player is elsewhere, not even after a start or a call that ends meanwhile.
        if (EngineHost.Current is { IsFocused: false } && !isLeaving)
            Leave();
        TakeKeys();
        slideTime -= Time.Delta;
        // Button, key and the rest of a swipe are equal: she stands up only when none of them asks
        // for sliding.
        if (ButtonEx.isDown(btn_SlidingButton) || Input.IsHeld(Key.Down) || Input.IsHeld(Key.S) || slideTime > 0f)
            run.Sliding();
        else
            run.SlidingUp();
        if (!run.isLive)
            run.GameOver(() => PostEvent("GameOver"));
    }

    /// <summary>
    /// The event is not handled at once, so the flag keeps OnFrame from posting another one in each
    /// frame until then.
    /// </summary>
    private void Leave()
    {
        isLeaving = true;
        PostEvent("ToPause");
    }

    private IEnumerator Prepare(PageEvent ev)
    {
        if (TouchEffect.Instance is { } touches)
            touches.isStop = true;
        InGameQualitySettings.instance.ApplySetting(-1);
        InGameQualitySettings.instance.ApplyPostProcess(-1);
        // Must come first: the next lines attach to the run, put the stage objects under its
        // transform and load with its loader.
        RunGameMainManager.Create();
        run.onAddScore += DirectionAddScore;
        StageObjectManager.Create(run.Transform);
        InGameLinkResources.Create(run.loader);
        // The camera is created only when the linked resources are there.
        while (!InGameLinkResources.isValid)
            yield return null;
        RunGameCameraManager.Create();
        while (!StageCameraManager.isValid)
            yield return null;
        // Set before the call, so that even a callback that comes at once ends the wait below.
        Busy();
        run.GameInitialize(run.Transform, Unbusy);
        while (isBusy)
            yield return null;
        if (StageGroundManager.isValid && RunGameSettings.instance.stage is var stage)
            StageGroundManager.instance.SetDofFocusOffset(stage.dofFocusOffsetVec, stage.dofFocusOffsetDistance);
        // The old background goes only now, when the stage is ready to be seen.
        BackGroundManager.instance.Disable();
        BackGroundManager.instance.DestroyBGScreenRenderer();
        // OnFrame skips a run that has not begun, so the figures get their first values here.
        UpdateDisplay();
        yield return base.OnPretreat(ev);
    }

    /// <summary>
    /// Both key and button end here, so the conditions are checked in this one place: in play, not
    /// in fever yet, and with a full gauge.
    /// </summary>
    private void StartFever()
    {
        if (!run.IsPlay() || run.isFever || !run.isFeverMax)
            return;
        SoundManagerEx.instance.PlayVoice2FileName(names.feverVoiceNames[RunGameUtility.GetRandomVoiceIndex(2)]);
        run.FeverStart();
        // Play is called when the announcement has ended.
        Announce(Direction.Fever, run.Play);
    }

    private void Announce(Direction direction, System.Action? on_complete = null)
    {
        var tweens = twn_Directions[(int)direction];
        // An announcement can come several times in a run, and each time it starts from the
        // beginning.
        tweens.ResetTweens();
        tweens.PlayTweens(on_complete);
    }

    /// <summary>Gives back the stage.</summary>
    private void Release()
    {
        // The effects are put out and their fields emptied before the managers go, so nothing here
        // still refers to them.
        PutOut(ref feverWaitEffect);
        EndFeverEffects();
        RunGameCameraManager.Destroy();
        InGameLinkResources.Destroy();
        InGameQualitySettings.instance.ResetSetting();
        RunGameMainManager.Destroy();
        StageObjectManager.Destroy();
    }
}
