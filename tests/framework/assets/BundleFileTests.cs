using System;
using Xunit;

namespace Quarn.Tests.Assets;

public class BundleFileTests
{
    /// <summary>
    /// Stored files stay readable only as long as their names mean what they always have. One name for each number of steps.
    /// </summary>
    [Theory]
    [InlineData("00000005", 140, "c2d99196")]
    [InlineData("00000001", 407, "74f87302")]
    [InlineData("00000006", 467, "3e7b763e")]
    [InlineData("00000000", 743, "12c63835")]
    public void TheNameOfAFileTellsWhereItsBundleBeginsAndHowItIsScrambled(string file, int offset, string scrambled)
    {
        var name = new AsciiString(file);
        byte[] bundle = [0x50, 0x4b, 0x03, 0x04];
        Assert.Equal(offset, AssetBundleUtility.GetLoadAssetBundleOffset(name));
        Assert.Equal(bundle, AssetBundleUtility.ToFile(AssetEncrypt.off, name, bundle)[offset..]);

        byte[] stored = Convert.FromHexString(scrambled);
        Assert.Equal(stored, AssetBundleUtility.ToFile(AssetEncrypt.xor, name, bundle));
        AssetBundleUtility.Decrypt(stored, Hash.GetHashCode(name));
        Assert.Equal(bundle, stored);
    }
}
