/*
 * Draws small canvases and compares single pixels to check drawing order, blending, batching,
 * layers and which canvas a graphic belongs to. xUnit makes a new instance for each test case, so
 * the Studio is fresh every time and is disposed with the instance. The tests call Look after a
 * change to take a new picture, then Read to sample further points of that same picture.
 * Coordinates count from the centre of the picture.
 */
using System;
using System.Numerics;
using Engine.Tests.Rendering;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.UI;

public sealed class CanvasTests : IDisposable
{
    private readonly Studio studio = new();

    public void Dispose() => studio.Dispose();

    [Fact]
    public void LaterGraphicsLieOnTopAndMoveWithTheTree()
    {
        var canvas = studio.AddCanvas();
        var lower = Studio.Add<Image>(canvas, 0, 0, 100, 100, Red);
        var upper = Studio.Add<Image>(canvas, 0, 0, 100, 100, Green);
        Assert.Equal(Green, studio.Look(0, 0));

        upper.Transform.SetAsFirstSibling();
        Assert.Equal(Red, studio.Look(0, 0));

        lower.SceneObject.SetActive(false);
        Assert.Equal(Green, studio.Look(0, 0));

        // Moving the picture leaves the old place black, so this also shows that nothing of the
        // last frame remains there.
        upper.RectTransform.AnchoredPosition = new Vector2(200, 0);
        Assert.Equal(Black, studio.Look(0, 0));
        Assert.Equal(Green, studio.Read(200, 0));

        var other = Studio.Add<Image>(canvas, 0, 200, 10, 10);
        // Without keeping its world position, the picture holds its offset of (200, 0) under the
        // new parent at (0, 200), and so lands at (200, 200).
        upper.Transform.SetParent(other.Transform, false);
        Assert.Equal(Black, studio.Look(200, 0));
        Assert.Equal(Green, studio.Read(200, 200));

        EngineObject.Destroy(other.SceneObject);
        Assert.Equal(Black, studio.Look(200, 200));
    }

    [Fact]
    public void HalfTransparentColorsMixAndGroupsMultiply()
    {
        var canvas = studio.AddCanvas();
        var outer = new SceneObject("Outer", canvas.Transform, rect: true).Add<CanvasGroup>();
        var inner = new SceneObject("Inner", outer.Transform, rect: true).Add<CanvasGroup>();
        Studio.Add<Image>(inner, 0, 0, 100, 100, new Color(1f, 1f, 1f, 0.8f));

        outer.Alpha = 0.5f;
        inner.Alpha = 0.5f;
        // The alphas multiply down the tree: 0.8 * 0.5 * 0.5 = 0.2, and 0.2 * 255 = 51 over black.
        // The range leaves room for rounding.
        Assert.InRange(studio.Look(0, 0).R, 50, 52);

        // The outer group drops out of the product: 0.8 * 0.5 = 0.4, or 102.
        inner.IgnoreParents = true;
        Assert.InRange(studio.Look(0, 0).R, 101, 103);

        // A disabled group loses its IgnoreParents along with its alpha. The outer 0.5 counts
        // again, which gives 102 once more; were the flag still in force, the result would be 204.
        inner.Enabled = false;
        Assert.InRange(studio.Look(0, 0).R, 101, 103);
    }

    /// <summary>
    /// Tree order alternates between the two textures, so drawing strictly in that order would take
    /// 48 draws. Cells stand 50 apart and are 40 wide, so they don't overlap, and the 24 outer
    /// pictures can go out in one draw and the 24 inner ones in a second.
    /// </summary>
    [Fact]
    public void GraphicsOfOneLookGoOutTogetherUnlessSomethingLiesBetween()
    {
        var canvas = studio.AddCanvas();
        var first = new Texture(1, 1) { Name = "First" };
        var second = new Texture(1, 1) { Name = "Second" };
        first.SetPixels([255, 0, 0, 255]);
        second.SetPixels([0, 0, 255, 255]);
        RawImage? last = null;
        for (int i = 0; i < 24; i++)
        {
            var cell = Studio.Add<RawImage>(canvas, i % 6 * 50 - 150, i / 6 * 50 - 100, 40, 40);
            cell.Texture = first;
            last = Studio.Add<RawImage>(cell, 0, 0, 20, 20);
            last.Texture = second;
        }

        Assert.Equal(Blue, studio.Look(-150, -100));
        Assert.Equal(2, Painter.DrawCount);

        // The last picture now lies below the next cell, which must not end up under it.
        var cover = Studio.Add<RawImage>(canvas, 100, 50, 40, 40);
        cover.Texture = first;
        Assert.Equal(Red, studio.Look(100, 50));
        Assert.Equal(3, Painter.DrawCount);

        // Clear of the other pictures, the cover can join the first draw again, although it still
        // comes last in the tree.
        cover.RectTransform.AnchoredPosition = new Vector2(300, 300);
        Assert.Equal(Blue, studio.Look(100, 50));
        Assert.Equal(2, Painter.DrawCount);

        cover.RectTransform.AnchoredPosition = new Vector2(-150, -100);
        Assert.Equal(Red, studio.Look(-150, -100));
    }

