/*
 * Plays one of four shows, chosen from the class before and the class after that the page's event
 * brings as its first two numbers. OnInitialize finds the movements and reads both classes, and
 * OnPageStart picks the show through PlayClass or PlayStars, which both finish in Begin. The page
 * is busy from OnPageStart until EndPlay, which runs as the callback of the movement and then
 * hands over to OnEndPlay. The index from 0 to 3 that goes with a show picks its entry in
 * effectNames and t_efffectBases, so the order of those arrays must match the switch.
 */
using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Shows how somebody rises or falls in the arena league: from one class to another, or by stars within one.</summary>
public class ArenaLeagueDirectingClass : Page
{
    /// <summary>
    /// One root for each show. HideAll hides all four, and only the one that plays is shown again.
    /// </summary>
    public SceneObject? go_01ClassUp;
    public SceneObject? go_02ClassUpStar;
    public SceneObject? go_03ClassDown;
    public SceneObject? go_04ClassDownStar;

    public TemplateLinker? lnk_01BeforeIcon;
    public TemplateLinker? lnk_01AfterIcon;
    public TemplateLinker? lnk_02BeforeIcon;
    public TemplateLinker? lnk_03BeforeIcon;
    public TemplateLinker? lnk_03AfterIcon;
    public TemplateLinker? lnk_04BeforeIcon;

    /// <summary>The stars that stay, and in the same order those that come and go.</summary>
    public SceneObject[] go_02Stars = [];

    public TemplateLinker[] lnk_02Stars = [];

    /// <inheritdoc cref="go_02Stars"/>
    public SceneObject[] go_04Stars = [];

    public TemplateLinker[] lnk_04Stars = [];

    /// <summary>All that name the new class.</summary>
    public TextEx[] txt_ClassText = [];

    /// <summary>Class up, star up, class down, star down. An empty name stands for no effect.</summary>
    public Transform?[] t_efffectBases = [];

    /// <inheritdoc cref="t_efffectBases"/>
    public string[] effectNames = [];

    /// <summary>
    /// Filled from lnk_02Stars in OnInitialize. PlayStars reads it with the same index as
    /// go_02Stars, so both must keep the same order.
    /// </summary>
    private readonly Lenient.List<ArenaLeagueDirectingStarObject> stars02 = new();
    private readonly Lenient.List<ArenaLeagueDirectingStarObject> stars04 = new();
    private TweenGroup? twn_01ClassUp;
    private TweenGroup? twn_02ClassUpStar;
    private TweenGroup? twn_03ClassDown;
    private TweenGroup? twn_04ClassDownStar;
    /// <summary>
    /// Both are read from the event in OnInitialize and must be there before OnPageStart compares
    /// them.
    /// </summary>
    private ArenaClassClass beforeClass;
    private ArenaClassClass afterClass;

    /// <summary>Called once, when the show that plays next has ended.</summary>
    public static Action? OnEndPlay { get; set; }

    public bool isPlaying => StagingTweens.IsPlaying(twn_01ClassUp, twn_02ClassUpStar, twn_03ClassDown, twn_04ClassDownStar);

