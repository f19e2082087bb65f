/*
 * Fills one row of the list from the title at the row's index, and gives the button that title's
 * id for both a click and a long press, so the events tell which title is meant.
 */
using Quarn;

namespace Paperlight;

/// <summary>One of the player's titles. Held for longer, it tells how it was earned.</summary>
public class ProfileUserTitleListItem : DynamicListItemBase
{
    public LongDownableButton btn_Button = null!;
    public TemplateLinker lnk_Icon = null!;

    private UserTitleIcon? icon;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        var title = ProfileManager.instance.userTitles.datas[index];
        btn_Button.clickEventID = btn_Button.longDownEventID = title.id;
        // Taken from the linker on the first update only; later updates reuse it and change what
        // it shows.
        if (icon == null)
            icon = TemplateParts.Take<UserTitleIcon>(lnk_Icon)!;
        icon.ShowTitle(title.id, title.param);
        icon.disable = !title.enable;
        icon.isNew = false;
        base.UpdateItem(index, x_index, y_index);
    }
}
