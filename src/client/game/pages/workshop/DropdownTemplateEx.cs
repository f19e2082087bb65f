/*
 * Scrolls a drop-down's list once, as it starts, to the choice its control holds, taking the
 * height of one item for all rows.
 */
using Engine;

namespace Paperlight;

/// <summary>On the list of a drop-down: it opens where the present choice is.</summary>
public class DropdownTemplateEx : Component
{
    private ScrollView? scrollRect;

    protected override void OnCreated() => scrollRect = Get<ScrollView>();

    protected override void OnStarted()
    {
        if (scrollRect is not { Content: { } content } || GetInParents<DropDown>() is not { } control
            || GetInChildren<DropDownItem>(true) is not { } item)
            return;
        float hidden = content.Size.Y - scrollRect.Viewport.Size.Y;
        // With rows of 40 and 300 hidden, choice 3 gives 120 / 300 = 0.4 and Y = 0.6; choice 9
        // would give 1.2 and is capped.
        float way = hidden > 0f ? float.Min(item.RectTransform.Size.Y * control.Value / hidden, 1f) : 0f;
        scrollRect.NormalizedPosition = scrollRect.NormalizedPosition with { Y = 1f - way };
    }
}
