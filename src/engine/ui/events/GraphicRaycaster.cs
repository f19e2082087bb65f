/*
 * Tests the pointer against the graphics of its canvas and adds a hit for each one that takes
 * pointers, is not culled and contains the position. Which hit lies in front is settled later,
 * when EventSystem sorts the list by the depth and order noted here.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Lets pointers hit the graphics of the canvas beside it.</summary>
public class GraphicRaycaster : Raycaster
{
    private Canvas? canvas;

    /// <summary>
    /// Looked up on first use and then kept; as long as none is found, each access looks again.
    /// </summary>
    public Canvas? Canvas => canvas != null ? canvas : canvas = Get<Canvas>();

    public override Camera? Camera => Canvas is { } canvas ? canvas.Root.Camera : null;

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        if (Canvas is not { IsActiveAndEnabled: true } target)
            return;
        var camera = Camera;
        int order = target.SortingOrder;
        var graphics = target.Graphics;
        for (int i = graphics.Count - 1; i >= 0; i--)
        {
            var graphic = graphics[i];
            if (graphic.TakesPointers && graphic.Depth >= 0 && !graphic.Renderer.IsCulled && graphic.IsHit(pointer.Position, camera))
                hits.Add(new PointerHit(graphic.SceneObject, this, graphic.Depth, order, pointer.Position));
        }
    }
}
