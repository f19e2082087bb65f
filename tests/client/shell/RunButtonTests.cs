/*
 * Presses the shipped Slide and Fever buttons with two fingers and checks that neither gets in the
 * other's way. The constructor copies both from the run's template onto a bare screen and counts
 * the fever's clicks in a field. Tests then press, step frames and release through the host, and
 * read the slide from ButtonEx.isDown and the fever from the count.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>Two thumbs on the buttons of a run.</summary>
public sealed class RunButtonTests : IDisposable
{
    private readonly TestHost host = new() { ExpectsErrors = true };
    private readonly UISystemManager ui;
    private readonly ButtonEx slide;
    private readonly ButtonEx fever;
    private int fevers;

    public RunButtonTests()
    {
        var screens = new Screens();
        ui = new SceneObject("UI").Add<UISystemManager>();
        EngineObject.Instantiate(screens.GetTemplate("UITweenManager")!);
        var screen = ui.canvasContainer.Get("Screen", 1, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var template = screens.GetTemplate("RunGameMain")!;
        slide = Take("Slide");
        fever = Take("Fever");
        // The handler is static and is assigned, not added, so it counts for the latest test
        // instance; clicks on the slide add nothing.
        ButtonEx.onClickEventSent = button => fevers += button == fever ? 1 : 0;
        host.Step(3);

        // Copies the one named child, so the rest of the run's page never comes to life.
        ButtonEx Take(string name) =>
            EngineObject.Instantiate(template.Transform.Find(name)!.SceneObject, screen.transform).Get<ButtonEx>()!;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheFeverBeginsWhileSheSlides()
    {
        Press(slide, 1);
        host.Step(10);
        Assert.True(ButtonEx.isDown(slide));
        // Finger 1 still holds the slide, and the fever's press and release must not let it go.
        Press(fever, 2);
        host.Step(4);
        Release(fever, 2);
        host.Step(10);
        Assert.Equal((true, 1), (ButtonEx.isDown(slide), fevers));
    }

    /// <summary>However soon after it: the fever's button still moves back.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(12)]
    public void SheSlidesRightAfterTheFeverHasBegun(int frames)
    {
        Press(fever, 2);
        host.Step(3);
        Release(fever, 2);
        host.Step(frames);
        Press(slide, 1);
        host.Step(30);
        Assert.Equal((1, true), (fevers, ButtonEx.isDown(slide)));
    }

    [Fact]
    public void AShortTapIsEnoughToSlide()
    {
        Press(slide, 1);
        // The finger is down for a single frame, yet the slide must still count as down a frame
        // after the release and be up 30 frames later.
        host.Step();
        Release(slide, 1);
        host.Step();
        Assert.True(ButtonEx.isDown(slide));
        host.Step(30);
        Assert.False(ButtonEx.isDown(slide));
    }

    private void Press(ButtonEx button, int finger)
    {
        var place = Find(button);
        host.Press(place.X, place.Y, finger);
    }

    private void Release(ButtonEx button, int finger)
    {
        // Looked up anew, because a button may have moved since it was pressed.
        var place = Find(button);
        host.Release(place.X, place.Y, finger);
    }

    private Vector3 Find(ButtonEx button) =>
        ui.uiCamera.WorldToScreen(button.Transform.TransformPoint(new Vector3(button.RectTransform.Rect.Center, 0f)));
}
