/*
 * Checks how AssetPath splits a text into category, bundle and asset, and how it puts the text
 * together again. The first word names the encryption and the second the packing, and the packing
 * decides where the bundle ends and the asset begins. Constructors that take separate parts must
 * give the same path as the text does.
 */
using Xunit;

namespace Quarn.Tests.Assets;

public class AssetPathTests
{
    /// <summary>
    /// With "one" the whole rest is the bundle, slashes included. With "dir" the next word is the
    /// bundle and the rest the asset. With "all" the bundle stays empty, the rest is the asset, and
    /// the category serves as bundle name.
    /// </summary>
    [Theory]
    [InlineData("xor/one/icon/icon_01", "xor/one/icon", "icon_01", "", "xor/one/icon/icon_01")]
    [InlineData("xor/one/cat/a/b", "xor/one/cat", "a/b", "", "xor/one/cat/a/b")]
    [InlineData("xor/dir/bustup/000000001/face_01", "xor/dir/bustup", "000000001", "face_01", "xor/dir/bustup/000000001")]
    [InlineData("xor/dir/cat/b/", "xor/dir/cat", "b", "", "xor/dir/cat/b")]
    [InlineData("xor/all/resident_settings/name", "xor/all/resident_settings", "", "name", "xor/all/resident_settings")]
    [InlineData("xor/all/resident_settings/", "xor/all/resident_settings", "", "", "xor/all/resident_settings")]
    public void ATextIsReadByItsPackingWordAndWrittenBack(string text, string category, string bundle, string asset, string bundleName)
    {
        var path = new AssetPath(text);
        AsciiString name = default;
        path.ToAssetBundleName(ref name);

        Assert.Equal((category, bundle, asset), (path.category.ToString(), path.bundle.ToString(), path.asset.ToString()));
        Assert.Equal(text, path.ToString());
        Assert.Equal(bundleName, name.ToString());
        Assert.Equal(path, new AssetPath(category, bundle, asset));
    }

    /// <summary>
    /// A missing asset is written as a closing slash. Behind an unknown packing word only the
    /// category is kept, so "x" is lost.
    /// </summary>
    [Theory]
    [InlineData("xor/dir/cat/b", "xor/dir/cat/b/")]
    [InlineData("xor/all/cat", "xor/all/cat/")]
    [InlineData("xor/abc/cat/x", "xor/abc/cat")]
    public void IncompleteTextsKeepWhatTheyName(string text, string written) => Assert.Equal(written, new AssetPath(text).ToString());

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("xor/one")]
    [InlineData("xor/one/cat")]
    public void TextsThatNameNoAssetGiveAnEmptyPath(string? text) => Assert.True(new AssetPath(text).isEmpty);

    [Fact]
    public void PartsAreJoinedByPacking()
    {
        Assert.Equal("xor/one/effect/fire", new AssetPath(AssetPacking.one, AssetEncrypt.xor, "effect", "fire").ToString());
        Assert.Equal("off/all/effect/fire", new AssetPath(AssetPacking.all, AssetEncrypt.off, "effect", "fire").ToString());
        // Three parts without a packing are taken as "dir", the form that has both a bundle and an
        // asset.
        Assert.Equal("not/dir/face/7/a", new AssetPath(AssetEncrypt.not, "face", "7", "a").ToString());
        Assert.Equal("xor/one/face/12", new AssetPath("xor/one/face", 12).ToString());
    }
}
