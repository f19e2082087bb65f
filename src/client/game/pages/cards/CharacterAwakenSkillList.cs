using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What all awakenings can give, from the least to the best of each grade.</summary>
public class CharacterAwakenSkillList : Page
{
    private const float Percent = 100f;

    /// <summary>In which order kinds of stats are shown.</summary>
    internal static readonly CardStatusAwakenType[] Order =
        [CardStatusAwakenType.StrInte, CardStatusAwakenType.Vit, CardStatusAwakenType.Mind, CardStatusAwakenType.Hp];

    /// <summary>One line for each kind of stat, with a text for each grade.</summary>
    public Line[] cmp_ListItems = [];

    /// <summary>For cards that have risen five times, and for those that can rise no further.</summary>
    public ToggleEx? tgl_Tab5;

    public ToggleEx? tgl_Tab6;

    public void UpdateDisplay()
    {
        int limitBreak = tgl_Tab5 is { IsOn: true } ? 5 : 6;
        for (int i = 0; i < cmp_ListItems.Length && i < Order.Length; i++)
        {
            var steps = CardAwakenStatusParamContainer.instance.Get((int)Order[i])?.container.items ?? [];
            for (int column = 0; column < cmp_ListItems[i].texts.Length; column++)
            {
                int least = int.MaxValue;
                int most = 0;
                foreach (var step in steps)
                {
                    if ((int)step.rarity != column + 1)
                        continue;
                    int rate = CardAwakenStatusParamContainerEx.GetRate(step, limitBreak);
                    (least, most) = (int.Min(least, rate), int.Max(most, rate));
                }

                float unit = OutGameSettings.instance.cardSettings.awakenRateUnit;
                Write(cmp_ListItems[i].texts[column],
                    Utility.Text("status_awaken_rate", 1, int.Min(least, most) * Percent / unit, most * Percent / unit));
            }
        }
    }

    public void OnToggle(int id) => UpdateDisplay();

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (tgl_Tab5 != null)
            tgl_Tab5.ValueChanged = _ => OnToggle(5);
        if (tgl_Tab6 != null)
            tgl_Tab6.ValueChanged = _ => OnToggle(6);
        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    [Authored]
    public class Line
    {
        public TextEx[] texts = [];
    }
}
