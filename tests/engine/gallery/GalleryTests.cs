/*
 * Drives a gallery through a test host and checks whole panels by their looks. Each test gets a
 * new host and gallery, and the constructor runs two frames before anything is compared. Compare
 * cuts a panel out of the screen and holds it against a picture embedded in the assembly under the
 * panel's name. Within a test the steps build on each other, because input stays in effect from
 * one panel to the next.
 */
using System;
using System.IO;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

/// <summary>Clicks through the gallery and compares what is seen with pictures that were found good.</summary>
public sealed class GalleryTests : IDisposable
{
    private readonly TestHost host = new(1704, 960);
    private readonly Gallery gallery = new();

    public GalleryTests() => host.Step(2);

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheControlsLookAsTheyShould()
    {
        Compare("Texts");

        var story = gallery.Find("List/View/Viewport/Content/Story 5");
        host.Press(story.X, story.Y, 1);
        host.Step();
        // The finger goes up 25 at a time, 125 in all, with a frame for each move, so the list
        // sees a drag and not one jump.
        for (int i = 1; i <= 5; i++)
        {
            host.Move(story.X, story.Y + 25f * i, 1);
            host.Step();
        }

        Compare("List");
        // The finger is lifted only after the comparison, so the picture shows the list while it
        // is held.
        host.Release(story.X, story.Y, 1);

        Click("Inputs/Name");
        host.Type("紙の灯 lamp");
        Click("Inputs/Password");
        host.Type("secret");
        Click("Inputs/Letter");
        host.Type("Dear reader,\n日本語の文");
        host.Step();
        host.Tap(Key.Up, KeyModifiers.Shift);
        host.Step();
        Compare("Inputs");

        var start = gallery.Find("Controls/Start");
        host.Press(start.X, start.Y, 1);
        host.Step(6);
        // The release is at the screen's corner instead of over the button that was pressed.
        host.Release(0f, 0f, 1);
        Click("Controls/Choice/夜");
        Click("Controls/Sort");
        // The item belongs to the list that the click on Sort opens, so it is looked up after that
        // click.
        var level = gallery.Find("Controls/Sort/List/Viewport/Content/Item 1: Level");
        host.Move(level.X, level.Y);
        host.Step(6);
        Compare("Controls");
    }

    [Fact]
    public void MasksAndLayersLookAsTheyShould()
    {
        Compare("Masks");
        Compare("Layers");
    }

    private void Click(string path)
    {
        var place = gallery.Find(path);
        host.Click(place.X, place.Y);
        host.Step();
    }

    private void Compare(string panel)
    {
        // Corners 0 and 2 are opposite ones, the low and the high end of the panel on both axes.
        Span<Vector3> corners = stackalloc Vector3[4];
        gallery.Get<RectTransform>(panel).GetWorldCorners(corners);
        var low = gallery.Camera.WorldToScreen(corners[0]);
        var high = gallery.Camera.WorldToScreen(corners[2]);
        // The size is rounded from the difference and not from two rounded edges: 10.4 to 110.6
        // gives place 10 and width 100, not 101. A size that is off by one pixel would count as
        // the largest difference.
        var seen = PictureComparison.Cut(
            host.ReadScreen(), (int)MathF.Round(low.X), (int)MathF.Round(low.Y), (int)MathF.Round(high.X - low.X),
            (int)MathF.Round(high.Y - low.Y));

        string name = $"{panel.ToLowerInvariant()}.png";
        // Without a stored picture the test fails too, but still writes what it saw, which is how
        // the picture for a new panel is obtained.
        using var stored = typeof(GalleryTests).Assembly.GetManifestResourceStream(name);
        var expected = stored is null ? null : PictureComparison.Read(stored);
        if (expected is not null && PictureComparison.FindLargestDifference(expected, seen) < 24f)
            return;
        string path = Path.Combine(Path.GetTempPath(), name);
        File.WriteAllBytes(path, seen.EncodePng());
        Assert.Fail(
            $"The panel {panel} looks different. What was drawn is in {path}; when it is right, it replaces the picture in the gallery's folder.");
    }
}
