/*
 * Checks small value types, the reading and writing of text in a StringBuilder, and the search for
 * a child by name. Most cases pin down exact values at the edges: float equality, byte order,
 * overflow and the position after a number. The tests share no state.
 */
using System.Numerics;
using System.Text;
using Engine;
using Xunit;

namespace Quarn.Tests.Core;

public class ValueTypeTests
{
    [Fact]
    public void ViewsOfFourFloatsWriteOnlyWhatTheyCover()
    {
        // The Vector2 view covers the first two floats and leaves 3 and 4; the Float view below
        // covers the first alone.
        var value = new Float4(1, 2, 3, 4) { Vector2 = new Vector2(5, 6) };
        Assert.Equal(new Float4(5, 6, 3, 4), value);
        value.Float = 9;
        Assert.Equal(new Vector4(9, 6, 3, 4), value.Vector4);
        Assert.Equal(new Color(7.5f, 0, 0, 0), ((Float4)7.5f).Color);
    }

    [Fact]
    public void FourFloatsCompareAsFloats()
    {
        var odd = new Float4(float.NaN);
        // Comparing as floats makes NaN unequal even to itself, where a comparison of bits would
        // say equal.
        Assert.False(odd.Equals(odd));
        Assert.Equal(new Float4(0f), new Float4(-0f));
        // 0 and -0 differ in their bits but are equal, so their hash codes must match too.
        Assert.Equal(new Float4(0f).GetHashCode(), new Float4(-0f).GetHashCode());
    }

    [Fact]
    public void FourBytesAreOneWord()
    {
        var one = new Byte4(1f);
        // 1f has the bits 0x3F800000; lowest byte first this is 0, 0, 0x80 = 128 and 0x3F = 63.
        Assert.Equal((0, 0, 128, 63), (one.x, one.y, one.z, one.w));
        var color = new Byte4(255, 0, 51, 102);
        var copy = default(Byte4);
        copy.FromColor32(color.ToColor32());
        Assert.Equal(color.Int, copy.Int);
    }

    [Theory]
    [InlineData("12ab", 0, 12, 2)]
    [InlineData("-", 0, 0, 1)]
    [InlineData("+5", 0, 0, 0)]
    [InlineData("ab7", 2, 7, 3)]
    [InlineData("1", 5, 0, 5)]
    [InlineData("4294967297", 0, 1, 10)]
    public void IntegersAreReadInPlace(string text, int start, int expected, int end)
    {
        // The parser moves start past what it has read. A lone minus is consumed and gives 0, a
        // plus is not read at all, and a start beyond the text stays where it is. 4294967297 is
        // 2^32 + 1 and wraps to 1.
        Assert.Equal(expected, new StringBuilder(text).ParseInt(ref start));
        Assert.Equal(end, start);
    }

    [Fact]
    public void NameHashesAreWrittenLowestByteFirst()
    {
        var builder = new StringBuilder();
        builder.AppendHash128("and");
        var same = new StringBuilder();
        same.AppendHash128(new AsciiString("and"));

        // 128 bits make 32 hex digits; the eight compared next are those of bytes 4 to 7.
        Assert.Equal(32, builder.Length);
        Assert.Equal("05a873fa", builder.ToString(8, 8));
        Assert.Equal(builder.ToString(), same.ToString());
    }

    [Fact]
    public void OwnChildrenAreFoundBeforeDeeperOnes()
    {
        var root = SceneObject.CreateTemplate("root");
        var first = AddChild(root, "first");
        // This "wanted" is deeper but comes first in a depth-first walk, so it would be found if
        // the root's own children were not looked at first.
        AddChild(first, "wanted");
        AddChild(first, "deep");
        var wanted = AddChild(root, "wanted");

        Assert.Same(wanted.Transform, root.Transform.FindDeep("wanted"));
        Assert.Equal("deep", root.Transform.FindDeep("deep")!.Name);
        Assert.Null(root.Transform.FindDeep("none"));
    }

    private static SceneObject AddChild(SceneObject parent, string name)
    {
        var child = SceneObject.CreateTemplate(name);
        child.Transform.SetParent(parent.Transform, false);
        return child;
    }
}
