/*
 * Checks when AssetCache lets go of bundles and assets, and what keeps them. Each test adds
 * bundles to an AssetWorld, opens it, loads through the Load helper, and then changes limits,
 * releases loads or destroys owners. The cache does its clearing while the host steps frames, so
 * counts are read after a number of steps. Most tests close with AssertNothingIsLeft, which needs
 * references taken by hand to be given back first.
 */
using System;
using System.Linq;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class AssetCacheTests : IDisposable
{
    private readonly AssetWorld world = new();

    /// <summary>An asset that is reached through its class.</summary>
    public sealed class Rules : DataAsset, ISingletonAsset
    {
        /// <summary>
        /// Static and therefore shared beyond a single test; releasing the asset has to set it back
        /// to null.
        /// </summary>
        public static Rules? instance;

        public void _SetInstance() => instance = this;

        /// <summary>
        /// Clears the field only if it still points to this object, so an older table that goes
        /// late does not take away a newer one.
        /// </summary>
        public void _ClearInstance() => instance = ReferenceEquals(instance, this) ? null : instance;
    }

    private AssetCache Cache => world.Manager.cache;

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatWasUsedLongestAgoGoesFirstAndNothingThatIsInUse()
    {
        string[] names = ["xor/one/notes/a", "xor/one/notes/b", "xor/one/notes/c", "xor/one/notes/d"];
        foreach (string name in names)
            world.AddText(name);
        world.Open();
        foreach (string name in names)
            Load<TextAsset>(name);
        // The extra count keeps the first note in use after the loader has released its loads. The
        // second note is then loaded again, which makes it the most recently used of the others
        // and leaves the third as the oldest one free to go.
        var held = world.Loader.Get<TextAsset>(new AssetPath(names[0]))!;
        held.IncRefCount();
        world.Loader.ReleaseAllAssetLoadObjects();
        Load<TextAsset>(names[1]);
        world.Loader.ReleaseAllAssetLoadObjects();

        Cache.bundleCacheLimitCount = 1;
        world.Host.Step(4);
        // Bundles go step by step: after four frames two of the four remain, and the limit of 1 is
        // reached later. The assets stay, as they do not depend on their bundle being cached.
        Assert.Equal((2, 4), (Cache.bundleCount, Cache.assetCount));
        world.Host.Step(10);
        Cache.assetCacheLimitCount = 3;
        world.Host.Step(10);

        Assert.Equal((1, 3), (Cache.bundleCount, Cache.assetCount));
        // With a limit of 3 one asset must go. The first is older but held, so the third goes.
        Assert.Equal([true, true, false, true], names.Select(name => Cache.GetAsset<TextAsset>(new AssetPath(name)) is not null));
        AssetLoadObject.Release(ref held!);
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void TheSizeCountsToo()
    {
        world.AddText("xor/one/notes/a").Open();
        Load<TextAsset>("xor/one/notes/a");
        // One byte is less than any bundle needs, so the bundle goes. The asset stays until the
        // loader releases it, limit or not.
        Cache.cacheLimitSize = 1;
        world.Host.Step(5);
        Assert.Equal((0, 1), (Cache.bundleCount, Cache.assetCount));
        world.Loader.ReleaseAllAssetLoadObjects();
        world.Host.Step(2);
        Assert.Equal(0, Cache.cachedSize);
    }

    [Fact]
    public void AnAssetGoesWithItsLastOwner()
    {
        world.AddPicture("xor/one/art/sun").Open();
        var load = Load<Texture>("xor/one/art/sun");
        var texture = load.GetAsset<Texture>()!;
        var other = new SceneObject("other").Add<AssetUser>();
        // Sharing makes the second object an owner too, so destroying the loader alone must not
        // free the texture.
        other.Share(world.Loader);
        EngineObject.DestroyNow(world.Loader);
        Cache.RequestClearCache();
        world.Host.Step();
        Assert.True(texture != null);

        EngineObject.DestroyNow(other);
        Cache.RequestClearCache();
        world.Host.Step();
        // The local variable still holds its reference; the comparison is true because a destroyed
        // engine object counts as equal to null.
        Assert.True(texture == null);
    }

    [Fact]
    public void AnOwnerThatNeverWokeLetsGoAsWell()
    {
        world.AddText("xor/one/notes/a").Open();
        var asleep = new SceneObject("asleep");
        // Switched off before the loader is added, so the loader never wakes, yet destroying it
        // must still release its load.
        asleep.SetActive(false);
        asleep.Add<AssetLoader>().Load<TextAsset>(new AssetPath("xor/one/notes/a"));
        world.WaitForLoads();
        EngineObject.Destroy(asleep);
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void ATableIsInReachWhileItIsHeld()
    {
        TypeRegistry.Add<Rules>();
        world.AddTemplate("xor/one/container/rules", "Rules", "<Rules />", []).Open();
        Load<DataAsset>("xor/one/container/rules");
        Assert.Equal("rules", Rules.instance!.Name);
        world.AssertNothingIsLeft();
        Assert.Null(Rules.instance);
    }

    [Fact]
    public void AWholeBundleIsFoundByNameAndType()
    {
        byte[] picture = TextureFile.Write(new Picture(1, 1).EncodePng());
        // Three entries share one bundle, and two of them even share a name, so an asset can be
        // told apart only by name and type together.
        world.Add(
            "xor/dir/face/1",
            [],
            ("xor/dir/face/1/smile", "TextAsset", [], []),
            ("xor/dir/face/1/smile", "Texture", picture, []),
            ("xor/dir/face/1/smile__a", "Texture", picture, [])).Open();

        var text = Load<TextAsset>("xor/dir/face/1/smile");
        Assert.Null(Load<Texture>("xor/dir/face/1/smile").FindAlphaTexture());
        // The alpha texture "smile__a" is found only by a load that asked for the whole bundle;
        // the plain load above gets null.
        var texture = Load<Texture>("xor/dir/face/1/smile", AssetLoadFlag.LoadAllAssets);
        Assert.NotSame(text.asset, texture.asset);
        Assert.Null(text.FindAlphaTexture());
        Assert.Equal("smile__a", texture.FindAlphaTexture()!.Name);
        Assert.Same(texture.asset!.obj, texture.FindAsset<Texture>("smile"));
        Assert.Same(text, world.Loader.Get<TextAsset>(new AssetPath("xor/dir/face/1/smile")));
        world.AssertNothingIsLeft();
    }

    /// <summary>
    /// Waits until the loads are done before returning, so callers can use the asset at once. The
    /// loader keeps the load, and with it the asset, until it releases it or is destroyed.
    /// </summary>
    private AssetLoadObject Load<T>(string path, AssetLoadFlag flags = 0) where T : EngineObject
    {
        var load = world.Loader.Load<T>(new AssetPath(path), flags);
        world.WaitForLoads();
        return load;
    }
}
