using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>
/// A list to pull down with few choices: as high as they are, below a control in the upper half of the screen and above one in the lower.
/// </summary>
public class CommonPulldownDynamicList : CommonPulldownScrollList
{
    /// <summary>From the middle of the control to the list, which leaves the control to be seen.</summary>
    private const float Gap = 36f;

    protected override void Place(RectTransform panel, Vector2 at)
    {
        float row = ((RectTransform)lst_List!.settings.itemTemplate!.Transform).Size.Y;
        float edges = panel.Rect.Size.Y - lst_List.RectTransform.Rect.Size.Y;
        float height = count * row + edges;
        lst_List.settings.SetCustomItemSize(new Vector2(lst_List.RectTransform.Rect.Size.X, row));
        panel.SetSize(new Vector2(panel.Rect.Size.X, height));
        base.Place(panel, at with { Y = at.Y + (at.Y < 0f ? 1f : -1f) * (height * 0.5f + Gap) });
    }
}
