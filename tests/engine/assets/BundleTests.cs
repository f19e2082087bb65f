/*
 * Opens bundles packed in memory and checks what they hand out, what outlives them and how they
 * refuse broken input. Packed builds the well-formed ones, while Zip, Bomb and Renamed build
 * archives that must give nothing. Loads over frames advance only while the host is stepped, which
 * Wait does for them. xUnit makes a new instance for each test, so each has its own host, and
 * Dispose ends it afterwards.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Threading;
using Engine.Testing;
using Engine.Tests.Rendering;
using Xunit;

namespace Engine.Tests.Assets;

public sealed class BundleTests : IDisposable
{
    private readonly TestHost host = new();

    /// <summary>
    /// Packs anew at each use, so two bundles opened from it share no bytes. The sprite refers to
    /// the texture in the same bundle by its full path.
    /// </summary>
    private static byte[] Pictures =>
        new Packed("art").Picture("art/sun").Template("art/face", "Sprite", "<SpriteRecipe Texture='art/sun' />").Bytes;

    /// <summary>
    /// Refers to a sprite that lies in the other bundle, so what the image shows depends on whether
    /// Pictures is open during the load.
    /// </summary>
    private static byte[] Screen =>
        new Packed("screen").Template("screen/top", "SceneObject", "<Object name='Top'><Image Sprite='art/face' /></Object>").Bytes;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnOpenBundleGivesTheSameObjectAndOneOpenedAgainANewOne()
    {
        var bundle = Bundle.Open(Pictures)!;
        var sprite = bundle.Load<Sprite>("face")!;
        var later = bundle.LoadOverFrames<Sprite>("face");
        // The load over frames finds the sprite already loaded, so one step is enough here and
        // Wait is not needed.
        host.Step();

        Assert.Same(sprite, later.Result);
        Assert.Same(sprite.Texture, bundle.Load<Texture>("sun"));
        // The texture comes first because it was packed first.
        Assert.Equal(new EngineObject[] { sprite.Texture, sprite }, bundle.LoadAll<EngineObject>());
        Assert.Equal((2f, "face"), (sprite.Size.X, sprite.Name));

        bundle.Close();
        Assert.Null(bundle.Load<Sprite>("face"));
        Assert.NotSame(sprite, Bundle.Open(Pictures)!.Load<Sprite>("face"));
        Assert.True(sprite.Texture != null);
    }

    [Fact]
    public void ClosingDestroysWhatWasTakenOnlyWhenAsked()
    {
        var kept = Bundle.Open(Pictures)!;
        var lost = Bundle.Open(Pictures)!;
        var (keptSprite, lostSprite) = (kept.Load<Sprite>("face"), lost.Load<Sprite>("face"));
        // A copy belongs to no bundle, which is why it survives the destruction of the texture it
        // was made from.
        var copy = EngineObject.Instantiate(lostSprite!.Texture);

        // Closing this one first takes it out of reach of CloseAll, so its sprite must stay alive.
        kept.Close();
        Bundle.CloseAll(destroyAssets: true);

        Assert.True(keptSprite != null);
        // The variable still refers to an object; it is the == of EngineObject that counts a
        // destroyed one as null. Assert.Null looks at the bare reference and would fail here.
        Assert.True(lostSprite == null);
        Assert.True(copy != null);
        Assert.Empty(Bundle.AllOpen);
    }

    [Fact]
    public void ADestroyedAssetIsLoadedAnewAndWhatItReferredToIsWhole()
    {
        var bundle = Bundle.Open(Pictures)!;
        var sprite = bundle.Load<Sprite>("face")!;
        EngineObject.Destroy(sprite);

        Assert.True(sprite.Texture != null);
        // Destroying the sprite must leave the texture alone, so the sprite got by the second load
        // shares it with the first.
        Assert.Same(sprite.Texture, bundle.Load<Sprite>("face")!.Texture);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAssetBringsWhatItRefersToOutOfTheBundlesOpenAtThatMoment(bool overFrames)
    {
        // Must be open before the screen is loaded. It is closed before the checks, which shows
        // that the references were settled during the load.
        var art = Bundle.Open(Pictures)!;
        var top = LoadTop(Bundle.Open(Screen)!, overFrames);
        art.Close();

        Assert.Equal("face", top.Get<Image>()!.Sprite!.Name);
        Assert.Equal("sun", top.Get<Image>()!.MainTexture!.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasMissingIsNotFilledInLater(bool overFrames)
    {
        host.ExpectsErrors = true;
        var screen = Bundle.Open(Screen)!;
        var top = LoadTop(screen, overFrames);
        Bundle.Open(Pictures);

        Assert.Null(top.Get<Image>()!.Sprite);
        // Asks the bundle a second time, now with the art open: the gap made by the first load
        // stays.
        Assert.Null(screen.Load<SceneObject>("top")!.Get<Image>()!.Sprite);
        Assert.Contains(host.Errors, error => error.Contains("art/face", StringComparison.Ordinal));
    }

    [Fact]
    public void LoadsUnderWayEndWhenTheirBundleClosesOrTheEngineStops()
    {
        var bundle = Bundle.Open(Pictures)!;
        var closed = bundle.LoadAllOverFrames<EngineObject>();
        bundle.Close();
        // Closing ends the load without a result, but the operation must still become done, or
        // whoever waits for it would wait forever.
        Wait(closed);
        Assert.Null(closed.Result);

        var stopped = Bundle.Open(Pictures)!.LoadAllOverFrames<EngineObject>();
        // No step can follow this, so the operation has to be over as soon as the call returns.
        // The test class disposes the host once more afterwards, which it must bear.
        host.Dispose();
        Assert.True(stopped.IsOver);
        Assert.Null(stopped.Result);
    }

    [Fact]
    public void ABundleBeginsAnywhereInAFileAndMayHaveATail()
    {
        string path = Path.GetTempFileName();
        // The 700 bytes in front are skipped by the offset given to Open; positions inside the
        // bundle have to count from there and not from the start of the file.
        File.WriteAllBytes(path, [.. new byte[700], .. Pictures]);
        var bundle = Bundle.Open(path, 700)!;
        Assert.Equal(2, bundle.Load<Texture>("sun")!.Width);
        bundle.Close();
        File.Delete(path);

        // What is left behind when an archive is moved to the front of its buffer.
        byte[] moved = [.. Pictures, .. Pictures[^200..]];
        Assert.Equal("sun", Bundle.Open(moved)!.Load<Texture>("sun")!.Name);
    }

    [Fact]
    public void WhatNobodyHoldsCanBeReleased()
    {
        var bundle = Bundle.Open(new Packed("notes").Text("notes/a", "a").Bytes)!;
        // Loaded in a method of its own so that no local here keeps the asset alive through the
        // collection.
        var asset = LoadWeakly(bundle);
        Wait(Resources.ReleaseUnused());

        Assert.False(asset.TryGetTarget(out _));
        Assert.Equal("a", bundle.Load<TextAsset>("a")!.Text);
    }

    /// <summary>
    /// Each row holds a description, the bytes and an asset name. An empty name means that opening
    /// must already fail; otherwise the bundle opens and loading that asset must give null.
    /// </summary>
    public static TheoryData<string, byte[], string> Hostile => new()
    {
        { "no archive", [1, 2, 3], "" },
        { "cut short", Pictures[..^40], "" },
        { "no list of assets", Zip(("a.TextAsset", [1])), "" },
        { "a list that claims endless assets", Zip(("index", [1, 0, 0, 0, 0, 255, 255, 255, 127])), "" },
        { "unpacks to more than memory", Bomb(), "" },
        { "a class of the runtime", new Packed("b").Add("b/a", "Process", [1]).Bytes, "a" },
        { "a component in place of an asset", new Packed("b").Add("b/a", "Image", [1]).Bytes, "a" },
        { "a template that names a class nobody registered", Renamed(), "a" },
        { "an asset that needs itself", new Packed("b").Template("b/a", "TextureAlias", "<TextureRecipe Texture='b/a' />").Bytes, "a" },
        { "a picture that is none", new Packed("b").Add("b/a", "Texture", [0, 0, 0, 1, 2, 3]).Bytes, "a" },
        { "a picture larger than memory", new Packed("b").Add("b/a", "Texture", TextureFile.Write(PictureTests.Claim(60000, 60000))).Bytes,
            "a" },
        { "a font that is none", new Packed("b").Add("b/a", "Font", [1, 2, 3]).Bytes, "a" },
    };

    [Theory]
    [MemberData(nameof(Hostile))]
    public void AHostileBundleGivesNothingAndHarmsNothing(string what, byte[] archive, string asset)
    {
        host.ExpectsErrors = true;
        var bundle = Bundle.Open(archive);

        if (asset.Length == 0)
            Assert.True(bundle is null, what);
        else
            Assert.True(bundle!.Load<EngineObject>(asset) == null, what);
    }

    /// <summary>Deflated bytes grow 1,032 times at most, so a file that claims more is none.</summary>
    [Fact]
    public void ASmallArchiveCannotReserveMuchMemory()
    {
        byte[] archive = Zip(("index", [1]));
        // Finds the entry in the archive's central directory, whose signature this is. The
        // unpacked size stands 24 bytes into it, and the next line overwrites it with 496 MiB,
        // though the entry holds a single byte.
        int list = archive.AsSpan().LastIndexOf("PK\x01\x02"u8);
        BinaryPrimitives.WriteInt32LittleEndian(archive.AsSpan(list + 24), 496 << 20);
        // Taken after the archive is built, so that only what Open allocates on this thread counts
        // towards the limit of 1 MiB.
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Null(Bundle.Open(archive));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    private static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        using var stream = new MemoryStream();
        // The inner using has to end before ToArray, since the archive writes its directory when
        // disposed. The last argument leaves the stream open for that call.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, true))
        {
            foreach (var (name, content) in files)
            {
                // Closed before the next entry is made, because an archive being created allows
                // one open entry at a time.
                using var file = zip.CreateEntry(name).Open();
                file.Write(content);
            }
        }

        return stream.ToArray();
    }

    private static byte[] Bomb()
    {
        // 256 MiB of zeros, stored three times: 768 MiB unpacked, yet a small archive, since
        // deflate shrinks zeros about a thousandfold.
        byte[] zeros = new byte[1 << 28];
        return Zip(("index", [1]), ("a", zeros), ("b", zeros), ("c", zeros));
    }

    /// <summary>The data asset's class becomes one of the runtime.</summary>
    private static byte[] Renamed()
    {
        byte[] packed = new TemplateCompiler(_ => null, (_, _) => true).Compile(TemplateSource.Parse("a", "<SpriteRecipe />")).Bytes;
        // Both names have twelve letters, so the exchange moves no byte after them and leaves any
        // stored length right. The class name is then the one thing wrong with the template.
        int at = packed.AsSpan().IndexOf("SpriteRecipe"u8);
        "StringReader"u8.CopyTo(packed.AsSpan(at));
        return new Packed("b").Add("b/a", "Sprite", packed).Bytes;
    }

    /// <summary>
    /// Inlining could leave the strong reference in the caller's frame, and the asset might then
    /// outlive the release.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference<TextAsset> LoadWeakly(Bundle bundle) => new(bundle.Load<TextAsset>("a")!);

    /// <summary>
    /// Loads the same template in one call or over frames, so that a theory can hold both ways to
    /// the same outcome.
    /// </summary>
    private SceneObject LoadTop(Bundle bundle, bool overFrames)
    {
        if (!overFrames)
            return bundle.Load<SceneObject>("top")!;
        var loading = bundle.LoadOverFrames<SceneObject>("top");
        Wait(loading);
        return loading.Result!;
    }

    private void Wait(Operation operation)
    {
        // Sleeping gives work on other threads time, and stepping lets the engine take up its
        // results. The limit of 1000 rounds turns a load that never ends into a failed test
        // instead of a hanging one.
        for (int i = 0; i < 1000 && !operation.IsDone; i++)
        {
            Thread.Sleep(1);
            host.Step();
        }

        Assert.True(operation.IsDone);
    }
}
