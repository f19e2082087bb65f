/*
 * Checks how a column table reads texts from a byte pool and a 16-bit pool, and the XOR helpers
 * that mix stored values with a key. Texts builds such a table in the constructor, mixing both
 * pools, and its Read and Join mix the index in the same way before they call the base class. The
 * theory runs with key 0, where mixing changes nothing, and with Key.
 */
using System.Linq;
using System.Text;
using Xunit;

namespace Quarn.Tests.Containers;

public class ColumnTableTests
{
    private const byte Key = 0x5a;

    [Theory]
    [InlineData(0)]
    [InlineData(Key)]
    public void TextsOfBothPoolsAreRead(byte key)
    {
        var table = new Texts(key, ["Suzu", "紙の灯"]);

        Assert.Equal("Suzu", table.Read(0));
        // Two reads must give the same string object, so a text is not built anew on each read.
        Assert.Same(table.Read(1), table.Read(1));
        Assert.Equal("紙の灯", table.Read(1));
        Assert.Null(table.Read(2));
        Assert.Equal("SuzuSuzu紙の灯", table.Join(0, 0, 1));
    }

    [Fact]
    public void MixingTwiceGivesTheValueBack()
    {
        float mixed = ContainerEncryption.xorEncryptionToSingle(-1.25f, Key);

        Assert.NotEqual(-1.25f, mixed);
        Assert.Equal(-1.25f, ContainerEncryption.xorDecryptionToSingle(mixed, Key));
        // The key only touches the lowest byte here, giving 0x1234565a.
        Assert.Equal(0x12345600 ^ Key, ContainerEncryption.xorEncryptionToInt32(0x12345600, Key));
        Assert.False(ContainerEncryption.xorDecryptionToBoolean(Key, Key));
    }

    /// <summary>
    /// "abc" needs a fourth place for its terminator. "aあ" would fill exactly three places with its
    /// terminator, so it is refused because あ does not fit into one byte.
    /// </summary>
    [Theory]
    [InlineData("abc", 4, true)]
    [InlineData("abc", 3, false)]
    [InlineData("aあ", 3, false)]
    public void ATextFitsTheBytePoolOrIsRefused(string text, int length, bool fits) =>
        Assert.Equal(fits, ContainerString.ConvertStringToByteArray(text, new byte[length]));

    private sealed class Texts : IntKeyColumnContainerBase
    {
        private readonly byte mix;

        /// <summary>The first text goes into the byte pool, the second into the other.</summary>
        public Texts(byte key, string[] texts)
        {
            mix = key;
            stringToByte = new byte[texts[0].Length + 1];
            stringToUInt16 = new ushort[texts[1].Length + 1];
            Assert.True(ContainerString.ConvertStringToByteArray(texts[0], stringToByte));
            Assert.True(ContainerString.ConvertStringToUInt16Array(texts[1], stringToUInt16));
            // Mixing comes after the conversion and covers the terminator too, which is then
            // stored as the key itself rather than 0.
            stringToByte = [.. stringToByte.Select(value => (byte)(value ^ key))];
            stringToUInt16 = [.. stringToUInt16.Select(value => (ushort)(value ^ key))];
            // Offsets run on from the first pool into the second. "Suzu" and its terminator take 5
            // places, so offset 5 means the start of the 16-bit pool.
            stringOffsets = [0, stringToByte.Length];
        }

        public string? Read(int text) => GetString(text ^ mix, mix);

        public string Join(params int[] texts)
        {
            var joined = new StringBuilder();
            foreach (int text in texts)
                GetStringBuilder(joined, text ^ mix, mix);
            return joined.ToString();
        }
    }
}
