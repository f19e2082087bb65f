/*
 * Writes short SVG files into the test's folder, renders them through SvgPicture and checks sizes,
 * single pixels and messages. Load reads a file, if wanted only a named view of it or a later
 * stage, and gives a picture that Render then draws at a density. The static Render does both at
 * once. What cannot be drawn ends up in the shared Errors, which Messages turns into text.
 */
using SkiaSharp;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class SvgPictureTests : SourceFolder
{
    [Fact]
    public void A_sheet_darkens_what_lies_below_it_and_nothing_beside_it()
    {
        string path = Write("sheets.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <rect width="60" height="100" fill="#ffffff"/>
              <g data-lift="1"><rect y="20" width="100" height="40" fill="#ff0000"/></g>
              <rect x="10" y="70" width="10" height="10" fill="#00ff00"/>
            </svg>
            """);

        using SKBitmap picture = SvgPicture.Render(path, 1, Puppets, Errors)!;

        Assert.Equal("", Messages());
        // The sheet ends at y = 60. Just under it, at y = 63, white paper is dimmed to a red value
        // of 100 to 230 instead of 255, and at y = 95 it is untouched.
        Assert.Equal("#ffff0000", At(picture, 30, 40));
        Assert.InRange(picture.GetPixel(30, 63).Red, 100, 230);
        Assert.Equal("#ffffffff", At(picture, 30, 95));
        // The paper ends at x = 60, so nothing is there for the shadow to fall on, and the pixel
        // must stay empty.
        Assert.Equal("nothing", At(picture, 80, 63));
        // Drawn after the sheet, the green square keeps its full colour.
        Assert.Equal("#ff00ff00", At(picture, 15, 75));
    }

    [Fact]
    public void A_nine_slice_tells_its_border_and_a_larger_density_gives_more_pixels()
    {
        string path = Write("panel.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-border="4,5,6,7"><rect width="40" height="20"/></svg>
            """);

        SvgPicture picture = SvgPicture.Load(path, Errors)!;
        using SKBitmap drawn = picture.Render(1.5f, Puppets, Errors);

        // The border keeps the numbers of the drawing, while the density only affects the pixels:
        // 40 by 20 at 1.5 gives 60 by 30. The last pixel shows that the drawing fills them all.
        Assert.Equal(new Border(4, 5, 6, 7), picture.Border);
        Assert.Equal((60, 30), (drawn.Width, drawn.Height));
        Assert.Equal("#ff000000", At(drawn, 59, 29));
    }

    [Fact]
    public void A_view_is_a_part_of_the_drawing()
    {
        string path = Write("hill.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 50">
              <view id="icon" viewBox="60 10 20 20"/>
              <rect width="100" height="50" fill="#0000ff"/><rect x="60" y="10" width="20" height="10" fill="#ff0000"/>
            </svg>
            """);

        using SKBitmap picture = SvgPicture.Load(path, Errors, "icon")!.Render(2, Puppets, Errors);

        Assert.Equal((40, 40), (picture.Width, picture.Height));
        // At density 2, pixel (1, 1) lies near (60.5, 10.5) of the drawing, in the red half, and
        // (38, 38) near (79, 29), in the blue.
        Assert.Equal(("#ffff0000", "#ff0000ff"), (At(picture, 1, 1), At(picture, 38, 38)));
        // An unknown view gives null and a message, not an exception.
        Assert.Null(SvgPicture.Load(path, Errors, "sky"));
        Assert.Contains("there is no <view id=\"sky\"", Messages());
    }

    [Fact]
    public void A_drawing_can_change()
    {
        string path = Write("lamp.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 10">
              <rect data-until="lit" width="10" height="10" fill="#0000ff"/><g data-since="lit"><rect x="10" width="10" height="10" fill="#ff0000"/></g>
            </svg>
            """);

        using SKBitmap before = SvgPicture.Load(path, Errors)!.Render(1, Puppets, Errors);
        using SKBitmap after = SvgPicture.Load(path, Errors, null, "lit")!.Render(1, Puppets, Errors);

        // Without a stage, what is marked until "lit" shows and what is marked since "lit" does
        // not. Naming the stage turns this round, also for shapes inside a marked group.
        Assert.Equal(("#ff0000ff", "nothing"), (At(before, 5, 5), At(before, 15, 5)));
        Assert.Equal(("nothing", "#ffff0000"), (At(after, 5, 5), At(after, 15, 5)));
    }

    [Theory]
    [InlineData("<path d='M0 0L'/><path d='M0 nonsense'/>", "x.svg:2: the outline \"M0 nonsense\" cannot be read")]
    [InlineData("<text>Hi</text>", "x.svg:2: <text> is not drawn: letters depend on the fonts of the machine: turn them into paths")]
    [InlineData("<rect fill='url(#sky)'/>", "x.svg:2: nothing has the id \"sky\"")]
    [InlineData("<use href='#star'/>", "x.svg:2: nothing has the id \"star\"")]
    [InlineData("<rect>", "x.svg:3: The 'rect' start tag on line 2 position 2 does not match the end tag of 'svg'. Line 3, position 3.")]
    [InlineData("<rect data-figure='nobody' width='5' height='5'/>", "x.svg:2: there is no puppet \"nobody\"")]
    public void What_would_be_drawn_wrongly_is_refused_at_its_line(string shape, string message)
    {
        string path = Write("x.svg", $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9'>\n{shape}\n</svg>");

        // Render may give null for a refused drawing. Only the message counts here, so any picture
        // is thrown away.
        SvgPicture.Render(path, 1, Puppets, Errors)?.Dispose();

        Assert.Contains(message, Messages());
    }
}
