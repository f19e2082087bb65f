using System;
using System.Collections;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>One step after the other: some follow by themselves, others when the server says so.</summary>
public partial class TutorialManager
{
    public const int FirstStep = 1;
    private const int None = -1;

    private int nowIndex = None;

    /// <summary>The step that plays when the script has ended.</summary>
    private (TutorialType Type, int Index) next = (TutorialType.None, None);

    /// <summary>The player has skipped all steps before this one.</summary>
    private int skipIndex;

    private Waiting waitNext;

    private enum Waiting
    {
        None,

        /// <summary>When the script has ended, the server names the next step.</summary>
        Later,

        /// <summary>It is to name it now. No touches are taken until then.</summary>
        Now,
    }

    /// <summary>Without servers nobody would ever name it.</summary>
    private static bool CanServerAnswer => !(OfflineManager.isValid && OfflineManager.instance.isFinishNetwork);

    public void OnModifyUserTutorial(UserTutorialInfo? data, UserTutorialInfo modify)
    {
        if (modify.play_tutorial_type != TutorialType.None && Network.ilogin is { loginCase: LoginsvClient.LOGIN_CASE.LOGIN })
            StartRoutine(DoPlayTutorial(modify.play_tutorial_type, modify.play_tutorial_idx));
    }

    /// <summary>
    /// Plays a step, or has it follow the script that plays. One that there is not ends the tutorial; where there is no prologue at all,
    /// the player is asked for a name at once.
    /// </summary>
    public void PlayTutorial(TutorialType type, int index)
    {
        if (waitNext == Waiting.Now)
            PageManager.instance.DecBlockerCount();
        waitNext = Waiting.None;
        if (FindStep(type, index) is not { } step)
        {
            isPlayTutorial = isComeback = false;
            skipIndex = 0;
            if ((type, index) == (TutorialType.Prologue, FirstStep))
                OpenNameChoice();
            return;
        }

        if (index < skipIndex)
        {
            SkipFlow(type, index);
            return;
        }

        skipIndex = 0;
        if (SkitTop.isPlaying)
        {
            next = (type, index);
            return;
        }

        if (step.tutorialNextProtoType == TutorialNextProtoType.ClOnlyOrSkipWithHome
            && PageManager.instance.mainContext?.FindPage("HomeTop") != null)
        {
            PlayTutorial(type, step.next_tutorial_idx);
            return;
        }

        isPlayTutorial = true;
        (nowType, nowIndex, next) = (type, index, (TutorialType.None, None));
        if (step.tutorialNextProtoType is TutorialNextProtoType.ClOnly or TutorialNextProtoType.ClOnlyOrSkipWithHome)
            next = FindStep(type, step.next_tutorial_idx) is null ? next : (type, step.next_tutorial_idx);
        else if (step.tutorialNextProtoType != TutorialNextProtoType.ChangeUserName && FindStep(type, step.next_tutorial_idx) is not null)
            waitNext = Waiting.Later;
        SkitTop.PlayTutorial(step.script, null, OnScriptEnd, false, true, 0, false);
    }

    /// <summary>Leaves out the step that plays, and those that the table leaves out with it.</summary>
    public void Skip()
    {
        if (FindStep(nowType, nowIndex) is not { } step)
            return;
        skipIndex = step.skip_next_tutorial_idx;
        SkitTop.Skip();
    }

    /// <summary>Does what follows a step that is not played.</summary>
    public void SkipFlow(TutorialType type, int index)
    {
        switch (FindStep(type, index))
        {
            case { tutorialNextProtoType: TutorialNextProtoType.ClOnly or TutorialNextProtoType.ClOnlyOrSkipWithHome } step:
                PlayTutorial(type, step.next_tutorial_idx);
                break;
            case { tutorialNextProtoType: TutorialNextProtoType.ChangeUserName }:
                (skipIndex, isPlayTutorial) = (0, false);
                OpenNameChoice();
                break;
            case { tutorialNextProtoType: TutorialNextProtoType.NextTutorial }:
                NextTutorial(null);
                break;
            case { tutorialNextProtoType: TutorialNextProtoType.UpdateDeck }:
                UpdateDeck();
                break;
            case { tutorialNextProtoType: TutorialNextProtoType.StatusupCard }:
                StatusupCard();
                break;
            case { tutorialNextProtoType: TutorialNextProtoType.ChangeFavoriteChara }:
                ChangeFavoriteChara();
                break;
        }
    }

    /// <summary>Asks the server for the next step, once it is free.</summary>
    public void NextTutorial(SocialsvProtoGen.RecvWarningCallback? cb_warning)
    {
        StartRoutine(Ask());

        IEnumerator Ask()
        {
            while (Network.isoc is { isBusy: true })
                yield return null;
            SocialsvProtoGen.Send(new NextTutorialSendData(), null, cb_warning);
        }
    }

    /// <summary>The scripts of a tutorial from one of its steps on.</summary>
    internal static Lenient.List<SkitTop.PlayData> GetScripts(TutorialType type, int index)
    {
        var scripts = new Lenient.List<SkitTop.PlayData>();
        while (FindStep(type, index) is { } step)
        {
            scripts.Add(new SkitTop.PlayData { id = step.script, scene = 0 });
            // Steps only lead on.
            if (step.next_tutorial_idx <= index)
                break;
            index = step.next_tutorial_idx;
        }

        return scripts;
    }

    private static TutorialFlowContainer.ContainerItem.Item? FindStep(TutorialType type, int index) =>
        TutorialFlowContainer.instance.Get(type, index);

    /// <summary>Plays a step as soon as nothing else is to be seen: no change of pages, no story and its end, no reward.</summary>
    private IEnumerator DoPlayTutorial(TutorialType type, int index)
    {
        isPlayTutorial = true;
        do
            yield return null;
        while (!PageManager.instance.isQuiet || SkitTop.isPlaying || IsStoryUnderWay() || RewardManager.instance.hasRewards);
        PlayTutorial(type, index);
    }

    private static bool IsStoryUnderWay()
    {
        var stories = StoryManager.instance;
        int story = stories.storyId != 0 ? stories.storyId : PlayerData.Store?.user_play_story?.storyid ?? 0;
        return stories.unlockEffectStoryId > 0 || StoryContainerEx.Find(story) is { hasScriptOutro: true };
    }

    /// <summary>The script does so at its end, if it comes there.</summary>
    private static void OpenNameChoice()
    {
        if (PageManager.instance.mainContext is { } pages && pages.FindPage("UserCreate") == null)
            pages.Change("UserCreate");
    }

    private void OnScriptEnd(PageEvent ev)
    {
        isPlayTutorial = false;
        var (ended, index, following) = (nowType, nowIndex, next);
        (nowType, nowIndex) = (TutorialType.None, None);
        if (skipIndex > 0)
            waitNext = Waiting.None;
        if (following.Type != TutorialType.None)
            StartRoutine(DoPlayTutorial(following.Type, following.Index));
        else if (skipIndex > 0 || FindStep(ended, index) is { tutorialNextProtoType: TutorialNextProtoType.ChangeUserName })
            SkipFlow(ended, index);
        else if (waitNext == Waiting.Later && !CanServerAnswer)
            waitNext = Waiting.None;
        else if (waitNext == Waiting.Later)
        {
            PageManager.instance.IncBlockerCount();
            waitNext = Waiting.Now;
        }
    }
}
