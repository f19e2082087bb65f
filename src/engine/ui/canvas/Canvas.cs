using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Draws the graphics below it as one thing, in the order of the tree, on a plane before its camera that fills the picture.
/// A canvas below another one takes that one's camera and order, unless it overrides its sorting.
/// </summary>
public sealed partial class Canvas : Component
{
    private readonly List<Graphic> graphics = new();
    private float scaleFactor = 1f;

    /// <summary>The outermost canvas's camera. Without one the canvas is not drawn.</summary>
    [Authored]
    public Camera? Camera { get; set; }

    /// <summary>How far before the camera it lies.</summary>
    [Authored]
    public float PlaneDistance { get; set; } = 100f;

    /// <summary>Higher ones are drawn later. From 0 to 31999.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    /// <summary>On an inner canvas: it has an order of its own.</summary>
    [Authored]
    public bool OverrideSorting { get; set; }

    /// <summary>Puts the edges of plain rectangles on whole pixels.</summary>
    [Authored]
    public bool PixelPerfect { get; set; }

    /// <summary>Logical pixels of the picture for each unit on the canvas.</summary>
    public float ScaleFactor
    {
        get => scaleFactor;
        set => scaleFactor = value;
    }

    /// <summary>Sprite pixels for each unit on the canvas, as long as the sprite has the same number.</summary>
    public float ReferencePixelsPerUnit { get; set; } = 100f;

    /// <summary>Real pixels for each unit on the canvas.</summary>
    public float PixelScale => ScaleFactor * Screen.PixelScale;

    public bool IsRoot => Root == this;

    /// <summary>The outermost canvas above, or this one.</summary>
    public Canvas Root
    {
        get
        {
            var found = this;
            for (var at = Transform.Parent; at != null; at = at.Parent)
            {
                if (at.SceneObject.Get<Canvas>() is { } canvas)
                    found = canvas;
            }

            return found;
        }
    }

    /// <summary>What this canvas itself draws, back to front.</summary>
    public IReadOnlyList<Graphic> Graphics => graphics;

    /// <summary>Does at once what else is done before the next picture: layout, clipping and dirty graphics.</summary>
    public static void UpdateAll() => CanvasUpdate.Run();
}
