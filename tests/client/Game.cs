using System;
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Paperlight.Tests.Shell;
using Qel;

namespace Paperlight.Tests;

/// <summary>The managers that talk to servers and keep the player's data, on a machine without any files.</summary>
internal sealed class Game : IDisposable
{
    private SceneObject root = null!;

    /// <summary>
    /// ServiceRuns must be set before Start, which reads it. A later change counts from the next
    /// Restart.
    /// </summary>
    public Game(bool serviceRuns = false)
    {
        ServiceRuns = serviceRuns;
        Start();
    }

    public TestHost Host { get; } = new();

    public Screens Shown { get; } = new();

    public bool ServiceRuns { get; set; }

    /// <summary>Ends the managers without a word and starts them again, as a new run of the program would.</summary>
    public void Restart()
    {
        EngineObject.DestroyNow(root);
        Start();
    }

    /// <summary>
    /// The managers go first, while their screens and host are still there. The screens and network
    /// settings are static and would otherwise reach the next test.
    /// </summary>
    public void Dispose()
    {
        EngineObject.DestroyNow(root);
        GameScreens.Current = new GameScreens();
        NetworkSettings.Replace("");
        Host.Dispose();
    }

    private void Start()
    {
        GameScreens.Current = Shown;
        root = new SceneObject("game");
        // An address that a test has set itself survives a restart, as this one is put in just
        // where there is none.
        if (ServiceRuns && NetworkSettings.Server is null)
            NetworkSettings.Replace("login_server = http://127.0.0.1/login");
        var settings = root.Add<OfflineSettings>();
        // The service ends on the first of January, either far ahead in 9000 or long past in 2020.
        settings.common.serverEndYear = ServiceRuns ? 9000 : 2020;
        (settings.common.serverEndMonth, settings.common.serverEndDay) = (1, 1);
        // One battle card is there twice, so duplicates are part of what the managers start with.
        settings.playerData.battleCards = [100111001, 100211001, 100111001];
        settings.playerData.assistCards = [200311001];
        settings.playerData.userTitles = [5];
        settings.userStory.storyOpenIds = [11, 12];
        settings.serverConst.date_change_hour = 4;
        root.Add<OutGameSettings>();
        root.Add<HttpClient>();
        root.Add<Network>();
        root.Add<GameManager>();
        root.Add<UserManager>();
        root.Add<OfflineManager>();
    }

    /// <summary>Notes what the player would see, and answers as told.</summary>
    internal sealed class Screens : GameScreens
    {
        public List<string> Log { get; } = [];

        public Func<string, bool> Answer { get; set; } = _ => false;

        /// <summary>
        /// Text("lost", 2) gives "lost 2 {0}": the place left open lets the caller's own format put
        /// its value into the log.
        /// </summary>
        public override string Text(string key, int number) => $"{key} {number} {{0}}";

        public override void Message(string page, string text, Action? closed, string? title = null)
        {
            Log.Add($"{page}: {text.Trim()}");
            closed?.Invoke();
        }

        public override void Question(string text, Action<bool> answer)
        {
            // Noted before the answer, since the answer may lead to further entries.
            Log.Add("? " + text.Trim());
            answer(Answer(text));
        }

        public override void SaveError(string text, Action again, Action? left)
        {
            Log.Add("! " + text.Trim());
            (Answer(text) ? again : left)?.Invoke();
        }

        public override void WebPage(WebViewSetting page, Action closed)
        {
            Log.Add("web " + page.url);
            closed();
        }

        public override void ChangePage(string page, bool alone = false) => Log.Add("page " + page);

        public override void ForceReset() => Log.Add("reset");

        public override void OpenSystemReset() => Log.Add("page SystemReset");
    }
}
