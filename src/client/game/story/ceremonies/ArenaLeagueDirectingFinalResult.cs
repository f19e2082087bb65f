/*
 * Shows the player's season on pages that are driven from outside. OnCreated takes the record,
 * decides between the third and the fourth page and fills them all, so that Play only has to show
 * a page and Step to start its movement. Movements that begin the first two pages end in
 * WaitForTap, and the last page sets isTouch at the end of Summarise. IsPlaying stays true through
 * movement and wait alike, until OnEvent gets the tap.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>
/// Tells how the player did in the league: a greeting, the days, and a summary that counts up. A script has it play page by page and part
/// by part, and waits until the player has tapped. Without a record it is over at once.
/// </summary>
public partial class ArenaLeagueDirectingFinalResult : Component
{
    /// <summary>The pages. The last one is the third for those who took part in the first round only.</summary>
    public SceneObject? go_01;

    /// <inheritdoc cref="go_01"/>
    public SceneObject? go_02;

    /// <inheritdoc cref="go_01"/>
    public SceneObject? go_03;

    /// <inheritdoc cref="go_01"/>
    public SceneObject? go_04;

    public ImageEx? img_EventLogo;
    public Sprite? normalLogo;
    public Sprite? preliminaryLogo;
    public ImageEx? img_TournamentLogo;
    public Sprite? Tournament1stLogo;
    public Sprite? Tournament2ndLogo;
    public TextEx? txt_Ranking;

    /// <summary>A row for each opponent.</summary>
    public SceneObject[] go_DayResultItem = [];

    /// <inheritdoc cref="go_DayResultItem"/>
    public TemplateLinker?[] lnk_DayResultItem = [];

    /// <inheritdoc cref="go_DayResultItem"/>
    public SceneObject?[] img_DayResultIconWin = [];

    /// <inheritdoc cref="go_DayResultItem"/>
    public SceneObject?[] img_DayResultIconLose = [];

    public SceneObject? go_Base4_6;
    public SceneObject? go_Base4_Win;
    public SceneObject? go_Base4_Lose;

    /// <summary>
    /// Taken from lnk_DayResultItem and read by the same index as go_DayResultItem; it may be
    /// shorter, which ShowDay checks.
    /// </summary>
    private readonly Lenient.List<ArenaLeagueDirectingPlayerListItem> dayResultListItem = new();
    private TweenGroup? twn_01_In01;
    private TweenGroup? twn_01_In02;
    private TweenGroup? twn_01_Out;
    private TweenGroup? twn_02_In;
    private TweenGroup? twn_02_Out;
    private TweenGroup? twn_03_In;
    private TweenGroup? twn_03_Out;
    private TweenGroup? twn_04_In;
    private TweenGroup? twn_04_Out;
    private TweenGroup? twn_04_06In;
    private TweenGroup? twn_04_06Out;
    private TweenGroup? twn_04_Win;
    private TweenGroup? twn_04_Lose;
    /// <summary>
    /// Null when there is no record. Step then starts nothing, so neither flag is ever raised and
    /// callers do not wait.
    /// </summary>
    private EventArenaClassCeremonyInfo? info;
    /// <summary>
    /// Begins at 0, so that the first call of Play with a page from 1 to 3 counts as a change and
    /// sets which pages are seen.
    /// </summary>
    private int playIndex;
    private int playStep;

    /// <summary>The summary counts.</summary>
    private bool isPlaying;

    /// <summary>It waits for a tap.</summary>
    private bool isTouch;

    /// <summary>The tap leads to the next part.</summary>
    private bool autoNextStep;

    /// <summary>
    /// Set once in OnCreated. It decides between page 3 and page 4 in Play, Step, SummaryIn and
    /// resultInfo alike, so all of them must follow the same flag.
    /// </summary>
    private bool is_preliminary;

    private TweenGroup? SummaryIn => is_preliminary ? twn_04_In : twn_03_In;

    /// <param name="index">The page, from 1 to 3.</param>
    /// <param name="step">2 has the page leave, anything else begins it.</param>
    public void Play(int index, int step)
    {
        // A new step on the same page leaves the pages as they are; only a change of page shows
        // one and hides the others. Any index but 2 and 3 stands for the first page.
        if (index != playIndex)
        {
            Show(go_01, index is not (2 or 3));
            Show(go_02, index == 2);
            Show(go_03, index == 3 && !is_preliminary);
            Show(go_04, index == 3 && is_preliminary);
        }

        (playIndex, playStep) = (index, step);
        Step();
    }

    /// <summary>
    /// Picks the movement by page and step. Step 2 plays the way out and asks for no tap, so the
    /// caller goes on once the movement ends.
    /// </summary>
    public void Step()
    {
        if (info is null)
            return;
        switch (playIndex, playStep)
        {
            case (2, 2):
                StagingTweens.Play(twn_02_Out);
                break;
            case (2, _):
                StagingTweens.Play(twn_02_In, WaitForTap);
                break;
            case (3, 2):
                StagingTweens.Play(is_preliminary ? twn_04_Out : twn_03_Out);
                break;
            case (3, _):
                // No callback is needed here, since Summarise sets isTouch itself when all its
                // steps are done.
                StartRoutine(Summarise());
                break;
            case (_, 2):
                StagingTweens.Play(twn_01_Out);
                break;
            default:
                // Only the first page goes on by itself: begun with step 1, the tap raises it to 2
                // and the way out plays. On the other pages the tap just ends the wait, and the
                // next call of Play decides.
                autoNextStep = true;
                StagingTweens.Play(twn_01_In01);
                // Of the two movements only this one leads to the wait for a tap.
                StagingTweens.Play(twn_01_In02, WaitForTap);
                break;
        }
    }

    public void NextStep()
    {
        playStep++;
        Step();
    }

    /// <summary>A template may bring one.</summary>
    [field: Authored("loader")]
    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>
    /// Movements count only while their page is shown, so one that was cut off by a change of page
    /// holds nobody up. The two flags count on any page.
    /// </summary>
    public bool IsPlaying() => isPlaying || isTouch
        || (IsShown(go_01) && StagingTweens.IsPlaying(twn_01_In01, twn_01_In02, twn_01_Out))
        || (IsShown(go_02) && StagingTweens.IsPlaying(twn_02_In, twn_02_Out))
        || (IsShown(go_03) && StagingTweens.IsPlaying(twn_03_In, twn_03_Out))
        || (IsShown(go_04) && StagingTweens.IsPlaying(twn_04_In, twn_04_Out, twn_04_06In, twn_04_06Out, twn_04_Win, twn_04_Lose));

    /// <summary>True when the event has been dealt with. Nothing else is done while it plays.</summary>
    public bool OnEvent(PageEvent ev)
    {
        // Anything but an awaited tap is swallowed while something plays and passed on otherwise.
        // A tap that comes too early is therefore lost and does not skip anything.
        if (ev.name != "BLOCKER" || !isTouch)
            return IsPlaying();
        isTouch = false;
        if (autoNextStep)
        {
            // Cleared before NextStep, because Step may set it again when it begins the first
            // page.
            autoNextStep = false;
            NextStep();
        }

        return true;
    }

    /// <summary>
    /// The order matters: the rows must be taken before ShowDay fills them, and is_preliminary must
    /// be known before ShowRound and PrepareSummary choose what to write on.
    /// </summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        FindMovements();
        TemplateParts.TakeAll(dayResultListItem, lnk_DayResultItem);
        info = CeremonyRecords.Season;
        if (info is null)
            return;
        // A record of the first round is known by having at least one entry here; null and an
        // empty list both count as none.
        is_preliminary = info.preliminary_info is [_, ..];
        ShowRound(info);
        // Only the first day of the record is shown. Without one the rows stay as the template has
        // them.
        ShowDay(info.battle_result is [var day, ..] ? day : null);
        PrepareSummary(info);
        StagingEffects.LoadAhead(OutGameSettings.instance.arenaLeagueSetting.classStarEffect);
    }

    /// <summary>
    /// Run waits for this tween to end, so counters and gauge move only as long as it is updated
    /// here.
    /// </summary>
    protected override void OnFrame() => valueTween.Update();

    private void WaitForTap() => isTouch = true;

    private void FindMovements()
    {
        twn_01_Out = StagingTweens.FindReset(go_01, "01Out");
        twn_01_In02 = StagingTweens.FindReset(go_01, "01InFont");
        twn_01_In01 = StagingTweens.FindReset(go_01, "01InOverlay");
        twn_02_Out = StagingTweens.FindReset(go_02, "Out");
        twn_02_In = StagingTweens.FindReset(go_02, "In");
        twn_03_Out = StagingTweens.FindReset(go_03, "Out");
        twn_03_In = StagingTweens.FindReset(go_03, "In");
        twn_04_Out = StagingTweens.FindReset(go_04, "Out");
        twn_04_In = StagingTweens.FindReset(go_04, "In");
        // The one movement that is looked up with Find and not with FindReset, on the same object
        // as 06In.
        twn_04_06Out = StagingTweens.Find(go_Base4_6, "06Out");
        twn_04_06In = StagingTweens.FindReset(go_Base4_6, "06In");
        twn_04_Win = StagingTweens.FindReset(go_Base4_Win, "08WinIn");
        twn_04_Lose = StagingTweens.FindReset(go_Base4_Lose, "07LoseIn");
    }

    private void ShowRound(EventArenaClassCeremonyInfo info)
    {
        if (img_EventLogo != null)
            img_EventLogo.Sprite = is_preliminary ? preliminaryLogo : normalLogo;
        // The rank is written for the first round only, and it comes from the same entry that
        // TellRound reads later.
        if (is_preliminary && txt_Ranking != null)
            txt_Ranking.Content = StringContainer.instance.Format("guild_battle_ranking", 1, info.preliminary_info[0].rank);
    }

    private void ShowDay(ArenaClassTopBattleResultInfo? day)
    {
        for (int i = 0; day is not null && i < go_DayResultItem.Length; i++)
        {
            // Rows beyond the number of opponents get no user and are hidden; without a list that
            // is all of them.
            var user = day.battle_users is { } users && i < users.Length ? users[i] : null;
            Show(go_DayResultItem[i], user is not null);
            if (user is null)
                continue;
            if (i < dayResultListItem.Count)
            {
                // The class from before that day goes to Setup as a stand-by, shown for opponents
                // whose name is empty.
                dayResultListItem.datas[i].Setup(user, day.old_class);
                dayResultListItem.datas[i].ShowResultIcon(false);
            }

            // More wins than losses are needed: 3 of 5 is 3 against 2 and won, 1 of 2 is a draw
            // and counts as lost. Setup decides its own icons by the same rule.
            bool hasWon = user.win_count > user.battle_count - user.win_count;
            if (i < img_DayResultIconWin.Length)
                Show(img_DayResultIconWin[i], hasWon);
            if (i < img_DayResultIconLose.Length)
                Show(img_DayResultIconLose[i], !hasWon);
        }
    }
}
