/*
 * Plays through updates of the game's data against a local server, with and without trouble on the
 * way. The Earlier fixture downloads the second build once, keeps its folder and then publishes
 * the third; every test starts its own Run from that folder. Update logs in, starts the check and
 * lets Answer reply to the dialogs, while Set switches a trouble on or off and AssertPlays proves
 * which build is in use. The server is shared between the tests, so whatever a test changes on it
 * has to be put back.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using LocalServer;
using Paperlight.Tests.Boot;
using Qel;
using Quarn;
using Xunit;
using static Paperlight.DownloadManager;

namespace Paperlight.Tests.Download;

/// <summary>
/// The game has come as far as the second build of its data by a download. The server offers the third and has nothing of the second
/// any more, so what is lost of that is lost.
/// </summary>
public sealed class UpdateTests : IClassFixture<UpdateTests.Earlier>, IDisposable
{
    /// <summary>
    /// The troubles with a single file strike this bundle, and AssertPlays loads it, so a build
    /// without it cannot pass.
    /// </summary>
    private const string Screen = "xor/one/ui_prefab/hometop";
    private const string Question = "DownloadUpdate";

    private readonly Server server;
    private readonly Run run;
    /// <summary>
    /// Files marked as missing on the shared server. Dispose sets them back to normal for the next
    /// test.
    /// </summary>
    private readonly List<string> lost = [];

    public UpdateTests(Earlier earlier)
    {
        server = earlier.Server;
        run = new Run(server.ClientSettings, earlier: earlier.Folder);
        run.WaitForTitle();
    }

    public enum Trouble
    {
        None,
        FullDisk,
        RefusedManifest,
        RefusedFile,
        ThreeRefusedFiles,

        /// <summary>The connection ends in the middle of a file.</summary>
        BrokenFile,
        DamagedFile,

        /// <summary>A file cannot be written.</summary>
        LockedFile,
        LockedManifest,
    }

    public void Dispose()
    {
        run.Dispose();
        foreach (string file in lost)
            server.Set(file, Way.Normal);
    }

    [Fact]
    public void AnUpdateTakesThePlaceOfTheOldDataAndIsNotOfferedAgain()
    {
        // The first value says that all data is there, the second that the game starts anew.
        Assert.Equal((true, true), Update($"{Question} [YES]"));
        run.WaitForTitle();
        AssertPlays("3");

        // The first 24 characters are taken as what a file's name keeps from build to build, so a
        // group of two would mean that an old build was left behind.
        var builds = StoredFiles().GroupBy(static file => file[..24]).Where(static files => files.Count() > 1);
        Assert.Empty(builds);
        // With nothing new on offer no dialog comes and the game does not start anew.
        Assert.Equal((true, false), Update(""));
    }

    /// <summary>What had come before the trouble is not fetched a second time.</summary>
    [Theory]
    [InlineData(Trouble.None, $"{Question} [NO]")]
    [InlineData(Trouble.FullDisk, $"{Question} [YES], DownloadCapacityError [OK]")]
    [InlineData(Trouble.RefusedManifest, "DownloadError [NO]")]
    [InlineData(Trouble.RefusedFile, $"{Question} [YES], DownloadError [NO]")]
    [InlineData(Trouble.BrokenFile, $"{Question} [YES], DownloadError [NO]")]
    [InlineData(Trouble.DamagedFile, $"{Question} [YES], DownloadError [NO]")]
    [InlineData(Trouble.LockedFile, $"{Question} [YES], DownloadSaveError [NO]")]
    [InlineData(Trouble.LockedManifest, $"{Question} [YES], DownloadSaveError [NO]")]
    public void WithoutTheUpdateTheGameGoesOnWithWhatItHadAndIsOfferedItAgain(Trouble trouble, string dialogs)
    {
        run.Host.ExpectsErrors = true;
        Set(trouble, true);
        var (isLoaded, _) = Update(dialogs);
        // Both false and null are allowed. Only after false does the same game go on, so only then
        // can it be examined before the reset.
        Assert.NotEqual(true, isLoaded);
        if (isLoaded == false)
            AssertPlays("2");
        Reset();
        // Checked again after a new start, since a half-finished update might only show once the
        // manifest is read from storage.
        AssertPlays("2");

        Set(trouble, false);
        // From here the server refuses whatever is already stored, be it of the second build or of
        // the third. The next update can therefore succeed only if it does not ask for those files
        // again.
        lost.AddRange(StoredFiles());
        foreach (string file in lost)
            server.Set(file, Way.Missing);
        // With a locked manifest the bundles had all arrived and only the manifest was not
        // written, so nothing is left to ask about.
        Assert.Equal((true, true), Update(trouble == Trouble.LockedManifest ? "" : $"{Question} [YES]"));
        run.WaitForTitle();
        AssertPlays("3");
    }

    [Theory]
    [InlineData(Trouble.ThreeRefusedFiles, "DownloadError")]
    [InlineData(Trouble.BrokenFile, "DownloadError")]
    [InlineData(Trouble.LockedFile, "DownloadSaveError")]
    [InlineData(Trouble.LockedManifest, "DownloadSaveError")]
    public void AfterATroubleThatPassesTheUpdateGoesOn(Trouble trouble, string dialog)
    {
        run.Host.ExpectsErrors = true;
        Set(trouble, true);
        // The trouble ends just before the last answer. For DownloadError that is after the
        // question was accepted and the download had failed, but before [YES] tries again.
        Assert.Equal((true, true), Update($"{Question} [YES], {dialog} [YES]", () => Set(trouble, false)));
        run.WaitForTitle();
        AssertPlays("3");
    }

    [Fact]
    public void MendingClearsNothingAwayBeforeTheServerHasAnswered()
    {
        run.Host.ExpectsErrors = true;
        LogIn(run);
        Set(Trouble.RefusedManifest, true);
        Mend("DownloadRepair [YES], DownloadError [NO]");
        // The repair was accepted but the manifest refused, so the second build must still be
        // whole.
        AssertPlays("2");

        // Mend has started the game anew, so a new login is needed before the next repair.
        LogIn(run);
        Set(Trouble.RefusedManifest, false);
        Mend("DownloadRepair [YES], DownloadRepairComplete [OK]");
        // This time the server answered, so the stored bundles are gone and the update has to
        // fetch everything.
        Assert.Empty(StoredFiles());
        Assert.Equal((true, true), Update($"{Question} [YES]"));
        run.WaitForTitle();
        AssertPlays("3");
    }

    /// <summary>What it needs is damaged, and can be fetched nowhere.</summary>
    [Fact]
    public void AStartThatFailsBeforeAnybodyCanBeAskedDropsItsManifest()
    {
        run.Host.ExpectsErrors = true;
        // An empty file takes the place of a bundle that the start needs, and the server no longer
        // has the second build to replace it.
        File.WriteAllText(AssetLoadManager.instance.mainManifest!.data.Get("xor/one/ui_prefab/loading").localStorageFilePath!, "");
        Reset();
        // Without the stored manifest the next start no longer relies on the damaged build, and
        // the update to the third can go ahead.
        Assert.False(File.Exists($"{AssetBundleUtility.GetStoragePath()}/{AssetBundleUtility.GetManifestFileName()}"));
        Assert.Equal((true, true), Update($"{Question} [YES]"));
        run.WaitForTitle();
        AssertPlays("3");
    }

    private static IEnumerable<string> StoredFiles() =>
        Directory.GetFiles(AssetBundleUtility.GetStoragePath(), "*", SearchOption.AllDirectories)
            .Select(static path => Path.GetFileName(path)!).Where(static file => file.Length > 24);

    /// <summary>
    /// Logs in and goes the way of the title. Whether all is there, and whether the game starts anew; null when it did so without a word.
    /// </summary>
    /// <param name="dialogs">What is expected to be asked, with the answers.</param>
    /// <param name="beforeLast">Done before the last of the answers.</param>
    private (bool? IsLoaded, bool IsReset) Update(string dialogs, Action? beforeLast = null) => Update(run, dialogs, beforeLast);

    private static (bool? IsLoaded, bool IsReset) Update(Run run, string dialogs, Action? beforeLast)
    {
        LogIn(run);
        (bool? IsLoaded, bool IsReset) end = default;
        // Kept because a new start destroys this object. The engine's comparison then finds it
        // equal to null, though the variable still holds a reference.
        var old = Main.instance;
        old.StartRoutine(DownloadManager.instance.CheckAndLoadData(CheckAndLoadType.AfterLogin, (success, reset) =>
        {
            end = (success, reset);
            return null;
        }));
        // Over when the old game is gone, or when the callback has reported without a reset.
        // (true, false) ends the wait at once, while (true, true) goes on waiting until the old
        // game is destroyed. If it vanishes before the callback, the result stays (null, false).
        Answer(run, dialogs, () => old == null || (end.IsLoaded is not null && !end.IsReset), beforeLast);
        return end;
    }

    private static void LogIn(Run run)
    {
        bool isIn = false;
        // A refused login throws here with its code and text, rather than leaving the wait below
        // to run out.
        var auth = new Auth((code, _, _, text) => throw new InvalidOperationException($"{code} {text}"));
        auth.Gatein(_ => auth.LoginAndConnect2(_ => isIn = true));
        run.WaitFor("the login", () => isIn);
        // Disposed only after the wait, as the login still runs through it until then.
        auth.Dispose();
        DownloadManager.instance.InitializeAssetBundleURL();
        AssetLoadManager.instance.parallelDownloadMaxCount = 16;
    }

    /// <summary>Either way the game starts anew.</summary>
    private void Mend(string dialogs)
    {
        var old = Main.instance;
        DownloadManager.instance.CheckAndRepair(null);
        Answer(run, dialogs, () => old == null);
        run.WaitForTitle();
    }

    private static void Answer(Run run, string dialogs, Func<bool> isOver, Action? beforeLast = null)
    {
        var asked = new List<string>();
        var answers = new Queue<string>(dialogs.Split(", ", StringSplitOptions.RemoveEmptyEntries));
        // The condition does the work itself: each call answers at most one dialog and then
        // returns false, so that the game moves on before the next look.
        run.WaitFor("the end of the dialogs", () =>
        {
            if (isOver())
                return true;
            if (FindDialog() is not { } dialog)
                return false;
            // "DownloadUpdate [YES]" gives "[YES]". A dialog beyond the expected ones gets [NO]
            // and is noted, so that the comparison at the end names it.
            string answer = answers.TryDequeue(out string? next) ? next.Split(' ')[1] : "[NO]";
            asked.Add($"{dialog.hierarchy.last!.name} {answer}");
            // The queue is empty once the last answer is taken out, so the action runs before that
            // answer is sent.
            if (answers.Count == 0)
                beforeLast?.Invoke();
            dialog.SendEvent(answer);
            // Gives the game a few frames to act on the answer before a dialog is looked for
            // again.
            run.Host.Step(3);
            return false;
        });
        Assert.Equal(dialogs, string.Join(", ", asked));
    }

    private static PageContext? FindDialog() =>
        PageManager.isValid
            ? new[] { PageManager.instance.loadErrorContext, PageManager.instance.downloadContext }
                .FirstOrDefault(static context => context is { isBusyTotal: false, hierarchy.last: not null })
            : null;

    /// <summary>The build is in use, whole: also what the title has not opened yet.</summary>
    private void AssertPlays(string version)
    {
        var assets = AssetLoadManager.instance;
        Assert.Equal(version, assets.mainManifest!.version);
        // A manifest in reserve would mean that an update is still waiting to be put to use.
        Assert.Null(assets.reserveManifest);
        var missing = new AssetBundleFiles();
        missing.Initialize(false);
        // Gathers what would still have to be downloaded, so a count of zero means that the build
        // is complete.
        missing.AddNeedDownloadAll(true);
        Assert.Equal(0, missing.count);

        var loader = new SceneObject("Player").Add<AssetLoader>();
        var load = loader.Load<SceneObject>(new AssetPath(Screen));
        run.WaitFor("a screen", () => !loader.isLoading);
        Assert.NotNull(load.GetAsset<SceneObject>());
        EngineObject.Destroy(loader.SceneObject);
    }

    private void Set(Trouble trouble, bool isOn)
    {
        switch (trouble)
        {
            // No disk has this much room to spare. Nothing is undone for isOn false; the test has
            // started the game anew by then.
            case Trouble.FullDisk when isOn:
                GlobalSettings.instance.downloadStorageFreeBuffer = long.MaxValue / 2;
                break;
            case Trouble.RefusedManifest:
                // The server knows the manifest by the number of its build.
                server.Set("3", isOn ? Way.Missing : Way.Normal);
                break;
            case Trouble.RefusedFile:
                // The server knows a bundle by its bare file name, whereas Lock needs the path
                // within the storage folder.
                server.Set(Path.GetFileName(server.GetFileName(Screen)), isOn ? Way.Missing : Way.Normal);
                break;
            case Trouble.ThreeRefusedFiles:
                foreach (string screen in new[] { "header", "hometop", "globalmenu" })
                    server.Set(Path.GetFileName(server.GetFileName("xor/one/ui_prefab/" + screen)), isOn ? Way.Missing : Way.Normal);
                break;
            case Trouble.BrokenFile:
                server.Set(Path.GetFileName(server.GetFileName(Screen)), isOn ? Way.Lost : Way.Normal);
                break;
            case Trouble.DamagedFile:
                server.Set(Path.GetFileName(server.GetFileName(Screen)), isOn ? Way.Damaged : Way.Normal);
                break;
            case Trouble.LockedFile:
                Lock(server.GetFileName(Screen), isOn);
                break;
            case Trouble.LockedManifest:
                Lock(AssetBundleUtility.GetManifestFileName().ToString(), isOn);
                break;
        }
    }

    /// <summary>Files are written beside their place first. Where a folder lies nothing can be written.</summary>
    private static void Lock(string file, bool isLocked)
    {
        string place = $"{AssetBundleUtility.GetStoragePath()}/{file}.new";
        // The file inside keeps the folder from being removed by a plain delete. Unlocking
        // requires an earlier lock, since deleting a folder that does not exist throws.
        if (isLocked)
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(place).FullName, "in use"), "");
        else
            Directory.Delete(place, true);
    }

    private void Reset()
    {
        var old = Main.instance;
        // After a failed start the old game may already be on its way out. Then there is nothing
        // to tell it, and only the wait remains.
        if (old != null && PageManager.isValid)
            PageManager.instance.systemContext!.Change("SystemReset");
        run.WaitFor("the reset", () => old == null);
        run.WaitForTitle();
    }

    /// <summary>What the download of the second build has left, made once for all tests.</summary>
    public sealed class Earlier : IDisposable
    {
        /// <summary>
        /// The properties below are initialised before this body runs, so the server is up and the
        /// folder exists. The third build must be published last, or the first download would fetch
        /// it instead of the second.
        /// </summary>
        public Earlier()
        {
            using var run = new Run(Server.ClientSettings);
            run.WaitForTitle();
            Assert.Equal((true, true), Update(run, $"{Question} [YES]", null));
            run.WaitForTitle();
            run.Keep(Folder);
            Server.Publish(3);
        }

        public Server Server { get; } = new(LocalPort.Find(), Run.Content, "xor/one/ui_prefab/");

        public string Folder { get; } = Directory.CreateTempSubdirectory("earlier-").FullName;

        public void Dispose()
        {
            Server.Dispose();
            Directory.Delete(Folder, true);
        }
    }
}
