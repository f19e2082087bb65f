/*
 * Checks that RectMask cuts by rectangle and Mask by the opaque part of its picture, alone and
 * nested. Each test builds pictures under masks on the shared canvas, takes a new picture with
 * Look after a change, and samples more of it with Read. Expected edges follow from adding up the
 * centred offsets of the parents.
 */
using System;
using System.Numerics;
using Engine.Tests.Rendering;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.UI;

public sealed class MaskTests : IDisposable
{
    private readonly Studio studio = new();
    private readonly Canvas canvas;

    public MaskTests()
    {
        canvas = studio.AddCanvas();
    }

    public void Dispose() => studio.Dispose();

    [Fact]
    public void RectanglesCutWhatLiesBelowThemAndEachOther()
    {
        // Clear pictures carry the masks, so the samples show the content alone, and the rectangle
        // cuts even though nothing in it is opaque.
        var outer = Studio.Add<Image>(canvas, 0, 0, 200, 200, Color.Clear).SceneObject.Add<RectMask>();
        var inner = Studio.Add<Image>(outer, 50, 50, 200, 200, Color.Clear).SceneObject.Add<RectMask>();
        var picture = Studio.Add<Image>(inner, 0, 0, 400, 400, Red);
        var free = Studio.Add<Image>(inner, 140, 0, 20, 20, Green);
        // Its centre lies at 50 + 140 = 190, outside both rectangles, so it shows just because it
        // opts out of masking.
        free.Maskable = false;

        // Both leave the square from -50 to 100.
        Assert.Equal(Red, studio.Look(-45, -45));
        Assert.Equal(Red, studio.Read(95, 95));
        Assert.Equal(Black, studio.Read(-55, 0));
        Assert.Equal(Black, studio.Read(0, 105));
        Assert.Equal(Green, studio.Read(190, 50));
        Assert.True(picture.IsHit(Screen.Size * 0.5f, studio.Camera));
        // The point (-60, -60) is within the picture but outside the cut, and what is cut away
        // can't be hit either.
        Assert.False(picture.IsHit(Screen.Size * 0.5f - new Vector2(60f), studio.Camera));

        // The picture now spans 250 to 650 in height, wholly beyond the cut, so its renderer is
        // culled instead of being drawn for nothing.
        picture.RectTransform.AnchoredPosition = new Vector2(0, 400);
        Assert.Equal(Black, studio.Look(0, 90));
        Assert.True(picture.Renderer.IsCulled);

        picture.RectTransform.AnchoredPosition = Vector2.Zero;
        // With the inner rectangle alone, the cut runs from -50 to 150: 145 comes into view and
        // -55 stays hidden.
        outer.Enabled = false;
        Assert.Equal(Red, studio.Look(145, 145));
        Assert.Equal(Black, studio.Read(-55, 0));
    }

    [Fact]
    public void ShapesCutToTheOpaquePartOfTheirPicture()
    {
        // The left half is clear.
        var half = new Texture(2, 1) { Filter = TextureFilter.Point };
        half.SetPixels([0, 0, 0, 0, 255, 255, 255, 255]);
        var shape = Studio.Add<RawImage>(canvas, 0, 0, 200, 200);
        shape.Texture = half;
        var mask = shape.SceneObject.Add<Mask>();
        Studio.Add<Image>(mask, 0, 0, 400, 400, Red);
        // Drawn after the masked content and outside the shape, this one shows that the mask ends
        // with its own children.
        var after = Studio.Add<Image>(canvas, -150, 0, 20, 20, Green);

        Assert.Equal(Red, studio.Look(50, 0));
        Assert.Equal(Black, studio.Read(-50, 0));
        Assert.Equal(Black, studio.Read(150, 0));
        Assert.Equal(Green, studio.Read(-150, 0));

        // The shape is no longer drawn itself but must go on cutting.
        mask.ShowGraphic = false;
        Assert.Equal(Red, studio.Look(50, 0));

        mask.Enabled = false;
        Assert.Equal(Red, studio.Look(150, 0));
        Assert.NotNull(after);
    }

    /// <summary>
    /// The inner shapes span -130 to -30 and 30 to 130, and the outer one ends at 100 on either
    /// side. So 90 is covered by both, 0 lies in the gap between the inner ones, and 120 is inside
    /// an inner shape but outside the outer.
    /// </summary>
    [Fact]
    public void ShapesWithinShapesLeaveWhatBothCover()
    {
        var outer = Studio.Add<Image>(canvas, 0, 0, 200, 200).SceneObject.Add<Mask>();
        outer.ShowGraphic = false;
        for (int side = -1; side <= 1; side += 2)
        {
            var inner = Studio.Add<Image>(outer, side * 80, 0, 100, 100).SceneObject.Add<Mask>();
            inner.ShowGraphic = false;
            Studio.Add<Image>(inner, 0, 0, 400, 400, side < 0 ? Red : Green);
        }

        // This bar follows the inner masks and lies above them, so it tests that closing them
        // brings back the outer cut: visible at 0, gone at 120.
        Studio.Add<Image>(outer, 0, 90, 400, 10, Red);
        Assert.Equal(Red, studio.Look(-90, 0));
        Assert.Equal(Green, studio.Read(90, 0));
        Assert.Equal(Black, studio.Read(0, 0));
        Assert.Equal(Black, studio.Read(120, 0));
        Assert.Equal(Red, studio.Read(0, 90));
        Assert.Equal(Black, studio.Read(120, 90));
    }
}
