using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A volume in the settings, with a button for each end of its slider.</summary>
public class OptionSliderListItem : DynamicListItemBase
{
    public Text txt_TitleText = null!;
    public SliderEx sld_Slider = null!;
    public ButtonEx btn_MinButton = null!;
    public ButtonEx btn_MaxButton = null!;

    [NotAuthored]
    public Option.Display display;

    /// <param name="tab">The tab that the row is on.</param>
    /// <param name="index">The row.</param>
    /// <param name="onChanged">Told the row and its new value whenever the player moves the slider.</param>
    public void Initialize(Option.Display tab, int index, Action<int, float>? onChanged)
    {
        display = tab;
        txt_TitleText.Content = Option.GetText(tab, index);
        btn_MinButton.clickEventID = btn_MaxButton.clickEventID = index;
        sld_Slider.Interactable = false;
        sld_Slider.ValueChanged = value => onChanged?.Invoke(nowIndex, value);
    }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (display == Option.Display.Volume)
        {
            int value = Option.GetValue(display, index);
            // The row is shown anew while its slider moves, and must not answer that.
            sld_Slider.SetSilently(value);
            sld_Slider.Interactable = true;
            PyxUIUtility.Enable(btn_MinButton, value > Option.VOL_MIN);
            PyxUIUtility.Enable(btn_MaxButton, value < Option.VOL_MAX);
        }

        base.UpdateItem(index, x_index, y_index);
    }
}
