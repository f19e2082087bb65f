using System;
using System.Buffers.Binary;
using System.IO;
using Xunit;

namespace Engine.Tests.Rendering;

public class PictureTests
{
    /// <summary>A few bytes must not fill the memory, nor make the size overflow, whoever reads them.</summary>
    [Theory]
    [InlineData(60000, 60000)]
    [InlineData(23000, 23000)]
    [InlineData(8193, 1)]
    public void APictureThatIsTooLargeIsRefused(int width, int height)
    {
        byte[] file = Claim(width, height);
        Assert.Contains("too large", Assert.Throws<InvalidDataException>(() => new Texture(file)).Message);
        Assert.Throws<InvalidDataException>(() => Picture.Decode(file));
    }

    /// <summary>The file of one pixel, whose header claims another size.</summary>
    internal static byte[] Claim(int width, int height)
    {
        byte[] file = new Picture(1, 1).EncodePng();
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(20), height);
        uint sum = uint.MaxValue;
        foreach (byte part in file[12..29])
        {
            sum ^= part;
            for (int bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xedb88320 : sum >> 1;
        }

        BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan(29), ~sum);
        return file;
    }
}
