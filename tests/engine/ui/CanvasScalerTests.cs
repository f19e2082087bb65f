/*
 * Checks how a scaler fits a reference resolution to a render target of another shape, by running
 * one frame and reading back the canvas's scale factor and size.
 */
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.UI;

public sealed class CanvasScalerTests
{
    /// <summary>
    /// The 600 by 600 target is 1.5 times as wide and 2 times as high as the 400 by 300 reference.
    /// Expand takes the smaller ratio, Shrink the larger, and a match of 0.5 gives their geometric
    /// mean, the square root of 3.
    /// </summary>
    [Theory]
    [InlineData(CanvasMatchMode.Expand, 0f, 1.5f)]
    [InlineData(CanvasMatchMode.Shrink, 0f, 2f)]
    [InlineData(CanvasMatchMode.MatchWidthOrHeight, 0f, 1.5f)]
    [InlineData(CanvasMatchMode.MatchWidthOrHeight, 1f, 2f)]
    [InlineData(CanvasMatchMode.MatchWidthOrHeight, 0.5f, 1.7320508f)]
    public void TheReferenceResolutionFitsThePicture(CanvasMatchMode mode, float match, float factor)
    {
        using var host = new TestHost();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.TargetTexture = new RenderTexture(600, 600);
        var canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        canvas.Camera = camera;
        var scaler = canvas.SceneObject.Add<CanvasScaler>();
        scaler.ScaleMode = CanvasScaleMode.ScaleWithScreenSize;
        scaler.ReferenceResolution = new Vector2(400f, 300f);
        scaler.MatchMode = mode;
        scaler.MatchWidthOrHeight = match;
        host.Step();

        Assert.Equal(factor, canvas.ScaleFactor, 4);
        Assert.Equal(600f / factor, canvas.RectTransform.Size.X, 2);
        Assert.Equal(600f / factor, canvas.RectTransform.Size.Y, 2);
    }
}
