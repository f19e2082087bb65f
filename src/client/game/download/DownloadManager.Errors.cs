using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What happens when an asset cannot be had: the player decides, or while the game still starts it begins anew.</summary>
public partial class DownloadManager
{
    /// <summary>For a start that cannot go on.</summary>
    public const string StartFailure =
        "A file that came with Paperlight is missing or damaged.\n\nInstall the game again to mend it. Your progress is kept.";

    /// <summary>What has been tried again since the player was last asked.</summary>
    private readonly Lenient.Dictionary<string, bool> downloadErrorRetryCheckDic = new();

    /// <summary>So many further failures are tried again without asking.</summary>
    private int downloadErrorRetry;

    private bool hasToldOfDamage;

    /// <summary>Downloads that fail together are one question: who says yes once means all of them.</summary>
    public void OnError(Action<bool> is_retry, AssetPath asset_path, AssetLoadManager.ErrorType type, string error_text)
    {
        if (isInitializeToTitle)
        {
            OnErrorAtStart(asset_path, error_text);
            return;
        }

        string path = asset_path.ToString();
        if (downloadErrorRetry > 0 && downloadErrorRetryCheckDic.Add(path, true))
        {
            downloadErrorRetry--;
            is_retry(true);
            return;
        }

        OpenErrorMessage(type, isYes =>
        {
            if (isYes)
            {
                downloadErrorRetry = AssetLoadManager.instance.parallelDownloadMaxCount - 1;
                downloadErrorRetryCheckDic.Clear();
                downloadErrorRetryCheckDic.Add(path, true);
            }

            is_retry(isYes);
            if (!isYes)
                StartRoutine(ForceReset());
        });
    }

    /// <summary>A bundle that no manifest lists is nothing to trouble the player with.</summary>
    public bool OnNotFoundInManifest(AssetPath asset_path) => true;

    /// <summary>The game goes on. What brings the file back is told once in each start, when there are pages for it.</summary>
    private void OnDamageIgnored()
    {
        if (hasToldOfDamage || isInitializeToTitle)
            return;
        hasToldOfDamage = true;
        Open("GameFileNotice", static _ => { });
    }

    /// <summary>Starts the game anew, with new connections.</summary>
    public IEnumerator ForceReset()
    {
        DetachFromAssets();
        yield return Scenes.LoadOverFrames("Reset");
    }

    public void CheckAndRepair(Action<bool>? on_complete) => StartRoutine(DoCheckAndRepair(on_complete));

    /// <summary>Drops what was downloaded, so that it is fetched anew. What no server has any more stays.</summary>
    public void ClearAssetBundleStorage()
    {
        if (!OnlineService.IsRunning)
            return;
        RemoveManifest();
        AssetLoadManager.ClearStorageCaches();
        // What is gone is fetched from where the last login has said.
        InitializeAssetBundleURL();
    }

    private IEnumerator DoCheckAndRepair(Action<bool>? on_complete)
    {
        bool? answer = null;
        OpenDownloadRepair(yes => answer = yes);
        while (answer is null)
            yield return null;
        // Nothing goes before the server has shown that it is there.
        if (answer == true)
            yield return AskServer(isThere => answer = isThere);
        if (answer == true)
        {
            // It may be one of the files that go.
            yield return WaitFor(OpenDownloadRepairComplete);
            ClearAssetBundleStorage();
        }

        on_complete?.Invoke(answer == true);
        if (answer == true)
            PageManager.instance.systemContext?.Change("SystemReset");
    }

    /// <summary>The player has heard of it when it does not answer.</summary>
    private static IEnumerator AskServer(Action<bool> answer)
    {
        var manager = AssetLoadManager.instance;
        manager.LoadMainManifest("", isValidAssetbundleVersion ? assetbundleVersion : manager.mainManifest!.version, true);
        while (manager.isLoading)
            yield return null;
        answer(manager.reserveManifest != null);
    }

    /// <summary>
    /// There is nobody to ask yet. The first time the game starts anew by itself, without the data that was downloaded. When that
    /// does not help either the player decides.
    /// </summary>
    private void OnErrorAtStart(AssetPath path, string errorText)
    {
        Log.Error($"The game cannot start without {path}. {errorText}");
        if (isForceResetOnError && !MessageBox.Ask(StartFailure, "Try again", "Quit"))
        {
            Utility.QuitApplication();
            return;
        }

        isForceResetOnError = true;
        if (OnlineService.IsRunning)
            RemoveManifest();
        StartRoutine(ForceReset());
    }

    private void RemoveManifest()
    {
        AssetLoadManager.instance.ReleaseReservingMainManifest();
        AssetLoadManager.instance.RemoveSavedMainManifest();
        RemoveTemporaryAssetBundleURL();
    }
}
