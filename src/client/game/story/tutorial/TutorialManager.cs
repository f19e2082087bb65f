using proto;
using Quarn;

namespace Paperlight;

/// <summary>Leads new players through their first steps: <see cref="TutorialFlowContainer"/> has the steps, each with its script.</summary>
public partial class TutorialManager : SceneSingleton<TutorialManager>
{
    /// <summary>The tutorial whose step plays.</summary>
    public TutorialType nowType { get; private set; }

    /// <summary>A step waits to play, or plays.</summary>
    public bool isPlayTutorial { get; set; }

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

    protected override void OnCreated()
    {
        base.OnCreated();
        if (instance == this)
            PlayerDataHooks.OnModifyUserTutorial = OnModifyUserTutorial;
    }

    protected override void OnDestroyed()
    {
        if (PlayerDataHooks.OnModifyUserTutorial == OnModifyUserTutorial)
            PlayerDataHooks.OnModifyUserTutorial = null;
        base.OnDestroyed();
    }
}
