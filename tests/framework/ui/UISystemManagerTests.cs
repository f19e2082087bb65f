/*
 * Checks what the UI manager does around the screens: blockers behind them, the fader, the system
 * blocker, the effect screen, safe areas and taps. Tests open screens through the base class and
 * compare the canvases a camera sees, from back to front, as a string of names. Movements and
 * input need frames from the host, while changes to blockers and covers are often asked for
 * directly. Callbacks write to a log, and a Page on the manager's object collects the names of
 * page events.
 */
using System.Numerics;
using System.Collections.Generic;
using Engine;
using Xunit;
using static Quarn.UIOnScreen;

namespace Quarn.Tests.UI;

public sealed class UISystemManagerTests : UITests
{
    private readonly List<string> log = new();

    /// <summary>
    /// There is one ColorBlocker, which moves to the frontmost visible screen that asks for it.
    /// With front invisible it returns to back, though front was never closed.
    /// </summary>
    [Fact]
    public void BlockersStandRightBehindTheFrontmostScreenOfTheirKind()
    {
        Open("back", 2, BlockerType.Color);
        var dialog = Open("dialog", 3, BlockerType.Clear);
        Assert.Equal("ColorBlocker back ClearBlocker dialog", Drawn());

        var front = Open("front", 4, BlockerType.Color);
        Assert.Equal("back ClearBlocker dialog ColorBlocker front", Drawn());
        front.visible = false;
        dialog.CloseUI();
        manager.UpdateBlockers(false);
        Assert.Equal("ColorBlocker back", Drawn());
    }

    /// <summary>
    /// The alpha rises to 0.5 and falls by 0.1 a step: after three steps 0.2 is left, and after six
    /// the object is switched off.
    /// </summary>
    [Fact]
    public void TheDarknessGoesSlowly()
    {
        var dialog = Open("dialog", 3, BlockerType.Color);
        var darkness = SceneObject.Find("ColorBlocker")!;
        host.Step(10);
        Assert.Equal(0.5f, darkness.Get<Blocker>()!.Color.A);
        dialog.CloseUIInstant();
        host.Step(3);
        Assert.Equal(0.2f, darkness.Get<Blocker>()!.Color.A, 3);
        host.Step(3);
        Assert.False(darkness.Active);
    }

    [Fact]
    public void WhatLiesBehindACoveringScreenIsNotDrawn()
    {
        Open("back", 1);
        Open("dialog", 2, BlockerType.Clear);
        var cover = Open("cover", 5, BlockerType.Color, true);
        Open("front", 6);
        Assert.Equal("ColorBlocker cover front", Drawn());
        // A cover that is half transparent hides nothing, so the screens behind it and their
        // blocker come back with the next update.
        cover.canvasGroup.Alpha = 0.5f;
        manager.UpdateNoRenderingCanvases();
        Assert.Equal("back ClearBlocker dialog ColorBlocker cover front", Drawn());
    }

    /// <summary>
    /// Requests are counted and the callback hears only of changes, so two outs report "covered"
    /// once and need two ins. A surplus in does not push the count below zero: "in out" ends at 1.
    /// </summary>
    [Theory]
    [InlineData("out out in", 1, "covered", true)]
    [InlineData("out out in in", 0, "covered seen", false)]
    [InlineData("in out", 1, "covered", true)]
    [InlineData("start in", 0, "covered", false)]
    [InlineData("now in out", 1, "covered seen covered", true)]
    public void TheScreenStaysCoveredUntilNobodyNeedsIt(string calls, int count, string expected, bool covered)
    {
        manager.faderCallback = isOut => log.Add(isOut ? "covered" : "seen");
        foreach (string call in calls.Split(' '))
        {
            switch (call)
            {
                case "out": manager.FadeOut(false); break;
                case "now": manager.FadeOut(true); break;
                case "start": manager.FadeOutStart(); break;
                default:
                    manager.FadeIn();
                    // Goes on with the next call without a frame in between, so "in in" and "in
                    // out" happen within one frame.
                    continue;
            }

            host.Step(8);
        }

        host.Step(8);
        Assert.Equal((count, expected, covered), (manager.fadeOutCount, string.Join(' ', log), manager.isFadeOut));
        Assert.Equal(covered, SceneObject.Find("Fader") != null);
    }

    /// <summary>
    /// The callback runs inside FadeIn. The screen is still covered at that moment, so the new
    /// FadeOut counts at once and plays no movement.
    /// </summary>
    [Fact]
    public void AListenerCanCoverTheScreenAgain()
    {
        manager.FadeOut(true);
        manager.faderCallback = isOut =>
        {
            if (!isOut)
                manager.FadeOut(false);
        };
        manager.FadeIn();
        Assert.Equal((1, true, false), (manager.fadeOutCount, manager.isFadeOut, manager.isFadeAnimPlaying));
    }

    [Fact]
    public void WithAControllerAllAreToldInEveryFrame()
    {
        manager.faderController = new FaderController();
        manager.faderCallback = isOut => log.Add(isOut ? "covered" : "seen");
        manager.FadeOut(true);
        host.Step(2);
        // One report from FadeOut itself and one for each of the two frames.
        Assert.Equal(["covered", "covered", "covered"], log);
    }