    private ArenaLeagueClassIcon? BeforeIcon01 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_01BeforeIcon);

    private ArenaLeagueClassIcon? AfterIcon01 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_01AfterIcon);

    private ArenaLeagueClassIcon? BeforeIcon02 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_02BeforeIcon);

    private ArenaLeagueClassIcon? BeforeIcon03 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_03BeforeIcon);

    private ArenaLeagueClassIcon? AfterIcon03 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_03AfterIcon);

    private ArenaLeagueClassIcon? BeforeIcon04 => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_04BeforeIcon);

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // The star effect is loaded along with the four of the page because each rising star plays
        // it by itself in PlayUpAnime.
        StagingEffects.LoadAhead([OutGameSettings.instance.arenaLeagueSetting.classStarEffect, .. effectNames]);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        twn_01ClassUp = StagingTweens.FindReset(go_01ClassUp, "01_ClassUp");
        twn_02ClassUpStar = StagingTweens.FindReset(go_02ClassUpStar, "02_ClassUpStar");
        twn_03ClassDown = StagingTweens.FindReset(go_03ClassDown, "03_ClassDown");
        twn_04ClassDownStar = StagingTweens.FindReset(go_04ClassDownStar, "04_ClassDownStar");
        TemplateParts.TakeAll(stars02, lnk_02Stars);
        TemplateParts.TakeAll(stars04, lnk_04Stars);
        HideAll();
        (beforeClass, afterClass) = ((ArenaClassClass)ev.GetInt(0), (ArenaClassClass)ev.GetInt(1));
        // The texts name the class that is reached, also after a fall. Without a row for it they
        // keep what the template has.
        if (ArenaClassContainer.instance.Get((int)afterClass) is { } row)
        {
            foreach (var text in txt_ClassText)
                text.Content = row.className;
        }

        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        HideAll();
        // Undone only by Unbusy in EndPlay, so every show has to reach Begin with a movement that
        // ends.
        Busy();
        // Within one group only the stars differ, so one icon is enough; a change of group needs
        // an icon for each class.
        bool isSameGroup = ArenaLeagueManager.ClassToGroup(beforeClass) == ArenaLeagueManager.ClassToGroup(afterClass);
        switch (isSameGroup, afterClass >= beforeClass)
        {
            case (false, true):
                PlayClass(0, go_01ClassUp, twn_01ClassUp, BeforeIcon01, AfterIcon01);
                break;
            case (false, false):
                PlayClass(2, go_03ClassDown, twn_03ClassDown, BeforeIcon03, AfterIcon03);
                break;
            // Two equal classes also land here. Then had and has are the same and no star moves,
            // but the show still plays to its end.
            case (true, true):
                PlayStars(1, go_02ClassUpStar, twn_02ClassUpStar, BeforeIcon02, go_02Stars, stars02);
                break;
            case (true, false):
                PlayStars(3, go_04ClassDownStar, twn_04ClassDownStar, BeforeIcon04, go_04Stars, stars04);
                break;
        }

        base.OnPageStart();
    }

    /// <summary>Nobody leaves before the end.</summary>
    protected override bool OnEvent(PageEvent ev)
    {
        // Without its name the event no longer reads as a wish to go back when the base class gets
        // it.
        if (ev.name == "[BACK]" && isPlaying)
            ev.name = null;
        return base.OnEvent(ev);
    }

    private void HideAll()
    {
        Show(go_01ClassUp, false);
        Show(go_02ClassUpStar, false);
        Show(go_03ClassDown, false);
        Show(go_04ClassDownStar, false);
    }

    /// <summary>
    /// Both icons get their class before Begin shows the part, so no earlier content is seen.
    /// </summary>
    private void PlayClass(int index, SceneObject? part, TweenGroup? movement, ArenaLeagueClassIcon? before, ArenaLeagueClassIcon? after)
    {
        ArenaLeagueClassIcon.ShowClass(before, beforeClass);
        ArenaLeagueClassIcon.ShowClass(after, afterClass);
        Begin(index, part, movement);
    }

    /// <summary>Stars that both classes have stay as they are; those between the two come or go.</summary>
    private void PlayStars(
        int index, SceneObject? part, TweenGroup? movement, ArenaLeagueClassIcon? before, SceneObject[] marks,
        Lenient.List<ArenaLeagueDirectingStarObject> stars)
    {
        ArenaLeagueClassIcon.ShowClass(before, beforeClass);
        // The marks and moving stars of this page take the place of the icon's own. This follows
        // ShowClass, since Set hands the same images to LightStars.
        if (before != null)
            before.ShowStar(false);

        // Seen from here on, or the stars could not move yet.
        Show(part, true);
        // The last digit of a class number is its count of stars. From a class ending in 1 to one
        // ending in 3, marks 0 and 1 stay while stars 2 and 3 come; the other way round, the same
        // two go.
        int had = (int)beforeClass % 10;
        int has = (int)afterClass % 10;
        // The two arrays may differ in length, so the loop runs to the longer one and each use
        // checks its own bound.
        for (int i = 0; i < int.Max(marks.Length, stars.Count); i++)
        {
            bool moves = i <= int.Max(had, has) && i > int.Min(had, has);
            if (i < marks.Length)
                Show(marks[i], i <= int.Min(had, has));
            if (i >= stars.Count)
                continue;
            var star = stars.datas[i];
            Show(star, moves);
            if (moves && has > had)
                star.PlayUpAnime();
            else if (moves)
                star.PlayDownAnime();
        }

        Begin(index, part, movement);
    }

    /// <summary>
    /// Last step of all four shows. An index past the end of either effect array means a show
    /// without an effect, while the movement is played in any case.
    /// </summary>
    private void Begin(int index, SceneObject? part, TweenGroup? movement)
    {
        Show(part, true);
        if (index < effectNames.Length && index < t_efffectBases.Length)
            StagingEffects.Play(t_efffectBases[index], effectNames[index]);
        StagingTweens.Play(movement, EndPlay);
    }

    private void EndPlay()
    {
        Unbusy();
        // The static callback is cleared before it is called, so it runs once, and a new one that
        // it may set itself is not wiped out.
        var ended = OnEndPlay;
        OnEndPlay = null;
        ended?.Invoke();
    }
}
