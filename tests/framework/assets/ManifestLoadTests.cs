/*
 * Checks how AssetLoadManager takes up, keeps and drops manifests, and where it then reads bundles
 * from, against the local server and content folder of an AssetWorld. A test publishes bundles,
 * has the manager load a manifest and asks for assets with Load, whose callbacks append the
 * asset's text or "error " to log; the whole string is compared at the end. Loads need
 * world.WaitForLoads to finish, so it stands between a request and the assertion about it. Restart
 * begins the game anew on the same store and leaves log as it is.
 */
using System;
using System.IO;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

public sealed class ManifestLoadTests : IDisposable
{
    private const string Note = "xor/one/notes/a";
    private static readonly AssetPath notePath = new(Note);

    private readonly AssetWorld world = new();
    private string log = "";

    public void Dispose() => world.Dispose();

    [Fact]
    public void ANewManifestWaitsInReserveUntilItIsSaved()
    {
        world.AddText(Note, "old").Open();
        world.AddText(Note, "new").Publish("2");
        var manager = world.Manager;
        // Open has already put version 1 in use, so asking for it again starts nothing and gives
        // false. Version 2 differs and is loaded, but without use_direct it only becomes the
        // reserve.
        Assert.False(manager.LoadMainManifest("1", "1"));
        Assert.True(manager.LoadMainManifest("2", "2"));
        world.WaitForLoads();
        Assert.Equal(("1", "2"), (manager.mainManifest!.version, manager.reserveManifest!.version));
        // The unknown path ends in "error " even with ReferenceReserve, while the note is still
        // found through version 1 and gives "old ".
        Load(new AssetPath("xor/one/notes/unknown"), AssetLoadFlag.ReferenceReserve);
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("error old ", log);

        // The player has declined it, and starts the game again.
        Restart();
        Assert.Equal("1", world.Manager.mainManifest!.version);
        Assert.True(world.Manager.isMainManifestFromStorage);

        Assert.True(world.Manager.LoadMainManifest("2", "2"));
        world.WaitForLoads();
        Assert.True(world.Manager.SaveReservingMainManifest());
        // The first save used up the waiting manifest, so a second one has nothing to save.
        Assert.False(world.Manager.SaveReservingMainManifest());
        Restart();
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("error old new ", log);
    }

    [Fact]
    public void AManifestThatIsNoneReplacesNothing()
    {
        world.AddText(Note).Open();
        // The server answers to the name of version 2 with bytes that are no manifest. Version 1
        // has to stay in use and, as the restart shows, in the store too.
        world.Server.Files["2"] = "<html>Please log in to this network"u8.ToArray();
        world.Manager.LoadMainManifest("2", "2", use_direct: true);
        world.WaitForLoads();
        Assert.Equal("1", world.Manager.mainManifest!.version);
        Restart();
        Assert.Equal("1", world.Manager.mainManifest!.version);
    }

    [Fact]
    public void AnotherVersionOfTheGameDropsTheSavedManifest()
    {
        world.AddText(Note).Open();
        AssetLoadManager.appVersion = "1.0.1";
        Restart();
        Assert.False(world.Manager.isLoadedMainManifest);
        // Going back to the first version does not bring the manifest back, so it was dropped from
        // the store and not just passed over.
        AssetLoadManager.appVersion = "1.0.0";
        Restart();
        Assert.False(world.Manager.isLoadedMainManifest);
    }

