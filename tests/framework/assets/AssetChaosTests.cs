/*
 * Drives the asset system through 400 frames of random actions and then checks that it comes to
 * rest. EveryLoadEnds builds a ring of bundles, lets Act do one thing per frame, and afterwards
 * answers open questions until the manager stops loading. Act and Answer share the lists of owners
 * and questions, and the two counters compare loads begun on the world's own loader with callbacks
 * received. The seed fixes the sequence of actions, while the timing of the downloads may still
 * differ between runs.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using Xunit;

namespace Quarn.Tests.Assets;

/// <summary>Owners, files and the server come and go at random; in the end every load has ended and every count is even.</summary>
public sealed class AssetChaosTests : IDisposable
{
    private const int BundleCount = 12;

    private static readonly AssetLoadFlag[] flags =
    [
        0, AssetLoadFlag.UseBundle, AssetLoadFlag.LoadAllAssets, AssetLoadFlag.Numeric, AssetLoadFlag.NoSave, AssetLoadFlag.ForceDownload,
        AssetLoadFlag.DownloadOnly, AssetLoadFlag.IgnoreError, AssetLoadFlag.Preferential, AssetLoadFlag.FoundCacheWillCompleteInNextFrame,
    ];

    private readonly AssetWorld world = new();
    private readonly List<AssetLoader> owners = new();
    /// <summary>
    /// Replies handed over by onError that still wait to be called; a load behind an open question
    /// cannot go on.
    /// </summary>
    private readonly List<Action<bool>> questions = new();
    /// <summary>
    /// Counts only loads on the world's own loader. Loads of the random owners are left out,
    /// because an owner destroyed halfway gets no callback.
    /// </summary>
    private int asked;
    private int answered;

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void EveryLoadEnds(int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < BundleCount; i++)
        {
            // The second need points to the next bundle and the last one back to the first, so the
            // needs form a ring: 0 needs 1, 11 needs 0. The random one may add shortcuts or name
            // the bundle itself.
            string[] needs = [NameOf(random.Next(BundleCount)), NameOf((i + 1) % BundleCount)];
            world.AddTemplate(NameOf(i), "SceneObject", $"<Object name='{i}' />", needs);
        }

        world.Open();
        world.Host.ExpectsErrors = true;
        world.Manager.downloadTimeout = 0.05f;
        world.Manager.onError += (answer, _, _, _) => questions.Add(answer);
        for (int frame = 0; frame < 400; frame++)
        {
            Act(random);
            world.Host.Step();
        }

        world.Server.Expect();
        // Loads that fail now may raise new questions, so they are answered at each poll; a single
        // round before waiting could leave the manager blocked.
        world.WaitUntil(() =>
        {
            Answer();
            return !world.Manager.isLoading;
        });
        Assert.Equal(asked, answered);
        foreach (var owner in owners)
            EngineObject.Destroy(owner.SceneObject);
        world.AssertNothingIsLeft();
    }

    private static string NameOf(int bundle) => $"{(bundle % 2 == 0 ? "xor" : "off")}/one/ui/{bundle}";

    private void Act(Random random)
    {
        string bundle = NameOf(random.Next(BundleCount));
        var flag = flags[random.Next(flags.Length)];
        // Four of twelve draws lead to the default branch, and draws 1, 6 and 7 fall through to it
        // as well while there are no owners.
        switch (random.Next(12))
        {
            case 0:
                owners.Add(new SceneObject("owner").Add<AssetLoader>());
                break;
            case 1 when owners.Count > 0:
                EngineObject.Destroy(owners[random.Next(owners.Count)].SceneObject);
                owners.RemoveAll(static owner => owner == null);
                break;
            case 2:
                world.Server.Expect((Trouble)random.Next(5), (Trouble)random.Next(5), (Trouble)random.Next(5), (Trouble)random.Next(5));
                break;
            case 3:
                Damage(world.StoredPathOf(bundle));
                break;
            case 4:
                world.Manager.cache.RequestClearCache();
                world.Loader.ReleaseAllAssetLoadObjects();
                break;
            case 5:
                Answer();
                break;
            case 6 or 7 when owners.Count > 0:
                owners[random.Next(owners.Count)].LoadAndInstantiate<SceneObject>(new AssetPath(bundle), load_flag: flag);
                break;
            default:
                asked++;
                world.Loader.Load<SceneObject>(new AssetPath(bundle), flag, () => answered++, () => answered++);
                break;
        }
    }

    private void Answer()
    {
        // Goes through a copy, because an answer may lead to a new question, and adding to the
        // list during its own loop would throw.
        foreach (var question in questions.ToArray())
            question(true);
        questions.Clear();
    }

    private static void Damage(string path)
    {
        if (!File.Exists(path))
            return;
        byte[] file = File.ReadAllBytes(path);
        // Flips one bit and keeps the length, so the damage cannot be noticed by the file's size.
        // The file must have at least 40 bytes.
        file[^40] ^= 1;
        File.WriteAllBytes(path, file);
    }
}
