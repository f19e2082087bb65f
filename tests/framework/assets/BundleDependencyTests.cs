/*
 * Checks loads of bundles that need other bundles, and what becomes of the copies and scenes made
 * from them. AddScreen builds a screen that shows a picture from a second bundle, so loading the
 * screen has to bring in both. Callbacks write to a shared log, and its words are sorted before
 * comparing where the order of two loads is not fixed.
 */
using System;
using System.Linq;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class BundleDependencyTests : IDisposable
{
    private const string Sun = "xor/one/art/sun";
    private const string Top = "xor/one/ui/top";

    private readonly AssetWorld world = new();
    private string log = "";

    public void Dispose() => world.Dispose();

    [Fact]
    public void ACopyComesWithWhatItNeedsAndOutlivesItsLoad()
    {
        AddScreen(Top, Sun).AddPicture(Sun).Open();
        var load = world.Loader.LoadAndInstantiate<SceneObject>(
            new AssetPath(Top), world.Loader.Transform, 7, 0, () => log += "loaded ", null, () => log += "copied ");
        world.WaitForLoads();

        var copy = load.GetAsset<SceneObject>()!;
        Assert.Equal("loaded copied ", log);
        Assert.Same(world.Loader.Transform, copy.Transform.Parent);
        Assert.Equal((7, true), (copy.Layer, copy.ActiveInScene));
        // Taken out of the loader's object so that the copy remains when the loads are cleaned up.
        // Its picture must then still be there, though no load holds it.
        copy.Transform.SetParent(null);
        world.AssertNothingIsLeft();
        Assert.Equal("sun", copy.Get<RawImage>()!.Texture!.Name);
    }

    [Fact]
    public void BundlesMayNeedEachOther()
    {
        // Each bundle names the other as a need, so a load that simply waited for its needs to
        // finish first would never end.
        AddScreen(Top, Sun).AddPicture(Sun, Top).Open();
        world.Loader.Load<SceneObject>(new AssetPath(Top), 0, () => log += "top ");
        world.Loader.Load<Texture>(new AssetPath(Sun), 0, () => log += "sun ");
        world.WaitForLoads();
        Assert.Equal(["sun", "top"], log.Trim().Split(' ').Order());
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void AMissingDependencyEndsWhoeverWaitsForIt()
    {
        AddScreen(Top, Sun).AddPicture(Sun).Open();
        // The screen's own file is still there; both loads must fail only because the picture
        // cannot be fetched.
        world.Server.Files.Remove(world.FileOf(Sun));
        world.Loader.LoadScene(new AssetPath(Top), on_complate: () => log += "scene ", on_error: () => log += "no-scene ");
        world.Loader.Load<SceneObject>(new AssetPath(Top), 0, () => log += "top ", () => log += "no-top ");
        world.WaitUntil(() => !world.Loader.isLoading);
        Assert.Equal(["no-scene", "no-top"], log.Trim().Split(' ').Order());
        world.AssertNothingIsLeft();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASceneComesOutOfItsBundle(bool isAsync)
    {
        world.AddTemplate("xor/one/stage/hill", "Scene", "<Object name='hill'><Object name='Tree' /></Object>", []).Open();
        // The callback reads the name of the current scene, so the new scene must already be in
        // place when it runs.
        world.Loader.LoadScene(new AssetPath("xor/one/stage/hill"), true, isAsync, () => log += Scenes.Current.Name, true);
        Assert.True(world.Loader.isLoading);
        world.WaitUntil(() => !world.Loader.isLoading);
        Assert.Equal("hill", log);
        Assert.True(SceneObject.Find("Tree") != null);
        world.AssertNothingIsLeft();
    }

    /// <summary>
    /// The picture is named twice: in the markup, where the copy looks it up, and in the list of
    /// needs, which makes its bundle load along.
    /// </summary>
    private AssetWorld AddScreen(string path, string picture) =>
        world.AddTemplate(path, "SceneObject", $"<Object name='Top'><RawImage Texture='{picture}' /></Object>", [picture]);
}
