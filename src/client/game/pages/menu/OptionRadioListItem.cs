/*
 * Fills one row of the radio settings from Option's texts and marks the stored choice. A touched
 * button sends its number to Option, which stores the value and has the rows updated again.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A setting with a few choices, of which one counts.</summary>
public class OptionRadioListItem : DynamicListItemBase
{
    private const int Body = 1;
    private const int FirstChoice = 10;

    public Text txt_TitleText = null!;
    public Text txt_BodyText = null!;
    public SwitcherGroup swt_RadioGroup = null!;
    public ButtonEx[] btn_RadioButtons = [];

    /// <summary>The words of each button. Those without any do not show.</summary>
    public Text[] txt_RadioTexts = [];

    /// <summary>
    /// Picks the tab whose texts and values are read, so Option sets it as the item is created.
    /// </summary>
    [NotAuthored]
    public Option.Display display;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        txt_TitleText.Content = Option.GetText(display, index);
        txt_BodyText.Content = Option.GetText(display, index, Body);
        for (int i = 0; i < btn_RadioButtons.Length; i++)
        {
            string label = Option.GetText(display, index, FirstChoice + i);
            btn_RadioButtons[i].SceneObject.SetActive(label.Length > 0);
            // Row 1, button 2 gives 102, which Option splits again by 100 into row and choice.
            btn_RadioButtons[i].clickEventID = index * 100 + i;
            txt_RadioTexts[i].Content = label;
        }

        swt_RadioGroup.activeSwitcherIndex = Option.GetValue(display, index);
        base.UpdateItem(index, x_index, y_index);
    }
}
