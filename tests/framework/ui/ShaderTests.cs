/*
 * Draws small UI scenes and checks single pixels, so that shaders, alpha textures, the soft mask
 * and the blur are judged by what reaches the picture. Each test adds its components, calls the
 * inherited Look for a picture and reads colours from it with At, at places measured from the
 * centre with y upwards. A picture shows one moment, so after a change to the scene the tests call
 * Look again.
 */
using System.Numerics;
using Engine;
using Xunit;
using static Quarn.UIMaterials;

namespace Quarn.Tests.UI;

public sealed class ShaderTests : PictureTests
{
    /// <summary>
    /// The highest byte is alpha and the lowest is red.
    /// </summary>
    private const uint Red = 0xff0000ff;
    /// <summary>
    /// Red is already multiplied by alpha. Over the background's blue of 0x99 a blending shader
    /// keeps red 0x80 and leaves 0x99 * 127 / 255 = 0x4c of the blue, hence 80004c.
    /// </summary>
    private const uint Half = 0x80000080;
    private const uint White = 0xffffffff;

    /// <summary>Left: an opaque red pixel. Right: one that is half transparent. The alpha texture leaves only the upper half.</summary>
    [Theory]
    [InlineData(Type.Basic, "ff0000 80004c ff0000 80004c")]
    [InlineData(Type.Font, "ff0000 80004c ff0000 80004c")]
    [InlineData(Type.Monitor, "ff0000 80004c ff0000 80004c")]
    [InlineData(Type.SplitAlphaOneTexU, "ff0000 80004c ff0000 80004c")]
    [InlineData(Type.SplitAlphaOneTexV, "ff0000 80004c ff0000 80004c")]
    [InlineData(Type.SplitAlpha, "ff0000 80004c 000099 000099")]
    [InlineData(Type.Default, "ff0000 80004c 000099 000099")]
    [InlineData(Type.Opaque, "ff0000 800000 ff0000 800000")]
    [InlineData(Type.Additive, "ff0099 800099 ff0099 800099")]
    [InlineData(Type.SolidColor, "ffffff ffffff ffffff ffffff")]
    public void EachShaderDrawsWhatItsNameSays(Type type, string expected)
    {
        manager.uiCamera.Background = new Color(0f, 0f, 0.6f);
        var image = Add<SplitAlphaRawImage>(0f, 0f, 200f, 200f);
        image.shaderType = type;
        image.Texture = Pixels(2, 1, Red, Half);
        // Rows count from the bottom: the 0 clears the lower half and White keeps the upper one.
        image.alphaTexture = Pixels(1, 2, 0, White);
        var picture = Look();
        string seen = "";
        // Upper left, upper right, lower left, lower right, the order of the expected colours.
        // Each place is the middle of a quarter, far from the borders between texture pixels.
        foreach (var place in new Vector2[] { new(-50f, 50f), new(50f, 50f), new(-50f, -50f), new(50f, -50f) })
        {
            var color = At(picture, place.X, place.Y);
            seen += $"{color.R:x2}{color.G:x2}{color.B:x2} ";
        }

        Assert.Equal(expected, seen.Trim());
    }

    /// <summary>
    /// The first texture keeps the upper half and the second the right half, so only the upper
    /// right quarter passes both.
    /// </summary>
    [Fact]
    public void ASecondAlphaTextureCutsFurther()
    {
        var image = Add<SplitAlphaImageTwoAlpha>(0f, 0f, 200f, 200f);
        image.alphaTexture = Pixels(1, 2, 0, White);
        image.alphaTexture2 = Pixels(2, 1, 0, White);
        var picture = Look();
        Assert.Equal((255, 0, 0), (At(picture, 50f, 50f).R, At(picture, -50f, 50f).R, At(picture, 50f, -50f).R));
    }

    [Fact]
    public void ASoftMaskFadesItsEdgesAndFollowsThem()
    {
        // The mask reaches from -200 to 200. A left fade of 100 ends at -100, so x = -150 shows
        // about half the red, while a top of 0 cuts sharply at y = 200.
        var mask = Add<RectMask2DSoft>(0f, 0f, 400f, 400f);
        mask.left = 100f;
        mask.top = 0f;
        var soft = Add<ImageEx>(0f, 0f, 600f, 600f, mask.Transform);
        soft.clipping = true;
        var picture = Look();
        Assert.Equal((0, 255, 0), (At(picture, -205f, 0f).R, At(picture, 0f, 198f).R, At(picture, 0f, 202f).R));
        Assert.InRange(At(picture, -150f, 0f).R, 120, 135);

        // The mask now begins at -100 and fades up to 100, which puts the half at x = 0.
        mask.RectTransform.AnchoredPosition = new Vector2(100f, 0f);
        mask.left = 200f;
        picture = Look();
        Assert.InRange(At(picture, 0f, 0f).R, 120, 135);

        // Without clipping the image ignores the fade: x = -95 is only 5 into the 200 wide fade,
        // yet fully red.
        var hard = Add<ImageEx>(0f, 0f, 600f, 600f, mask.Transform);
        Assert.Equal(255, At(Look(), -95f, 0f).R);
        // Outside the mask the image spans -300 to 300 again, so nothing of the old fade may stick
        // to it.
        soft.Transform.SetParent(Canvas.transform, false);
        hard.Enabled = false;
        Assert.Equal(255, At(Look(), -250f, 0f).R);
    }

    [Fact]
    public void WhatLiesBehindABlurringScreenLosesItsEdges()
    {
        manager.CreateEffectScreen(852, 480, null, 8);
        manager.effectScreenCamera!.Clear = CameraClear.Color;
        // The effect needs the camera and texture that CreateEffectScreen has just made.
        manager.Effect = new Bokeh(manager.effectScreenCamera, manager.effectScreenRenderTexture, Create(Type.Bokeh, false));
        // The right edge lies at x = 0, where the blur is measured; 100 to either side the colour
        // must stay as it was.
        Add<ImageEx>(-200f, 0f, 400f, 400f);
        Assert.Equal((255, 0), (At(Look(), -8f, 0f).R, At(Look(), 8f, 0f).R));

        var dialog = Open("dialog", 6, UIOnScreen.BlockerType.Effect);
        host.Step(10);
        var picture = Look();
        Assert.InRange(At(picture, 0f, 0f).R, 90, 165);
        Assert.InRange(At(picture, -8f, 0f).R, 140, 250);
        Assert.Equal((255, 0), (At(picture, -100f, 0f).R, At(picture, 100f, 0f).R));

        dialog.CloseUI();
        host.Step(10);
        picture = Look();
        Assert.Equal((255, 0), (At(picture, -8f, 0f).R, At(picture, 8f, 0f).R));
    }
}
