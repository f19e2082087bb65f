/*
 * Checks the hashes of names and contents and the scrambling of bundle bytes. Fast paths are
 * compared with plain ones: text with fixed string, a file with an array, block scrambling with a
 * loop over single bytes. The shared byte array must stay unchanged, so tests that scramble it
 * work on a copy.
 */
using System;
using System.IO;
using System.Linq;
using Xunit;

namespace Quarn.Tests.Assets;

public class HashTests
{
    private static readonly byte[] bytes = Enumerable.Range(0, 1000).Select(i => (byte)(i * 7)).ToArray();

    [Fact]
    public void NamesHashAlikeAsTextAndAsFixedString()
    {
        Assert.Equal("fa73a805", Hash.GetHashCode("and", 1).ToString("x8"));
        foreach (string name in new[] { "a", "ab", "xor/one/card_icon/card_icon_000000001" })
        {
            Assert.Equal(Hash.GetHashCode(name, 3), Hash.GetHashCode(new AsciiString(name), 3));
            Assert.NotEqual(Hash.GetHashCode(name, 0), Hash.GetHashCode(name, 1));
            Assert.NotEqual(Hash.GetHashCode(name, 0), Hash.GetHashCode(name, 0, true));
        }

        Assert.Equal(0, Hash.GetHashCode(""));
    }

    [Fact]
    public void ContentIsSummedInSixteenLanes()
    {
        byte[] few = [0, 0, 0, 0, 0, 1, 2, 3, 99];

        // The end is exclusive: the bytes 1, 2 and 3 at places 5 to 7 count, and the 99 at place 8
        // does not. The lane follows from the place in the array, not from the distance to the
        // start.
        Assert.Equal(new Int4(3, 2, 1, 0), Hash.FromBytes(few, 5, 8));
        // An end of -1 stands for the end of the array.
        Assert.Equal(Hash.FromBytes(few), Hash.FromBytes(few, 0, -1));
        Assert.Equal(Hash.FromBytes([1, 2, 3, 4, 5, 6, 7, 8]), Hash.FromUInts([0x04030201, 0x08070605]));
        Assert.Equal(default, Hash.FromFile("no such file", out byte[]? none));
        Assert.Null(none);
    }

    [Fact]
    public void LargeFilesAreSummedWhole()
    {
        // Each lane adds up about 1250 bytes of 255, some 318,750, which is more than 16 bits can
        // hold, so narrow sums kept on the way would overflow.
        byte[] white = Enumerable.Repeat((byte)255, 20_000).ToArray();
        int[] lanes = new int[16];
        for (int i = 5; i < 19_999; i++)
            lanes[i % 16] += 255;
        // Passing no bytes but finished sums gives the expected hash without running the summing
        // under test.
        Assert.Equal(Hash.FromBytes([], 0, 0, lanes), Hash.FromBytes(white, 5, 19_999));
    }

    [Fact]
    public void AFileIsSummedAndUnscrambledInParts()
    {
        byte[] whole = Enumerable.Range(0, 200_001).Select(static i => (byte)(i * i >> 3)).ToArray();
        string path = Path.GetTempFileName();
        try
        {
            File.WriteAllBytes(path, whole);
            Assert.Equal(Hash.FromBytes(whole), Hash.FromFile(path));

            // Scrambles the array in place, so the hash had to be compared before. The file stays
            // plain, and the stream must give the same scrambled bytes from it.
            AssetBundleUtility.Encrypt(whole, 77);
            using var stream = new ScrambledStream(File.OpenRead(path), 77);
            // The places jump forwards and back, and one part ends exactly at the last byte:
            // 199,990 + 11 = 200,001. Each read must work out the key position from its place
            // alone.
            foreach (var (place, length) in new[] { (700, 5000), (3, 9), (199_990, 11), (256, 256) })
            {
                byte[] part = new byte[length];
                stream.Position = place;
                stream.ReadExactly(part);
                Assert.Equal(whole[place..(place + length)], part);
            }
        }
        finally
        {
            File.Delete(path);
        }
    }

    /// <summary>
    /// The keys give different steps: 0x12345678 gives 1 and 0x0200 gives 3. For -1000 and -256 the
    /// remainder is -1 and the step 0, so one value is used for the whole array.
    /// </summary>
    [Theory]
    [InlineData(0x12345678)]
    [InlineData(0x0200)]
    [InlineData(-1000)]
    [InlineData(-256)]
    public void ScramblingTwiceRestoresTheBytes(int key)
    {
        byte[] work = bytes.ToArray();
        AssetBundleUtility.Encrypt(work, key);
        Assert.Equal(ScrambledOneByOne(key), work);
        AssetBundleUtility.Decrypt(work, key);
        Assert.Equal(bytes, work);
    }

    /// <summary>
    /// The digits 0, 1, 2, 0 come out without the leading zero, while a text of zeros or without
    /// digits comes back as it is.
    /// </summary>
    [Theory]
    [InlineData("a0.1.20", "120")]
    [InlineData("000", "000")]
    [InlineData("abc", "abc")]
    public void DigitsOfAVersion(string text, string digits) => Assert.Equal(digits, AssetBundleUtility.ToNumeric(text));

    /// <summary>
    /// Serves as the slow model for Encrypt: the low byte of the key is the first index, the bits
    /// above it give the step, and the index wraps at 256.
    /// </summary>
    private static byte[] ScrambledOneByOne(int key)
    {
        int step = (key >> 8) % 3 + 1;
        byte index = (byte)key;
        return Array.ConvertAll(bytes, b =>
        {
            byte result = (byte)(b ^ Jamming.GetJammingInt(index));
            index += (byte)step;
            return result;
        });
    }
}
