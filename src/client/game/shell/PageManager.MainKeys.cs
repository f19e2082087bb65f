using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What Enter and Space do: they tap what is all there is to tap.</summary>
public partial class PageManager
{
    /// <summary>No dialog reaches into the corner.</summary>
    private static readonly Vector2 besideAll = Vector2.One;

    /// <summary>The keys belong to the page in front, like the back key.</summary>
    protected override void OnMainKey()
    {
        using var loan = GetPages(out var pages);
        var front = pages.Find(static page =>
            page != null && page.IsActiveAndEnabled && page.hierarchyData is { } data && GetBackKeyRule(data.name) != BackKeyRule.Pass);
        if (front != null && EventSystem.Current is { } fingers)
            TapMain(front, fingers);
    }

    private static void TapMain(PageBase page, EventSystem fingers)
    {
        if (page.Get<MainButtons>() is { } main)
        {
            foreach (var button in main.buttons)
            {
                if (button.IsActiveAndEnabled && button.IsInteractable && fingers.Tap(button))
                    return;
            }
        }
        else if (page.hierarchyData is { canvasItem.blockerType: UIOnScreen.BlockerType.Color or UIOnScreen.BlockerType.Effect })
        {
            // A dialog: what lies behind it is dark or blurred.
            using var loan = Temporary.Borrow<Selectable>(out var controls);
            page.SceneObject.GetAllInChildren(controls);
            controls.RemoveAll(static control => control is not IPointerClick || !control.IsActiveAndEnabled);
            if (controls.Count == 0)
                fingers.Tap(besideAll);
            else if (controls.Count == 1 && controls[0].IsInteractable)
                fingers.Tap(controls[0]);
        }
    }
}
