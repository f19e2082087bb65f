using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Packer.Tests;

/// <summary>A puppet of the game, packed as a portrait and brought to life.</summary>
public sealed class PortraitTests : IDisposable
{
    private static readonly string shippedSources =
        typeof(PortraitTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(static item => item.Key == "Content").Value!;

    private readonly string folder = Directory.CreateTempSubdirectory("portrait-").FullName;
    private readonly string shipped = Folders.Content;
    private readonly TestHost host;

    public PortraitTests()
    {
        string content = Path.Combine(folder, "content");
        foreach (string name in new[] { "puppets", "pictures" })
            Directory.CreateDirectory(Path.Combine(content, name));
        File.Copy(Path.Combine(shippedSources, "puppets", "suzu.puppet.xml"), Path.Combine(content, "puppets", "suzu.puppet.xml"));
        File.WriteAllText(
            Path.Combine(content, "pictures", "one.portraits.csv"), "number,puppet,pose,costume,face,tempo,spirit\n1000101,suzu,lantern,troupe,smile,1,1\n");
        var packer = new ContentPacker(content, Path.Combine(folder, "cache"));
        bool isPacked = packer.Pack(Path.Combine(folder, "output"));
        Assert.True(isPacked, string.Join('\n', packer.Errors));
        host = new TestHost(800, 800);
        Folders.Content = Path.Combine(folder, "output");
    }

    public void Dispose()
    {
        Folders.Content = shipped;
        host.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void APuppetBreathesLooksAndAnswersWhereItIsTouched()
    {
        var figure = Load();
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Background) = (true, 1.5f, Color.FromBytes(235, 237, 242));
        camera.Transform.Position = new Vector3(0f, 0f, -5f);
        host.Step();
        var first = host.ReadScreen();
        host.Step(30);
        Assert.NotEqual(first.Pixels, host.ReadScreen().Pixels);

        var animator = figure.Get<Animator>()!;
        animator.SetInt("touch", 1);
        animator.SetInt("face", 12);
        host.Step(18);
        Assert.Equal((NameHash)"touch_1", animator.GetState().NameHash);

        var hits = new PortraitHit[4];
        int count = figure.Get<PortraitRaycaster>()!.Raycast(new Ray(new Vector3(0f, 0.9f, -5f), Vector3.UnitZ), hits);
        Assert.Equal("D_REF_HEAD", hits.Take(count).First().Part.SceneObject.Name);
        Assert.Equal(figure, hits[0].Part.Transform.Parent!.Parent!.SceneObject);

        animator.SetInt("touch", 0);
        animator.SetInt("face", 0);
        var target = figure.Add<Lamp>();
        animator.Speed = 0f;
        float right = LookAt(target, 3f);
        float left = LookAt(target, -3f);
        Assert.InRange(right - left, 6f, 80f);
        AssertItsMouthOpens(figure);
    }

    private void AssertItsMouthOpens(SceneObject figure)
    {
        // Hair that still swings would pass for a mouth that moves.
        var sways = new List<PortraitSway>();
        figure.GetAll(sways);
        sways.ForEach(static sway => sway.Enabled = false);
        var mouth = figure.Get<PortraitMouth>()!;
        mouth.Enabled = true;
        host.Step();
        var closed = host.ReadScreen();
        host.Step();
        Assert.Equal(closed.Pixels, host.ReadScreen().Pixels);
        mouth.Opening = 1f;
        host.Step();
        Assert.NotEqual(closed.Pixels, host.ReadScreen().Pixels);
    }

    /// <summary>The middle of the dark pixels where the eyes are, once they have come to rest.</summary>
    private float LookAt(Lamp target, float x)
    {
        target.Place = new Vector3(x, 0f, 0f);
        host.Step(90);
        var picture = host.ReadScreen();
        var dark = Enumerable.Range(picture.Width * 3 / 8, picture.Width / 4)
            .SelectMany(column => Enumerable.Range(picture.Height * 48 / 100, picture.Height * 14 / 100).Select(row => (column, Pixel: picture[column, row])))
            .Where(static entry => entry.Pixel.R < 70 && entry.Pixel.G < 40 && entry.Pixel.B < 50);
        return (float)dark.Average(static entry => entry.column);
    }

    private SceneObject Load()
    {
        var boot = new SceneObject("boot");
        boot.Add<InstantiateManager>();
        var assets = boot.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        StepUntil(() => !assets.isLoading);
        var loader = boot.Add<AssetLoader>();
        var model = loader.Load<SceneObject>(new AssetPath("xor/dir/portrait2d/001000101/001000101"));
        StepUntil(() => !loader.isLoading);
        return EngineObject.Instantiate(model.GetAsset<SceneObject>()!);
    }

    private void StepUntil(Func<bool> isOver)
    {
        for (int i = 0; i < 5000 && !isOver(); i++)
        {
            Thread.Sleep(1);
            host.Step();
        }

        Assert.True(isOver());
    }

    private sealed class Lamp : Component, ILookTarget
    {
        internal Vector3 Place { get; set; }

        public Vector3 GetPosition() => Place;

        public bool IsActive() => true;
    }
}
