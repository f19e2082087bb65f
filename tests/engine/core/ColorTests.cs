/*
 * Checks which texts are read as colours, with or without the hash sign, and which are refused.
 */
using Xunit;

namespace Engine.Tests.Core;

public class ColorTests
{
    [Theory]
    [InlineData("#ff8000", 255, 128, 0, 255)]
    [InlineData("ff800040", 255, 128, 0, 64)]
    [InlineData("#f80", 255, 136, 0, 255)]
    [InlineData("#f804", 255, 136, 0, 68)]
    [InlineData("Orange", 255, 165, 0, 255)]
    public void ColoursAreReadAsStyleSheetsWriteThem(string text, byte r, byte g, byte b, byte a)
    {
        // In the short forms each digit counts twice: 8 is 0x88 or 136, and 4 is 0x44 or 68.
        // Without alpha digits the colour is opaque.
        Assert.True(Color.TryParse(text, out var color));
        Assert.Equal(new Color32(r, g, b, a), (Color32)color);
    }

    [Theory]
    [InlineData("")]
    [InlineData("#")]
    [InlineData("#12345")]
    [InlineData("#gg0000")]
    [InlineData("pinkish")]
    public void OtherTextsAreNoColours(string text) => Assert.False(Color.TryParse(text, out _));
}
