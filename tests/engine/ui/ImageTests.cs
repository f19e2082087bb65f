/*
 * Checks how an Image lays out a sprite with a border and a clear margin, and which size it asks
 * for. The constructor puts one 200 by 100 image at the centre of a canvas; the tests then change
 * its type or rectangle and sample pixels. Green stands for the sprite's inside, red for its
 * border and black for places left undrawn.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine.Tests.Rendering;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.UI;

public sealed class ImageTests : IDisposable
{
    /// <summary>A frame of one red pixel around a green one, with a clear margin of one pixel that the sprite leaves out.</summary>
    private readonly Sprite framed;
    private readonly Studio studio = new();
    private readonly Image image;

    public ImageTests()
    {
        var texture = new Texture(3, 3) { Filter = TextureFilter.Point };
        texture.SetPixels(Enumerable.Range(0, 9).SelectMany(i => i == 4 ? new byte[] { 0, 255, 0, 255 } : [255, 0, 0, 255]).ToArray());
        // Padding brings the 3 by 3 texture to 5 by 5 sprite pixels, and the border of 2 takes in
        // one clear and one red pixel. At 10 pixels per unit against the canvas's 100, a sprite
        // pixel measures 10 units.
        framed = new Sprite(texture, new Rect(0, 0, 3, 3), border: new Vector4(2f), padding: new Vector4(1f), pixelsPerUnit: 10f);
        var canvas = studio.AddCanvas();
        canvas.ReferencePixelsPerUnit = 100f;
        image = Studio.Add<Image>(canvas, 0, 0, 200, 100);
        image.Sprite = framed;
    }

    public void Dispose() => studio.Dispose();

    /// <summary>
    /// Simple stretches five pixels over 200 units, 40 each, so red runs from -60 to -20. Sliced
    /// keeps its border fixed, so green reaches from -80 to 80. Filled draws the left half alone,
    /// so 30 is empty where Simple would show red.
    /// </summary>
    [Theory]
    [InlineData(ImageType.Simple, 0, 0, true, -40, 0, false)]
    [InlineData(ImageType.Sliced, 0, 0, true, -75, 0, true)]
    [InlineData(ImageType.Sliced, 78, 0, true, 82, 0, false)]
    [InlineData(ImageType.Tiled, 0, 0, true, 85, 45, null)]
    [InlineData(ImageType.Filled, -20, 0, true, 30, 0, null)]
    public void EachKindLaysThePictureOverItsRectangle(
        ImageType type, float x, float y, bool? isInner, float otherX, float otherY, bool? otherIsInner)
    {
        // One sprite pixel is ten units: the border takes 20 on each side, of which 10 are clear.
        image.Type = type;
        // Set for every type, though it acts on Filled alone: the sliced cases still find colour
        // at 78 and 82.
        image.FillAmount = 0.5f;
        Color32 Expected(bool? inner) => inner is { } known ? known ? Green : Red : Black;
        Assert.Equal(Expected(isInner), studio.Look(x, y));
        Assert.Equal(Expected(otherIsInner), studio.Read(otherX, otherY));
        Assert.Equal(Black, studio.Read(-95, 0));
    }

    [Fact]
    public void ItsSizeComesFromTheSprite()
    {
        // Simple asks for the whole sprite, 5 * 10 = 50; Sliced needs room just for its borders,
        // (2 + 2) * 10 = 40. The native size stays 50 even when sliced.
        Assert.Equal(new Vector2(50f), new Vector2(image.PreferredWidth, image.PreferredHeight));
        image.Type = ImageType.Sliced;
        Assert.Equal(new Vector2(40f), new Vector2(image.PreferredWidth, image.PreferredHeight));

        image.SetNativeSize();
        Assert.Equal(new Vector2(50f), image.RectTransform.Size);

        image.Type = ImageType.Simple;
        image.PreserveAspect = true;
        image.RectTransform.SizeDelta = new Vector2(500f, 50f);
        // A square sprite in a 500 by 50 rectangle shrinks to 50 by 50, so it ends at 25 and
        // leaves 40 empty.
        Assert.Equal(Black, studio.Look(40, 0));
        Assert.Equal(Green, studio.Read(0, 0));

        // The pivot decides where the shrunken picture sits in the spare room: now at the lower
        // left, with its centre at (25, 25).
        image.RectTransform.Pivot = Vector2.Zero;
        Assert.Equal(Green, studio.Look(25, 25));
    }
}
