/*
 * Checks the queue that plays the opening and closing movements of screens one at a time. Tests
 * add the queue first, take canvases without opening them, and then send requests through OpenUI
 * and CloseUI. Each shared movement lasts half a second, which 16 steps of the host cover. While
 * requests run the system blocker is on, and a screen counts as open only when its movement has
 * ended.
 */
using System.Collections.Generic;
using Engine;
using Xunit;
using static Quarn.UIOnScreen;

namespace Quarn.Tests.UI;

public sealed class UITweenManagerTests : UITests
{
    private readonly List<string> log = new();

    [Fact]
    public void ScreensOpenAndCloseOneAfterAnother()
    {
        AddQueue();
        var first = Take("first");
        var second = Take("second");
        first.OpenUI(() => log.Add("first open"));
        second.OpenUI(() =>
        {
            log.Add("second open");
            // During its callback a request is still the current one.
            Assert.Same(second.canvas, UITweenManager.currentRequest.switchObject);
            // Asked for from within a callback, the closing joins the queue, and the blocker stays
            // on without a gap.
            first.CloseUI(false, () => log.Add("first closed"));
        });
        Assert.Equal((false, true, false), (first.isOpen, manager.isSystemBlocking, second.canvas.Enabled));
        // The movement's start is applied at once, so the screen does not flash at full size.
        Assert.Equal(0f, first.GetUI()!.LocalScale.X);

        host.Step(16);
        Assert.Equal(["first open"], log);
        host.Step(16);
        // After 32 steps both are open, but first is still closing and has to stay visible until
        // that ends.
        Assert.True(manager.isSystemBlocking && first.canvas.Enabled);
        host.Step(16);
        Assert.Equal(["first open", "second open", "first closed"], log);
        Assert.Equal((false, true, false), (manager.isSystemBlocking, second.isOpen, first.canvas.Enabled));
        Assert.Equal(1f, second.GetUI()!.LocalScale.X);
    }

    /// <summary>It may be moving, or still wait for its turn.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhatWasClosedAtOnceIsNotDrawnAgain(int closed)
    {
        AddQueue();
        CanvasItem[] items = [Take("first"), Take("second"), Take("third")];
        foreach (var item in items)
            item.OpenUI();
        items[closed].CloseUIInstant();
        // Three movements take about 48 steps, so 60 run the queue to its end. Checking each frame
        // catches a canvas that appears only briefly.
        for (int i = 0; i < 60; i++)
        {
            host.Step();
            Assert.False(items[closed].canvas.Enabled, $"It is drawn in frame {i}.");
        }

        Assert.True(items[2].isOpen);
    }

    /// <summary>
    /// The closing of second still waits behind first when its canvas is released and handed to
    /// third. That old request must not switch the canvas off under its new owner.
    /// </summary>
    [Fact]
    public void ACanvasThatWasGivenBackIsNotClosedForTheScreenThatHadIt()
    {
        AddQueue();
        Take("first").OpenUI();
        var second = Open("second", 2, tween: TweenType.Type1);
        second.CloseUI();
        var canvas = second.canvas;
        second.Release();
        var third = Open("third", 2);
        Assert.Same(canvas, third.canvas);
        // Keeps the queue busy after the stale requests.
        Take("fourth").OpenUI();
        for (int i = 0; i < 60; i++)
        {
            host.Step();
            Assert.True(third.canvas.Enabled, $"It is not drawn in frame {i}.");
        }
    }

    /// <summary>
    /// With 0 frames the callback has to come within OpenUI itself, as there is nothing to play or
    /// nobody to see it. An event, a destroyed screen or an endless loop takes one frame.
    /// </summary>
    [Theory]
    [InlineData("no movement", 0)]
    [InlineData("covered", 0)]
    [InlineData("covered, with an event", 1)]
    [InlineData("destroyed", 1)]
    [InlineData("without end", 1)]
    public void NothingHoldsTheQueueUp(string what, int frames)
    {
        var queue = AddQueue();
        var shared = queue.tweens["Open1"]!;
        if (what == "no movement")
            queue.tweens.Clear();
        // Holds for both covered cases; the second also gets an event below, which must not be
        // skipped with the movement.
        if (what.StartsWith("covered"))
            manager.FadeOut(true);
        if (what.EndsWith("event"))
            shared.tweenEvents.events = [new TweenEvent { isActive = true, speed = 1f, eventTime = 0.1f }];
        if (what == "without end")
            shared.tweenArray[0].animType = Tween.AnimType.Loop;

        var item = Take("a", what == "destroyed" ? TweenType.AttachedTweenGroup : TweenType.Type1);
        var own = item.GetUI()!.SceneObject;
        // Only the "destroyed" case plays this group, the others use the shared "Open1".
        own.Add(new TweenGroup { groupName = "Open", tweenArray = [new TweenAction(TweenAction.ActionType.LocalScaleX)] });
        item.OpenUI(() => log.Add("open"));
        if (what == "destroyed")
            EngineObject.Destroy(own);
        Assert.Equal(frames == 0, log.Count == 1);
        host.Step(frames);
        Assert.Equal(["open"], log);
        Assert.Equal((false, true), (UITweenManager.isPlayingRequest, item.isOpen));
    }

    /// <summary>
    /// After twice the length of a shared movement the scale must still be 1, the end of the
    /// screen's own "Open", and not set back.
    /// </summary>
    [Fact]
    public void AScreensOwnMovementLeavesItAsItEnds()
    {
        AddQueue();
        var item = Take("a", TweenType.AttachedTweenGroup);
        var screen = item.GetUI()!.SceneObject;
        screen.Add(new TweenGroup { groupName = "Open", tweenArray = [new TweenAction(TweenAction.ActionType.LocalScaleX) { to = 1f }] });
        item.OpenUI();
        host.Step(32);
        Assert.Equal((1f, true), (screen.Transform.LocalScale.X, item.isOpen));
    }

    /// <summary>
    /// Like Open of the base class, but leaves the screen closed so that a test can choose the
    /// moment and the callback.
    /// </summary>
    private CanvasItem Take(string name, TweenType tween = TweenType.Type1)
    {
        var item = Container.Get(name, 2, false, true, tween, BlockerType.None);
        _ = new SceneObject(name + " screen", item.transform, true);
        return item;
    }
}
