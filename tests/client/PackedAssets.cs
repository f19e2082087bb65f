/*
 * Loads assets from the game's packed content for tests that need no screen. The constructor waits
 * for the manifest before it adds the resident loader, and Load then steps the host until the
 * asset is there.
 */
using System;
using System.IO;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests;

/// <summary>The game's packed content, without a screen of the game.</summary>
internal sealed class PackedAssets : IDisposable
{
    private readonly AssetLoader loader;

    /// <summary>
    /// Takes the host over: Dispose ends it too.
    /// </summary>
    public PackedAssets(TestHost host)
    {
        Host = host;
        Root = new SceneObject("Game");
        Root.Add<InstantiateManager>();
        var assets = Root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        StepUntil(() => !assets.isLoading);
        loader = Root.Add<ResidentLoader>();
        StepUntil(() => !loader.isLoading);
    }

    public TestHost Host { get; }

    public SceneObject Root { get; }

    public void Dispose()
    {
        EngineObject.DestroyNow(Root);
        Host.Dispose();
    }

    public T Load<T>(string path) where T : EngineObject
    {
        var found = loader.Load<T>(new AssetPath(path));
        StepUntil(() => !found.isLoading);
        var asset = found.GetAsset<T>();
        return asset != null ? asset : throw new FileNotFoundException(path);
    }

    /// <summary>
    /// Gives up after 5000 frames and fails the test. The sleep of a millisecond leaves loading
    /// threads time to work.
    /// </summary>
    public void StepUntil(Func<bool> isOver)
    {
        for (int i = 0; i < 5000 && !isOver(); i++)
        {
            Thread.Sleep(1);
            Host.Step();
        }

        Assert.True(isOver());
    }
}
