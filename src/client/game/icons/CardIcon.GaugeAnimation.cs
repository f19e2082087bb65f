using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A gauge that climbs from rank to rank, and what is celebrated on the way.</summary>
public partial class CardIcon
{
    private readonly Tween twn_gauge = new(Tween.ValueType.Float);

    public SceneObject? go_CpRankUpText;
    public TweenGroup? twn_CpRankUpText;
    public SceneObject? go_ExpRankUpText;
    public TweenGroup? twn_ExpRankUpText;

    private Routine? gaugeAnimeCroutine;
    private EffectCtrl? rankupEffect;

    /// <summary>Whether a gauge still climbs or an effect of it is seen.</summary>
    public bool isPlaying => gaugeAnimeCroutine is { IsDone: false } || (rankupEffect != null && rankupEffect.isPlaying);

    /// <summary>Lets the bond with a character grow up to what the player has reached with it.</summary>
    /// <param name="from">The total at the start.</param>
    /// <param name="after">The total in whose rank it ends.</param>
    /// <param name="cb">Told at the end.</param>
    public void GaugeAnimeCp(int from, int after, Action? cb)
    {
        if (go_CpGauge != null)
            StartGauge(go_CpGauge,
                DoGaugeAnime(true, GaugeRank.OfBond(from), GaugeRank.OfBond(after), userCharaInfo?.chara_exp, 0f, cb, null));
    }

    /// <summary>Lets the gauge of a bond or of a card grow.</summary>
    /// <param name="is_cp">That of the bond.</param>
    /// <param name="from">The total at the start.</param>
    /// <param name="after">The total at the end.</param>
    /// <param name="cb">Told at the end.</param>
    /// <param name="cb_rankup">Told of the character at each new rank.</param>
    /// <param name="wait">Seconds before it begins.</param>
    public void GaugeAnime(bool is_cp, int from, int after, Action? cb, Action<int>? cb_rankup, float wait)
    {
        if ((is_cp ? go_CpGauge : go_ExpGauge) is not { } gauge)
            return;
        var (first, last) = is_cp
            ? (GaugeRank.OfBond(from), GaugeRank.OfBond(after))
            : (GaugeRank.OfCard(from, rarity), GaugeRank.OfCard(after, rarity));
        StartGauge(gauge, DoGaugeAnime(is_cp, first, last, after, wait, cb, cb_rankup));
    }

    /// <summary>Stops it where it is. Nobody is told.</summary>
    public void EndGaugeAnime(bool is_cp)
    {
        if ((is_cp ? go_CpGauge : go_ExpGauge) is not { } gauge || gaugeAnimeCroutine is not { IsDone: false } running)
            return;
        Move(gauge, "IN", static tweens => tweens.FinishImmediate(true));
        Move(gauge, "LP", static tweens => tweens.StopTweens());
        Move(gauge, "OUT", static tweens => tweens.FinishImmediate(true));
        StopRoutine(running);
        gaugeAnimeCroutine = null;
    }

    private static void Move(SceneObject? gauge, string name, Action<TweenGroup> action)
    {
        if (TweenGroup.Find(gauge, name) is { } tweens)
            action(tweens);
    }

    private void StartGauge(SceneObject gauge, IEnumerator steps)
    {
        foreach (string name in new[] { "OUT", "LP" })
            Move(gauge, name, static tweens =>
            {
                tweens.StopTweens();
                tweens.ResetTweens();
            });
        Move(gauge, "IN", tweens =>
        {
            tweens.ResetTweens();
            tweens.PlayTweens(() => Move(gauge, "LP", static loop => loop.PlayTweens()));
        });
        gaugeAnimeCroutine = StartRoutine(steps);
    }

    private IEnumerator DoGaugeAnime(
        bool is_cp, GaugeRank? now, GaugeRank? last, long? target, float wait, Action? cb, Action<int>? cb_rankup)
    {
        if (is_cp)
            ShowExpGauge(false);
        else
            ShowCpGauge(false);
        if (is_cp)
            ShowCpGauge(true);
        else
            ShowExpGauge(true);
        while (is_cp && EffectManager.isValid && EffectManager.instance.isLoading)
            yield return null;
        yield return DoWait(wait);

        var bars = is_cp ? sld_CpGauges : sld_ExpGauges;
        float time = GlobalSettings.instance.gaugeAnimeTime;
        while (now is { } rank && last is { } goal && rank.rank < goal.rank)
        {
            yield return DoFill(bars, 1f, time);
            cb_rankup?.Invoke(cardId != 0 ? CardId.GetCharaId(cardId) : userCharaInfo?.charaid ?? 0);
            CelebrateRank(is_cp);
            now = rank.next;
            if (now is not { } reached)
                break;
            SetBars(bars, 0f, 0f);
            if (is_cp)
                ShowCpRank(reached.rank);
            else
                SetStatus(Status.Rank, reached.rank);
        }

        if (now is { next: not null } end && last is not null && target is { } total)
            yield return DoFill(bars, end.GetFill(total), time);
        else if (now is not null && last is not null)
            yield return DoWait(time);

        var gauge = is_cp ? go_CpGauge : go_ExpGauge;
        Move(gauge, "IN", static tweens => tweens.StopTweens());
        Move(gauge, "LP", static tweens => tweens.StopTweens());
        Move(gauge, "OUT", static tweens => tweens.PlayTweens());
        gaugeAnimeCroutine = null;
        cb?.Invoke();
    }

    /// <summary>The bar behind shows at once where the first one goes.</summary>
    private IEnumerator DoFill(SliderEx[] bars, float fill, float seconds)
    {
        if (bars.Length == 0)
            yield break;
        SetBars(bars, bars[0].Value, fill);
        yield return DoWait(seconds * 0.5f);
        twn_gauge.Play(new Float4(bars[0].Value), new Float4(fill), seconds, 0f);
        while (twn_gauge.isPlaying)
        {
            twn_gauge.Update();
            bars[0].Value = twn_gauge.value.x;
            yield return null;
        }
    }

    private static IEnumerator DoWait(float seconds)
    {
        for (; seconds > 0f; seconds -= Time.Delta)
            yield return null;
    }

    private static void SetBars(SliderEx[] bars, float main, float goal)
    {
        for (int i = 0; i < bars.Length; i++)
            bars[i].Value = i == 0 ? main : goal;
    }

    private void CelebrateRank(bool is_cp)
    {
        var words = is_cp ? go_CpRankUpText : go_ExpRankUpText;
        var tweens = is_cp ? twn_CpRankUpText : twn_ExpRankUpText;
        Show(words, true);
        if (tweens != null)
        {
            tweens.ResetTweens();
            tweens.PlayTweens(() => Show(words, false));
        }

        if (is_cp && EffectManager.isValid)
            rankupEffect = PageEffects.Play(this, OutGameSettings.instance.privates.cpRankupEffect);
    }
}
