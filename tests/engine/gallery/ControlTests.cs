/*
 * Plays through the Gallery with simulated fingers, wheel and keys, and compares what the controls
 * report in Events, or where they stand, with what a player expects. xUnit makes a new instance
 * for each test, so each one starts with its own host and gallery. Click, Press, Move and Release
 * pass a place, mostly one from Gallery.Find, to the TestHost and then step a frame so that the
 * controls can answer.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

/// <summary>Uses the gallery's controls as a player would.</summary>
public sealed class ControlTests : IDisposable
{
    /// <summary>
    /// Stands before the gallery because initialisers run in the order of the text, and building
    /// the gallery already creates scene objects.
    /// </summary>
    private readonly TestHost host = new();
    private readonly Gallery gallery = new();

    public ControlTests()
    {
        // Gives the layout two frames to settle. After that, reports made while the gallery set
        // its first values are dropped, so a test sees only its own.
        host.Step(2);
        gallery.Events.Clear();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void ButtonsClickUnlessTheyAreLocked()
    {
        Click("Controls/Start");
        Click("Controls/Locked");
        // Locks the button through a group far above it; its own Interactable is left alone.
        gallery.Root.SceneObject.Add<CanvasGroup>().Interactable = false;
        Click("Controls/Return");
        Assert.Equal(["Start"], gallery.Events);
        Assert.Equal(ControlState.Disabled, gallery.Get<Button>("Controls/Return").State);
    }

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        Click("Controls/Choice/夜");
        Assert.Equal(["朝 False", "夜 True"], gallery.Events);
        // In this group a click on the toggle that is on doesn't switch it off, so nothing is
        // reported. Music belongs to no group and does go off.
        Click("Controls/Choice/夜");
        Click("Controls/Music");
        Assert.Equal(["朝 False", "夜 True", "Music False"], gallery.Events);
    }

    [Fact]
    public void AValueSetByCodeTellsOnlyWhenItDiffersAndMayBeChangedInItsOwnEvent()
    {
        var slider = gallery.Get<Slider>("Controls/Volume");
        slider.Value = 60f;
        // The slider takes whole numbers, so this becomes 60 again and counts as no change.
        slider.Value = 60.3f;
        Assert.Empty(gallery.Events);
        // Setting 10 reports 10, then this handler sets 50, which reports again from within the
        // first event. The inner call sets 50 once more, and as that changes nothing the chain
        // ends.
        slider.ValueChanged += value => slider.Value = MathF.Max(50f, value);
        slider.Value = 10f;
        Assert.Equal(["Volume 10", "Volume 50"], gallery.Events);
        Assert.Equal(50f, slider.Value);
    }

    [Fact]
    public void ASliderFollowsTheFingerAndKeepsItsGrip()
    {
        var slider = gallery.Get<Slider>("Controls/Volume");
        var handle = gallery.Find("Controls/Volume/Handle area/Handle");
        // Eight units beside the handle's middle: gripping it off centre must not move the value
        // by itself.
        Press(handle + new Vector2(8f, 0f));
        Assert.Equal(60f, slider.Value);
        // A hundredth of the way is 3.76 units.
        Move(handle + new Vector2(8f + 37.6f, 30f));
        Assert.Equal(70f, slider.Value);
        Move(new Vector2(5000f, 0f));
        Assert.Equal(100f, slider.Value);
        Release(new Vector2(5000f, 0f));
        // The handle is at the far end by now, so this press lands on the free middle of its area
        // and brings the value there.
        Press(gallery.Find("Controls/Volume/Handle area"));
        Assert.Equal(50f, slider.Value);
    }

    [Fact]
    public void ADragThatStartsOnAButtonScrollsInsteadOfPressingIt()
    {
        var view = gallery.Get<ScrollView>("List/View");
        var start = gallery.Find("List/View/Viewport/Content/Story 4");
        Press(start);
        for (int i = 1; i <= 5; i++)
            Move(start + new Vector2(0f, 30f * i));
        float dragged = view.Content!.AnchoredPosition.Y;
        Assert.Equal(150f, dragged, 1f);
        Release(start + new Vector2(0f, 150f));
        Assert.Empty(gallery.Events);

        // It goes on, slower and slower, and comes to rest.
        host.Step(5);
        float glided = view.Content.AnchoredPosition.Y - dragged;
        Assert.True(glided > 50f);
        host.Step(200);
        Assert.Equal(Vector2.Zero, view.Velocity);
        float rest = view.Content.AnchoredPosition.Y;
        host.Step(10);
        Assert.Equal(rest, view.Content.AnchoredPosition.Y);
        // Story 10 has its middle 8 + 9 * 64 + 28 = 612 units below the content's top, and the
        // viewport is 376 high. The click can only reach it if the glide has carried the content
        // beyond 236.
        Click("List/View/Viewport/Content/Story 10");
        Assert.Equal(["Story 10"], gallery.Events);
    }

    [Fact]
    public void ASecondFingerDoesNotTakeTheListAway()
    {
        const int secondFinger = 2;
        var view = gallery.Get<ScrollView>("List/View");
        var first = gallery.Find("List/View/Viewport/Content/Story 4");
        var second = gallery.Find("List/View/Viewport/Content/Story 2");
        Press(first);
        Move(first + new Vector2(0f, 50f));
        host.Press(second.X, second.Y, secondFinger);
        host.Step();
        // The second finger pulls the other way, yet the content must go on following the first.
        host.Move(second.X, second.Y - 40f, secondFinger);
        host.Step();
        Move(first + new Vector2(0f, 100f));
        Assert.Equal(100f, view.Content!.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void APullBeyondTheEdgeGivesWayLessAndLessAndComesBack()
    {
        var view = gallery.Get<ScrollView>("List/View");
        var start = gallery.Find("List/View/Viewport/Content/Story 2");
        Press(start);
        Move(start - new Vector2(0f, 100f));
        // Pulled down past its top, the content has a negative y, hence the minus sign.
        float first = -view.Content!.AnchoredPosition.Y;
        Move(start - new Vector2(0f, 200f));
        float second = -view.Content.AnchoredPosition.Y - first;
        Assert.InRange(first, 30f, 70f);
        Assert.InRange(second, 5f, first - 5f);
        Release(start - new Vector2(0f, 200f));
        float last = float.MinValue;
        for (int i = 0; i < 30; i++)
        {
            // Each frame must be no lower than the one before and not past the edge, so the
            // content returns without swinging.
            Assert.InRange(view.Content.AnchoredPosition.Y, last, 0.01f);
            last = view.Content.AnchoredPosition.Y;
            host.Step();
        }

        Assert.Equal(0f, view.Content.AnchoredPosition.Y, 2);
    }

    [Fact]
    public void AContentStaysInPlaceWhileItsPageGrowsOutOfNothing()
    {
        var view = gallery.Get<ScrollView>("List/View");
        view.Transform.LocalScale = Vector3.Zero;
        host.Step(2);
        view.Transform.LocalScale = Vector3.One;
        host.Step(2);
        Assert.Equal((0f, Vector2.Zero), (view.Content!.AnchoredPosition.Y, view.Velocity));
    }

    [Fact]
    public void TheWheelAndTheBarScrollToTheEndAndNoFurther()
    {
        var view = gallery.Get<ScrollView>("List/View");
        var over = gallery.Find("List/View");
        host.Move(over.X, over.Y);
        host.Step();
        Input.AddScroll(new Vector2(0f, -1f));
        host.Step(30);
        Assert.Equal(view.ScrollSensitivity, view.Content!.AnchoredPosition.Y, 1);
        Input.AddScroll(new Vector2(0f, -1000f));
        host.Step(60);
        float end = view.Content.Size.Y - view.Viewport.Size.Y;
        Assert.Equal(end, view.Content.AnchoredPosition.Y, 1);
        Assert.Equal(0f, view.VerticalNormalizedPosition, 3);

        var bar = gallery.Find("List/View/Bar/Handle");
        Press(bar);
        Move(bar + new Vector2(0f, 3000f));
        Assert.Equal(0f, view.Content.AnchoredPosition.Y, 1);
        Assert.Equal(1f, view.VerticalBar!.Value, 3);
    }

    [Fact]
    public void ADropDownOpensInFrontAndChoosesOnce()
    {
        var control = gallery.Get<DropDown>("Controls/Sort");
        Click("Controls/Sort");
        Assert.True(control.IsOpen);
        // Choices count from 0, so Level is number 1. The open list is an object named List, not
        // the template itself.
        Click("Controls/Sort/List/Viewport/Content/Item 1: Level");
        Assert.False(control.IsOpen);
        Assert.Equal(["Sort Level"], gallery.Events);
        Assert.Equal("Level", control.Caption!.Content);

        // A press beside the list closes it and reaches nothing else; so does the back key.
        Click("Controls/Sort");
        Click("Controls/Start");
        Assert.False(control.IsOpen);
        Click("Controls/Sort");
        host.Tap(Key.Escape);
        host.Step();
        Assert.False(control.IsOpen);
        // The drop down uses the key up, so others that ask in this frame don't see it.
        Assert.False(Input.WentDown(Key.Escape));
        Assert.Equal(["Sort Level"], gallery.Events);
    }

    private void Click(string path)
    {
        var place = gallery.Find(path);
        host.Click(place.X, place.Y);
        host.Step();
    }

    /// <summary>
    /// Finger 1 by its number, as in Move and Release, so that the three together make one gesture
    /// with a frame for each part.
    /// </summary>
    private void Press(Vector2 place)
    {
        host.Press(place.X, place.Y, 1);
        host.Step();
    }

    private void Move(Vector2 place)
    {
        host.Move(place.X, place.Y, 1);
        host.Step();
    }

    private void Release(Vector2 place)
    {
        host.Release(place.X, place.Y, 1);
        host.Step();
    }
}
