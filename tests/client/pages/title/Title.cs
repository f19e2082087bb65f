using System;
using System.Diagnostics;
using System.Linq;
using System.Net.Http;
using System.Numerics;
using System.Threading;
using Engine;
using Engine.Tests;
using LocalServer;
using Paperlight.Tests.Shell;
using Quarn;

namespace Paperlight.Tests.Pages.Title;

/// <summary>The title as it is shipped, with everything behind it: the player's saves, and servers on this machine.</summary>
internal sealed class Title : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;
    private readonly Func<string, bool> opener = Machine.AddressOpener;
    private SceneObject saves = null!;

    /// <param name="serviceRuns">The service has not ended, and its servers answer.</param>
    /// <param name="prepare">Leaves behind what an earlier run would have stored.</param>
    public Title(bool serviceRuns, Action? prepare = null)
    {
        stage = new PageStage(screens);
        Text.DefaultFont = SampleFont.Load();
        if (serviceRuns)
        {
            Server = new Server(LocalPort.Find());
            NetworkSettings.Replace(Server.ClientSettings);
        }

        prepare?.Invoke();
        stage.Root.Add<GlobalSettings>();
        var settings = stage.Root.Add<OfflineSettings>();
        (settings.common.serverEndYear, settings.common.serverEndMonth, settings.common.serverEndDay) = (serviceRuns ? 9000 : 2020, 1, 1);
        settings.playerData.battleCards = [100111001];
        OutGameSettings.instance.uiSettings.titleTopMovieName = "";
        var link = new WebViewSetting { isWebView = true, isUrlJoinSv = true, url = "page/link?session=" };
        (OutGameSettings.instance.kestraLinkAddTest, OutGameSettings.instance.kestraLinkRegisterTest) = (link, link);
        stage.Root.Add<TutorialManager>();
        LoadSaves();
    }

    public Server? Server { get; }

    public Engine.Testing.TestHost Host => stage.Host;

    /// <summary>The page that the player sees: a message, or else the game's own.</summary>
    public string Page => Top.hierarchy.last!.name;

    public string Calls => string.Join(' ', Server?.Calls.Select(static call => call.Name) ?? []);

    private PageContextBase Top => new PageContextBase?[] { stage.Manager.GetContext("SystemTop"), stage.System,
        stage.Manager.downloadContext, stage.Main }
        .FirstOrDefault(static context => context?.hierarchy.last is not null) ?? stage.Main;

    /// <summary>Behind a message all may wait for its answer.</summary>
    private bool IsAtRest => Top == stage.Main ? !stage.Manager.isChanging && !stage.Manager.isBusyTotal : !Top.isBusyTotal;

    /// <summary>Reads each web page that the game opens, or another one in its place.</summary>
    public void Browse(Func<string, string> choose)
    {
        NativeStandIns.Allow(QrnWebView.PluginName, static () => new Browser());
        Machine.AddressOpener = address =>
        {
            using var web = new HttpClient();
            return web.GetAsync(choose(address)).Result.IsSuccessStatusCode;
        };
    }

    public void Dispose()
    {
        Machine.AddressOpener = opener;
        EngineObject.DestroyNow(saves);
        stage.Dispose();
        Server?.Dispose();
        NetworkSettings.Replace("");
    }

    /// <summary>Opens the title and taps its notice away.</summary>
    public void Open()
    {
        stage.Main.Change("TitleTop");
        Rest();
        TapMiddle();
    }

    /// <summary>Forgets the player and opens the title, as the next start of the program does.</summary>
    public void Restart()
    {
        EngineObject.DestroyNow(saves);
        EngineObject.DestroyNow(UserManager.instance);
        stage.Root.Add<UserManager>();
        LoadSaves();
        Open();
    }

    public void TapMiddle() => Tap(new Vector2(Screen.Width / 2f, Screen.Height / 2f));

    /// <summary>Taps a part of the page on top, by its path there.</summary>
    public void Tap(string part)
    {
        var target = (RectTransform)Top.topPage!.Transform.Find(part)!;
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(target.TransformPoint(new Vector3(target.Rect.Center, 0f)));
        Tap(new Vector2(middle.X, middle.Y));
    }

    /// <summary>Runs frames until nothing has moved for a while, and no answer is awaited but the player's own.</summary>
    public void Rest()
    {
        var limit = Stopwatch.StartNew();
        for (int quiet = 0; quiet < 15; quiet++)
        {
            if (limit.Elapsed.TotalSeconds > 10)
                throw new TimeoutException($"{Page} never comes to rest after {Calls}.");
            Host.Step();
            if (IsAtRest)
                continue;
            quiet = 0;
            if (Server is not null)
                Thread.Sleep(1);
        }
    }

    private void LoadSaves()
    {
        saves = new SceneObject("saves");
        saves.Add<OfflineManager>();
    }

    private void Tap(Vector2 at)
    {
        Host.Click(at.X, at.Y);
        Rest();
    }

    private sealed class Browser : INativeObject
    {
        public object? Call(string method, params object?[] arguments) =>
            method == "LoadURL" && arguments[0] is string address && address.StartsWith("http", StringComparison.Ordinal)
                ? Machine.OpenAddress(address) : null;

        public void Dispose()
        {
        }
    }
}
