using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the player does.</summary>
public partial class SkitTop
{
    private bool isSkipView;
    private bool isMovieSkipView;

    /// <summary>For widgets that do not lie below the page.</summary>
    public void OnEventSecond(PageEvent ev) => OnReceive(ev);

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "[BACK]" && (isDoSkip || isClosed))
            return true;
        if (isHide && ev.name != "[BACK]")
        {
            // Whatever the tap was meant for, it brings the window back first.
            ShowWindow();
            return true;
        }

        if (arenaLeagueFinalResult is { IsActiveAndEnabled: true } league && league.OnEvent(ev))
            return true;
        if (ev.name == "BACK_KEY" && !TranslateBackKey(ev))
            return true;
        switch (ev.name)
        {
            case "Menu":
                menu.Toggle();
                break;
            case "Tap":
                words.TakeTap();
                break;
            case "Touch":
                if (t_Touch != null)
                    t_Touch.OnTouch();
                break;
            case "OmikujiTouch" when OmikujiResult.instanse.Alive is { } fortune:
                fortune.OnTouch();
                break;
            case "RoulettePlayTouch" when LoginBonusRouletteDirection.instanse.Alive is { } wheel:
                wheel.OnTouch();
                break;
            case "RouletteDailyTouch" when LoginBonusRouletteDialy.instanse.Alive is { } diary:
                diary.OnTouch();
                break;
            case "Auto":
                SetAuto(!words.IsAuto, true);
                break;
            case "Next":
                Next();
                break;
            case "Hide":
                HideAll();
                break;
            case "BLOCKER":
                return OnBlocker();
            case "ToLog":
                OpenLog(ev);
                return true;
            case "Skip":
                OnSkip();
                return true;
            case "ToMovieSkipYesNo":
                AskToSkipMovie(ev);
                return true;
            case DismissEvent:
                Dismiss();
                return true;
            case not null when ev.name.StartsWith(ChoiceEvent, StringComparison.Ordinal):
                Choose(ev.name);
                return true;
            case not null when ev.name.StartsWith(GuideEvent, StringComparison.Ordinal):
                PassOn(ev.name);
                return true;
        }

        return base.OnEvent(ev);
    }

    /// <summary>A tap that has done nothing else lets the words go.</summary>
    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "BLOCKER")
            words.TakeTap();
        base.OnQuery(ev);
    }

    /// <summary>Opens the menu. False when the key does nothing.</summary>
    private bool TranslateBackKey(PageEvent ev)
    {
        if (!menu.CanOpen)
            return false;
        ev.name = "Menu";
        if (SoundManagerEx.isValid && SoundSettings.isValid)
            SoundManagerEx.instance.PlaySE(SoundSettings.instance.SE.buttonTap);
        return true;
    }

    /// <summary>A tap on the scene. True when it has done something.</summary>
    private bool OnBlocker()
    {
        if (isLogView || isMovieSkipView)
            return true;
        SetAuto(false, true);
        if (words.FinishText())
            return true;
        words.StopVoiceThatHasBegun();
        tips.FinishMoving();
        return false;
    }

    private void AskToSkipMovie(PageEvent ev)
    {
        if (isMovieSkipView)
            return;
        isMovieSkipView = true;
        ev.strings.Add(StringContainer.instance.Get("movie", 1));
        PageManager.instance.systemContext!.Change("SkitMovieSkipYesNo", ev, answer =>
        {
            isMovieSkipView = false;
            if (answer.name == "[YES]" && this != null)
                movie.OnMovieStop();
        });
    }

    private void OnSkip()
    {
        if (isSkipView)
            return;
        menu.Close();
        if (TutorialManager.isValid && TutorialManager.instance is { isPlayTutorial: true, nowType: not TutorialType.None })
        {
            SetAuto(false, true);
            Ask("tutorial_script", static () => TutorialManager.instance.Skip());
            return;
        }

        // Below its place for those who skip, a script has nothing to go on with.
        if (Scripter.Alive is { } scripter && scripter.IsJump(SkipLabel))
        {
            SkipToLabel(scripter);
            return;
        }

        var stories = StoryManager.instance;
        int category = StoryId.CategoryId(stories.storyId);
        if (SummaryContainer.Get(stories.storyId) is { } summary)
            PageManager.instance.OpenSkipSummary(summary, HoldForAnswer(Skip), StoryUtility.GetSummaryTitle(stories.storyId));
        else if (stories.isMemories && category == 8)
            Ask("tutorial_script", Skip);
        else if (!stories.isMemories && category == 4)
            Ask("skit_skip", Skip);
        else
            Skip();
    }

    private void SkipToLabel(SkitScripter scripter)
    {
        SetAuto(false, true);
        words.TakeTap();
        if (words.FinishText())
            words.StopVoice();
        CloseGuide();
        scripter.Jump(SkipLabel);
    }

    private void Ask(string question, Action then) =>
        PageManager.instance.OpenSystemYesNo(StringContainer.instance.Get(question, 1), HoldForAnswer(then));

    /// <summary>The story stands still until the player has answered.</summary>
    private Action<bool> HoldForAnswer(Action then)
    {
        isSkipView = true;
        Pause();
        return isYes =>
        {
            isSkipView = false;
            if (this == null)
                return;
            Resume();
            if (isYes)
                then();
        };
    }
}
