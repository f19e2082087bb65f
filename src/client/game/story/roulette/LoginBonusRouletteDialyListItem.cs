/*
 * Fills one item of the diary's day list with the wheel data of the diary in
 * LoginBonusRouletteDialy.instanse; without a living diary or its data, only the day's text is
 * written.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A day in the diary of the lucky wheel.</summary>
public class LoginBonusRouletteDialyListItem : DynamicListItemBase
{
    public SplitAlphaImage? img_Icon;
    public TextEx? txt_Count;

    /// <summary>Marks today.</summary>
    public SceneObject? go_Focus;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        // The list counts from 0 and the days from 1, so index 0 is day 1.
        int day = index + 1;
        if (LoginBonusRouletteDialy.instanse.Alive is { } diary && diary.rouletteInfo is { } info)
        {
            int icon = NoticeLotteryRouletteInfoEx.GetIconID(info, day);
            bool isFixed = NoticeLotteryRouletteInfoEx.IsFixed(info, day, false);
            if (img_Icon != null)
            {
                LoadSupportUtility.LoadSprite(loader, img_Icon, isFixed
                    ? LoadSupportUtility.GetLoginBonusRouletteDialyFixedIconAssetPath(icon)
                    : LoadSupportUtility.GetLoginBonusRouletteDialyIconAssetPath(icon));
            }

            // Set both ways, so that an item updated for another day loses the mark.
            Show(go_Focus, day == info.play_count);
        }

        Write(txt_Count, StringContainer.instance.Format("loginbonusroulette", 1, day));
        base.UpdateItem(index, x_index, y_index);
    }
}
