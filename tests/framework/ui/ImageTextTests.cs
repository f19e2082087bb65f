/*
 * Checks text that is drawn with one sprite for each character. The constructor makes a font of
 * ten digits in a field of 100 by 50, and tests set a text, let a frame pass and read the
 * rectangles of the pictures made from it. A subclass notes when the text asks to be redrawn.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

public sealed class ImageTextTests : UITests
{
    private readonly WatchedText text;

    public ImageTextTests()
    {
        var obj = new SceneObject("Text", Open("Screen", 1).transform, true);
        obj.RectTransform.SetSize(new Vector2(100f, 50f));
        text = obj.Add<WatchedText>();
        var texture = new Texture(64, 64);
        // The digits are 20 wide and 30 high, but for a narrow and low 1.
        text.fontData = new ImageTextFontData
        {
            fonts = Enumerable.Range('0', 10).Select(key => new ImageTextFontData.Data
            {
                key = key,
                sprite = new Sprite(texture, key == '1' ? new Rect(0f, 0f, 10f, 20f) : new Rect(0f, 0f, 20f, 30f)),
            }).ToArray(),
        };
    }

    /// <summary>
    /// Characters without a sprite, such as "a", take no room. With a fixed step of 16 each digit
    /// is centred in its step: the 1 begins at -50 + 3 and the 2 at -34 - 2. A line is as high as
    /// its tallest digit, so "1\n2\n" is 20 + 4 + 30 = 54 high and starts at 27; the break at the
    /// end adds nothing.
    /// </summary>
    [Theory]
    [InlineData("22", TextAnchor.MiddleCenter, 0f, "-20,-15 0,-15")]
    [InlineData("2a2", TextAnchor.UpperLeft, 0f, "-50,-5 -30,-5")]
    [InlineData("12", TextAnchor.LowerRight, 0f, "20,-25 30,-25")]
    [InlineData("12", TextAnchor.MiddleLeft, 16f, "-47,-15 -36,-15")]
    [InlineData("1\n2\n", TextAnchor.MiddleCenter, 0f, "-5,7 -10,-27")]
    public void CharactersStandInLinesThatAreAnchored(string content, TextAnchor anchor, float step, string expected)
    {
        text.text = content;
        text.alignment = anchor;
        (text.isFixedFontStep, text.fixedFontStepWidth) = (step > 0f, step);
        text.fontSpace = new Vector2(0f, 4f);
        host.Step();
        Assert.Equal(expected, Places());
    }

    [Fact]
    public void ANumberIsFilledUpAndWritesItselfOnce()
    {
        text.SetInt(7, 3, '0');
        host.Step();
        Assert.Equal(3, text.images!.Count);
        // The flag is lowered by hand, so that it shows whether writing the same number again
        // causes a redraw.
        text.IsDirty = false;
        text.SetInt(7, 3, '0');
        Assert.False(text.IsDirty);
        text.SetInt(12);
        Assert.True(text.IsDirty);
        text.text = "";
        host.Step();
        Assert.Empty(text.images);
    }

    private string Places() => string.Join(' ', text.images!.Select(static image => $"{image.rect.X},{image.rect.Y}"));

    private sealed class WatchedText : ImageText
    {
        internal bool IsDirty { get; set; }

        public override void SetVerticesDirty()
        {
            // Notes the request and passes it on, as the text must still be rebuilt for the other
            // checks.
            IsDirty = true;
            base.SetVerticesDirty();
        }
    }
}
