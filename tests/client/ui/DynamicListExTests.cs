/*
 * Drives a DynamicList of ten items through its slide-in, unlock and template changes. The
 * constructor builds a list 90 high from a template 40 high, so three items are in view. Places
 * writes the positions of the active items as text, which the tests compare after stepping the
 * host.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

public sealed class DynamicListExTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly DynamicList list;

    public DynamicListExTests()
    {
        new SceneObject("Pool").Add<TweenPool>();
        var obj = new SceneObject("List", null, true);
        obj.RectTransform.SetSize(new Vector2(100f, 90f));
        list = (DynamicList)obj.Add(new DynamicList { Content = new SceneObject("Content", obj.Transform, true).RectTransform });
        list.settings.direction = DynamicList.Direction.TopToBottom;
        list.Initialize(10, MakeTemplate("Item"));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void ItemsSlideInOneAfterAnother()
    {
        list.SlideIn(
            new DynamicListEx.ListSlideParam
            {
                start_position = 100, start_position_offset = 50, anime_time = 0.2f,
                anime_time_offset = 0.1f
            });
        // No item is active until the host has moved on.
        Assert.Equal("", Places());
        host.Step(4);
        Assert.All(list.GetItemList().Take(3), static item => Assert.InRange(item.Transform.LocalPosition.X, 50f, 150f));
        host.Step(12);
        // Items are 40 high, so their middles lie at -20, -60 and -100. The third begins after 0.2
        // seconds and takes 0.2 more, which the 16 frames cover.
        Assert.Equal("50,-20 50,-60 50,-100", Places());
    }

    [Theory]
    [InlineData(10, "50,-20 50,-60 50,-100")]
    [InlineData(1, "50,-20")]
    [InlineData(0, "")]
    public void UnlockingLetsANewFirstItemIn(int count, string expected)
    {
        int done = 0;
        list.Initialize(count);
        host.Step();
        list.Unlock(() => done++);
        // With no item to move, the callback runs within the call; otherwise only after some
        // frames. The later check wants exactly one call in both cases.
        Assert.Equal(count == 0 ? 1 : 0, done);
        host.Step(20);
        Assert.Equal((1, expected), (done, Places()));
    }

    [Fact]
    public void AnotherTemplateReplacesTheItems()
    {
        var before = list.GetItemList().Front!;
        list.Initialize(5);
        // Without a template, a new count keeps the items that are there.
        Assert.Same(before, list.GetItemList().Front);
        list.Initialize(5, MakeTemplate("Other"));
        // The variable still refers to the old item; the comparison is true because the engine's
        // equality treats a destroyed object as null.
        Assert.True(before == null);
    }

    private static SceneObject MakeTemplate(string name)
    {
        var item = new SceneObject(name, null, true);
        item.RectTransform.SetSize(new Vector2(100f, 40f));
        item.Add<DynamicListItemBase>();
        return item;
    }

    /// <summary>
    /// Inactive items are left out, and rounding hides what little a finished movement may be off.
    /// </summary>
    private string Places() => string.Join(' ', list.GetItemList()
        .Where(static item => item.SceneObject.Active)
        .Select(static item => $"{item.Transform.LocalPosition.X:0},{item.Transform.LocalPosition.Y:0}"));
}
