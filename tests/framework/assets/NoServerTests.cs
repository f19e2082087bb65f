/*
 * Checks which copy of an asset is read when there is no server: the download, or what came with
 * the game. The constructor ships two bundles, downloads newer builds of them and a third that was
 * never shipped, and only then turns the server off. Each test damages, deletes or replaces files,
 * calls Restart so that they are looked at afresh, and compares log, where "shipped", "newer" or
 * "latest" tells which copy was read. Counts of stored files and of requests show that nothing was
 * deleted or fetched.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

/// <summary>
/// All was downloaded, in newer builds than what came with the game, and now no server has it any more: what of it is damaged is read from
/// what came with the game, and nothing is deleted.
/// </summary>
public sealed class NoServerTests : IDisposable
{
    private const string Note = "xor/one/notes/a";
    private const string Needed = "off/one/notes/b";
    private const string Bought = "xor/one/notes/c";

    private readonly AssetWorld world = new();
    private string log = "";

    public NoServerTests()
    {
        // Needed is a dependency of Note in both the shipped and the newer set. Bought is only in
        // the newer one, so it has nothing to fall back on.
        world.AddText(Needed, "shipped").AddText(Note, "shipped", Needed).Publish("0", isShipped: true);
        world.AddText(Needed, "newer").AddText(Note, "newer", Needed).AddText(Bought, "newer").Open();
        world.Manager.LoadInternalManifest(false, true);
        Load(Note, Needed, Bought);
        // Must come after the load above, which still fetches all three bundles.
        AssetLoadManager.hasServer = static () => false;
    }

    /// <summary>
    /// The stored main manifest. Files with "_copy", "_shipped" and "_shipped_copy" added to this
    /// path lie beside it.
    /// </summary>
    private static string Manifest => $"{AssetBundleUtility.GetStoragePath()}/{AssetBundleUtility.GetManifestFileName()}";

    public void Dispose()
    {
        // The delegate is static and outlives this test, so it is set back for those that follow.
        AssetLoadManager.hasServer = static () => true;
        world.Dispose();
    }

    [Theory]
    [InlineData("", "newer newer newer ")]
    [InlineData(Note, "shipped newer newer ")]
    [InlineData(Needed, "newer shipped newer ")]
    [InlineData(Bought, "newer newer error ")]
    public void WhatIsDamagedOrGoneIsReadFromWhatCameWithTheGame(string damaged, string expected)
    {
        // The first round empties the file, the second deletes it. Restart comes before that,
        // because StoredPathOf needs the manifest and the bundles must no longer be in memory.
        foreach (bool isGone in new[] { false, true })
        {
            Restart();
            if (damaged.Length > 0 && isGone)
                File.Delete(world.StoredPathOf(damaged));
            else if (damaged.Length > 0)
                File.WriteAllText(world.StoredPathOf(damaged), "");
            // Counted after the damage, so that the file deleted here is not taken for one deleted
            // by the loader.
            int stored = CountStored();
            int asked = world.Server.CountOf();

            // At once, so that they wait for each other.
            log = "";
            Load(Note, Needed, Bought);
            // The first loads may finish in any order, so the words are sorted. The second time
            // the order is that of the requests. A question from onError would add words of its
            // own and fail both.
            Assert.Equal(expected.Split(' ').Order(), log.Split(' ').Order());
            log = "";
            Load(Note, Needed, Bought);
            Assert.Equal(expected, log);
            Assert.Equal((stored, asked), (CountStored(), world.Server.CountOf()));
        }

        world.AssertNothingIsLeft();
    }

    /// <summary>As when a newer version of the game asks for more than the old downloads have.</summary>
    [Fact]
    public void AnAssetThatTheDownloadLacksIsReadFromWhatCameWithTheGame()
    {
        AssetLoadManager.hasServer = static () => true;
        // The new build of the bundle holds an asset called "old" and none called like the note,
        // so the file is sound but lacks what is asked for.
        world.Add(Note, [], ("old", "TextAsset", [], [])).Publish("2");
        world.Manager.LoadMainManifest("2", "2", use_direct: true);
        world.WaitForLoads();
        // Brings the file into the store without asking for the asset in it.
        world.Loader.Load<EngineObject>(new AssetPath(Note), AssetLoadFlag.DownloadOnly);
        world.WaitForLoads();
        AssetLoadManager.hasServer = static () => false;
        Restart();

        // With IgnoreError the missing asset is reported as an error; the two plain loads after it
        // get the shipped text.
        world.Loader.Load<TextAsset>(new AssetPath(Note), AssetLoadFlag.IgnoreError, NoteResult, () => log += "error ");
        world.WaitForLoads();
        Load(Note, Note);
        Assert.Equal("error shipped shipped ", log);
        Assert.True(File.Exists(world.StoredPathOf(Note)));
    }

    /// <summary>Only that, in every start: what a server had made newer than the game stays so.</summary>
    [Theory]
    [InlineData("latest", "shipped", "latest newer newer ")]
    [InlineData("shipped", "latest", "newer latest newer ")]
    public void WhatANewerGameHasChangedGoesBeforeItsDownload(string note, string needed, string expected)
    {
        Restart();
        int stored = CountStored();
        // A shipped bundle goes before its download only if its bytes differ from those shipped
        // before. In the first case only the note has changed, so Needed stays "newer"; Bought is
        // no longer in the list and comes from the store.
        world.AddText(Needed, needed).AddText(Note, note, Needed).Remove(Bought).Publish("0", isShipped: true);
        foreach (string damaged in new[] { "", "_shipped", "_shipped_copy" })
        {
            // Emptying either file must not change the choice. The equal count also shows that
            // both were there before, as writing a new one would raise it.
            if (damaged.Length > 0)
                File.WriteAllText(Manifest + damaged, "");
            Restart();
            Load(Note, Needed, Bought);
            log = "";
            Load(Note, Needed, Bought);
            Assert.Equal((expected, stored), (log, CountStored()));
        }
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("gone")]
    [InlineData("without the asset")]
    public void WhatANewerGameCannotGiveIsReadFromTheDownload(string state)
    {
        Restart();
        // A changed shipped bundle would normally win over the download. Here it is emptied,
        // deleted, or holds only an asset called "other", so the downloaded text has to be read.
        world.Add(Note, [], (state == "without the asset" ? "other" : Note, "TextAsset", [], [])).Publish("0", isShipped: true);
        Restart();
        if (state == "damaged")
            File.WriteAllText(ShippedPathOf(Note), "");
        else if (state == "gone")
            File.Delete(ShippedPathOf(Note));
        Load(Note, Note);
        Assert.Equal("newer newer ", log);

        // There is nothing left that could help.
        File.Delete(world.StoredPathOf(Note));
        Restart();
        world.Loader.Load<TextAsset>(new AssetPath(Note), AssetLoadFlag.IgnoreError, NoteResult, () => log += "error ");
        world.WaitForLoads();
        Assert.Equal("error ", log);
    }

    [Fact]
    public void TheManifestOutlivesVersionsAndDamage()
    {
        AssetLoadManager.appVersion = "1.0.1";
        // One of the two files is enough, and each start has to renew the other: the copy is
        // emptied in the third round and the manifest in the fourth, which works only if the copy
        // was written again in between.
        foreach (string damaged in new[] { "", Manifest, Manifest + "_copy", Manifest })
        {
            if (damaged.Length > 0)
                File.WriteAllText(damaged, "");
            Restart();
            Assert.Equal("1", world.Manager.mainManifest!.version);
        }

        // With both emptied and no start in between, the version is lost and the shipped note is
        // read. The downloads stay where they are.
        File.WriteAllText(Manifest, "");
        File.WriteAllText(Manifest + "_copy", "");
        int stored = CountStored();
        Restart();
        Load(Note);
        Assert.Equal(("shipped ", stored), (log, CountStored()));
    }

    private static int CountStored() => Directory.GetFiles(AssetBundleUtility.GetStoragePath(), "*", SearchOption.AllDirectories).Length;

    private string ShippedPathOf(string bundle)
    {
        world.Manager.internalManifest!.data.Get(bundle).GetFileName(out var name);
        return $"{Folders.Content}/AssetBundles/{AssetBundleUtility.GetActivePlatformName()}/{name}";
    }

    /// <summary>
    /// Destroys the loader first, since world.Restart replaces it without doing so. The handlers
    /// belong to the old manager and are added again, and log is cleared last, which drops whatever
    /// the start itself has noted.
    /// </summary>
    private void Restart()
    {
        EngineObject.DestroyNow(world.Loader);
        ObjectPoolBase.DeleteAllPools();
        world.Restart();
        world.Manager.onError += (_, path, type, _) => log += $"{path} {type}? ";
        world.Manager.onNotFoundInManifest += static _ => true;
        world.Manager.LoadInternalManifest(true, true);
        world.WaitForLoads();
        log = "";
    }

    /// <summary>
    /// Starts all loads before it waits, so bundles that need each other are under way together.
    /// </summary>
    private void Load(params string[] names)
    {
        foreach (string name in names)
            world.Loader.Load<TextAsset>(new AssetPath(name), 0, NoteResult, () => log += "error ");
        world.WaitForLoads();
    }

    private void NoteResult() => log += $"{AssetLoadManager.current!.GetAsset<TextAsset>()!.Text} ";
}
