/*
 * Runs the summary page of the season's result. PrepareSummary writes the state before the season,
 * with counters at zero and the old class, and Summarise then plays the steps one after another:
 * the movement in, four counters, the gauge, the gain, the show of a new class and the outcome of
 * the first round. Counters and gauge share valueTween, which OnFrame advances, so only one Run
 * may be under way at a time. isPlaying covers the whole sequence and gives way to isTouch at its
 * end.
 */
using System;
using System.Collections;
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The last page: points count up, the gauge runs from class to class, and a new class has a show of its own.</summary>
public partial class ArenaLeagueDirectingFinalResult
{
    /// <summary>
    /// Chooses the wording of the gain in WriteGain. No change at all counts as More.
    /// </summary>
    private const int More = 2;
    private const int Less = 3;

    public ResultInfo resultInfo3 = new();
    public ResultInfo resultInfo4 = new();

    /// <summary>Seconds until the story behind is covered, and how long that takes.</summary>
    public float fadeDelay = 0.5f;

    /// <inheritdoc cref="fadeDelay"/>
    public float fadeTime = 0.5f;

    /// <summary>Seconds in which a number is counted.</summary>
    public float numCountTime = 1f;

    /// <summary>Seconds in which the gauge runs through a whole class.</summary>
    public float gaugeAnimTime = 0.25f;

    /// <summary>How many digits the numbers have.</summary>
    public sbyte figureClassPoint = 5;

    /// <inheritdoc cref="figureClassPoint"/>
    public sbyte figureWinPoint = 7;

    /// <inheritdoc cref="figureClassPoint"/>
    public sbyte figureBatteCount = 2;

    /// <inheritdoc cref="figureClassPoint"/>
    public sbyte figureWinCount = 2;

    private readonly Tween valueTween = new(Tween.ValueType.Float);

    /// <summary>
    /// Depends on is_preliminary, which OnCreated must set before PrepareSummary writes anything.
    /// </summary>
    private ResultInfo resultInfo => is_preliminary ? resultInfo4 : resultInfo3;

    private void PrepareSummary(EventArenaClassCeremonyInfo info)
    {
        var shown = resultInfo;
        Write(shown.txt_PlayerName, UserManager.isValid ? TextParser.AsTyped(UserManager.instance.username) : "");
        Write(shown.txt_ClassPoint, PyxUIUtility.CreateNumText(0, figureClassPoint));
        Write(shown.txt_WinPoint, PyxUIUtility.CreateNumText(0, figureWinPoint));
        Write(shown.txt_BatteCount, PyxUIUtility.CreateNumText(0, figureBatteCount));
        Write(shown.txt_WinCount, PyxUIUtility.CreateNumText(0, figureWinCount));
        Write(shown.txt_ClassAddPoint, "");
        // Without a row for the old class its name, icon and gauge stay as the template has them;
        // the counters are already at zero.
        if (ArenaClassContainer.instance.Get((int)info.start_class) is not { } row)
            return;
        ShowClass(row);
        SetGauge(row.GetPointPercent(info.start_class_point));
    }

    private IEnumerator Summarise()
    {
        if (info is not { } record)
            yield break;
        isPlaying = true;
        StagingTweens.Play(SummaryIn);
        while (StagingTweens.IsPlaying(SummaryIn))
            yield return null;
        yield return Count(resultInfo.txt_ClassPoint, record.last_class_point, figureClassPoint);
        yield return Count(resultInfo.txt_WinPoint, record.last_total_judge_score, figureWinPoint);
        yield return Count(resultInfo.txt_BatteCount, record.battle_count, figureBatteCount);
        yield return Count(resultInfo.txt_WinCount, record.win_count, figureWinCount);
        // With equal points the gauge stays where PrepareSummary put it, and the gain is still
        // written, as 0.
        if (record.start_class_point != record.last_class_point)
            yield return RunGauge(record);
        // Writes the exact gain from the record over the figures that ShowProgress worked out from
        // the gauge on the way.
        WriteGain(record.last_class_point - record.start_class_point);
        if (record.start_class != record.last_class)
            yield return ShowNewClass(record);
        // The first entry is there, because is_preliminary is only true when the list has one.
        if (is_preliminary)
            yield return TellRound(record.preliminary_info[0]);
        // Both flags change without a pause between them, so IsPlaying stays true until the tap.
        isPlaying = false;
        isTouch = true;
    }

    private IEnumerator Count(TextEx? text, long target, int digits)
    {
        // The share runs from 0 to 1 and the product is cut to a whole number: half of 1250 shows
        // 625. Large numbers lose digits in a float, so the exact target is written afterwards.
        yield return Run(0f, 1f, numCountTime, share => Write(text, PyxUIUtility.CreateNumText((long)(share * target), digits)));
        Write(text, PyxUIUtility.CreateNumText(target, digits));
    }

