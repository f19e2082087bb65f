/*
 * Checks pages against what surrounds them: open requests, screen settings that depend on the
 * version, swapped templates and asset loaders. The stage holds plain noted pages in two contexts,
 * so a page and a dialog can be open together. Requests are imitated by raising the send event and
 * ended with DropCall, and what is loaded is put into a page's data by hand.
 */
using System;
using System.Linq;
using Engine;
using proto;
using Quarn;
using Xunit;
using static proto.SocialsvProtoGen;

namespace Paperlight.Tests.Shell;

public sealed class PageTests : IDisposable
{
    /// <summary>
    /// The setting swaps Item for NewItem. List names the old prefab and NewList the new one, so
    /// the same request can be tried from both sides.
    /// </summary>
    private readonly PageStage stage = new(
        PageStage.Scene("Home", "Normal", "A", "B") + PageStage.Scene("Dialogs", "System", "SystemMessage") + """
            <scenes name='Lists' contextName='Normal'>
              <pages name='List' className='NotedPage'><prefabs name='Item' /></pages>
              <pages name='NewList' className='NotedPage'><prefabs name='NewItem' /></pages>
            </scenes>
            """,
        new PageSceneSettings.Setting { swaps = [new() { src = "Item", dest = "NewItem" }] });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void APageIsBusyForTheRequestsThatItSawLeave()
    {
        stage.Open(stage.Main, "A");
        var first = stage.Main.FindPage("A")!;
        // Sent while A is the only one of the two pages open, so the message that opens next must
        // not count it as its own.
        Send(SOCIALSV_PROTO_METHOD_DEF.ACTIVE);
        stage.System.Change("SystemMessage");
        stage.Settle();
        var second = stage.System.FindPage("SystemMessage")!;
        Assert.Equal((true, false), (first.isBusy, second.isBusy));

        Send(SOCIALSV_PROTO_METHOD_DEF.WEBREQUEST);
        Assert.Equal((true, true), (first.isBusy, second.isBusy));
        // A has seen both requests and stays busy until the second is dropped as well.
        DropCall(SOCIALSV_PROTO_METHOD_DEF.ACTIVE);
        Assert.Equal((true, true), (first.isBusy, second.isBusy));
        DropCall(SOCIALSV_PROTO_METHOD_DEF.WEBREQUEST);
        Assert.Equal((false, false), (first.isBusy, second.isBusy));
    }

    /// <summary>
    /// Settings add up to the version asked for. 1.3 takes c to d and x to y from its own entry and
    /// still takes a to b from 1.2, while 1.2.5 gets nothing from 1.3.0. Version 1 lies below every
    /// key, so the names stay as they are.
    /// </summary>
    [Theory]
    [InlineData("1.2.5", "new", "b c", "x")]
    [InlineData("1.3", "newer", "b d", "y")]
    [InlineData("2", "newer", "b d", "y")]
    [InlineData("1", null, "a c", "x")]
    public void EachVersionHasItsOwnScreens(string version, string? data, string swapped, string other)
    {
        var settings = PageStage.Load<PageSceneSettings>("""
            <PageSceneSettings>
              <settings key="1.3.0" useAssetBundleName="newer"><swaps src="c" dest="d" /><swaps src="x" dest="y" /></settings>
              <settings key="1.2.0" useAssetBundleName="old"><swaps src="a" dest="old" /></settings>
              <settings key="1.2" useAssetBundleName="new"><swaps src="a" dest="b" /></settings>
            </PageSceneSettings>
            """);
        var setting = settings.GetCombineSetting(version);
        string Swap(string name) => setting?.GetPrefabSwapName(name) ?? name;
        Assert.Equal((data, swapped, other), (setting?.useAssetBundleName, $"{Swap("a")} {Swap("c")}", Swap("x")));
    }

    /// <summary>Whoever asks for a template need not know what stands in for it.</summary>
    [Theory]
    [InlineData("List")]
    [InlineData("NewList")]
    public void ATemplateIsFoundByTheNameThatItAlwaysHad(string list)
    {
        stage.Open(stage.Main, list);
        var page = stage.Main.topPage!;
        var template = new SceneObject("template");
        // The object's own name is neither Item nor NewItem, so GetPrefab has to find it through
        // the page data and the swap.
        page.hierarchyData!.loadObjects.Add(new Loaded(template));
        Assert.Same(template, page.GetPrefab("Item"));
        page.hierarchyData.loadObjects.Clear();
    }

    /// <summary>It goes with its page, and what another page still shows must not.</summary>
    [Fact]
    public void APageAndItsCopyHaveALoaderEach()
    {
        var page = new SceneObject("page").Add<Page>();
        // Read before copying, so that the original already has its loader when the copy is made.
        // The copy must end with two such parts, one Page and one AssetLoader; a third would mean
        // a loader too many.
        var loader = page.loader;
        var copy = EngineObject.Instantiate(page);
        Assert.Same(loader, page.loader);
        Assert.Same(copy.SceneObject, copy.loader.SceneObject);
        Assert.Equal(2, copy.SceneObject.Components.Count(static part => part is AssetLoader or Page));
    }

    /// <summary>
    /// Raises just the event that pages listen to, with a callback that does nothing.
    /// </summary>
    private static void Send(SOCIALSV_PROTO_METHOD_DEF id) => SocialsvProtoGen.onSendCall?.Invoke("", id, (_, _) => { });

    private sealed record Loaded(SceneObject Template) : PageHierarchy.ILoadObject
    {
        public string GetName() => Template.Name;

        public SceneObject? GetPrefab() => Template;
    }
}
