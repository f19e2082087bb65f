/*
 * Starts, resumes and ends stories. PlayStory has the server start one, plays it with SkitTop and
 * passes the result to EndPlay, which reports the end, clears the stored play and hands the event
 * to OnReturn. ResumeStory takes up a stored play and joins that path where it can. PlayStory
 * turns isCanHomeReturn off and EndNotice turns it on again, so a way out that misses EndNotice
 * would leave the player unable to be called home.
 */
using System.Collections;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Stories are begun with the server and played over the page. Nobody is called home meanwhile.</summary>
public abstract partial class StoryBase
{
    private const string SkipPreference = "IsSkipStory";

    /// <summary>Keeps whether the selected story had been cleared before it is played.</summary>
    public void SetPrevStoryClear()
    {
        // True also stands for no selection and for a story that is not found; only a story found
        // not cleared makes it false.
        Stories.prevStoryClear = true;
        if (selectId > 0)
            Stories.GetStory(selectId, static story => Stories.prevStoryClear = story is null || UserStoryInfoEx.IsClear(story));
    }

    public void PlayStory(int story_id)
    {
        if (TutorialManager.isValid && TutorialManager.instance.isPrologue)
            return;
        Stories.selectStoryId = story_id;
        // Reads selectId, not story_id, so the caller has to set selectId first, as ChapterPage
        // does.
        SetPrevStoryClear();
        GameManager.instance.isCanHomeReturn = false;
        // Has to be called on success and on failure alike, hence the call at the start of both
        // callbacks.
        var begin = Hold();
        var deck = StoryId.IsEvent(story_id) ? DeckType.EventStory : DeckType.Story;
        Stories.StartStory(
            story_id,
            (byte)DeckUtility.GetDeckTypeSelectDeckID(deck),
            0,
            _ => SkitTop.Play(story_id, begin, ev =>
            {
                begin();
                EndPlay(ev, false);
            }),
            (code, _) =>
            {
                begin();
                // A failed start does not reach EndPlay, so going home is allowed again here.
                EndNotice(false);
                if ((int)code == (int)SvErr.MaintenanceContentWarn)
                    PageManager.instance.OpenSystemTopMaintenanceContent(null, false);
                else
                    PageManager.instance.OpenSystemMessageAndChangeHomeTop(Utility.Text("go_home_story", 0));
            });
    }

    /// <summary>Opens what is to be known before a battle. Not every version of the game has pages for it.</summary>
    protected void OpenStoryDetail(int story_id)
    {
        bool isBoss = StoryId.GetWorkerType(story_id) == WorkerType.EventBoss;
        // A boss story that is not found does not match the pattern and so gets ToStoryDetail.
        string name = !isBoss ? "ToDeckSelect"
            : StoryContainerEx.Find(story_id) is { bossType: BossType.VeryHard } ? "ToCommonStoryDetail" : "ToStoryDetail";
        SendEvent(name, story_id);
    }

    /// <summary>Waits until nothing moves any more. Then the player can be called home again.</summary>
    protected virtual void Notice()
    {
        isComeback = false;
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            // Looked at once a frame.
            while (!PageManager.instance.isQuiet || SkitTop.isPlaying)
                yield return null;
            EndNotice(false);
        }
    }

    protected virtual void EndNotice(bool is_raid)
    {
        GameManager.instance.isCanHomeReturn = true;
        GameManager.instance.HomeReturnForFlag();
    }

    /// <summary>Goes on with a story that was left in its midst.</summary>
    private void ResumeStory(PageEvent ev)
    {
        Stories.isSkip = Preferences.GetInt(SkipPreference) > 0;
        // Without a stored play there is no state to go by, so the story in Stories.storyId is
        // played and ended.
        if (PlayerData.Store?.user_play_story is not { } played)
        {
            SkitTop.Play(Stories.storyId, null, end => EndPlay(end, true));
            return;
        }

        Stories.selectStoryId = played.storyid;
        SetPrevStoryClear();
        switch (played.state)
        {
            // With isComeback set, OnPageStart does not call Notice.
            case PlayStoryState.BattleNow:
                isComeback = true;
                break;
            // Goes straight to the end without playing anything. While the stored battle is in
            // WaitBattleEnd the guard fails, no other case matches and nothing is done.
            case PlayStoryState.WaitReceiveOnceReward
                when PlayerData.Store.user_battle is not { play_state: PlayBattleState.WaitBattleEnd }:
                EndPlay(new PageEvent { id = played.storyid }, true);
                break;
            case PlayStoryState.BattleBefore:
                isComeback = true;
                // Only main and original stories can lose their intro to the skip setting; others
                // play it even with skipping on.
                bool isSkipped = Stories.isSkip && (StoryId.IsMainStory(ev.id) || StoryId.IsOriginal(ev.id));
                if (!isSkipped && StoryContainerEx.Find(ev.id) is { hasScriptIntro: true })
                    SkitTop.Play(ev.id, null, null, true, false);
                break;
        }
    }

    private void EndPlay(PageEvent ev, bool isInDark)
    {
        var end = Hold();
        Stories.EndStory(() =>
        {
            Stories.ClearPlayStory();
            if (isInDark && UIManager.instance.isFadeOut)
                UIManager.instance.FadeIn();
            end();
            // StoryBase.OnReturn moves the lists as soon as it is called; what it gives back are
            // the steps left to run, if any.
            if (OnReturn(ev) is { } steps)
                StartRoutine(steps);
        });
    }
}
