using System;
using System.Collections.Generic;
using Engine;
using LocalServer;
using Paperlight.Tests.Boot;
using Qel;
using Quarn;
using Xunit;
using static Paperlight.DownloadManager;

namespace Paperlight.Tests.Download;

/// <summary>An update of the whole game that does not come to its end.</summary>
public sealed class UpdateTests : IDisposable
{
    private const string ShippedVersion = "7.0.1";

    private readonly Server server = new(LocalPort.Find(), Run.Content);
    private readonly List<string> asked = [];
    private readonly Run run;

    public UpdateTests()
    {
        run = new Run(server.ClientSettings);
        run.WaitForTitle();
        AssetLoadManager.instance.parallelDownloadMaxCount = 16;
    }

    /// <summary>What goes wrong; without any the player declines.</summary>
    public enum Trouble
    {
        None,
        FullDisk,
        RefusedManifest,
        RefusedFile,
    }

    public void Dispose()
    {
        run.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(Trouble.None, "DownloadUpdate [NO]")]
    [InlineData(Trouble.FullDisk, "DownloadUpdate [YES], DownloadCapacityError [OK]")]
    [InlineData(Trouble.RefusedManifest, "DownloadError [NO]")]
    [InlineData(Trouble.RefusedFile, "DownloadUpdate [YES], DownloadError [NO]")]
    public void WithoutTheUpdateTheGameGoesOnWithWhatItHad(Trouble trouble, string dialogs)
    {
        Make(trouble);
        bool? isLoaded = Update(dialogs);
        Assert.NotEqual(true, isLoaded);

        Reset();
        Assert.Equal(ShippedVersion, AssetLoadManager.instance.mainManifest!.version);
        Assert.Null(AssetLoadManager.instance.reserveManifest);
    }

    /// <summary>Logs in and goes the way of the title. Null when the game was reset before an answer.</summary>
    private bool? Update(string dialogs)
    {
        bool isIn = false;
        var auth = new Auth((code, _, _, text) => throw new InvalidOperationException($"{code} {text}"));
        auth.Gatein(_ => auth.LoginAndConnect2(_ => isIn = true));
        run.WaitFor("the login", () => isIn);
        auth.Dispose();
        DownloadManager.instance.InitializeAssetBundleURL();

        bool? isLoaded = null;
        var old = Main.instance;
        old.StartRoutine(DownloadManager.instance.CheckAndLoadData(CheckAndLoadType.AfterLogin, (success, _) =>
        {
            isLoaded = success;
            return null;
        }));
        var answers = new Queue<string>(dialogs.Split(", "));
        run.WaitFor("the end of the update", () => Answer(answers) || (answers.Count == 0 && (old == null || isLoaded == false)));
        Assert.Equal(dialogs, string.Join(", ", asked));
        return isLoaded;
    }

    private bool Answer(Queue<string> answers)
    {
        if (!PageManager.isValid || PageManager.instance.isChanging || PageManager.instance.downloadContext is not PageContext { hierarchy.last: { } page } context)
            return false;
        string answer = answers.Count > 0 ? answers.Dequeue().Split(' ')[1] : "[NO]";
        asked.Add($"{page.name} {answer}");
        context.SendEvent(answer);
        run.Host.Step(3);
        return false;
    }

    private void Make(Trouble trouble)
    {
        run.Host.ExpectsErrors = true;
        switch (trouble)
        {
            case Trouble.FullDisk:
                GlobalSettings.instance.downloadStorageFreeBuffer = long.MaxValue / 2;
                break;
            case Trouble.RefusedManifest:
                server.Set("2", Way.Missing);
                break;
            case Trouble.RefusedFile:
                server.Set("assets", Way.Missing);
                server.Set("2", Way.Normal);
                break;
        }
    }

    private void Reset()
    {
        var old = Main.instance;
        if (old != null && PageManager.isValid)
            PageManager.instance.systemContext!.Change("SystemReset");
        run.WaitFor("the reset", () => old == null);
        run.WaitForTitle();
    }
}
