using System;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Leads new players through their first steps.</summary>
public partial class TutorialManager : SceneSingleton<TutorialManager>
{
    /// <summary>Once, when the next sub-tutorial begins.</summary>
    public event Action? onPlaySubTutorial;

    /// <summary>The tutorial whose step plays.</summary>
    public TutorialType nowType { get; private set; }

    /// <summary>A step waits to play, or plays.</summary>
    public bool isPlayTutorial { get; set; }

    /// <inheritdoc cref="isPlayTutorial"/>
    public bool isPlaySubTutorial { get; set; }

    /// <summary>The player left in the middle of a tutorial. The next script goes on where it says so.</summary>
    public bool isComeback { get; set; }

    /// <summary>The player is in the middle of a tutorial, whether it plays now or not.</summary>
    public bool isTutorial => Progress is { play_tutorial_type: not TutorialType.None, play_tutorial_idx: > 0 };

    /// <summary>The player has not come to the home page yet.</summary>
    public bool isPrologueBeforeHome =>
        isPrologue && Progress!.play_tutorial_idx < OutGameSettings.instance.tutorial.indexPrologueToHome;

    public bool isPrologue => Progress is { play_tutorial_type: TutorialType.Prologue };

    /// <summary>The player has been shown how skills grow, or is being shown.</summary>
    public bool isPlayedGrowUp => Progress is { } progress
        && (progress.play_tutorial_type == TutorialType.GrowSkill || (progress.complete_flag >> (int)TutorialType.GrowSkill & 1) != 0);

    /// <summary>Any tutorial, in its midst or playing now.</summary>
    internal bool isUnderWay => isTutorial || isPlayTutorial || isPlaySubTutorial;

    private static UserTutorialInfo? Progress => PlayerData.Store?.user_tutorial;

    /// <summary>Plays a tutorial from one of its steps on. Only the prologue has any; it ends with the player's choice of a name.</summary>
    public void PlayTutorial(TutorialType type, int index)
    {
        if (type != TutorialType.Prologue || !PageManager.isValid)
            return;
        var scripts = GetScripts(type, index);
        if (scripts.Count == 0)
        {
            OnPrologueEnd(null);
            return;
        }

        (isPlayTutorial, nowType) = (true, type);
        SkitTop.autoFlag = false;
        SkitTop.PlayChain(scripts, null, OnPrologueEnd);
    }

    /// <summary>The scripts of a tutorial from one of its steps on.</summary>
    internal static Quarn.Collections.List<SkitTop.PlayData> GetScripts(TutorialType type, int index)
    {
        var scripts = new Quarn.Collections.List<SkitTop.PlayData>();
        while (TutorialFlowContainer.instance != null && TutorialFlowContainer.instance.Get(type, index) is { } step)
        {
            scripts.Add(new SkitTop.PlayData { id = step.script, scene = 0 });
            // Steps only lead on.
            if (step.next_tutorial_idx <= index)
                break;
            index = step.next_tutorial_idx;
        }

        return scripts;
    }

    /// <summary>Leaves out the step that plays.</summary>
    public void Skip()
    {
        if (nowType != TutorialType.None)
            SkitTop.Skip();
    }

    /// <summary>Plays what explains a screen. Scripts do not play yet, so that it is over at once.</summary>
    public void PlaySubTutorial(int id, bool is_first, Action? cb, bool is_override)
    {
        if (!isPlayTutorial && !isPlaySubTutorial)
        {
            onPlaySubTutorial?.Invoke();
            onPlaySubTutorial = null;
        }

        cb?.Invoke();
    }

    /// <summary>The last script opens the choice of a name; without its end, this does.</summary>
    private void OnPrologueEnd(PageEvent? ev)
    {
        (isPlayTutorial, nowType) = (false, TutorialType.None);
        PageManager.instance.mainContext?.Change("UserCreate");
    }
}
