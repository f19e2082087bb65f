/*
 * Checks how TextGenerator turns a string with tags into lines, characters and quads of four
 * vertices. One generator is filled again and again within a test, and each Populate replaces the
 * results of the last, so they are read before the next call. Settings gives a width at which
 * these texts do not wrap; tests about wrapping set a narrower one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests.Texts;

public sealed class TextGeneratorTests : IDisposable
{
    private readonly Font font = SampleFont.Load();
    private readonly TextGenerator generator = new();

    public void Dispose() => EngineObject.DestroyNow(font);

    /// <summary>
    /// The second text is what should be visible. Unknown or malformed tags stay as ordinary
    /// letters, and spaces, the wide one included, get no quad.
    /// </summary>
    [Theory]
    [InlineData("ab c", "ab c")]
    [InlineData("<b>a</b>b", "ab")]
    [InlineData("<size=30>a<color=#ff0000>b</color></size>\nc", "abc")]
    [InlineData("a < b > c", "a<b>c")]
    [InlineData("<bold>", "<bold>")]
    [InlineData("<size=x>", "<size=x>")]
    [InlineData("紙\u3000の灯", "紙の灯")]
    public void EachQuadKnowsItsCharacter(string text, string shown)
    {
        generator.Populate(text, Settings(20f));

        // Tags and spaces have entries among the characters too, so an index into the text is also
        // valid there.
        Assert.Equal(text.Length, generator.Characters.Count);
        Assert.Equal(generator.Vertices.Count, generator.QuadCharacters.Count * 4);
        Assert.Equal(shown.Replace(" ", ""), string.Concat(generator.QuadCharacters.Select(index => text[index])));
        Assert.All(generator.QuadCharacters, index => Assert.True(generator.Characters[index].Advance > 0f));
    }

    [Theory]
    [InlineData("AVATAR To You", 17f)]
    [InlineData("日本語の文字、Latin と 123", 23f)]
    [InlineData("a <size=40>large</size> <b>bold</b> end", 14f)]
    public void ATextFitsExactlyIntoItsPreferredWidth(string text, float size)
    {
        foreach (float scale in new[] { 0.704f, 1f, 1.37f, 2.5f })
        {
            var settings = Settings(size) with { ScaleFactor = scale };
            // The preferred width comes in scaled pixels while Extents are unscaled, hence the
            // division. One unit less has to force a second line.
            float width = TextGenerator.GetPreferredWidth(text, settings) / scale;

            generator.Populate(text, settings with { Extents = new Vector2(width, 0f) });
            Assert.Single(generator.Lines);
            Assert.Equal(width * scale, generator.Bounds.Width, 1);

            generator.Populate(text, settings with { Extents = new Vector2(width - 1f, 0f) });
            Assert.Equal(2, generator.Lines.Count);
        }
    }

    [Fact]
    public void LinesBreakAtTheSamePlacesAtEveryScale()
    {
        const string Words = "The lantern is made of paper, 紙の灯は朝まで光る。 It glows until the morning comes, and 夜の森を歩く人は星を見る。";
        var breaks = new List<int[]>();
        foreach (float scale in new[] { 0.5f, 0.81f, 1f, 1.33f, 3f })
        {
            generator.Populate(Words, Settings(16f) with { ScaleFactor = scale, Extents = new Vector2(180f, 0f) });
            breaks.Add(generator.Lines.Select(line => line.Start).ToArray());
        }

        // Makes sure the text wraps at all; otherwise equal breaks would prove nothing.
        Assert.True(breaks[0].Length > 3);
        Assert.All(breaks, found => Assert.Equal(breaks[0], found));
    }

    /// <summary>
    /// Widths count in units of the font size, so 3 means 60. A full stop may not begin a line and
    /// takes the character before it along, and an opening bracket may not end one. A word without
    /// a place to break is cut where it no longer fits, and a newline belongs to the line it ends.
    /// </summary>
    [Theory]
    [InlineData("one two three", 3, "one |two |three")]
    [InlineData("紙の灯。紙の灯", 3, "紙の|灯。紙|の灯")]
    [InlineData("紙の「灯」紙", 3, "紙の|「灯」|紙")]
    [InlineData("AAAAAAAAAAAA", 4, "AAAAAA|AAAAAA")]
    [InlineData("a\n\nb", 9, "a\n|\n|b")]
    public void LinesBreakBetweenWords(string text, int widthInCharacters, string expected)
    {
        generator.Populate(text, Settings(20f) with { Extents = new Vector2(widthInCharacters * 20f, 0f) });

        // The text's length closes the last line's range.
        var starts = generator.Lines.Select(line => line.Start).Append(text.Length).ToArray();
        Assert.Equal(expected, string.Join("|", Enumerable.Range(0, starts.Length - 1).Select(i => text[starts[i]..starts[i + 1]])));
    }

    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0f, 1f)]
    [InlineData(TextAnchor.MiddleCenter, 0.5f, 0.5f)]
    [InlineData(TextAnchor.LowerRight, 1f, 0f)]
    public void TheAnchorPlacesTheWholeBlock(TextAnchor anchor, float x, float y)
    {
        var extents = new Vector2(300f, 200f);
        generator.Populate("first\n紙", Settings(20f) with { Anchor = anchor, Extents = extents, Pivot = Vector2.Zero });

        var bounds = generator.Bounds;
        // The free space is shared out by the anchor: half of it lies to the left for the centre,
        // all of it for the right. A pivot of zero lets the bounds be compared without an offset.
        Assert.Equal((extents.X - bounds.Width) * x, bounds.X, 2);
        Assert.Equal((extents.Y - bounds.Height) * y, bounds.Y, 2);
        Assert.All(generator.Vertices, vertex => Assert.InRange(vertex.Position.X, bounds.XMin - 1f, bounds.XMax + 1f));
        Assert.All(generator.Vertices, vertex => Assert.InRange(vertex.Position.Y, bounds.YMin, bounds.YMax));
    }

    [Fact]
    public void LettersAreKernedAndTagsColourOnlyWhatTheyEnclose()
    {
        Assert.True(Width("AV") < Width("A") + Width("V") - 0.1f);
        Assert.Equal(Width("日") + Width("本"), Width("日本"), 3);

        generator.Populate("a<color=#ff000080>b</color>c", Settings(20f) with { Color = new Color(0f, 1f, 0f, 0.5f) });
        // A tag replaces the colour but multiplies the alpha: 0.5 times 128 / 255 is about 0.25,
        // or 64.
        Assert.Equal(
            [new Color32(0, 255, 0, 128), new Color32(255, 0, 0, 64), new Color32(0, 255, 0, 128)],
            generator.Vertices.Where((_, i) => i % 4 == 0).Select(vertex => vertex.Color));

        float Width(string text) => TextGenerator.GetPreferredWidth(text, Settings(20f));
    }

    [Fact]
    public void TruncatingKeepsWholeLinesAndAlwaysTheFirst()
    {
        var settings = Settings(20f) with { Truncate = true };
        float line = TextGenerator.GetPreferredHeight("a", settings);
        // Half a line of room still shows the first line, and exactly three lines of height lose
        // none to rounding.
        foreach (var (height, shown) in new[] { (line * 2.5f, 2), (line * 3f, 3), (line * 0.5f, 1) })
        {
            generator.Populate("a\nb\nc", settings with { Extents = new Vector2(100f, height) });
            Assert.Equal(shown, generator.Lines.Count);
            Assert.Equal(shown, generator.QuadCharacters.Count);
            // Characters that were cut off keep their entries, though they have no quads.
            Assert.Equal(5, generator.Characters.Count);
        }
    }

    private TextSettings Settings(float size) => new() { Font = font, FontSize = size, Extents = new Vector2(10000f, 0f) };
}
