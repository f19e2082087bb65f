/*
 * Packs a puppet and some given sources into a temporary folder and opens the result in a test
 * host, so that tests can show packed objects. The constructor does this in order: write, pack,
 * open the host, point the engine at the output and load the manifest. Show then loads an asset
 * and returns an instance of it, and Dispose puts the engine's content folder back.
 */
using System;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Packer.Tests;

/// <summary>A few sources, packed and open in a small window, as the game has them.</summary>
internal sealed class PackedGame : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("packed-").FullName;
    /// <summary>
    /// Read before the constructor's body changes the static folder, so Dispose can restore it.
    /// </summary>
    private readonly string shipped = Folders.Content;
    private readonly AssetLoader loader;

    /// <param name="puppet">One of the game's own.</param>
    internal PackedGame(string puppet, int width, int height, params ReadOnlySpan<(string Path, string Text)> sources)
    {
        // The build leaves the path of the game's content in the test assembly's metadata. Single
        // fails if that entry is absent or doubled.
        string content = typeof(PackedGame).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
            .Single(static item => item.Key == "Content").Value!;
        Write($"puppets/{puppet}.puppet.xml", File.ReadAllText(Path.Combine(content, "puppets", $"{puppet}.puppet.xml")));
        foreach (var (path, text) in sources)
            Write(path, text);
        var packer = new ContentPacker(Path.Combine(folder, "content"), Path.Combine(folder, "cache"));
        bool isPacked = packer.Pack(Path.Combine(folder, "output"));
        Assert.True(isPacked, string.Join('\n', packer.Errors));

        Host = new TestHost(width, height);
        Folders.Content = Path.Combine(folder, "output");
        var boot = new SceneObject("boot");
        boot.Add<InstantiateManager>();
        var assets = boot.Add<AssetLoadManager>();
        // The engine's folder has to point at the output by now, and the manifest has to be in
        // before Show loads anything.
        assets.LoadInternalManifest(false, false);
        StepUntil(() => !assets.isLoading);
        loader = boot.Add<AssetLoader>();
    }

    internal TestHost Host { get; }

    public void Dispose()
    {
        // The temporary folder goes last, when neither the setting nor the host needs it.
        Folders.Content = shipped;
        Host.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Steps the host until the loader is idle, then makes a new instance, so a test can move or
    /// turn it freely.
    /// </summary>
    internal SceneObject Show(string path)
    {
        var model = loader.Load<SceneObject>(new AssetPath(path));
        StepUntil(() => !loader.isLoading);
        return EngineObject.Instantiate(model.GetAsset<SceneObject>()!);
    }

    private void Write(string path, string text)
    {
        string file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private void StepUntil(Func<bool> isOver)
    {
        // Gives up after 5000 steps, at least five seconds, and fails below instead of hanging.
        for (int i = 0; i < 5000 && !isOver(); i++)
        {
            Thread.Sleep(1);
            Host.Step();
        }

        Assert.True(isOver());
    }
}
