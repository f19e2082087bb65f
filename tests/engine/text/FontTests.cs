/*
 * Checks how a Font draws glyphs into its texture and what it does with missing characters, large
 * files, huge sizes and its own end. Each test gets a freshly loaded font and an empty list of
 * warnings, which Note fills from the log. Dispose takes Note off the log again, as the event
 * would otherwise keep calling finished tests, and destroys the font.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Texts;

public sealed class FontTests : IDisposable
{
    private readonly Font font = SampleFont.Load();
    private readonly List<string> warnings = new();

    public FontTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        EngineObject.DestroyNow(font);
    }

    [Fact]
    public void AFullTextureIsReplacedAndATextInTheMakingStaysWhole()
    {
        int version = font.Version;
        const string Kanji = "紙灯日本語文字列画面設定音量名前入力選択開始終了戻次回今日明朝昼夜";
        var generator = new TextGenerator();
        // The sizes run from 20 to 116 and fill the texture until it is replaced. The generator
        // then holds the text at 116, the size looked up below.
        for (int size = 20; size < 120; size += 4)
            generator.Populate(Kanji, new TextSettings { Font = font, FontSize = size, Wrap = false });

        Assert.NotEqual(version, font.Version);
        Assert.Equal(Kanji.Length, generator.QuadCharacters.Count);
        for (int i = 0; i < Kanji.Length; i++)
        {
            var (upperLeft, lowerRight) = (generator.Vertices[i * 4], generator.Vertices[i * 4 + 2]);
            Assert.True(font.TryGetGlyph(Kanji[i], 116f, FontStyle.Normal, out var glyph));
            Assert.Equal(glyph.Uv, new Vector4(upperLeft.Uv0.X, lowerRight.Uv0.Y, lowerRight.Uv0.X, upperLeft.Uv0.Y));
            // A glyph's width in texture pixels equals its width in the text, so it was drawn at
            // full size.
            Assert.Equal(glyph.XMax - glyph.XMin, (glyph.Uv.Z - glyph.Uv.X) * font.Texture.Width, 2);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFontOfManyMegabytesDrawsTheSameWhetherOrNotTheDiskTakesIt(bool hasFolder)
    {
        using var host = new TestHost();
        string folder = Folders.Persistent;
        // Without the folder the font cannot put its file on disk and has to manage otherwise.
        if (!hasFolder)
            Directory.Delete(folder, true);
        byte[] file = SampleFont.Read();
        Array.Resize(ref file, 2 << 20);
        var large = new Font(file);
        // Wiping the caller's array shows whether the font still reads from it after construction.
        Array.Clear(file);

        Assert.True(large.TryGetGlyph('紙', 30f, FontStyle.Normal, out var drawn));
        Assert.True(font.TryGetGlyph('紙', 30f, FontStyle.Normal, out var same));
        Assert.Equal(same, drawn);
        // Outside Windows no file may be listed, even while the font is in use.
        if (hasFolder && !OperatingSystem.IsWindows())
            Assert.Empty(Directory.GetFiles(folder));
        EngineObject.DestroyNow(large);
    }

    [Fact]
    public void GlyphsDoNotTouchEachOtherInTheTexture()
    {
        var places = new List<Rect>();
        foreach (float size in new[] { 12f, 17.5f, 31f })
        {
            for (char c = '!'; c <= '~'; c++)
            {
                Assert.True(font.TryGetGlyph(c, size, FontStyle.Normal, out var glyph));
                var pixels = glyph.Uv * font.Texture.Width;
                // The extra half pixel makes glyphs that merely touch count as overlapping.
                places.Add(Rect.FromEdges(pixels.X, pixels.Y, pixels.Z + 0.5f, pixels.W + 0.5f));
            }
        }

        for (int i = 0; i < places.Count; i++)
            Assert.DoesNotContain(places.Skip(i + 1), other => other.Overlaps(places[i]));
    }

    [Fact]
    public void AMissingCharacterIsReportedOnceAndShownAsASign()
    {
        Assert.False(font.TryGetGlyph('Ж', 20f, FontStyle.Normal, out _));

        var generator = new TextGenerator();
        generator.Populate("aЖb\U0001f600", new TextSettings { Font = font, FontSize = 20f, Wrap = false });
        // The last character takes two chars, at 3 and 4, but gets one quad, which carries the
        // index of the first.
        Assert.Equal([0, 1, 2, 3], generator.QuadCharacters);
        generator.Populate("ЖЖ", new TextSettings { Font = font, FontSize = 25f, Wrap = false });

        Assert.Single(warnings, warning => warning.Contains("U+0416"));
        Assert.Single(warnings, warning => warning.Contains("U+1F600"));
    }

    [Fact]
    public void ADestroyedFontHasNoCharacters()
    {
        Assert.True(font.TryGetGlyph('a', 20f, FontStyle.Normal, out _));
        EngineObject.DestroyNow(font);
        // 'a' was drawn before the end and 'b' was not, so neither a kept glyph nor a new one may
        // be given out.
        Assert.False(font.TryGetGlyph('a', 20f, FontStyle.Normal, out _));
        Assert.False(font.TryGetGlyph('b', 20f, FontStyle.Normal, out _));
    }

    [Fact]
    public void AHugeSizeIsShownWithoutAHugePicture()
    {
        Assert.True(font.TryGetGlyph('紙', 256f, FontStyle.Normal, out var large));
        var size = font.Texture.Size;
        Assert.True(font.TryGetGlyph('紙', 25600f, FontStyle.Normal, out var huge));
        Assert.Equal(size, font.Texture.Size);
        // At 25600 the glyph is a hundred times as wide as at 256, yet the texture has not grown.
        Assert.Equal((large.XMax - large.XMin) * 100f, huge.XMax - huge.XMin, 0);
    }

    [Fact]
    public void BytesThatAreNoFontAreRefused() =>
        Assert.Throws<System.IO.InvalidDataException>(() => new Font("no font"u8.ToArray()));

    private void Note(LogLevel level, string message)
    {
        if (level == LogLevel.Warning)
            warnings.Add(message);
    }
}
