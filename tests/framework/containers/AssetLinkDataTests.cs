/*
 * Checks that a loaded list of links hands out its assets by name. The test registers the list
 * type, puts a list and a text into an AssetWorld, loads the list and looks names up in it.
 */
using System;
using Engine;
using Quarn.Tests.Assets;
using Xunit;

namespace Quarn.Tests.Containers;

public sealed class AssetLinkDataTests : IDisposable
{
    private readonly AssetWorld world = new();

    public sealed class TextLinks : AssetLinkData<TextAsset>;

    public void Dispose() => world.Dispose();

    [Fact]
    public void AListBringsItsAssetsUnderTheirNames()
    {
        TypeRegistry.Add<TextLinks>();
        // The name smile appears twice, the second time without data, and the lookup is still
        // expected to give the text of the first entry.
        const string Links = "<TextLinks><linkInfos name='smile' data='xor/one/notes/a' /><linkInfos name='smile' /></TextLinks>";
        world.AddTemplate("xor/one/links/faces", "TextLinks", Links, ["xor/one/notes/a"]).AddText("xor/one/notes/a", "hello").Open();
        var load = world.Loader.Load<TextLinks>(new AssetPath("xor/one/links/faces"));
        // The asset is asked for only after the pending loads are finished.
        world.WaitForLoads();

        var links = load.GetAsset<TextLinks>()!;
        Assert.Equal("hello", links.GetLinkInfo("smile")!.data!.Text);
        Assert.Null(links.GetLinkInfo("frown"));
    }
}