    [Fact]
    public void AStillCanvasAllocatesNothing()
    {
        var canvas = studio.AddCanvas();
        var mask = Studio.Add<Image>(canvas, 0, 0, 300, 300).SceneObject.Add<RectMask>();
        for (int i = 0; i < 50; i++)
            Studio.Add<Image>(mask, i, i, 30, 30);
        // The first frames may allocate while things are being built, so they run before the count
        // is taken.
        studio.Host.Step(3);

        // The counter covers this thread alone, so work on other threads can't disturb the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        studio.Host.Step(10);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void AnInnerCanvasKeepsItsPlaceUnlessItHasAnOrderOfItsOwn()
    {
        var canvas = studio.AddCanvas(4);
        var inner = new SceneObject("Inner", canvas.Transform, rect: true).Add<Canvas>();
        Studio.Add<Image>(inner, 0, 0, 100, 100, Red);
        var after = Studio.Add<Image>(canvas, 0, 0, 100, 100, Green);
        // The inner canvas is drawn at its place among its siblings, so the later green picture
        // covers it, and it reports the outer canvas's order of 4.
        Assert.Equal(Green, studio.Look(0, 0));
        Assert.Equal(4, inner.SortingOrder);

        inner.OverrideSorting = true;
        inner.SortingOrder = 5;
        Assert.Equal(Red, studio.Look(0, 0));

        inner.Enabled = false;
        Assert.Equal(Green, studio.Look(0, 0));

        inner.Enabled = true;
        // Switching off the outer canvas hides the inner one too, even while that one is enabled
        // and sorts by its own order.
        canvas.Enabled = false;
        Assert.Equal(Black, studio.Look(0, 0));

        canvas.Enabled = true;
        after.Color = Blue;
        // Without the override the inner canvas falls back below its later sibling, though its
        // order was set to 5. The new blue tells this picture from the earlier green one.
        inner.OverrideSorting = false;
        Assert.Equal(Blue, studio.Look(0, 0));
    }

    [Fact]
    public void GraphicsFollowWhenACanvasComesBetweenOrGoes()
    {
        var outer = studio.AddCanvas();
        var middle = new SceneObject("Middle", outer.Transform, rect: true);
        var image = Studio.Add<Image>(middle.Transform, 0, 0, 100, 100, Red);
        Assert.Equal(Red, studio.Look(0, 0));

        // The canvas is added above a picture that is already registered with the outer one, so
        // the picture has to change its owner without being touched itself.
        var inner = middle.Add<Canvas>();
        Assert.Same(inner, image.Canvas);
        Assert.Equal(Red, studio.Look(0, 0));
        Assert.Equal([image], inner.Graphics);

        EngineObject.Destroy(inner);
        Assert.Equal(Red, studio.Look(0, 0));
        Assert.Equal([image], outer.Graphics);

        // With no canvas left above it, the picture leaves the outer list and its depth goes to
        // -1, the value for a graphic that isn't drawn.
        middle.Transform.SetParent(null);
        Assert.Equal(Black, studio.Look(0, 0));
        Assert.Empty(outer.Graphics);
        Assert.Equal(-1, image.Depth);
    }

    [Fact]
    public void WhatChangesOnASwitchedOffCanvasIsSeenWhenItIsSwitchedOn()
    {
        var canvas = studio.AddCanvas();
        var image = Studio.Add<Image>(canvas, 0, 0, 100, 100, Red);
        Assert.Equal(Red, studio.Look(0, 0));

        canvas.Enabled = false;
        // The colour changes while nothing is drawn; the canvas must not come back with the red it
        // last showed.
        image.Color = Green;
        Assert.Equal(Black, studio.Look(0, 0));
        Assert.Equal(-1, image.Depth);

        canvas.Enabled = true;
        Assert.Equal(Green, studio.Look(0, 0));
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(10f)]
    public void ACanvasMayLieOnTheCamerasNearOrFarPlane(float distance)
    {
        // Uneven position and angles give the canvas corners coordinates that don't come out
        // exactly in floating point, so a plane right at a depth limit could lose part of its area
        // to rounding. The two far samples lie near opposite corners.
        studio.Camera.Transform.Position = new Vector3(0.1f, -10.3f, -10.7f);
        studio.Camera.Transform.EulerAngles = new Vector3(7f, 11f, 0f);
        var canvas = studio.AddCanvas();
        canvas.PlaneDistance = distance;
        Studio.Add<Image>(canvas, 0, 0, 1704, 960, Red);
        Assert.Equal(Red, studio.Look(0, 0));
        Assert.Equal(Red, studio.Read(800, 450));
        Assert.Equal(Red, studio.Read(-800, -450));
    }

    [Fact]
    public void OnlyTheCanvasLayerDecidesWhichCameraDraws()
    {
        var canvas = studio.AddCanvas();
        studio.Camera.LayerMask = 1 << 5;
        var image = Studio.Add<Image>(canvas, 0, 0, 100, 100, Red);
        Assert.Equal(Black, studio.Look(0, 0));

        canvas.SceneObject.Layer = 5;
        // The picture's own layer is outside the camera's mask, yet it is still drawn, because the
        // canvas's layer is the one that counts.
        image.SceneObject.Layer = 1;
        Assert.Equal(Red, studio.Look(0, 0));

        var second = Studio.AddCamera("Second", 1);
        second.Clear = CameraClear.Depth;
        second.LayerMask = 1 << 6;
        // The canvas, still on layer 5, now belongs to a camera that draws layer 6 alone. The
        // first camera's mask would match, but it no longer draws this canvas.
        canvas.Camera = second;
        Assert.Equal(Black, studio.Look(0, 0));
        canvas.SceneObject.Layer = 6;
        Assert.Equal(Red, studio.Look(0, 0));
    }
}
