/*
 * Opens, moves and releases canvases and checks the sorting orders they get and what a reused
 * canvas still carries. The order is the sort id times 1000 plus 4 for each slot taken, so the
 * first canvas of sort id 2 stands at 2004. Open comes from the base class and Container hands out
 * the items, which are found again by name.
 */
using System.Linq;
using Engine;
using Xunit;
using static Quarn.UIOnScreen;

namespace Quarn.Tests.UI;

public sealed class CanvasContainerTests : UITests
{
    [Fact]
    public void CanvasesOfOneSortIdStandInTheOrderOfTheirComing()
    {
        var first = Open("a", 2);
        var second = Open("b", 2);
        // The slot at 2004 is not given out again, so the third canvas goes to 2012, behind the
        // second in the order of coming.
        first.Release();
        var third = Open("c", 2);
        Assert.False(first.isValid);
        Assert.Equal((2008, 2012), (second.canvas.SortingOrder, third.canvas.SortingOrder));

        second.MoveFront();
        // The second call changes nothing, as the canvas is already in front at 2016.
        second.MoveFront();
        third.ChangeSortID(1);
        Assert.Equal((2016, 1004), (second.canvas.SortingOrder, third.canvas.SortingOrder));
        Assert.True(Container.GetCanvasItem("c", out var found) && found.canvas == third.canvas);
    }

    [Theory]
    [InlineData(-2)]
    [InlineData(32)]
    public void OtherSortIdsAreRefused(int sortId)
    {
        var item = Container.Get("a", sortId, true, true, TweenType.None, BlockerType.None);
        Assert.Equal(0, item.canvas.SortingOrder);
        // An item with a refused sort id still gets a canvas, at order 0, but cannot be entered in
        // a list.
        Assert.False(Container.Add(item, sortId));
    }

    [Fact]
    public void ASortIdThatHasRunOutOfSlotsIsNumberedAnew()
    {
        var kept = Open("kept", 3);
        var last = Open("next", 3);
        // With steps of 4 there are fewer than 250 places below 4000, so 300 rounds force a new
        // numbering. The kept canvas must hold the first place through it.
        for (int i = 0; i < 300; i++)
        {
            last.Release();
            last = Open("next", 3);
        }

        Assert.InRange(last.canvas.SortingOrder, 3000, 3999);
        Assert.Equal(3004, kept.canvas.SortingOrder);
        Assert.Equal(2, Container.sortings[3]!.list.Count);
    }

    [Fact]
    public void AReturnedCanvasComesBackEmptyInTheSameFrame()
    {
        var old = Open("old", 2);
        old.sceneObject.Add<ImageEx>();
        var canvas = old.canvas!;
        old.Release();

        // No frame passes after Release, so what was added to the old canvas must be gone without
        // waiting for a destruction at the end of the frame, and one raycaster must remain.
        var item = Container.Get("new", 2, true, true, TweenType.None, BlockerType.None);
        Assert.Same(canvas, item.canvas);
        Assert.Null(item.GetUI());
        Assert.Null(item.sceneObject.Get<ImageEx>());
        Assert.Single(Raycaster.Active, raycaster => raycaster.SceneObject == item.sceneObject);
        Assert.Equal("new", item.sceneObject.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AClosingCanvasCanBeGivenBackBeforeTheCallback(bool moves)
    {
        if (moves)
            AddQueue();
        var item = Open("a", 2, tween: TweenType.Type1);
        host.Step(20);
        // Starts as true so that a callback that never comes fails the test as well.
        bool wasThere = true;
        item.CloseUI(true, () => wasThere = Container.GetCanvasItem("a", out _));
        host.Step(20);
        Assert.False(wasThere);
    }

    [Fact]
    public void AScreenBringsItsOwnSettings()
    {
        // The UIOnScreen component on the template carries blocker and tween type, and the item
        // for the canvas must take them over together with the template's name.
        var template = SceneObject.CreateTemplate("Dialog", true);
        template.Add(new UIOnScreen { blockerType = BlockerType.Color, openCloseTweenType = TweenType.Type3 });
        var screen = manager.InstantiateUI(template, 5, out var item, true);
        Assert.Equal((BlockerType.Color, TweenType.Type3, "Dialog"), (item.blockerType, item.tweenType, item.name));
        Assert.True(item.isOpen);
        Assert.Same(item.transform, screen.Transform.Parent);
    }
}
