/*
 * Checks for 1000 numbered names that the offset worked out from a name lies within 129 to 1021
 * and is where ToFile begins the archive.
 */
using Xunit;

namespace Quarn.Tests.Assets;

public class BundleFileTests
{
    [Fact]
    public void ABundleBehindFillerBytesBeginsWhereItsNameSays()
    {
        byte[] archive = [1, 2, 3];
        for (int i = 0; i < 1000; i++)
        {
            var name = new AsciiString(i, 8, '0');
            int offset = AssetBundleUtility.GetLoadAssetBundleOffset(name);
            Assert.InRange(offset, 129, 1021);
            Assert.Equal(archive, AssetBundleUtility.ToFile(AssetEncrypt.off, name, archive)[offset..]);
        }
    }
}
