/*
 * Presses and lifts fingers on buttons and checks the clicks, the press and release movements and
 * what is left when a press is broken off. Play turns a short script into touches and frames on
 * the host, and the buttons send page events that Receiver joins into one log. The constructor
 * adds a "!" through the static click hook, so a click on the left button reads "left!". The
 * Movements object holds the shared press and release groups, of which copies are made while
 * buttons move. ButtonEx.downList is shared by all buttons, so tests check that it is empty again
 * at the end.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

/// <summary>Fingers on two buttons side by side, "left" and "right". Moving in and moving back take three frames each.</summary>
public sealed class ButtonTests : UITests
{
    /// <summary>
    /// Frames in the 0.1 s of a movement, at 30 frames a second; it has to change along with the
    /// duration in MakeMovement.
    /// </summary>
    private const int Movement = 3;

    private readonly Receiver page;
    private readonly Transform screen;

    public ButtonTests()
    {
        page = manager.SceneObject.Add<Receiver>();
        screen = Open("Screen", 1).GetUI()!;
        // The two groups are added before the UITweenManager, which then offers them by name in
        // its tweens.
        var queue = new SceneObject("Movements");
        foreach (var (name, from, to) in new[] { ("ButtonDown1", 1f, 0.9f), ("ButtonUp1", 0.9f, 1f) })
            queue.Add(MakeMovement(name, from, to));
        queue.Add<UITweenManager>();
        ButtonEx.onClickEventSent = _ => page.Log += "!";
    }

    /// <summary>
    /// A capital letter presses, a small one lifts, of the left (L) or the right button (R); a number lets so many frames pass.
    /// </summary>
    [Theory]
    [InlineData("L 1 l 1", ButtonEx.TweenType.Type1, "left!")]
    [InlineData("L 9 l 1", ButtonEx.TweenType.Type1, "left!")]
    [InlineData("L 1 l 1", ButtonEx.TweenType.None, "left!")]
    [InlineData("L 1 l 1 L 1 l 1", ButtonEx.TweenType.Type1, "left!left!")]
    [InlineData("L 1 l 4 L 1 l 1", ButtonEx.TweenType.Type1, "left!left!")]
    [InlineData("L 1 l 1 R 1 r 1", ButtonEx.TweenType.Type1, "left!")]
    [InlineData("L 1 l 1 R 1 r 1", ButtonEx.TweenType.Type1Multi, "left!right!")]
    [InlineData("L 1 l 1 R 1 r 1", ButtonEx.TweenType.None, "left!right!")]
    [InlineData("L 1 l 1", ButtonEx.TweenType.Type2, "left!")]
    [InlineData("L 1 l 1", ButtonEx.TweenType.AttachedTweenGroup, "left!")]
    public void TapsAreClicksUnlessAnotherButtonMoves(string script, ButtonEx.TweenType type, string expected)
    {
        var left = AddButton<ButtonEx>("left", type);
        AddButton<ButtonEx>("right", type);
        // In the rows with both buttons, the right one is pressed one frame after the left is
        // lifted, while the left still moves. Type1 ignores that press, Type1Multi and None take
        // it. Pressing the same button again during its movement does count.
        Play(script);
        Assert.Equal(expected, page.Log);

        // Leaves time for the rest of the press movement, the whole release movement and one frame
        // more.
        host.Step(2 * Movement + 1);
        Assert.Equal((0, ControlState.Normal, Vector3.One), (ButtonEx.downList.Count, left.State, left.Transform.LocalScale));
        Assert.False(left.enableTweens);
    }

    [Fact]
    public void AButtonThatIsHiddenOrLeftByAPauseStandsAsBefore()
    {
        var left = AddButton<ButtonEx>("left", ButtonEx.TweenType.Type1);
        var right = AddButton<ButtonEx>("right", ButtonEx.TweenType.Type1Multi);
        // The right button is Type1Multi, so it can be pressed while the left one is held. After
        // eight frames the left has long reached its pressed scale of 0.9.
        Play("L 6 R 2");
        Assert.Equal(0.9f, left.Transform.LocalScale.X, 3);
        int copies = Movements();
        // Hiding breaks off the left press and ClearDown the right one; both scales must be back
        // at 1 at once, without a frame between.
        left.SceneObject.SetActive(false);
        ButtonEx.ClearDown();
        Assert.Equal((Vector3.One, Vector3.One, 0), (left.Transform.LocalScale, right.Transform.LocalScale, ButtonEx.downList.Count));
        host.Step();
        // The two copies that played the press movements are gone one frame later.
        Assert.Equal(copies - 2, Movements());
        left.SceneObject.SetActive(true);
        // The fingers lift only now, and as their presses were dropped, no click may follow.
        Play("l r 1");
        Assert.Equal("", page.Log);
        Play("L 1 l 1");
        Assert.Equal("left!", page.Log);
    }

    [Fact]
    public void AReleaseThatMakesASoundIsCutShortByTheNextPress()
    {
        var up = SceneObject.Find("Movements")!.Get<UITweenManager>()!.tweens["ButtonUp1"]!;
        // The event at 0.09 s is put on the shared release group before any press. The second
        // press comes two frames, 0.067 s, into the release, so both the event and the movement
        // are still pending and must not swallow the click.
        up.tweenEvents.events = [new TweenEvent(true, false, null, 0.09f, 1f)];
        AddButton<ButtonEx>("left", ButtonEx.TweenType.Type1);
        Play("L 4 l 2 L 1 l 1");
        Assert.Equal("left!left!", page.Log);
    }

    [Fact]
    public void PressAndReleaseAreEventsOfTheirOwnAndTheScrollViewAboveStays()
    {
        var view = screen.SceneObject.Add<ScrollView>();
        view.Content = new SceneObject("Content", screen, true).RectTransform;
        var button = AddButton<DownableButton>("left", ButtonEx.TweenType.None);
        (button.downEventName, button.upEventName) = ("down ", "up ");
        Play("L 1");
        // The finger moves 73 pixels sideways but stays on the button, which reaches from 477 to
        // 777. The scroll view above must not take this for a drag.
        host.Move(700f, 480f, 1);
        host.Step();
        Assert.False(view.IsDragging);
        Play("l 1");
        Assert.Equal("down up left!", page.Log);
        // A button that is not interactable sends neither press, release nor click, so the log
        // stays as it is.
        button.Interactable = false;
        Play("L 1 l 1");
        Assert.Equal("down up left!", page.Log);
    }

    [Fact]
    public void AButtonThatItsPressHidesHoldsUpNoOther()
    {
        AddButton<DownableButton>("left", ButtonEx.TweenType.Type1).downEventName = "down ";
        AddButton<ButtonEx>("right", ButtonEx.TweenType.Type1);
        // The hook hides the left button as soon as its press event is sent. That press ends
        // without a click, and the Type1 button on the right must then be free to move.
        ButtonEx.onEventSent = static button => button.SceneObject.SetActive(button.Name == "right");
        Play("L 9 l 1 R 1 r 1");
        Assert.Equal("down right!", page.Log);
    }

    [Fact]
    public void AHeldButtonRepeatsUntilItIsLiftedOrHidden()
    {
        var button = AddButton<RepeatableButton>("left", ButtonEx.TweenType.None);
        (button.repeatEventName, button.invokeTime, button.repeatRate) = ("+", 0.2f, 0.1f);
        // Five frames are 0.167 s, short of the 0.2 s before the first repeat. After 14 frames,
        // 0.467 s, repeats have come at 0.2, 0.3 and 0.4 s.
        Play("L 5");
        Assert.Equal("", page.Log);
        Play("9");
        Assert.Equal("+++", page.Log);
        // Switching the button off ends the repeats, and switching it on again under the same
        // finger does not bring them back.
        button.Enabled = false;
        Play("8");
        button.Enabled = true;
        Play("8");
        Assert.Equal("+++", page.Log);
    }

    [Fact]
    public void WhatALongPressDoesLetsTheButtonGo()
    {
        var button = AddButton<LongDownableButton>("left", ButtonEx.TweenType.Type1);
        button.longDownTime = 0.3f;
        button.onLongDown = () => page.Log += LongDownableButton.currentLongDownableButton!.Name;
        // Fifteen frames are 0.5 s, more than the 0.3 s of a long press. Once that has fired, the
        // button has left downList although the finger is still down, and lifting it gives no
        // click.
        Play("L 15");
        Assert.Equal((0, "left"), (ButtonEx.downList.Count, page.Log));
        Play("l 2");
        Assert.Equal(("left", ControlState.Normal), (page.Log, button.State));
    }

    /// <summary>A second finger (S) on the left button changes nothing, whichever of the two is lifted first.</summary>
    [Theory]
    [InlineData("L 1 S 1 s 1 9 l 1", "left!")]
    [InlineData("L 1 S 1 l s 1", "left!")]
    [InlineData("L 1 S 13 l s 1", "held ")]
    [InlineData("L 1 S 1 s 12 l 1", "held ")]
    public void OnlyTheFingerThatPressedCounts(string script, string expected)
    {
        // A long press takes 0.4 s, which is 12 frames. The rows that expect "held " keep the
        // first finger down for 14, and lifting the second finger neither ends nor restarts that
        // time.
        var button = AddButton<LongDownableButton>("left", ButtonEx.TweenType.Type1);
        (button.longDownTime, button.longDownEventName) = (0.4f, "held ");
        Play(script);
        // Another 0.4 s, in which a hold that was wrongly still counting would show up in the log.
        host.Step(12);
        Assert.Equal((expected, 0), (page.Log, ButtonEx.downList.Count));
    }

    [Fact]
    public void HooksCanRefuseWhatTouchesDo()
    {
        var button = AddButton<ButtonEx>("left", ButtonEx.TweenType.None);
        var toggle = button.SceneObject.Add<ToggleEx>();
        // A hook that returns false stops the click before it has an effect. The button and the
        // toggle share an object but ask their own hooks, so clearing one hook frees the toggle
        // alone.
        ButtonEx.onPointerClick = static (_, _) => false;
        ToggleEx.onPointerClick = static (_, _) => false;
        Play("L 1 l 1");
        Assert.Equal(("", false), (page.Log, toggle.IsOn));
        ToggleEx.onPointerClick = null;
        Play("L 1 l 1");
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void ASliderTellsOfChangesWhileItCanBeUsed()
    {
        var slider = screen.SceneObject.Add<SliderEx>();
        int told = 0;
        SliderEx.onValueChangedSent = _ => told++;
        slider.Value = 0.5f;
        slider.Value = 0.5f;
        slider.Interactable = false;
        slider.Value = 1f;
        // The first change is told; setting the same value again is not, nor is a change while the
        // slider is not interactable.
        Assert.Equal(1, told);
    }

    private static TweenGroup MakeMovement(string name, float from, float to) => new()
    {
        groupName = name,
        tweenArray =
        [
            new TweenAction(TweenAction.ActionType.LocalScale)
            {
                from = new Float4(from, from, from, 0f),
                to = new Float4(to, to, to, 0f),
                duration = 0.1f,
            },
        ],
    };

    /// <summary>
    /// Counts the shared groups together with the copies that play at the moment.
    /// </summary>
    private static int Movements()
    {
        var groups = new List<TweenGroup>();
        SceneObject.Find("Movements")!.GetAll(groups);
        return groups.Count;
    }

    private T AddButton<T>(string name, ButtonEx.TweenType type) where T : ButtonEx, new()
    {
        var obj = new SceneObject(name, screen, true);
        obj.RectTransform.AnchoredPosition = new Vector2(name == "left" ? -150f : 150f, 0f);
        obj.RectTransform.SetSize(new Vector2(200f, 100f));
        obj.Add<ImageEx>();
        // This type looks for its movements on the button's own object, under names without a
        // number.
        if (type == ButtonEx.TweenType.AttachedTweenGroup)
        {
            obj.Add(MakeMovement("ButtonDown", 1f, 0.9f));
            obj.Add(MakeMovement("ButtonUp", 0.9f, 1f));
        }

        // The fields are set before the component joins the object, and the name doubles as the
        // click event, so the log tells which button was clicked.
        return (T)obj.Add(new T { clickEventName = name, tweenType = type });
    }

    private void Play(string script)
    {
        foreach (string step in script.Split(' '))
        {
            // "s" is a second finger at another point of the left button. A number also falls into
            // the last arm, but its values are not used then.
            var (x, finger) = char.ToLowerInvariant(step[0]) switch
            {
                'l' => (627f, 1),
                's' => (640f, 3),
                _ => (1077f, 2),
            };
            if (char.IsDigit(step[0]))
                host.Step(int.Parse(step));
            else if (char.IsUpper(step[0]))
                host.Press(x, 480f, finger);
            else
                host.Release(x, 480f, finger);
        }
    }

    private sealed class Receiver : Component, PageEvent.IReceiver
    {
        public string Log = "";

        public void OnReceive(PageEvent ev) => Log += ev.name;
    }
}
