/*
 * Drives the page on which controls are tried, by taps, typing and direct calls, and checks what
 * each control keeps or shows. Pages change over several steps, so the test waits for the expected
 * page and for the changing to end before it touches anything.
 */
using System;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>The workshop, where controls are tried.</summary>
public sealed class WorkshopTests : IDisposable
{
    private readonly IconPage page = new();

    public void Dispose() => page.Dispose();

    [Fact]
    public void ControlsDoWhatTheyAreFor()
    {
        page.Hide();
        var pages = page.OpenPages();
        pages.mainContext!.Change("ComponentTest");
        // The page's type is part of the condition, which is what lets the cast below succeed.
        page.WaitUntil(() => pages.mainContext.topPage is ComponentTest && !pages.isChanging && !pages.isBusyTotal);
        var workshop = (ComponentTest)pages.mainContext.topPage!;

        // A pull-down remembers what was chosen.
        page.Step(20);
        page.Tap(workshop.btn_PulldownTest[0].Transform);
        // The list of choices opens as a page of the system context, above the workshop; it must
        // be there before its rows can be looked up.
        page.WaitUntil(() => pages.systemContext!.topPage != null && !pages.isChanging && !pages.isBusyTotal);
        page.Step(20);
        var rows = IconPage.GetAll<CommonPulldownListItem>(pages.systemContext!.topPage!.SceneObject);
        page.Tap(rows.First(static row => row.txt_Text!.Content == "test1").Transform);
        page.WaitUntil(() => pages.systemContext.topPage == null && !pages.isChanging);
        Assert.Equal([1, 0, 0, 0], workshop.pulldown_index);

        // A name has up to ten letters, and no halves of any.
        workshop.txt_Name!.Focus();
        // The emoji takes two chars in a string, and neither may stay behind. The ten that remain
        // are a, b, the blank and the seven letters of Lantern.
        page.Type("a😀b Lantern Kaede");
        Assert.Equal("ab Lantern", workshop.txt_Name.Text);

        // What has rolled can roll again.
        var moves = workshop.SceneObject.GetInChildren<SampleMoves>()!;
        // The second round shows that a finished roll leaves both animations ready to start again.
        foreach (int _ in new int[2])
        {
            moves.OnReceive(PageEvent.Get(moves.SceneObject, "Roll"));
            Assert.True(moves.counter!.isPlaying && moves.drum!.isPlaying);
            page.Step(70);
            Assert.False(moves.counter.isPlaying || moves.drum.isPlaying);
        }

        // A drop-down opens where its choice is: four rows are seen at once.
        var control = workshop.SceneObject.GetInChildren<DropdownEx>()!;
        // Choice 4 scrolls by 224, which is 56 a row. Choice 11 would need 616 but stops at 464,
        // and three rows have nothing to scroll.
        foreach (var (count, chosen, way) in new[] { (12, 0, 0f), (12, 4, 224f), (12, 11, 464f), (3, 2, 0f) })
        {
            control.Options = [.. Enumerable.Range(0, count).Select(static i => new DropDownOption($"{i}"))];
            control.Value = chosen;
            control.Open();
            page.Step(2);
            Assert.Equal(way, control.SceneObject.GetInChildren<ScrollView>()!.Content!.AnchoredPosition.Y, 1f);
            control.Close();
            page.Step(1);
        }
    }
}
