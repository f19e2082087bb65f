/*
 * Opens a pulldown at a chosen point and checks where its box lies and which index it answers
 * after taps or keys. The constructor prepares the page and its page manager, Open shows one of
 * three kinds and waits until it is ready, and the callback stores the index in a field that the
 * tests wait for. Choices are counted from zero, and Open passes 2 as the one chosen before.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Choices that open beside whatever asked, wherever that is.</summary>
public sealed class PullDownTests : IDisposable
{
    private readonly IconPage page = new();
    private readonly PageManager pages;
    /// <summary>
    /// Null until the callback has run, which is how a test tells a choice still open from one that
    /// is made.
    /// </summary>
    private int? answer;

    public PullDownTests()
    {
        page.Begin("Choose");
        pages = page.OpenPages();
    }

    public void Dispose() => page.Dispose();

    /// <summary>Where the control is, in units from the middle, and how many choices there are. The third was chosen before.</summary>
    [Theory]
    [InlineData("list", 0f, 300f, 4)]
    [InlineData("list", 0f, -300f, 8)]
    [InlineData("list", 560f, 0f, 40)]
    [InlineData("wheel", -560f, 300f, 12)]
    [InlineData("large", 560f, -300f, 12)]
    public void NothingIsCutOff(string kind, float x, float y, int count)
    {
        Open(kind, x, y, count);
        var box = (RectTransform)Top.Transform.Find("Box")!;
        var place = box.LocalPosition;
        // The middle of the box plus half its size must stay within 568 by 320 units, half of 1136
        // by 640. A box 200 wide must therefore have its middle less than 468 from the centre,
        // even when asked for at 560.
        Assert.True(MathF.Abs(place.X) + box.Rect.Size.X / 2f < 568f && MathF.Abs(place.Y) + box.Rect.Size.Y / 2f < 320f);
        if ((kind, count) is ("list", 4) or ("wheel", _))
            StoredPictures.Compare($"Pull_{kind}", StoredPictures.Halve(page.Look()));
        page.Press(Key.Escape);
        page.WaitUntil(() => answer is not null);
        Assert.Equal(2, answer);
    }

    [Theory]
    [InlineData("list", 4)]
    [InlineData("list", 20)]
    [InlineData("wheel", 5)]
    public void ATapChooses(string kind, int count)
    {
        Open(kind, 0f, 0f, count);
        var rows = IconPage.GetAll<CommonPulldownListItem>(Top);
        page.Tap(rows.First(static row => row.txt_Text!.Content == "Choice 4").Transform);
        // A tap on a wheel only turns it: the answer must still be missing after 20 steps and
        // comes with OK. In the lists the tap itself decides.
        if (kind == "wheel")
        {
            page.Step(20);
            Assert.Null(answer);
            page.Tap(Top.Transform.Find("Box/OK")!);
        }

        page.WaitUntil(() => answer is not null);
        Assert.Equal(3, answer);
    }

    /// <summary>The third of them was chosen before. Escape forgets where the keys have been, but for a wheel, which shows it.</summary>
    [Theory]
    [InlineData("list", 4, new[] { Key.Up, Key.Enter }, 1)]
    [InlineData("list", 20, new[] { Key.Down, Key.Down, Key.Enter }, 4)]
    [InlineData("list", 4, new[] { Key.Down, Key.Down, Key.Down, Key.Enter }, 3)]
    [InlineData("list", 4, new[] { Key.Up, Key.Escape }, 2)]
    [InlineData("wheel", 12, new[] { Key.Down, Key.Down, Key.Up, Key.Enter }, 3)]
    [InlineData("wheel", 12, new[] { Key.Up, Key.Escape }, 1)]
    public void KeysChooseToo(string kind, int count, Key[] keys, int chosen)
    {
        Open(kind, 0f, 100f, count);
        // Keys start from index 2. Two steps down among 20 choices reach 4, but three steps among
        // 4 choices stop at 3, the last one, without starting over.
        foreach (var key in keys)
            page.Press(key);
        page.WaitUntil(() => answer is not null);
        Assert.Equal(chosen, answer);
    }

    [Fact]
    public void AnEmptyWheelAnswersWhatWasChosenBefore()
    {
        // The index 2 comes back although there is no choice at all to which it could belong.
        Open("wheel", 0f, 0f, 0);
        page.Press(Key.Escape);
        page.WaitUntil(() => answer is not null);
        Assert.Equal(2, answer);
    }

    /// <summary>
    /// Valid only while a pulldown is open, so after Open and before the answer closes it.
    /// </summary>
    private SceneObject Top => pages.systemContext!.topPage!.SceneObject;

    private void Open(string kind, float x, float y, int count)
    {
        // Turns the point from the units of the title's parent into the world position that the
        // openers take.
        var at = page.Get<TextEx>("Title").Transform.Parent!.TransformPoint(new Vector3(x, y, 0f));
        string[] texts = [.. Enumerable.Range(1, count).Select(static i => $"Choice {i}")];
        // The three openers share one signature; any kind but "wheel" and "large" opens the
        // dynamic list.
        Action<Vector3, string[], int, Action<int>?> open = kind switch
        {
            "wheel" => pages.OpenPulldownList,
            "large" => pages.OpenPulldownLargeList,
            _ => pages.OpenPulldownDynamicList,
        };
        open(at, texts, 2, chosen => answer = chosen);
        page.WaitUntil(() => pages.systemContext!.topPage != null && !pages.isChanging && !pages.isBusyTotal);
        page.Step(20);
    }
}
