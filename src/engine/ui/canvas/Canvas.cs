using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Draws the graphics below it as one thing, in the order of the tree, on a plane before its camera that fills the picture.
/// A canvas below another one takes that one's camera and order, unless it overrides its sorting.
/// </summary>
[UsesRect(IsOutermost = true)]
public sealed partial class Canvas : Component
{
    private static readonly List<Canvas> active = new();

    private Canvas? outer;
    private bool knowsOuter;
    private Camera? camera;
    private float planeDistance = 100f;
    private float scaleFactor = 1f;
    private int sortingOrder;
    private bool overrideSorting;

    /// <summary>The outermost canvas's camera. Without one the canvas is not drawn.</summary>
    [Authored]
    public Camera? Camera
    {
        get => Outer is { } above ? above.Camera : camera;
        set
        {
            if (ReferenceEquals(camera, value))
                return;
            camera = value;
            Place();
        }
    }

    /// <summary>How far before the camera it lies.</summary>
    [Authored]
    public float PlaneDistance
    {
        get => planeDistance;
        set
        {
            planeDistance = value;
            Place();
        }
    }

    /// <summary>Higher ones are drawn later. From 0 to 31999.</summary>
    [Authored]
    public int SortingOrder
    {
        get => Outer is { } above && !overrideSorting ? above.SortingOrder : sortingOrder;
        set => sortingOrder = value;
    }

    /// <summary>On an inner canvas: it has an order of its own.</summary>
    [Authored]
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            if (overrideSorting == value)
                return;
            overrideSorting = value;
            MarkOrderStale(Transform);
        }
    }

    /// <summary>Logical pixels of the picture for each unit on the canvas.</summary>
    public float ScaleFactor
    {
        get => Outer is { } above ? above.ScaleFactor : scaleFactor;
        set
        {
            if (scaleFactor == value || !(value > 0f))
                return;
            scaleFactor = value;
            Place();
        }
    }

    /// <summary>Sprite pixels for each unit on the canvas, as long as the sprite has the same number.</summary>
    public float ReferencePixelsPerUnit { get; set; } = 100f;

    /// <summary>Real pixels for each unit on the canvas. Only the screen has more of them than logical ones.</summary>
    public float PixelScale => Camera is { DrawsToScreen: false } ? ScaleFactor : ScaleFactor * Screen.PixelScale;

    public bool IsRoot => Outer is not { };

    /// <summary>The outermost canvas above, or this one.</summary>
    public Canvas Root => Outer is { } above ? above.Root : this;

    /// <summary>What this canvas itself draws, back to front.</summary>
    public IReadOnlyList<Graphic> Graphics
    {
        get
        {
            Root.GatherIfStale();
            return graphics;
        }
    }

    internal static List<Canvas> Active => active;

    private Canvas? Outer
    {
        get
        {
            if (!knowsOuter)
            {
                outer = FindAbove(Transform.Parent);
                knowsOuter = true;
            }

            return outer;
        }
    }

    /// <summary>Does at once what else is done before the next picture: layout, clipping and dirty graphics.</summary>
    public static void UpdateAll() => CanvasUpdate.Run();

    /// <summary>Something below the outermost canvas above this place was added, taken away or moved in the tree.</summary>
    internal static void MarkOrderStale(Transform at)
    {
        Canvas? found = null;
        for (var above = at; above is { }; above = above.Parent!)
        {
            if (above.canvas is { IsGone: false } canvas)
                found = canvas;
        }

        if (found is { })
            found.orderIsStale = true;
    }

    internal static Canvas? FindAbove(Transform? at)
    {
        for (; at is { }; at = at.Parent)
        {
            if (at.canvas is { IsGone: false } found)
                return found;
        }

        return null;
    }

    /// <summary>Lays an outermost canvas before its camera, as large as the picture.</summary>
    internal void Place()
    {
        if (!IsActiveAndEnabled || !IsRoot || camera == null || Transform is not RectTransform rect)
            return;
        var size = camera.PictureSize;
        float scale = camera.HalfExtents(planeDistance).Y * 2f / size.Y * scaleFactor;
        var view = camera.Transform;
        rect.AnchorMin = rect.AnchorMax = Vector2.Zero;
        rect.Pivot = new Vector2(0.5f);
        rect.SizeDelta = size / scaleFactor;
        var outerScale = rect.Parent is { } above ? above.WorldScale : Vector3.One;
        if (outerScale.X * outerScale.Y * outerScale.Z == 0f)
            return;
        Set(rect, view.Position + view.Forward * planeDistance, view.Rotation, new Vector3(scale) / outerScale);
        if (pixelScale != PixelScale)
            TellPixelScale();
    }

    internal override void OnSwitched(bool nowOn)
    {
        if (nowOn)
            active.Add(this);
        else
            active.Remove(this);
        orderIsStale = true;
        MarkOrderStale(Transform);
        Drawing.MarkStale();
        if (nowOn)
            Place();
        else
            GatherIfStale();
    }

    protected internal override void OnCreated()
    {
        if (Transform is not RectTransform _)
            throw new InvalidOperationException("A canvas needs an object that has a rectangle.");
        Transform.canvas = this;
        SceneObject.CallHookDeep(Hook.CanvasChanged);
    }

    protected internal override void OnDestroyed()
    {
        if (ReferenceEquals(Transform.canvas, this))
            Transform.canvas = null;
        SceneObject.CallHookDeep(Hook.CanvasChanged);
    }

    protected internal override void OnParentChanged() => OnCanvasChanged();

    protected internal override void OnCanvasChanged()
    {
        knowsOuter = false;
        orderIsStale = true;
    }

    protected override void OnReleased() => geometry.Free();

    private static void Set(RectTransform rect, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Writing even the same place would have the whole canvas drawn anew.
        if (Vector3.DistanceSquared(rect.Position, position) > 1e-10f)
            rect.Position = position;
        if ((rect.Rotation - rotation).LengthSquared() > 1e-12f)
            rect.Rotation = rotation;
        if (rect.LocalScale != scale)
            rect.LocalScale = scale;
    }
}