    /// <summary>It is read where it lies, and takes no room in the store.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatCameWithTheGameIsNotFetched(bool isSameBuild)
    {
        world.AddText(Note, "shipped").Publish("0", isShipped: true);
        // The build is a hash of the bundle's bytes. Unchanged text therefore gives the same file
        // name in both manifests, no request and no stored file; "newer" gives another name, one
        // request and one stored file.
        if (!isSameBuild)
            world.AddText(Note, "newer");
        world.Open();
        world.Manager.LoadInternalManifest(false, true);
        world.WaitForLoads();
        Load(notePath);
        world.WaitForLoads();

        Assert.Equal(isSameBuild ? "shipped " : "newer ", log);
        Assert.Equal(isSameBuild ? 0 : 1, world.Server.CountOf(world.FileOf(Note)));
        Assert.True(world.Manager.CheckBundleDownloaded(Note));
        Assert.Equal(!isSameBuild, File.Exists(world.StoredPathOf(Note)));
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void AShippedFileThatIsDamagedIsNeverDeletedAndReadAnewWhenAskedAgain()
    {
        world.AddText(Note, "shipped").Publish("0", isShipped: true);
        world.Manager.LoadInternalManifest(false, true);
        world.WaitForLoads();
        world.Manager.internalManifest!.data.Get(Note).GetFileName(out var name);
        string path = $"{Folders.Content}/AssetBundles/and/{name}";
        byte[] good = File.ReadAllBytes(path);
        File.WriteAllBytes(path, good[..^5]);
        // The handler puts the good bytes back before it answers true, which has the load tried
        // again. Hence one error type in the log, then the text.
        world.Manager.onError += (answer, _, type, _) =>
        {
            log += $"{type} ";
            File.WriteAllBytes(path, good);
            answer(true);
        };
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("LoadLocalAsset shipped ", log);
        world.AssertNothingIsLeft();
    }

    [Fact]
    public void WithoutAServerThereIsWhatCameWithTheGame()
    {
        world.AddText(Note, "shipped").Publish("0", isShipped: true);
        // Before a manifest is loaded no bundle is known, not even a shipped one.
        Assert.False(world.Manager.CheckBundleExist(Note));
        world.Manager.LoadInternalManifest(true, true);
        world.WaitForLoads();
        Load(notePath);
        world.WaitForLoads();
        Assert.Equal("shipped ", log);
        Assert.True(world.Manager.CheckBundleExist(Note));
    }

    [Fact]
    public void OnlySafeAddressesAreTaken()
    {
        world.Host.ExpectsErrors = true;
        var file = new AsciiString("f");
        // A refused address leaves the one before it in place, so after all six the URL still
        // begins with that of the test server.
        foreach (string unsafeAddress in (string[])["http://example.org/", "ftp://example.org/", $"http://example.org{Folders.Content}/",
            "file:///etc", "x", ""])
            world.Manager.SetDownloadURL(unsafeAddress);
        Assert.Equal($"{world.Server.Url}f", world.Manager.GetDownloadURL(AssetLoadManager.ManifestID.Main, file));

        world.Manager.SetDownloadURL("https://example.org/and");
        // The missing slash at the end is added, and the last argument stands in place of the
        // file's name.
        Assert.Equal("https://example.org/and/g", world.Manager.GetDownloadURL(AssetLoadManager.ManifestID.Reserve, file, false, "g"));
        Assert.StartsWith("https://example.org/and/f?", world.Manager.GetDownloadURL(AssetLoadManager.ManifestID.Main, file, true));
        Assert.EndsWith("/AssetBundles/and/f", world.Manager.GetDownloadURL(AssetLoadManager.ManifestID.Internal, file, true));
    }

    [Fact]
    public void ANewBuildTakesTheStoredPlaceOfTheOldOne()
    {
        world.AddText(Note, "old").AddText("xor/one/notes/b").Open();
        Load(notePath);
        Load(new AssetPath("xor/one/notes/b"));
        world.WaitForLoads();
        // Taken before version 2 is loaded, because StoredPathOf goes by the manifest in use and
        // would then give the new path.
        string old = world.StoredPathOf(Note);
        world.AddText(Note, "new").Publish("2");
        world.Manager.LoadMainManifest("2", "2", use_direct: true);
        world.WaitForLoads();
        // The old text is still held in memory. The cache and the load objects have to go first,
        // or the next Load would not need the new file.
        world.Manager.cache.RequestClearCache();
        world.Loader.ReleaseAllAssetLoadObjects();
        world.Host.Step(2);
        Load(notePath);
        world.WaitForLoads();

        Assert.EndsWith("new ", log);
        Assert.False(File.Exists(old));
        // The second note has the same bytes in both versions, so its file name is the same and
        // its stored file stays.
        Assert.True(File.Exists(world.StoredPathOf(Note)) && File.Exists(world.StoredPathOf("xor/one/notes/b")));
        AssetLoadManager.ClearStorageCaches();
        Assert.False(world.Manager.CheckBundleDownloaded(Note));
    }

    private void Restart()
    {
        world.Restart();
        world.Manager.LoadInternalManifest(true, true);
        world.WaitForLoads();
    }

    /// <summary>
    /// Only starts the load. The caller waits, which lets several loads run side by side.
    /// </summary>
    private void Load(in AssetPath path, AssetLoadFlag flags = 0) =>
        world.Loader.Load<TextAsset>(path, flags, NoteResult, () => log += "error ");

    private void NoteResult() => log += $"{AssetLoadManager.current!.GetAsset<TextAsset>()!.Text} ";
}
