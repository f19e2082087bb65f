/*
 * Follows single loads from the request to the callback: from the server, the store or the cache,
 * and through failures at each stage. The Load helper asks the world's loader for a TextAsset, and
 * its callbacks append words to the shared log. Comparing the log as one string checks the order,
 * the number and the content of the callbacks together. Nothing moves until the host steps frames,
 * either directly or inside WaitForLoads and WaitUntil. Requests counted by the server show
 * whether a file was fetched or taken from elsewhere.
 */
using System;
using System.IO;
using System.Text;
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
        // Both loads are still waiting here, and the request count below shows that they share one
        // download.
        Assert.Equal((true, ""), (first.isLoading, log));
        world.WaitForLoads();
        Assert.Equal("hello hello ", log);
        Assert.Equal(1, world.Server.CountOf(world.FileOf(Note)));

        // The asset is in the cache now, so the callback runs inside Load itself. The flag in the
        // next load puts it off until the following frame.
        Load(notePath);
        Assert.Equal("hello hello hello ", log);
        Load(notePath, AssetLoadFlag.FoundCacheWillCompleteInNextFrame);
        Assert.Equal("hello hello hello ", log);
        world.Host.Step();
        Assert.Equal("hello hello hello hello ", log);
        // The current load is set only while a callback runs.
        Assert.Null(AssetLoadManager.current);
        Assert.Same(first.asset, second.asset);
        world.AssertNothingIsLeft();
    }

    [Theory]
    [InlineData("xor/one/notes/a")]
    [InlineData("off/one/notes/a")]
    [InlineData("not/one/notes/a")]
    public void EveryFormOfBundleIsReadFromNetworkAndStore(string name)
    {
        world.AddText(name, "hello").Open();
        Load(new AssetPath(name));
        world.WaitForLoads();
        world.AssertNothingIsLeft();

        // After the restart the bundle has to come from the store. The log belongs to the test and
        // keeps its first word, while the request count stays at 1.
        world.Restart();
        world.Open();
        Load(new AssetPath(name));
        world.WaitForLoads();
        Assert.Equal("hello hello ", log);
        Assert.Equal(1, world.Server.CountOf(world.FileOf(name)));
    }

    [Theory]
    [InlineData(Trouble.Refuses)]
    [InlineData(Trouble.Stalls)]
    [InlineData(Trouble.HangsUp)]
    [InlineData(Trouble.CutsShort)]
    public void TroubleOnTheWayIsOvercome(Trouble trouble)
    {
        world.AddText(Note).Open();
        // A stalled transfer ends only by this timeout, so a short one keeps the test quick.
        world.Manager.downloadTimeout = 0.2f;
        world.Server.Expect(trouble, trouble);
        Load(notePath);
        world.WaitForLoads();

        Assert.Equal("text ", log);
        // Two spoilt requests and the one that succeeds.
        Assert.Equal(3, world.Server.CountOf(world.FileOf(Note)));
        world.AssertNothingIsLeft();
    }

    [Theory]
    [InlineData(Trouble.Refuses, AssetLoadManager.ErrorType.DownLoad, "Closed for today")]
    [InlineData(Trouble.Stalls, AssetLoadManager.ErrorType.DownLoad, "Timeup")]
    [InlineData(Trouble.CutsShort, AssetLoadManager.ErrorType.DownLoad, "")]
    public void AfterThreeFailuresThePlayerIsAskedAndEverybodyElseWaits(Trouble trouble, AssetLoadManager.ErrorType type, string text)
    {
        const string Other = "xor/one/notes/b";
        world.AddText(Note).AddText(Other, "other").Open();
        world.Manager.downloadTimeout = 0.2f;
        Action<bool>? answer = null;
        world.Manager.onError += (reply, path, error, reason) =>
        {
            answer = reply;
            log += $"{path} {error} {reason}? ";
        };
        // Three troubles use up the three tries of one file, which is what brings up the question.
        world.Server.Expect(trouble, trouble, trouble);
        Load(notePath);
        world.WaitUntil(() => answer is not null);
        Assert.Equal($"{Note} {type} {text}? ", log);

        log = "";
        Load(new AssetPath(Other));
        // Answering false does not lift the block: the ordinary load of the other note stays
        // silent for five frames, and only the preferential one gets through.
        answer!(false);
        world.Host.Step(5);
        Assert.Equal("", log);
        Load(new AssetPath(Other), AssetLoadFlag.Preferential);
        world.WaitUntil(() => log.Length > 0);
        answer(true);
        world.WaitUntil(() => !world.Manager.errorBlock);
        // The same question is answered once more after the block is gone, which must change
        // nothing.
        answer(true);
        world.WaitForLoads();

        Assert.Equal("other other text ", log);
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void TheProgressOfDownloadsNeverFallsBack()
    {
        // Large enough for the transfer to spread over several frames, so that there are values in
        // between to compare.
        world.AddBytes(Note, new byte[20_000_000]).Open();
        world.Loader.Load<TextAsset>(notePath, AssetLoadFlag.DownloadOnly);
        float last = 0f;
        world.WaitUntil(() =>
        {
            float now = world.Manager.loadInfo.downloadProgress;
            // The value may drop once loading is over, so only frames with loads under way are
            // held to the rule.
            Assert.True(now >= last || !world.Manager.isLoading, $"{now} after {last}");
            last = now;
            return !world.Manager.isLoading;
        });
    }

    [Fact]
    public void WithoutAnybodyToAskAFailureReachesTheOwner()
    {
        world.AddText(Note).Open();
        world.Server.Files.Remove(world.FileOf(Note));
        // No one listens to onError here, so both failures, a file missing on the server and a
        // name that was never added, go straight to the error callback.
        Load(notePath);
        Load(new AssetPath("xor/one/notes/unknown"));
        world.WaitForLoads();
        Assert.Equal("error error ", log);
        world.AssertNothingIsLeft();
    }

    [Theory]
    [InlineData("xor/one/notes/a")]
    [InlineData("off/one/notes/a")]
    public void ADamagedFileInTheStoreIsFetchedAnewOnce(string name)
    {
        world.AddText(name).Open();
        byte[] good = world.Server.Files[world.FileOf(name)];
        byte[] damaged = (byte[])good.Clone();
        // One bit is flipped in a copy, so the server keeps the good file. The damage must be
        // found on reading, and a single request then replaces the stored file.
        damaged[^30] ^= 1;
        SafeFile.Write(world.StoredPathOf(name), damaged);

        Load(new AssetPath(name));
        world.WaitForLoads();

        Assert.Equal("text ", log);
        Assert.Equal(good, File.ReadAllBytes(world.StoredPathOf(name)));
        Assert.Equal(1, world.Server.CountOf(world.FileOf(name)));
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void ABundleThatIsNoneFailsAfterASecondTry()
    {
        world.AddBytes(Note, [1, 2, 3]).Open();
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("error ", log);
        // The transfer itself succeeds, but three bytes make no bundle. The file is fetched a
        // second time in case it was damaged, and then the load fails for good.
        Assert.Equal(2, world.Server.CountOf(world.FileOf(Note)));
        world.AssertNothingIsLeft();
    }

    /// <summary>
    /// The number of frames decides how far the loads have come when their owner is destroyed; with
    /// 0 they have only just been asked for.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void AnOwnerMayGoInTheMiddle(int frames)
    {
        world.AddText(Note).AddText("xor/one/notes/b", "b", Note).Open();
        world.Server.Delay = 20;
        world.Loader.LoadAndInstantiate<TextAsset>(notePath, on_complate: NoteResult, on_error: NoteResult);
        Load(new AssetPath("xor/one/notes/b"));
        world.Host.Step(frames);
        EngineObject.Destroy(world.Loader.SceneObject);
        world.Host.Step();
        Load(notePath);

        world.AssertNothingIsLeft();
        // No callback may run, neither for the loads cut off nor for the one requested after the
        // owner was destroyed.
        Assert.Equal("", log);
    }

    [Fact]
    public void ACallbackThatFailsHarmsNobodyElse()
    {
        world.AddText(Note).Open();
        world.Host.ExpectsErrors = true;
        // This load is registered first and its callback throws; the second load of the same asset
        // must still report.
        world.Loader.Load<TextAsset>(notePath, 0, () => throw new InvalidOperationException());
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("text ", log);
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void LoadersOutliveTheManagerWithoutWaitingForIt()
    {
        world.AddText(Note).Open();
        world.Server.Expect(Trouble.Stalls);
        var loader = world.Loader;
        Load(notePath);
        world.Host.Step();
        Assert.True(loader.isLoading);
        EngineObject.Destroy(world.Manager.SceneObject);
        world.Host.Step();
        // Without its manager the loader must count as done, although the stalled download never
        // ended, and it reports neither success nor failure.
        Assert.False(loader.isLoading);
        Assert.Equal("", log);
    }

    private AssetLoadObject Load(in AssetPath path, AssetLoadFlag flags = 0) =>
        world.Loader.Load<TextAsset>(path, flags, NoteResult, () => log += "error ");

    /// <summary>
    /// Works only inside a callback, because it takes the text from the load that is current at
    /// that moment; elsewhere that is null.
    /// </summary>
    private void NoteResult() => log += $"{AssetLoadManager.current!.GetAsset<TextAsset>()!.Text} ";
}