    /// <summary>
    /// Walks the table of classes from the old class to the new one, one stretch of the gauge for
    /// each. Rising over two classes runs from the old percentage to 1, from 0 to 1, and from 0 to
    /// the new percentage; falling runs down to 0 and starts the next class at 1. It stops at the
    /// new class or where the table ends.
    /// </summary>
    private IEnumerator RunGauge(EventArenaClassCeremonyInfo record)
    {
        bool isUp = record.start_class_point < record.last_class_point;
        var row = ArenaClassContainer.instance.Get((int)record.start_class);
        float from = row.GetPointPercent(record.start_class_point);
        while (row is not null)
        {
            bool isLast = row.key == (int)record.last_class;
            float to = isLast ? row.GetPointPercent(record.last_class_point) : isUp ? 1f : 0f;
            // The last stretch takes as long as a counter, the ones before it the shorter time of
            // a class that is only passed through.
            yield return Run(from, to, isLast ? numCountTime : gaugeAnimTime, value => ShowProgress(row, value, record.start_class_point));
            SetGauge(to);
            if (isLast)
                break;
            row = isUp ? row.GetNextClass() : row.GetBeforeClass();
            from = isUp ? 0f : 1f;
        }
    }

    private void ShowProgress(ArenaClassContainer.Item row, float value, int start)
    {
        SetGauge(value);
        // Turns the gauge back into points. Between classes that need 1000 and 1500, a value of
        // 0.5 means 1250, so a player who started with 1100 has gained 150. The highest class has
        // no next one to measure against, and its gain waits for the final WriteGain.
        if (row.GetNextClass() is { } next)
            WriteGain((int)(value * (next.needClassPoint - row.needClassPoint) + row.needClassPoint) - start);
    }

    private static IEnumerator ShowNewClass(EventArenaClassCeremonyInfo record, Action? onEnd = null)
    {
        const string page = "ArenaLeagueDirectingClass";
        var context = PageManager.instance.systemContext!;
        var ev = (PageEvent?)PageEvent.Get();
        // The order matters: the page reads the class before from position 0 and the class after
        // from position 1.
        ev!.ints.Add((int)record.start_class);
        ev.ints.Add((int)record.last_class);
        context.Change(page, ev);
        PageEvent.Release(ref ev);
        // Set even when there is no callback, so that one left over from an earlier show is not
        // called.
        ArenaLeagueDirectingClass.OnEndPlay = onEnd;
        // isChanging covers the time in which the page cannot be found yet; after that its
        // presence keeps the routine waiting.
        while (context.isChanging || context.FindPage(page) != null)
            yield return null;
    }

    /// <summary>
    /// Puts the new class on the summary as soon as the show ends, while its page may still lie on
    /// top. The component can be gone by then, hence the check.
    /// </summary>
    private IEnumerator ShowNewClass(EventArenaClassCeremonyInfo record) => ShowNewClass(record, () =>
    {
        if (this != null && ArenaClassContainer.instance.Get((int)record.last_class) is { } row)
            ShowClass(row);
    });

    /// <summary>Whether the player goes on to the next round, and in which group.</summary>
    private IEnumerator TellRound(EventArenaClassPrelminaryCeremonyInfo round)
    {
        StagingTweens.Play(twn_04_06In);
        while (StagingTweens.IsPlaying(twn_04_06In))
            yield return null;
        // No result, or an empty one, means the player is out. Otherwise the first entry picks the
        // logo, and any group but Second gets that of the first tournament.
        var movement = twn_04_Lose;
        if (round.result is [var group, ..])
        {
            movement = twn_04_Win;
            if (img_TournamentLogo != null)
                img_TournamentLogo.Sprite = group == ArenaClassTournamentGroupType.Second ? Tournament2ndLogo : Tournament1stLogo;
        }

        StagingTweens.Play(movement);
        while (StagingTweens.IsPlaying(movement))
            yield return null;
    }

    /// <summary>
    /// Leaves nothing behind: onUpdate is cleared so that later runs do not call it. Callers set
    /// the exact end value themselves.
    /// </summary>
    private IEnumerator Run(float from, float to, float seconds, Action<float> show)
    {
        valueTween.onUpdate = () => show(valueTween.value.x);
        valueTween.Play(new Float4(from), new Float4(to), seconds);
        while (valueTween.isPlaying)
            yield return null;
        valueTween.onUpdate = null;
    }

    private void ShowClass(ArenaClassContainer.Item row)
    {
        Write(resultInfo.txt_ClassName, row.className);
        ArenaLeagueClassIcon.ShowClass(resultInfo.classIcon, (ArenaClassClass)row.key);
    }

    private void SetGauge(float value)
    {
        if (resultInfo.sld_classPoint != null)
            resultInfo.sld_classPoint.Value = value;
    }

    /// <summary>
    /// The number is passed without its sign, since the wording tells gain from loss.
    /// </summary>
    private void WriteGain(int points) =>
        Write(resultInfo.txt_ClassAddPoint,
            StringContainer.instance.Format("arenaleague_dailyresult", points >= 0 ? More : Less, int.Abs(points)));

    /// <summary>What the summary is written on.</summary>
    [Authored]
    public class ResultInfo
    {
        public TextEx? txt_PlayerName;
        public TextEx? txt_ClassPoint;
        public TextEx? txt_WinPoint;
        public TextEx? txt_BatteCount;
        public TextEx? txt_WinCount;
        public TemplateLinker? lnk_ClassIcon;
        public SliderEx? sld_classPoint;
        public TextEx? txt_ClassName;
        public TextEx? txt_ClassAddPoint;

        public ArenaLeagueClassIcon? classIcon => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_ClassIcon);
    }
}
