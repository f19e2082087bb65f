/*
 * Loads one text asset several times through an AssetWorld and follows the callbacks in log, to
 * which each success adds the text and each failure "error ". The two loads made before the file
 * arrives share one request to the server, and later ones complete from the cache. NoteResult
 * reads AssetLoadManager.current, so it works only as a callback.
 */
using System;
using System.IO;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class AssetLoadTests : IDisposable
{
    private const string Note = "xor/one/notes/a";
    private static readonly AssetPath notePath = new(Note);

    private readonly AssetWorld world = new();
    private string log = "";

    public void Dispose() => world.Dispose();

    [Fact]
    public void AnAssetIsFetchedOnceAndThenThereAtOnce()
    {
        world.AddText(Note, "hello").Open();
        var first = Load(notePath);
        var second = Load(notePath);
        Assert.Equal((true, ""), (first.isLoading, log));
        world.WaitForLoads();
        Assert.Equal("hello hello ", log);
        Assert.Equal(1, world.Server.CountOf(world.FileOf(Note)));

        Load(notePath);
        Assert.Equal("hello hello hello ", log);
        // With this flag even a cached asset completes only at the next Step, so log must not
        // change before it.
        Load(notePath, AssetLoadFlag.FoundCacheWillCompleteInNextFrame);
        Assert.Equal("hello hello hello ", log);
        world.Host.Step();
        Assert.Equal("hello hello hello hello ", log);
        Assert.Null(AssetLoadManager.current);
        Assert.Same(first.asset, second.asset);
        world.AssertNothingIsLeft();
    }

    private AssetLoadObject Load(in AssetPath path, AssetLoadFlag flags = 0) => world.Loader.Load<TextAsset>(path, flags, NoteResult, () => log += "error ");

    private void NoteResult() => log += $"{AssetLoadManager.current!.GetAsset<TextAsset>()!.Text} ";
}
