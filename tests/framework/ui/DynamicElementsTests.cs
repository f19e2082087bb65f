/*
 * Scrolls a DynamicElements view over many elements and checks that just those in sight have
 * objects, that focus goes where it should and that listeners hear of it. Tests add elements with
 * a model, a place and an id, call ApplyElements with the total size, and then step frames in
 * which the view creates, fills and reuses objects. Check works out the visible set anew from the
 * element list, without the view's own search, and compares it with elementInstances. The listener
 * test instead reads a log of refreshes, releases and rests.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

/// <summary>A view that is 500 wide and 300 high, with models of 100 by 100 and of 40 by 60.</summary>
public sealed class DynamicElementsTests : UITests
{
    private readonly DynamicElements view;
    private readonly Transform content;

    public DynamicElementsTests()
    {
        var obj = new SceneObject("View", Open("Screen", 1).transform, true);
        obj.RectTransform.SetSize(new Vector2(500f, 300f));
        content = new SceneObject("Content", obj.Transform, true).Transform;
        // The two models differ in pivot as well as in size, so that a place reckoned from the
        // wrong corner would show.
        view = new DynamicElements
        {
            Content = (RectTransform)content,
            Horizontal = false,
            elementModels = [MakeModel(100f, 100f, new Vector2(0.5f)), MakeModel(40f, 60f, new Vector2(0f, 1f))],
        };
        obj.Add(view);
    }

    /// <summary>Exactly the elements that touch the view have an object in their place, and objects are used again.</summary>
    [Theory]
    [InlineData(false, false, 3000f)]
    [InlineData(true, false, 3000f)]
    [InlineData(false, true, 3000f)]
    [InlineData(true, true, 3000f)]
    [InlineData(true, true, 300f)]
    public void WhatIsSeenHasAnObject(bool sideways, bool isLoop, float length)
    {
        (view.Horizontal, view.Vertical, view.isLoop) = (sideways, !sideways, isLoop);
        // The fixed seed gives the same layout and the same moves in each run.
        var random = new Random(5);
        var total = sideways ? new Vector2(length, 300f) : new Vector2(500f, length);
        view.ClearElements(80);
        for (int i = 0; i < 80; i++)
        {
            int model = random.Next(2);
            // Taking the element's own size off the total keeps it wholly inside, since the random
            // factors stay below 1.
            var room = total - view.GetModelElementSize(model);
            view.AddElement(model, ref total, new Vector2(random.NextSingle(), random.NextSingle()) * room, i, null);
        }

        view.ApplyElements(total);
        host.Step();
        Check(total, isLoop);
        int most = content.ChildCount;
        for (int i = 0; i < 60; i++)
        {
            // Steps go from -0.9 to 1.1 times 60, so the view drifts forward but also turns back.
            // One in five is up to 990 long, which leaves nothing of the former picture in sight.
            float step = (random.NextSingle() * 2f - 0.9f) * (random.Next(5) == 0 ? 900f : 60f);
            // Scrolling forward moves the content to the left when sideways, but up when vertical,
            // hence the two signs.
            view.Content!.AnchoredPosition += sideways ? new Vector2(-step, 0f) : new Vector2(0f, step);
            host.Step();
            most = int.Max(most, Check(total, isLoop));
        }

        // Twice the largest number seen at once is enough only if objects are used again instead
        // of being made for each element that comes into sight.
        Assert.InRange(content.ChildCount, 1, most * 2);
    }

    [Theory]
    [InlineData(3, 0.5f, 300f)]
    [InlineData(19, 0.5f, 1700f)]
    [InlineData(3, 1.5f, 200f)]
    [InlineData(99, 0.5f, 0f)]
    public void ItGoesToAnElementAndNeverBeyondTheEnd(int index, float ratio, float expected)
    {
        AddColumn(20);
        // The column is 2000 high and the view 300, so 1700 is the furthest it can go, which is
        // where element 19 ends up. A ratio of 1.5 instead of 0.5 takes one element height off the
        // goal of 300. Index 99 does not exist and leaves the view at 0.
        view.SetFocus(index, 0.2f, new Vector2(ratio));
        // The move takes 0.2 s, six frames: two of them are still on the way, and eight in all are
        // past its end.
        host.Step(2);
        float halfway = view.elementViewPosition.Y;
        host.Step(6);
        Assert.Equal(expected, view.elementViewPosition.Y, 3);
        Assert.True(expected == 0f || (halfway > 0f && halfway < expected));
        // A time of 0 takes effect at once, so no frame is needed before the check.
        view.SetFocus(Vector2.Zero, 0f);
        Assert.Equal(Vector2.Zero, view.elementViewPosition);
    }

    [Fact]
    public void ListenersFillTheElementsAndHearWhereItRests()
    {
        var listener = new Listener();
        (view.elementRefreshListener, view.elementReleaseListener, view.elementSnapCheckListener) = (listener, listener, listener);
        AddColumn(20);
        // Element 3 begins at 300, just where the view ends; touching the edge counts as seen, so
        // it is filled too.
        Assert.Equal("rests at 0 +0 +1 +2 +3", listener.Take());
        view.SetFocus(new Vector2(0f, 150f), 0f);
        host.Step();
        // From 150 to 450 elements 1 to 4 are in sight. Element 4 is filled, and no release is
        // told for element 0, which has left.
        Assert.Equal("rests at 150 +4", listener.Take());
        host.Step(3);
        Assert.Equal("", listener.Take());
        view.ClearElements();
        // Clearing releases the elements in sight without waiting for a frame.
        Assert.Equal("-1 -2 -3 -4", listener.Take());
    }

    private static DynamicElementBase MakeModel(float width, float height, Vector2 pivot)
    {
        var model = new SceneObject("Model", null, true);
        model.RectTransform.SetSize(new Vector2(width, height));
        model.RectTransform.Pivot = pivot;
        return model.Add<DynamicElementBase>();
    }

    private void AddColumn(int count)
    {
        var (total, place) = (Vector2.Zero, Vector2.Zero);
        // The call moves place on to the next element and widens total as needed, so both have to
        // be carried through the loop.
        for (int i = 0; i < count; i++)
            view.AddElementPositionMove(0, ref total, ref place, i, null);
        Assert.Equal(new Vector2(100f, 100f * count), total);
        view.ApplyElements(total);
        host.Step();
    }

    private int Check(Vector2 total, bool isLoop)
    {
        var seen = view.elementViewRect;
        var expected = new List<string>();
        foreach (var element in view.elements)
        {
            // In a loop the elements repeat after each total length. When the total is shorter
            // than the view, as with 300 in a width of 500, one element can be seen twice, so
            // several copies before and after are tried.
            for (int copy = isLoop ? -2 : 0; copy <= (isLoop ? 4 : 0); copy++)
            {
                var place = element.rect.Position + total * copy * (view.Horizontal ? Vector2.UnitX : Vector2.UnitY);
                var end = place + element.rect.Size;
                if (place.X <= seen.XMax && end.X >= seen.XMin && place.Y <= seen.YMax && end.Y >= seen.YMin)
                    expected.Add(Write(new Rect(place, element.rect.Size)));
            }
        }

        var shown = view.elementInstances.list.Select(static entry => Write(entry.value!.elementRect));
        // Both sides are sorted, because the instances need not come in the order of the elements.
        Assert.Equal(expected.Order(), shown.Order());
        // A looping view must also bring its position back so that it never falls below 0.
        Assert.InRange(view.Horizontal ? seen.X : seen.Y, isLoop ? 0f : float.MinValue, float.MaxValue);
        return expected.Count;
    }

    /// <summary>
    /// Places are rounded to whole units, so small float differences after much scrolling do not
    /// make equal places look different.
    /// </summary>
    private static string Write(Rect rect) => $"{rect.X:0},{rect.Y:0} {rect.Width}x{rect.Height}";

    private sealed class Listener : DynamicElements.IElementRefresh, DynamicElements.IElementRelease, DynamicElements.IElementSnapCheck
    {
        private readonly List<string> log = new();

        /// <summary>
        /// Writes the id given when the element was added, whereas a release knows just the index.
        /// AddColumn makes the two equal, so both can be compared in one log.
        /// </summary>
        public void RefreshDynamicElement(
            DynamicElements elements, uint element_index, DynamicElementBase instance, DynamicElements.Element element) =>
                log.Add($"+{element.id}");

        public void ReleaseDynamicElement(DynamicElements elements, uint element_index, DynamicElementBase instance) =>
            log.Add($"-{element_index}");

        public void SnapCheckDynamicElements(DynamicElements elements) => log.Add($"rests at {elements.elementViewPosition.Y}");

        public string Take()
        {
            string taken = string.Join(' ', log);
            log.Clear();
            return taken;
        }
    }
}
