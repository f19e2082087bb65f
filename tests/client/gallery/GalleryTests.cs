/*
 * Opens a Gallery with one of two scenes, brings its controls into set states and compares cut-out
 * panels with stored pictures. The larger test disables buttons, fills lists, shows a figure,
 * changes the background, types words and holds a button down, then reads the screen once for all
 * its panels. Cut turns a path into a piece of that screen, and Compare uses the same path as the
 * picture's name.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Engine.Tests.Gallery;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Looks at the shared templates and uses them, and compares what is seen with pictures that were found good.</summary>
public sealed class GalleryTests : IDisposable
{
    /// <summary>
    /// Each test opens its own scene, so this is null until its first line; Dispose counts on that
    /// line having succeeded.
    /// </summary>
    private Gallery gallery = null!;

    public void Dispose() => gallery.Dispose();

    [Fact]
    public void ControlsLookAsTheyShould()
    {
        gallery = new Gallery("controls");
        var choices = gallery.Get<DropdownEx>("Controls/DropDown");
        choices.Options = [new("Newest first"), new("By name")];
        choices.ShowChoice();
        gallery.Host.Step(20);
        Compare("Controls", gallery.Host.ReadScreen());
    }

    [Fact]
    public void EverythingLooksAsItShould()
    {
        gallery = new Gallery("gallery");
        var host = gallery.Host;
        var off = gallery.Root.Find("Buttons/Off")!;
        for (int i = 0; i < off.ChildCount; i++)
            off.GetChild(i).SceneObject.Get<ButtonEx>()!.Interactable = false;
        FillList("Lists/Long", 200);
        FillList("Lists/Endless", 7);
        // Indices start at 0, so this is the row titled "Story 6".
        gallery.Get<DynamicList>("Lists/Endless").FocusIndex(5, true);
        ShowFigure(gallery.Get<Monitor>("Film/Monitor"));

        gallery.Background.LoadImage(0f, "bg_000001004");
        host.Step(30);
        gallery.Background.LoadImage(1f, "bg_000002001");
        gallery.WaitForPictures();
        var reveal = gallery.Get<TextSpeed>("Words/Typed");
        reveal.Init();
        reveal.text.Content = "These words come letter by letter, and stop here for the picture.";
        // One second at 30 frames, after which the picture catches the words as far as they have
        // come.
        host.Step(30);

        var held = gallery.MiddleOf("Buttons/Ready/Accent");
        // Never released, so the button is pictured while pressed.
        host.Press(held.X, held.Y, 1);
        host.Step(6);
        var seen = host.ReadScreen();
        Compare("Buttons", seen);
        Compare("Lists", seen);
        Compare("Words", seen);
        // The figure isn't compared with a picture; an empty monitor would have few colours, and
        // more than 100 count as a figure.
        Assert.True(CountColors(Cut("Film/Monitor", seen)) > 100, "The monitor shows no figure.");
    }

    private void FillList(string path, int count)
    {
        var list = gallery.Get<DynamicList>(path);
        // Set before Initialize, so that the first rows already get their titles.
        list.OnCreateItemCallback = static (item, index, _, _) => item.Transform.Find("Title")!.SceneObject.Get<TextEx>()!.Content =
            $"Story {index + 1}";
        list.Initialize(count, gallery.Root.Find("Lists/Row")!.SceneObject);
        gallery.Host.Step(2);
    }

    private void ShowFigure(Monitor monitor)
    {
        var item = monitor.GetMonitorItem();
        EngineObject.Instantiate(gallery.Load<SceneObject>("xor/dir/portrait2d/001000101/001000101"), item.rootTransform);
        // Comes after the figure is added, so that it is among the children whose layer is set.
        item.SetLayerChildren();
        monitor.Show(true);
    }

    /// <summary>The middle of a part, without its round corners, where the background shows.</summary>
    private Picture Cut(string path, Picture screen)
    {
        const int Edge = 20;
        var middle = gallery.MiddleOf(path);
        // The canvas is 640 units high, so a screen of 960 gives a factor of 1.5. A part 200 wide
        // becomes 300 pixels, less 20 at either side: 260.
        var size = gallery.Get<RectTransform>(path).Size * (screen.Height / 640f) - new Vector2(Edge * 2);
        return PictureComparison.Cut(screen, (int)(middle.X - size.X / 2f), (int)(middle.Y - size.Y / 2f), (int)size.X, (int)size.Y);
    }

    private static int CountColors(Picture picture)
    {
        var colors = new HashSet<Color32>();
        // Goes through the picture row by row: at i equal to the width, x is 0 again and y is 1.
        for (int i = 0; i < picture.Width * picture.Height; i++)
            colors.Add(picture[i % picture.Width, i / picture.Width]);
        return colors.Count;
    }

    private void Compare(string panel, Picture screen) => StoredPictures.Compare(panel, Cut(panel, screen));
}
