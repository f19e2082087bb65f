/*
 * Shows the opponent at the item's index, loads the picture only if SetBattle returns 0, and marks
 * the selected one by its place in the list, not by its id.
 */
namespace Paperlight;

/// <summary>Somebody to fight against.</summary>
public class MotionViewerEnemyListItem : MotionViewerCardItem
{
    protected override string EventName => "Enemy";

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        var icon = thumbnail.icon;
        if (icon.SetBattle(viewer.GetEnemyId(index)) == 0)
        {
            icon.HideAwakenSkill(true);
            icon.ShowElement(true);
            icon.Load(null, true);
        }

        icon.ShowSelect(index == viewer.selectEnemyIndex);
        base.UpdateItem(index, x_index, y_index);
    }
}
