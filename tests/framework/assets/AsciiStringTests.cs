/*
 * Checks the fixed-size text type AsciiString through its public calls: building, appending,
 * cutting, searching, comparing and reading numbers. The text lives in a buffer of 64 bytes with a
 * separate length, and the cases sit mostly at the edges of that buffer. It is a value type, so
 * assigning it copies the buffer, and the equality test depends on that. The tests share no state
 * and run in any order.
 */
using Xunit;

namespace Quarn.Tests.Assets;

public class AsciiStringTests
{
    [Fact]
    public void WhatDoesNotFitIsDropped()
    {
        var text = new AsciiString(new string('a', 70));
        text.Append('b');
        text.AppendInt(5, 3, '0');

        Assert.Equal(new string('a', 64), text.ToString());
        // Appending a null string is expected to leave the text equal to the empty one, not to
        // keep the 64 letters.
        text.Append((string?)null);
        Assert.Equal(AsciiString.empty, text);
    }

    /// <summary>
    /// The digit count is a minimum and leaves the sign out: -42 with 5 digits gives six
    /// characters, "-00042". Longer numbers are written whole.
    /// </summary>
    [Theory]
    [InlineData(7, 3, ' ', "  7")]
    [InlineData(-7, 0, '0', "-7")]
    [InlineData(0, 0, '0', "0")]
    [InlineData(-42, 5, '0', "-00042")]
    [InlineData(12345, 3, '0', "12345")]
    [InlineData(int.MinValue, -1, '0', "-2147483648")]
    public void DecimalNumbersArePaddedBehindTheirSign(int number, int digits, char pad, string expected) =>
        Assert.Equal(expected, new AsciiString(number, digits, pad).ToString());

    [Fact]
    public void HexadecimalNumbersAreLowerCase() => Assert.Equal("00ab", new AsciiString(171u, 4, '0').ToString());

    [Fact]
    public void EqualityAndHashCoverTheWholeBuffer()
    {
        var abc = new AsciiString("abc");
        var marked = abc;

        // The hash of "abcd" is its first four bytes read lowest first: 0x61, 0x62, 0x63, 0x64.
        Assert.Equal(0x64636261, new AsciiString("abcd").GetHashCode());
        Assert.False(marked.Set(70, 1));
        Assert.Equal(abc, marked);
        // Index 10 lies behind the three letters but inside the buffer, so the byte is stored, the
        // length stays 3, and equality still sees the difference.
        Assert.True(marked.Set(10, 1));
        Assert.Equal(3, marked.length);
        Assert.NotEqual(abc, marked);
        Assert.Equal(0, marked.Get(-1) + marked.Get(64));
    }

    [Theory]
    [InlineData(1, 100, "bcd")]
    [InlineData(2, 1, "c")]
    [InlineData(1, -1, "")]
    [InlineData(9, 2, "")]
    public void PartsNeverReachBeyondTheEnd(int index, int length, string expected)
    {
        var text = new AsciiString("abcd");
        // The result goes into the same variable that is being cut, so Substring must not clear
        // its output before it has read the source.
        text.Substring(index, length, out text);
        Assert.Equal(expected, text.ToString());
    }

    [Fact]
    public void SearchesAndPrefixes()
    {
        var path = new AsciiString("a/b/c");

        Assert.Equal(3, path.IndexOf('/', 2));
        Assert.Equal(-1, path.IndexOf('/', 4));
        Assert.Equal(3, path.LastIndexOf('/'));
        Assert.True(path.StartsWith("a/b"));
        Assert.False(path.StartsWith(""));
        Assert.False(path.StartsWith(AsciiString.empty));
        Assert.False(path.StartsWith("a/b/c/d"));
        Assert.True(AsciiString.empty.Equals(""));
        Assert.False(path.Equals("a/b/\u0163"));
    }

    /// <summary>
    /// Reading stops at the first character that is no digit. 2147483648 is one more than int can
    /// hold and wraps to the smallest int.
    /// </summary>
    [Theory]
    [InlineData("-123", -123)]
    [InlineData("+5", 5)]
    [InlineData("-", 0)]
    [InlineData("12ab", 12)]
    [InlineData("ab", 0)]
    [InlineData("2147483648", int.MinValue)]
    public void ReadsIntegers(string text, int expected) => Assert.Equal(expected, new AsciiString(text).ToInt());

    [Theory]
    [InlineData("1.25", 1.25f)]
    [InlineData("-2.5e2", -250f)]
    [InlineData("1e-2", 0.01f)]
    [InlineData("3.", 3f)]
    [InlineData("+1", 0f)]
    [InlineData("1.2.3", 1.2f)]
    [InlineData("1e2147483647", float.PositiveInfinity)]
    public void ReadsFractions(string text, float expected) => Assert.Equal(expected, new AsciiString(text).ToFloat(), 1e-6f);
}
