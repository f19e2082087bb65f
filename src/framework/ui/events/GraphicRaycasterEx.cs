using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Lets pointers hit the graphics of a canvas. A pressed button keeps its finger as long as that stays near the place of the press.
/// </summary>
public class GraphicRaycasterEx : GraphicRaycaster
{
    private const float KeepDistance = 4f;

    /// <summary>Leaves touches outside of the safe area alone, on all canvases that do not ignore it.</summary>
    public static bool enableSafeArea { get; set; }

    public bool ignoreSafeArea { get; set; }

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        if (!enableSafeArea || ignoreSafeArea || UIUtility.safeArea.Contains(pointer.Position))
            base.Raycast(pointer, hits);
        if (ButtonEx.downList.Count > 0)
            DownButtonCast(pointer, hits);
    }

    /// <summary>Puts the hits with which buttons were pressed in place of those of this moment, or adds them.</summary>
    private void DownButtonCast(PointerEvent pointer, List<PointerHit> hits)
    {
        foreach (var down in ButtonEx.downList)
        {
            var pressed = down.reycastResult;
            if (down.button == null || down.button.TargetGraphic is not { } graphic || pressed.Raycaster != this)
                continue;
            int index = hits.FindIndex(hit => hit.Raycaster == this && hit.Object == graphic.SceneObject);
            if (index >= 0)
                hits[index] = pressed;
            else if (Vector2.DistanceSquared(pointer.Position, pressed.Position) < KeepDistance * KeepDistance)
                hits.Add(pressed);
        }
    }
}
