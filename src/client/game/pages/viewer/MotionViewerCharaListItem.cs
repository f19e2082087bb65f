/*
 * Shows the card at the item's index, as the player owns it where CardManager finds it and by its
 * bare id otherwise, and marks the selected one.
 */
using Quarn;

namespace Paperlight;

/// <summary>A card of the player's, with how far it has grown.</summary>
public class MotionViewerCharaListItem : MotionViewerCardItem
{
    protected override string EventName => "Character";

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        int id = viewer.GetCardId(index);
        var icon = thumbnail.icon;
        int result = CardManager.instance.GetCardFromCardId(id) is { } owned ? icon.SetBattle(owned) : icon.SetBattle(id);
        // Any other result skips the details and the loading, but not the mark.
        if (result == 0)
        {
            icon.ShowElement(true);
            icon.ShowArrow(true);
            icon.ShowRarity(true, false, true);
            icon.Load(null, true);
        }

        icon.ShowSelect(id == viewer.selectCardItem?.key);
        base.UpdateItem(index, x_index, y_index);
    }
}
