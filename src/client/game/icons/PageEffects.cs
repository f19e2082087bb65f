using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Effects at a part of a page, which move and close with it.</summary>
internal static class PageEffects
{
    /// <param name="part">Where.</param>
    /// <param name="name">The effect.</param>
    /// <param name="isBeforeAll">On top of the whole screen, like that of a part without a page.</param>
    internal static EffectCtrl? Play(Component part, string name, bool isBeforeAll = false)
    {
        var page = part.SceneObject.GetInParents<Page>(true);
        var canvas = !isBeforeAll && page != null && page.hierarchyData is { } place ? place.canvasItem : default;
        return canvas.isValid
            ? EffectManagerEx.instance.PlayOneShot2D(
                part.Transform.Position, name, canvas, part.Transform as RectTransform, page!.Transform.Parent!.SceneObject.Layer)
            : EffectManagerEx.instance.PlayOneShot2D(part.Transform.Position, name, UIManager.instance.frontEffectCanvas);
    }
}