    [Fact]
    public void TheSystemBlockerHasManyReasons()
    {
        // A shift takes only the lower five bits of its count: 33 becomes 1, so flags 33 and 1
        // share the bit with the value 2.
        manager.SetSystemBlockerFlag(33, true);
        manager.IncSystemBlockerCount();
        Assert.Equal(2, manager.GetSystemBlockerFlags());
        manager.SetSystemBlockerFlag(1, false);
        // The flag is gone, but the count still blocks.
        Assert.True(manager.isSystemBlocking);
        manager.DecSystemBlockerCount();
        Assert.False(manager.isSystemBlocking);
        // The count is now -1, and anything but zero blocks.
        manager.DecSystemBlockerCount();
        Assert.True(manager.isSystemBlocking);
    }

    [Fact]
    public void TapsReachNoScreenBehindABlocker()
    {
        var page = manager.SceneObject.Add<Page>();
        var behind = Open("behind", 1).GetUI()!;
        behind.SceneObject.Add<ImageEx>();
        behind.SceneObject.Add(new ButtonEx { clickEventName = "Behind", tweenType = ButtonEx.TweenType.None });
        host.Step();
        // The middle of the screen of 1704 x 960. The same tap is sent twice, and only the blocker
        // opened in between changes who gets it.
        host.Click(852, 480);
        Open("dialog", 2, BlockerType.Clear);
        host.Step();
        host.Click(852, 480);
        Assert.Equal(["Behind", "BLOCKER"], page.Names);
    }

    [Fact]
    public void WhatLiesBehindABlurringScreenIsDrawnApart()
    {
        manager.CreateEffectScreen(568, 320, null, 8);
        // The second call changes the size but not the layer: back stays on layer 8 and is scaled
        // by 284 / 1136 = 0.25.
        manager.CreateEffectScreen(284, 160, null, 9);
        Open("back", 1);
        var dialog = Open("dialog", 2, BlockerType.Effect);
        Open("front", 3, BlockerType.Color);
        Assert.Equal("EffectScreen EffectBlocker dialog ColorBlocker front", Drawn());
        Assert.Equal("back", SeenBy(manager.effectScreenCamera!));
        Assert.Equal(8, SceneObject.Find("back")!.Layer);
        Assert.Equal((0.25f, 1.5f), (SceneObject.Find("back")!.Get<Canvas>()!.ScaleFactor, manager.canvasScaleFactor));

        dialog.CloseUIInstant();
        // Closing alone does not bring back to the main camera; the update of the blockers does.
        Assert.Equal("back", SeenBy(manager.effectScreenCamera!));
        manager.UpdateBlockers(true);
        Assert.Equal("back ColorBlocker front", Drawn());
    }

    [Fact]
    public void ANewSafeAreaReachesClosedScreensToo()
    {
        var item = Open("a", 1);
        var screen = item.GetUI()!.SceneObject;
        screen.Add<SafeAreaAnchors>().top = 0.5f;
        // The screen is inactive when the area changes, yet its anchors must follow.
        item.sceneObject.SetActive(false);
        UIUtility.getSafeAreaFunc = static () => new Rect(100f, 0f, 1604f, 860f);
        try
        {
            host.Step();
            Assert.Equal(new Vector2(100f / 1704f, 0f), screen.RectTransform.AnchorMin);
            // The area ends 100 below the top of 960. With top at 0.5 only half of that is kept
            // free, which leaves 910.
            Assert.Equal(910f / 960f, screen.RectTransform.AnchorMax.Y, 5);
        }
        finally
        {
            // The function is static and would otherwise reach into other tests.
            UIUtility.getSafeAreaFunc = null;
        }
    }

    /// <summary>However slow the frames are, a tap is one; and who holds on holds.</summary>
    [Theory]
    [InlineData(11, 1.0 / 30.0, "Held")]
    [InlineData(5, 1.0 / 30.0, "Click")]
    [InlineData(2, 0.25, "Click")]
    [InlineData(2, 2.0, "Click")]
    [InlineData(3, 0.25, "Held")]
    [InlineData(3, 2.0, "Held")]
    public void AButtonThatIsHeldDoesNotClick(int frames, double seconds, string expected)
    {
        UISystemManager.isLongDownThreshold = true;
        var page = manager.SceneObject.Add<Page>();
        var screen = Open("a", 1).GetUI()!.SceneObject;
        screen.Add<ImageEx>();
        // Time alone does not decide: 11 frames of 1/30 s exceed 0.3 s and hold, but two frames of
        // 2 s are still a click. With slow frames it takes a third one.
        LongDownableButton.defaultLongDownTime = 0.3f;
        screen.Add(new LongDownableButton { clickEventName = "Click", longDownEventName = "Held", tweenType = ButtonEx.TweenType.None });
        host.Step();
        host.Press(852, 480);
        for (int frame = 0; frame < frames; frame++)
            host.StepBy(seconds);
        host.Release(852, 480);
        host.Step(2);
        Assert.Equal([expected], page.Names);
    }

    private sealed class Page : Component, PageEvent.IReceiver
    {
        public readonly List<string?> Names = new();

        public void OnReceive(PageEvent ev) => Names.Add(ev.name);
    }
}
