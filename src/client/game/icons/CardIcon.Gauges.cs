using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How far a card, a character or its strength has come. A template may lay a second bar behind the first.</summary>
public partial class CardIcon
{
    public SceneObject? go_Gauge;
    public SceneObject? go_ExpGauge;
    public SliderEx[] sld_ExpGauges = [];
    public SceneObject? go_CpGauge;
    public SliderEx[] sld_CpGauges = [];
    public SceneObject? go_HpGauge;
    public SliderEx[] sld_HpGauges = [];

    public void ShowExpGauge(bool b) => ShowGauge(go_ExpGauge, b);

    public void ShowHpGauge(bool b) => ShowGauge(go_HpGauge, b);

    /// <summary>How close the player is to the character.</summary>
    public void ShowCpGauge(bool b)
    {
        ShowGauge(go_CpGauge, b);
        if (b && go_CpGauge != null && EffectManager.isValid)
            EffectManager.instance.LoadAhead(OutGameSettings.instance.privates.cpRankupEffect);
    }

    /// <param name="exp">From 0 to 1.</param>
    public void SetExpGauge(float exp) => SetGauge(go_ExpGauge, sld_ExpGauges, exp, 1f);

    /// <param name="cp">From 0 to 1.</param>
    public void SetCpGauge(float cp) => SetGauge(go_CpGauge, sld_CpGauges, cp, 1f);

    public void SetHpGauge(long hp, long hp_max) => SetGauge(go_HpGauge, sld_HpGauges, hp, hp_max);

    private void ShowGauge(SceneObject? gauge, bool b)
    {
        if (gauge == null)
            return;
        ShowGauge(b);
        gauge.SetActive(b);
    }

    /// <summary>The label of the card's kind makes room for gauges.</summary>
    private void ShowGauge(bool b)
    {
        if (go_Gauge == null)
            return;
        go_Gauge.SetActive(b);
        if (txt_CardType != null)
            txt_CardType.FontSize = row is not null ? b ? 13 : 18 : b ? 11 : 12;
    }

    private static void SetGauge(SceneObject? gauge, SliderEx[] sliders, float value, float most)
    {
        if (gauge == null)
            return;
        foreach (var slider in sliders)
        {
            slider.MaxValue = most;
            slider.Value = value;
        }
    }
}
