/*
 * Checks a scrolling list that shows many entries with few items and reuses them as its content
 * moves. The constructor builds a list whose callbacks write to two shared records, one of stops
 * and initialisations and one of the cells that items were told of. A test sets the settings,
 * initialises the list, lets the host run frames and then compares the content's position, the
 * items or the records with numbers worked out from the cell size. Settings have to be in place
 * before the list is initialised.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;
using static Quarn.DynamicList;

namespace Quarn.Tests.UI;

/// <summary>A list that is 200 wide and 180 high; its cells are 50 wide and 40 high unless told otherwise.</summary>
public sealed class DynamicListTests : UITests
{
    private readonly DynamicList list;
    /// <summary>
    /// Check and the expected positions use 50 and 40 as plain numbers, so a change here has to be
    /// made there too.
    /// </summary>
    private readonly Vector2 cell = new(50f, 40f);
    /// <summary>
    /// What items report through Updated. It only grows unless a test clears it, so it must be
    /// emptied before a movement whose reports are to be judged.
    /// </summary>
    private readonly List<(int Index, int X, int Y)> updates = new();
    private readonly List<string> log = new();

    public DynamicListTests()
    {
        var obj = new SceneObject("List", Open("Screen", 1).transform, true);
        obj.RectTransform.SetSize(new Vector2(200f, 180f));
        obj.Add<ImageEx>();
        var view = new SceneObject("View", obj.Transform, true);
        view.RectTransform.Stretch();
        // The view is stretched over the 200 by 180 object, so these are also the measures of the
        // viewport that Check reckons with.
        list = new DynamicList { Viewport = view.RectTransform, Content = new SceneObject("Content", view.Transform, true).RectTransform };
        obj.Add(list);
        list.settings.itemTemplate = MakeItem();
        // A stop with both flags set is logged as "finger", since the drag is asked for first.
        list.OnStop = (isDrag, isSnap) => log.Add(isDrag ? "finger" : isSnap ? "snap" : "there");
        list.OnInitialized = () => log.Add("initialised");
        // The hook is put on when an item is created, not when it is shown, so an item that is
        // used again keeps reporting.
        list.OnCreateItemCallback = (item, _, _, _) => ((Item)item).Updated = (index, x, y) => updates.Add((index, x, y));
    }

    /// <summary>
    /// On a random way every cell that is seen has an item with its entry in its place, no other item is seen, and an item is only
    /// told of cells that have just come into view.
    /// </summary>
    [Theory]
    [InlineData(Direction.TopToBottom, 0, 100, false, false)]
    [InlineData(Direction.TopToBottom, 0, 3, false, false)]
    [InlineData(Direction.LeftToRight, 3, 10, false, false)]
    [InlineData(Direction.LeftToRight, 3, 100, false, false)]
    [InlineData(Direction.LeftToRight, 9, 100, false, false)]
    [InlineData(Direction.LeftToRight, 10, 11, false, false)]
    [InlineData(Direction.TopToBottom, 7, 50, false, true)]
    [InlineData(Direction.TopToBottom, 3, 10, false, true)]
    [InlineData(Direction.LeftToRight, 0, 40, false, true)]
    [InlineData(Direction.LeftToRight, 0, 5, true, true)]
    [InlineData(Direction.LeftToRight, 0, 2, true, true)]
    [InlineData(Direction.TopToBottom, 0, 30, true, false)]
    [InlineData(Direction.LeftToRight, 3, 20, true, false)]
    [InlineData(Direction.TopToBottom, 6, 20, true, false)]
    [InlineData(Direction.TopToBottom, 3, 14, true, true)]
    public void ItemsFollowTheView(Direction direction, int across, int count, bool isLoop, bool sideways)
    {
        (list.isLoop, list.Horizontal, list.Vertical) = (isLoop, sideways, !sideways);
        (list.settings.direction, list.settings.constraintCount) = (direction, across);
        // With snapping on, the list would move on to a cell's edge by itself and not stay where
        // the random step puts it.
        list.isSnap = false;
        Start(count);
        // The fixed seed gives the same way on each run, so a failure can be repeated.
        var random = new Random(7);
        // The empty set tells Check that there is no earlier view, so the reports from the
        // initialisation are not compared.
        var seen = Check(new HashSet<(int, int)>(), count);
        for (int i = 0; i < 60; i++)
        {
            updates.Clear();
            // About one step in five is a leap that can pass the whole view, so that no cell stays
            // in sight. The factor below runs from -0.9 to 1.1, so short steps lie between -40.5
            // and 49.5 units and the way drifts slowly forward.
            float way = random.Next(5) == 0 ? 700f : 45f;
            var step = new Vector2(sideways ? 1f : 0f, sideways ? 0f : 1f) * (random.NextSingle() * 2f - 0.9f) * way;
            // Going right moves the content left, and going down moves it up, hence the sign on X
            // alone. Check turns it back the same way.
            list.Content!.AnchoredPosition += step * new Vector2(-1f, 1f);
            host.Step();
            seen = Check(seen, count);
        }
    }

    [Theory]
    [InlineData(100, 6)]
    [InlineData(3, 3)]
    [InlineData(0, 0)]
    public void ThereAreOnlyAsManyItemsAsAreSeen(int count, int expected)
    {
        // A view of 180 touches at most six cells of 40: from offset 30 it reaches to 210, and the
        // sixth cell begins at 200. With fewer entries than that, their number is the limit.
        list.settings.direction = Direction.TopToBottom;
        Start(20);
        var first = list.GetItemList().Front;
        Start(count);
        Assert.Equal(expected, list.GetItemList().Count);
        // The second start must keep the front item of the first one and not make a new one; with
        // no entries that item must be gone from the front.
        Assert.Equal(count > 0, ReferenceEquals(first, list.GetItemList().Front));
        Assert.Equal(["initialised", "initialised"], log);
    }

    [Fact]
    public void ItemsThatAreMadeOverFramesComeBeforeTheNextInitialisation()
    {
        _ = new SceneObject("Instantiating").Add<InstantiateManager>();
        list.settings.useInstantiateManager = true;
        list.settings.direction = Direction.TopToBottom;
        list.settings.itemCount = 100;
        list.Initialize();
        // This focus is asked for while items are still being made. The log later holds no
        // "there", so the new initialisation has to drop it.
        list.FocusIndex(50, false);
        host.Step();
        list.settings.itemCount = 4;
        list.Initialize();
        // The first initialisation is overtaken before it is done and must never report; only the
        // second one may, once its four items exist.
        Assert.Empty(log);
        host.Step(6);
        Assert.Equal(["initialised"], log);
        Assert.Equal(4, list.GetItemList().Count);

        list.settings.itemCount = 100;
        list.Initialize();
        // The template vanishes while items are still to be made from it. The list must
        // nevertheless finish and report.
        EngineObject.Destroy(list.settings.itemTemplate);
        host.Step(4);
        Assert.Equal(["initialised", "initialised"], log);
    }

    [Fact]
    public void ItGoesToAnEntryAndTheLastOneStaysAtTheEnd()
    {
        list.settings.direction = Direction.TopToBottom;
        list.settings.itemCount = 20;
        list.Initialize();
        list.FocusIndex(5, true);
        host.Step();
        // Entry 5 begins at 5 × 40 = 200 units.
        Assert.Equal(200f, list.Content!.AnchoredPosition.Y);
        list.FocusIndex(8, false);
        host.Step(2);
        // Two frames into the movement from 200 to 320 the content must be strictly between them,
        // which shows that it glides and does not jump.
        Assert.InRange(list.Content.AnchoredPosition.Y, 201f, 319f);
        host.Step(3);
        Assert.Equal(320f, list.Content.AnchoredPosition.Y);
        list.FocusIndex(99, true);
        // An index past the end stops where the last entry touches the lower edge: 20 × 40 - 180 =
        // 620. No frame is run first, so an immediate focus must set the position within the call.
        Assert.Equal(620f, list.Content.AnchoredPosition.Y);
        // Of the three focuses only the gliding one reports a stop; the immediate ones are silent.
        Assert.Equal(["initialised", "there"], log);
        // The middle of the view lies at 620 + 90 = 710, and 710 / 40 = 17.75 falls in entry 17.
        Assert.Equal(17, list.GetShowCenterIndex(0f, 0f, true));
    }

    /// <summary>Neither its own movement nor the swing of a finger leads away again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AListThatStillMovesStaysWhereItIsSent(bool isFocusing)
    {
        list.settings.direction = Direction.TopToBottom;
        list.settings.itemCount = 20;
        list.Initialize();
        host.Step();
        if (isFocusing)
            list.FocusIndex(8, false);
        else
            list.Velocity = new Vector2(0f, 2000f);
        host.Step();
        // Sent to 3 × 40 = 120 while the other movement is still under way. The twenty frames
        // after it give any leftover movement time to show.
        list.FocusIndex(3, true);
        host.Step(20);
        Assert.Equal(120f, list.Content!.AnchoredPosition.Y);
    }

    [Fact]
    public void AListThatIsMadeAnewWhileItMovesBeginsAtItsTop()
    {
        list.settings.direction = Direction.TopToBottom;
        Start(20);
        list.FocusIndex(8, false);
        host.Step();
        // The focus on entry 8 has run for one frame only. If it outlived the list, the five
        // frames below would carry the new content towards 320.
        list.DestroyList();
        Start(20);
        host.Step(5);
        Assert.Equal(0f, list.Content!.AnchoredPosition.Y);
    }

    [Theory]
    [InlineData(SnapType.Center, 25, 40f)]
    [InlineData(SnapType.Center, 35, 80f)]
    [InlineData(SnapType.Forward, 25, 80f)]
    public void ItComesToRestAtTheEdgeOfACell(SnapType type, int frames, float expected)
    {
        // After the part that begins the drag, 25 frames move the content about 50 units, or 1.25
        // cells: Center goes back to 40, Forward goes on to 80. With 35 frames it is about 70
        // units, or 1.75 cells, and Center goes on to 80 too.
        list.settings.direction = Direction.TopToBottom;
        (list.snapType, list.DecelerationRate) = (type, 0.01f);
        Start(30);
        // Three pixels are two units. The first thirty of them begin the drag.
        host.Press(852f, 480f);
        host.Step();
        for (int i = 1; i <= frames + 9; i++)
        {
            host.Move(852f, 480f + 3f * i);
            host.Step();
        }

        host.Release(852f, 480f + 3f * (frames + 9));
        host.Step(20);
        Assert.Equal(expected, list.Content!.AnchoredPosition.Y, 3);
        // The release ends in a snap, so only "snap" may be logged and not "finger" as well.
        Assert.Equal(["initialised", "snap"], log);
        Assert.False(list.isMove);

        // The pointer still rests on the list, so one notch takes it exactly one cell further from
        // where it snapped.
        host.Scroll(-1f);
        host.Step(20);
        Assert.Equal(expected + 40f, list.Content.AnchoredPosition.Y, 3);
    }

    /// <summary>A touch pad turns the wheel by small parts of a notch.</summary>
    [Theory]
    [InlineData(0.1f, 25, 80f)]
    [InlineData(1f, 2, 80f)]
    public void ItScrollsByAsManyCellsAsTheWheelHasNotches(float notch, int times, float expected)
    {
        list.settings.direction = Direction.TopToBottom;
        Start(30);
        // The wheel acts on what lies under the pointer, so the pointer is brought over the list
        // first, without a press.
        host.Move(852f, 480f);
        host.Step();
        // Twenty-five tenths make 2.5 notches, which must give two cells, or 80 units. The parts
        // have to be added up over frames, and the half that is left must not move the list.
        for (int i = 0; i < times; i++)
        {
            host.Scroll(-notch);
            host.Step();
        }

        host.Step(20);
        Assert.Equal(expected, list.Content!.AnchoredPosition.Y, 3);
    }

    [Fact]
    public void ATapOnAnItemReachesThePageAndAFocusOnlyWaitsForIt()
    {
        var page = manager.SceneObject.Add<Page>();
        list.settings.direction = Direction.TopToBottom;
        list.isSnap = false;
        Start(30);
        // A long focus leaves it still on its way when the finger comes down three frames later.
        list.focusTime = 1f;
        list.FocusIndex(10, false);
        host.Step(3);
        float at = list.Content!.AnchoredPosition.Y;
        // This is about 75 units left of where the other tests press, so it meets an item in the
        // single column at the left.
        host.Press(740f, 480f);
        host.Step(3);
        Assert.Equal(at, list.Content.AnchoredPosition.Y);
        host.Release(740f, 480f);
        host.Step(40);
        // Once the finger is lifted the focus goes on to 10 × 40 = 400, so the press delays it but
        // does not cancel it. The log shows both stops in that order.
        Assert.Equal(400f, list.Content.AnchoredPosition.Y, 3);
        Assert.Equal(1, page.Count);
        Assert.Equal(["initialised", "finger", "there"], log);
    }

    /// <summary>
    /// The template has no parent. It needs the Item component, because the creation callback casts
    /// to it, and the button, whose click is what the page counts.
    /// </summary>
    private SceneObject MakeItem()
    {
        var item = new SceneObject("Item", null, true);
        item.RectTransform.SetSize(cell);
        item.Add<ImageEx>();
        item.Add(new ButtonEx { clickEventName = "Tap", tweenType = ButtonEx.TweenType.None });
        item.Add<Item>();
        return item;
    }

    /// <summary>
    /// Runs one frame after initialising, so that items are in place for the caller. Tests that
    /// must act before that frame call Initialize themselves.
    /// </summary>
    private void Start(int count)
    {
        list.settings.itemCount = count;
        list.Initialize();
        host.Step();
    }

    /// <summary>
    /// Works out from the content's position alone which cells are in view and which entry belongs
    /// in each, then compares that with the active items. Returns the cells in view, to be passed
    /// in as the earlier view next time. The count must be above zero, as it is divided by the
    /// length of a line.
    /// </summary>
    private HashSet<(int X, int Y)> Check(HashSet<(int X, int Y)> before, int count)
    {
        var corner = list.Content!.AnchoredPosition * new Vector2(-1f, 1f);
        // A constraint of 0 puts all entries in one line, and a line is never longer than the
        // number of entries. Ten entries with a constraint of 3 give lines of 3 and, rounded up,
        // (10 + 2) / 3 = 4 lines.
        int across = list.settings.constraintCount == 0 ? count : int.Min(count, list.settings.constraintCount);
        int along = (count + across - 1) / across;
        bool byRows = list.settings.direction == Direction.LeftToRight;
        var (columns, rows) = byRows ? (across, along) : (along, across);
        var seen = new HashSet<(int X, int Y)>();
        var expected = new List<string>();
        // The cast rounds towards zero, also for negative corners, so the range starts three cells
        // early and ends well past the four or five columns that fit.
        for (int x = (int)(corner.X / 50f) - 3; x < corner.X / 50f + 8; x++)
        {
            for (int y = (int)(corner.Y / 40f) - 3; y < corner.Y / 40f + 8; y++)
            {
                // A cell that only touches the edge is not in view. At the top, row 4 is, as it
                // begins at 160; row 5, at 200, is not.
                if ((x + 1) * 50f <= corner.X || x * 50f >= corner.X + 200f || (y + 1) * 40f <= corner.Y || y * 40f >= corner.Y + 180f)
                    continue;
                bool repeats = list.isLoop;
                // Cells outside the grid exist only in a loop, and only along the axis that
                // scrolls.
                if ((x < 0 || x >= columns) && !(repeats && list.Horizontal))
                    continue;
                if ((y < 0 || y >= rows) && !(repeats && list.Vertical))
                    continue;
                seen.Add((x, y));
                // The remainder of a negative number is negative, so the length is added and the
                // remainder taken again: of 5 columns, -1 becomes 4.
                int column = (x % columns + columns) % columns;
                int row = (y % rows + rows) % rows;
                // With 3 columns, 4 rows and 10 entries filled by rows, cell (0, 3) is entry 9.
                // Cell (1, 3) would be 10, which does not exist, so no item is expected there.
                int index = byRows ? row * columns + column : column * rows + row;
                if (index < count)
                    expected.Add($"{index} at {x * 50 + 25},{-y * 40 - 20}");
            }
        }

        // The list also holds inactive items, which are left out here.
        var items = list.GetItemList().Where(static item => item.SceneObject.Active);
        // Both sides are sorted, as the order of the items does not matter. A repeated cell keeps
        // its own place: column -1 has its middle at -25 though it shows the last column.
        Assert.Equal(expected.Order(),
            items.Select(static item => $"{item.nowIndex} at {item.Transform.LocalPosition.X},{item.Transform.LocalPosition.Y}").Order());
        Assert.All(updates, update => Assert.InRange(update.Index, 0, count - 1));
        // Each report must be for a cell that is in view now and was not before. If no entry is
        // expected in view, reports for cells elsewhere are let pass, but none may be for a newly
        // seen one.
        if (before.Count > 0)
            Assert.Equal(expected.Count == 0 ? 0 : updates.Count,
                updates.Count(update => seen.Contains((update.X, update.Y)) && !before.Contains((update.X, update.Y))));
        return seen;
    }

    public sealed class Item : DynamicListItemBase
    {
        public Action<int, int, int>? Updated;

        /// <summary>
        /// The hook runs after the base class has taken over the new index.
        /// </summary>
        public override void UpdateItem(int index, int x_index, int y_index)
        {
            base.UpdateItem(index, x_index, y_index);
            Updated?.Invoke(index, x_index, y_index);
        }
    }

    private sealed class Page : Component, PageEvent.IReceiver
    {
        public int Count;

        /// <summary>
        /// Counts events whatever their name, so a tap that arrived twice would show.
        /// </summary>
        public void OnReceive(PageEvent ev) => Count++;
    }
}
