/*
 * Drags a card between slots with one finger and checks which page events are sent and where the
 * card ends up. Every slot is both a DragArea and a DropArea, and its event names begin with its
 * own name, so Page.Take tells who sent what. Positions are given in canvas units from the middle
 * of the screen, and the helpers Press, Move and Release turn them into pixels and let a frame
 * pass after each touch.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

/// <summary>A card on the left, and slots in the middle and on the right. The card lies in the left slot.</summary>
public sealed class DragTests : UITests
{
    private readonly Dictionary<string, SceneObject> objects = new();
    private readonly Page page;
    private readonly Transform screen;

    public DragTests()
    {
        page = manager.SceneObject.Add<Page>();
        screen = Open("Screen", 1).GetUI()!;
        foreach (var (name, x) in new[] { ("left", -200f), ("middle", 0f), ("right", 200f) })
        {
            var slot = objects[name] = Add(name, screen, x);
            slot.Add(new DragArea { dragStartEventName = $"{name} starts", dropOutsideEventName = $"{name} outside" });
            // With autoTransferDragObj the drop itself moves the card into the new slot and makes
            // it that slot's dragObj, so it can be dragged on from there.
            slot.Add(new DropArea { dropEventName = $"{name} gets", pointerEnterEventName = $"{name} enter", autoTransferDragObj = true });
        }

        objects["card"] = Add("card", objects["left"].Transform, 0f);
        // Being a child of the slot is not enough; dragObj names what a drag from here picks up.
        objects["left"].Get<DragArea>()!.dragObj = objects["card"];
    }

    [Fact]
    public void ASlotTakesWhatIsDroppedOnItUnlessItIsFull()
    {
        Drag(-200f, 0f);
        Assert.Equal(["left starts", "middle enter", "middle gets"], page.Take());
        Assert.Equal((objects["middle"].Transform, Vector3.Zero),
            (objects["card"].Transform.Parent, objects["card"].Transform.LocalPosition));

        // What is left is an empty slot.
        Drag(-200f, 200f);
        Assert.Empty(page.Take());

        objects["right"].Get<DragArea>()!.dragObj = Add("other", objects["right"].Transform, 0f);
        Drag(0f, 200f);
        // The full slot still sends its drop event, but the card stays with its old parent.
        Assert.Contains("right gets", page.Take());
        Assert.Equal(objects["middle"].Transform, objects["card"].Transform.Parent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsDroppedElsewhereGoesBack(bool isCopy)
    {
        objects["left"].Get<DragArea>()!.isDragObjCopy = isCopy;
        Press(-200f);
        Move(-150f);
        Move(-150f, 150f);
        // The dragged thing is the last child of the slot: the card itself, or the copy that was
        // added after it.
        var dragged = objects["left"].Transform.GetChild(objects["left"].Transform.ChildCount - 1);
        Assert.Equal(isCopy, dragged != objects["card"].Transform);
        // The finger went from -200 to -150 and up by 150, so the dragged thing stands 50 and 150
        // away from the middle of its slot.
        Assert.True(Vector3.Distance(new Vector3(50f, 150f, 0f), dragged.LocalPosition) < 0.01f);
        Release(-150f, 150f);
        Assert.Equal(["left starts", "left outside"], page.Take().FindAll(static name => !name.EndsWith("enter")));
        // One child is left, so a copy is gone after the release, and the card is back in the
        // middle.
        Assert.Equal((1, Vector3.Zero), (objects["left"].Transform.ChildCount, objects["card"].Transform.LocalPosition));
        Assert.Null(DragArea.current);
    }

    [Fact]
    public void APauseEndsTheDragWithoutAWord()
    {
        Press(-200f);
        Move(-100f);
        // Throws away the events of the drag so far, so that the last check sees just what the
        // pause and the release bring.
        page.Take();
        host.SetPaused(true);
        host.SetPaused(false);
        host.Step();
        Assert.Equal(Vector3.Zero, objects["card"].Transform.LocalPosition);
        Release(0f);
        Assert.Empty(page.Take().FindAll(static name => !name.EndsWith("enter")));
    }

    private static SceneObject Add(string name, Transform parent, float x)
    {
        var obj = new SceneObject(name, parent, true);
        obj.RectTransform.AnchoredPosition = new Vector2(x, 0f);
        obj.Add<ImageEx>();
        return obj;
    }

    private void Drag(float from, float to)
    {
        Press(from);
        // A stop halfway gives the drag two moves with a frame after each.
        Move((from + to) / 2f);
        Move(to);
        Release(to);
    }

    private void Press(float x)
    {
        // The middle of the screen is at 852, 480 and a canvas unit is 1.5 pixels wide, so x =
        // -200 is pressed at 552.
        host.Press(852f + x * 1.5f, 480f, 1);
        host.Step();
    }

    private void Move(float x, float y = 0f)
    {
        host.Move(852f + x * 1.5f, 480f + y * 1.5f, 1);
        host.Step();
    }

    private void Release(float x, float y = 0f)
    {
        host.Release(852f + x * 1.5f, 480f + y * 1.5f, 1);
        host.Step();
    }

    private sealed class Page : Component, PageEvent.IReceiver
    {
        private List<string> names = new();

        public void OnReceive(PageEvent ev) => names.Add(ev.name!);

        public List<string> Take()
        {
            // Hands over the list and starts a new one, so later events do not change what a
            // caller already holds.
            var taken = names;
            names = new();
            return taken;
        }
    }
}
