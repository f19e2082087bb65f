/*
 * Runs AssetBundleDownloader against the simulated server and store of an AssetWorld. The order of
 * calls matters: bundles are added, the world is opened, an AssetBundleFiles list is initialized
 * and filled, and only then does StartDownload take it. Downloads move on as the host steps
 * frames, while questions about failures come through the manager's onError. The tests cover a
 * list with interruptions, a failure in the middle of a list, and a list whose files are already
 * stored.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class AssetBundleDownloaderTests : IDisposable
{
    private const int Count = 2000;
    private readonly AssetWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AListIsFetchedSomeAtATimeAndMayBeThereAlready()
    {
        for (int i = 0; i < 7; i++)
            world.AddText($"off/one/notes/{i}", new string((char)('a' + i), 5000), i > 0 ? ["off/one/notes/0"] : []);
        world.Open();
        world.Server.Expect(Trouble.CutsShort, Trouble.HangsUp);
        var files = default(AssetBundleFiles);
        Assert.True(files.Initialize(false));
        var downloader = world.Loader.SceneObject.Add<AssetBundleDownloader>();
        // The list has been initialized but holds no files yet, so there is nothing to start.
        Assert.False(downloader.StartDownload(files));

        files.AddNeedDownloadAll(false);
        Assert.True(downloader.StartDownload(files));
        // Seven files are wanted, but just three loads are under way at once.
        Assert.Equal((3, 0f), (world.Manager.loadInfo.GetLoadRemainingCount(), downloader.progress));
        float last = 0f;
        while (downloader.isDownloading)
        {
            world.Host.Step();
            Assert.InRange(downloader.progress, 0f, 1f);
            // Keeps the progress of the last frame in which the download was still running, so the
            // check below sees a value reached by counting and not one set at the end.
            last = downloader.isDownloading ? downloader.progress : last;
        }

        Assert.True(downloader.isFinished);
        Assert.InRange(last, 0.5f, 1f);
        // Filling a fresh list again finds no file to fetch, which shows that the store now has
        // them.
        files.Initialize(false);
        files.AddNeedDownloadAll(false);
        Assert.Equal(0, files.count);
        EngineObject.DestroyNow(downloader);
        world.AssertNothingIsLeft();
    }

    /// <summary>While the player is asked about one file, no others are begun that would all fail before the next question.</summary>
    [Fact]
    public void OneFailureDoesNotBeginTheRestOfTheList()
    {
        for (int i = 0; i < 20; i++)
            world.AddText($"off/one/notes/{i}");
        world.Open();
        var shipped = new Dictionary<string, byte[]>(world.Server.Files);
        world.Server.Files.Remove(world.FileOf("off/one/notes/0"));
        var answers = new List<Action<bool>>();
        world.Manager.onError += (answer, _, _, _) => answers.Add(answer);
        var files = default(AssetBundleFiles);
        files.Initialize(false);
        files.AddNeedDownloadAll(false);
        var downloader = world.Loader.SceneObject.Add<AssetBundleDownloader>();
        downloader.StartDownload(files);
        world.WaitUntil(() => answers.Count == 1);

        // From here on each request fails. One file takes three tries before the player is asked,
        // and three loads run at once, so 3 to 9 requests may pass before the next question.
        // Starting the whole list would take far more.
        world.Server.Files.Clear();
        int before = world.Server.CountOf();
        answers[0](true);
        world.WaitUntil(() => answers.Count == 2);
        Assert.InRange(world.Server.CountOf() - before, 3, 9);

        foreach (var (name, file) in shipped)
            world.Server.Files[name] = file;
        world.WaitUntil(() =>
        {
            // The newest question is answered at each poll, even if it was answered before, so a
            // repeated answer must do no harm.
            answers[^1](true);
            return downloader.isFinished;
        });
    }

    [Fact]
    public void ALongListOfStoredFilesEndsAtOnce()
    {
        for (int i = 0; i < Count; i++)
            world.AddBytes($"not/one/notes/{i}", [(byte)i]);
        world.Open();
        var files = default(AssetBundleFiles);
        files.Initialize(false);
        files.AddNeedDownloadAll(false);
        // The files are stored after the list was filled, so the list still names them and
        // StartDownload has to find out by itself that they are there. It must finish within the
        // call, since no frame is stepped.
        for (int i = 0; i < Count; i++)
        {
            string path = world.StoredPathOf($"not/one/notes/{i}");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, [(byte)i]);
        }

        var downloader = world.Loader.SceneObject.Add<AssetBundleDownloader>();
        Assert.True(downloader.StartDownload(files));
        Assert.True(downloader.isFinished);
    }
}
