/*
 * Feeds presses, moves and releases into a TestHost and checks which handlers the event system
 * calls, and in what order. The constructor builds the event system, a canvas with a camera, and a
 * raycaster; Add then places named handlers on that canvas. Handlers write "name event" into the
 * one shared list, which the tests compare. Host input takes effect in the next Step, so several
 * inputs before one Step must still be handled one after another. The last number of a press, move
 * or release identifies the finger.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Ui;

public sealed class EventSystemTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly EventSystem system;
    private readonly Canvas canvas;
    private readonly List<string> events = new();

    public EventSystemTests()
    {
        system = new SceneObject("Events").Add<EventSystem>();
        canvas = new SceneObject("Canvas", null, true).Add<Canvas>();
        canvas.Camera = new SceneObject("Camera").Add<Camera>();
        canvas.SceneObject.Add<GraphicRaycaster>();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AClickIsAReleaseFirst()
    {
        // Press and release both arrive before the first step, and neither may be lost. The exit
        // comes last because a lifted finger no longer hovers over anything.
        Add<Clickable>("a", 100f);
        host.Press(100f, 100f, 1);
        host.Release(100f, 100f, 1);
        host.Step(3);

        Assert.Equal(["a enter", "a down", "a up", "a click", "a exit"], events);
    }

    [Fact]
    public void ADropComesBeforeTheEndOfTheDrag()
    {
        Add<Draggable>("a", 100f);
        Add<Clickable>("b", 300f);
        host.Press(100f, 100f, 1);
        host.Step();
        // Four units are too few to begin a drag, so the potential drag remains the last event;
        // the move to 200 does begin one.
        host.Move(104f, 100f, 1);
        host.Step();
        Assert.Equal("a potential drag", events[^1]);
        host.Move(200f, 100f, 1);
        host.Step();
        host.Move(300f, 100f, 1);
        host.Step();
        host.Release(300f, 100f, 1);
        host.Step();

        // While the drag lasts, "a" keeps getting its drag events even though the pointer has left
        // it and entered "b". No click follows, and "b" gets the drop before "a" hears that the
        // drag has ended.
        Assert.Equal(
            ["a enter", "a down", "a potential drag", "a exit", "a begin drag", "a drag", "b enter", "a drag", "a up", "b drop",
                "a end drag", "b exit"],
            events);
    }

    /// <summary>
    /// The button takes the press but has no drag handlers, so the drag goes to the list it lies
    /// in. Beginning that drag releases the button without a click, even though the finger is
    /// lifted where it went down.
    /// </summary>
    [Fact]
    public void ADragOfWhatLiesBelowLetsGoOfWhatWasPressed()
    {
        var list = Add<Draggable>("list", 100f);
        var button = Add<Clickable>("button", 0f, list.Transform);
        events.Clear();
        host.Press(100f, 100f, 1);
        host.Step();
        host.Move(100f, 130f, 1);
        host.Step();
        host.Release(100f, 100f, 1);
        host.Step();

        Assert.Contains("button down", events);
        Assert.DoesNotContain("button click", events);
        Assert.True(events.IndexOf("list begin drag") < events.IndexOf("button up"));
        Assert.True(events.IndexOf("button up") < events.IndexOf("list drag"));
        Assert.NotNull(button);
    }

    [Fact]
    public void EachFingerHasOneLastingRecord()
    {
        var a = Add<Clickable>("a", 100f);
        var b = Add<Clickable>("b", 300f);
        host.Press(100f, 100f, 1);
        host.Press(300f, 100f, 2);
        host.Step();
        // The record is updated in place rather than replaced for each event: Position follows the
        // finger, while PressPosition stays where it went down. A second press by finger 1 uses
        // the same object, so a handler that keeps the record will see it change.
        var record = a.Last;
        Assert.NotSame(record, b.Last);
        host.Move(110f, 90f, 1);
        host.Step();
        Assert.Equal(new Vector2(110f, 90f), record!.Position);
        Assert.Equal(new Vector2(100f, 100f), record.PressPosition);
        host.Release(110f, 90f, 1);
        host.Press(100f, 100f, 1);
        host.Step(2);
        Assert.Same(record, a.Last);
    }

    [Fact]
    public void ForgottenPointersEndWithoutAClickAndCountAgainWhenPressedAnew()
    {
        Add<Draggable>("a", 100f);
        host.Press(100f, 100f, 1);
        host.Step();
        host.Move(150f, 100f, 1);
        host.Step();
        events.Clear();
        // The up and end drag are sent during the call itself, with no step needed.
        system.ForgetPointers();
        Assert.Equal(["a up", "a end drag"], events);

        // The finger is still down as far as the host knows, but its remaining move and release
        // must bring no events until it is pressed again.
        host.Move(100f, 100f, 1);
        host.Release(100f, 100f, 1);
        host.Step(2);
        Assert.Equal(2, events.Count);
        host.Press(100f, 100f, 1);
        host.Step();
        Assert.Contains("a down", events);
    }

    [Fact]
    public void WhatIsDestroyedOrSwitchedOffTakesNoPointer()
    {
        var a = Add<Clickable>("a", 100f);
        // Being the first sibling, this one lies beneath "a" and gets no events until "a" is gone.
        Add<Clickable>("behind", 100f).Transform.SetAsFirstSibling();
        host.Press(100f, 100f, 1);
        host.Step();
        EngineObject.Destroy(a.SceneObject);
        host.Release(100f, 100f, 1);
        host.Step();
        // The release finds "behind" under the finger, which gives it an enter and an exit, but no
        // up or click, since it wasn't the one pressed.
        Assert.Equal(["a enter", "a down", "behind enter", "behind exit"], events);
    }

    [Fact]
    public void ARaycasterMayReplaceHits()
    {
        Add<Clickable>("a", 100f);
        var far = Add<Clickable>("far", 700f);
        // The thief rewrites hits already in the list, so it depends on the graphic raycaster
        // having filled it earlier. It sits on the same object and is added after that raycaster.
        var thief = canvas.SceneObject.Add<Thief>();
        thief.Instead = far.SceneObject;
        host.Press(100f, 100f, 1);
        host.Release(100f, 100f, 1);
        host.Step(3);
        Assert.Equal(["far enter", "far down", "far up", "far click", "far exit"], events);
    }

    [Fact]
    public void AFaultInAHandlerStopsNeitherTheOthersNorTheFrame()
    {
        host.ExpectsErrors = true;
        var a = Add<Clickable>("a", 100f);
        a.SceneObject.Add<Faulty>();
        // The faulty handler stands between two that work. Both log under the object's name, so
        // two "a click" entries prove that the exception skipped neither, and the single error
        // that it was reported once.
        var second = a.SceneObject.Add<Clickable>();
        second.Events = events;
        host.Press(100f, 100f, 1);
        host.Release(100f, 100f, 1);
        host.Step(2);
        Assert.Equal(2, events.FindAll(name => name == "a click").Count);
        Assert.Single(host.Errors);
    }

    /// <summary>
    /// Without a parent, the object is anchored to the canvas's lower left corner, so that x and
    /// 100 match the pointer positions used in the tests. With a parent, x is ignored and the
    /// object keeps its default place there. The RawImage gives the raycaster something to hit.
    /// </summary>
    private T Add<T>(string name, float x, Transform? parent = null) where T : Clickable, new()
    {
        var made = new SceneObject(name, parent != null ? parent : canvas.Transform, true);
        if (parent == null)
        {
            made.RectTransform.AnchorMin = made.RectTransform.AnchorMax = Vector2.Zero;
            made.RectTransform.AnchoredPosition = new Vector2(x, 100f);
        }

        made.Add<RawImage>();
        var handler = made.Add<T>();
        handler.Events = events;
        return handler;
    }

    private class Clickable : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IDrop
    {
        internal List<string> Events { get; set; } = new();

        /// <summary>
        /// Holds the record itself, not a copy, so tests can compare identity and see later
        /// changes.
        /// </summary>
        internal PointerEvent? Last { get; private set; }

        public void OnPointerDown(PointerEvent pointer)
        {
            Last = pointer;
            Note("down");
        }

        public void OnPointerUp(PointerEvent pointer) => Note("up");

        public void OnPointerClick(PointerEvent pointer) => Note("click");

        public void OnPointerEnter(PointerEvent pointer) => Note("enter");

        public void OnPointerExit(PointerEvent pointer) => Note("exit");

        public void OnDrop(PointerEvent pointer) => Note("drop");

        protected void Note(string what) => Events.Add($"{Name} {what}");
    }

    private sealed class Draggable : Clickable, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
    {
        public void OnPotentialDrag(PointerEvent pointer) => Note("potential drag");

        public void OnBeginDrag(PointerEvent pointer) => Note("begin drag");

        public void OnDrag(PointerEvent pointer) => Note("drag");

        public void OnEndDrag(PointerEvent pointer) => Note("end drag");
    }

    private sealed class Faulty : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent pointer) => throw new InvalidOperationException("Meant to fail.");
    }

    private sealed class Thief : Raycaster
    {
        internal SceneObject? Instead { get; set; }

        public override Camera? Camera => null;

        public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
        {
            for (int i = 0; i < hits.Count; i++)
                hits[i] = hits[i] with { Object = Instead };
        }
    }
}
