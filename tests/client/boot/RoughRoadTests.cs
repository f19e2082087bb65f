using System;
using System.Collections.Concurrent;
using System.IO;
using Engine;
using LocalServer;
using Qel;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Boot;

/// <summary>
/// The game as it ships, from its start to its home, where everything goes wrong once. Whoever presses the buttons of what is shown gets
/// there all the same.
/// </summary>
public sealed class RoughRoadTests : IDisposable
{
    private const string Home = "xor/one/ui_prefab/hometop";

    private readonly ConcurrentDictionary<string, bool> asked = new();
    private readonly Func<string, string, string, bool> asker = MessageBox.Asker;

    public RoughRoadTests()
    {
        MessageBox.Asker = static (_, _, _) => true;
    }

    public void Dispose() => MessageBox.Asker = asker;

    /// <summary>Whatever lies there may wait for the load, and so may its answer.</summary>
    [Fact]
    public void TheQuestionAboutAFailedLoadWaitsForNobody()
    {
        using var content = new ContentCopy();
        using var run = new Run(content: content.Folder);
        run.Host.ExpectsErrors = true;
        run.WaitForTitle();
        var loader = PageManager.instance.SceneObject.Add<AssetLoader>();
        var player = new Player(run.Host);
        player.GoOnTo("TitleTop");
        foreach (var (asset, isOpen, open) in new (string, bool, Action)[]
        {
            ("maintenance", true, static () => PageManager.instance.OpenSystemMessage("open")),
            ("startselect", false, static () => PageManager.instance.OpenSystemMessage("about to open")),
            ("titlemenu", true, static () => DownloadManager.instance.OpenDownloadUpdate(1, null)),
            ("refundnotice", false, static () => DownloadManager.instance.OpenDownloadUpdate(1, null)),
            ("intro", true, static () => PageManager.instance.OpenSystemTopYesNo("of the network", null)),
            ("agreement", false, static () => EffectManager.instance.LoadAhead("ef_unheard_of")),
        })
        {
            open();
            if (isOpen)
                run.WaitFor("the dialog", static () => !PageManager.instance.isChanging);
            player.Seen.Clear();
            string file = content.PathOf("xor/one/ui_prefab/" + asset);
            File.Move(file, file + ".gone");
            loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/" + asset));
            run.WaitFor($"the question about {asset}", static () => PageManager.instance.loadErrorContext!.isActive);
            File.Move(file + ".gone", file);
            player.GoOnTo("TitleTop");
            run.WaitFor(asset, () => !loader.isLoading);
            Assert.Contains("GameFileError", player.Seen);
        }
    }

    [Fact]
    public void EveryLoadFailsOnce()
    {
        using var content = new ContentCopy(hasBundles: false);
        using var run = new Run(content: content.Folder);
        run.Host.ExpectsErrors = true;
        var player = new Player(run.Host);
        player.GoOnTo("HomeTop");
        foreach (var (place, page) in new[] { ("Characters", "CharacterList"), ("Memories", "MemoriesTop"), ("Home", "HomeTop") })
            player.Press(PageManager.instance.GetGlobalMenu()!, $"Places/{place}", page);
        Assert.Contains("GameFileError", player.Seen);
        run.WaitFor("the last load", static () => !AssetLoadManager.instance.isLoading);
    }

    /// <summary>On the way the player's data is copied and an update fetched, after which the game starts anew.</summary>
    [Fact]
    public void EveryRequestIsRefusedOnce()
    {
        using var server = new Server(LocalPort.Find(), Run.Content, Home);
        using var run = new Run(server.ClientSettings);
        run.Host.ExpectsErrors = true;
        run.Host.Requests = FailFirst(server.Address);
        var player = StartAsKnownPlayer(run);
        player.GoOnTo("HomeTop");
        Assert.Contains("DownloadUpdate", player.Seen);
    }

    /// <summary>After an update the game starts anew and goes on unseen; then a file of it is gone.</summary>
    [Fact]
    public void WhoDeclinesADownloadIsBackAtTheTitle()
    {
        using var server = new Server(LocalPort.Find(), Run.Content, Home);
        using var run = new Run(server.ClientSettings);
        var player = StartAsKnownPlayer(run);
        player.GoOnTo("DownloadUpdate");
        var old = Main.instance;
        PageManager.instance.downloadContext!.SendEvent("[YES]");
        run.WaitFor("the new start", () => old == null);
        File.Delete(Path.Combine(AssetBundleUtility.GetStoragePath(), server.GetFileName(Home)));
        player.GoOnTo("DownloadUpdate");
        PageManager.instance.downloadContext!.SendEvent("[NO]");
        player.GoOnTo("TitleTop");
        player.GoOnTo("HomeTop");
    }

    private static Player StartAsKnownPlayer(Run run)
    {
        EncryptedPrefs.SetIsAgreed(true);
        Preferences.Set(UserManager.USER_ID_KEY, "4711");
        return new Player(run.Host);
    }

    /// <summary>
    /// The first time nobody answers at an address of this place, or the server has trouble of its own where the player logs in.
    /// </summary>
    private Func<string, int?> FailFirst(string place) => address =>
    {
        if (!address.StartsWith(place, StringComparison.Ordinal) || !asked.TryAdd(address.Split('?')[0], true))
            return null;
        return address.EndsWith("/login", StringComparison.Ordinal) || address.EndsWith("/Connect2", StringComparison.Ordinal) ? 500 : 0;
    };
}
