using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Fetches what the check has found, and takes a new manifest into use.</summary>
public partial class DownloadManager
{
    /// <summary>The new manifest could not be stored, and the player gave up.</summary>
    private bool hasSaveFailed;

    /// <param name="type">That of the check.</param>
    /// <param name="callback">Told whether the game is to start anew; answers whether that shall happen at once.</param>
    /// <param name="fade_type">Whether the screen is covered.</param>
    public IEnumerator LoadData(CheckAndLoadType type, Func<bool, bool>? callback, FadeType fade_type = FadeType.Default)
    {
        var plan = plans[(int)type];
        GlobalSettings.instance.SetSleepTimeout(true, GlobalSettings.SleepMask.download);
        bool is_fade_out = IsCoverWanted(fade_type);
        if (is_fade_out)
            yield return Cover(type, plan);
        if (tempFiles.count > 0)
            yield return Download(plan);
        if (tempIsMainManifestReserve)
            yield return TakeNewManifest();

        // A reset takes over the covered screen, and the new start lets it sleep again.
        bool isReset = (tempIsMainManifestReserve && !hasSaveFailed) || plan.Resets;
        if (isReset)
        {
            if (callback?.Invoke(true) == true)
                ResetAfterLoad();
            yield break;
        }

        if (is_fade_out)
            yield return Uncover(fade_type == FadeType.Keep);
        callback?.Invoke(false);
        GlobalSettings.instance.SetSleepTimeout(false, GlobalSettings.SleepMask.download);
    }

    /// <summary>Starts the game anew with the same connections.</summary>
    public void ResetAfterLoad()
    {
        Main.initializeQel = false;
        PageManager.instance.systemContext?.Change("SystemReset");
    }

    private bool IsCoverWanted(FadeType type) => type switch
    {
        FadeType.Default => tempFiles.count > 0,
        FadeType.Keep => true,
        FadeType.Auto => tempFiles.totalSize > GlobalSettings.instance.downloadAutoFadeSize,
        _ => false,
    };

    private IEnumerator Cover(CheckAndLoadType type, Plan plan)
    {
        SetBarAutomatic(false);
        UISystemManager.instance.FadeOut(false);
        while (UISystemManager.instance.isFadeAnimPlaying)
            yield return null;
        var settings = GlobalSettings.instance;
        if (plan.HasMusic && SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(settings.dataDownloadBGMID, settings.dataDownloadVolume / 100f);
        if (plan.HidesBackground && BackGroundManager.isValid)
            BackGroundManager.instance.Disable();
        yield return ShowTips(type);
    }

    private static IEnumerator Uncover(bool isKept)
    {
        if (isKept)
        {
            UIManager.instance.FadeInOnlyCount();
            yield break;
        }

        UISystemManager.instance.FadeIn();
        while (UISystemManager.instance.isFadeAnimPlaying)
            yield return null;
    }

    private IEnumerator Download(Plan plan)
    {
        if (GlobalSettings.instance.resetMemoryDownload)
            yield return WaitFor(done => ClearMemory(plan, done));
        SetBarAutomatic(false);
        if (downloadBar is { } shown)
            shown.SetVisible(true);

        var downloader = SceneObject.Add<AssetBundleDownloader>();
        downloader.StartDownload(tempFiles);
        while (downloader.isDownloading)
        {
            if (downloadBar is { } bar)
                bar.SetProgress(downloader.progress);
            yield return null;
        }

        if (downloadBar is { } hidden)
            hidden.SetVisible(false);
        Destroy(downloader);
        SetBarAutomatic(true);
        if (!plan.TellsEnd)
            yield break;
        GlobalSettings.instance.SetSleepTimeout(false, GlobalSettings.SleepMask.download);
        yield return WaitFor(closed => OpenDownloadComplete(isDownloadVoice, isDownloadStoryImage, closed));
    }

    private static void ClearMemory(Plan plan, Action done)
    {
        if (plan.IsLight && !GlobalSettings.instance.IsLowMemoryDevice())
            PageManager.instance.ClearMemoryLight(false, done);
        else
            PageManager.instance.ClearMemory(done);
    }

    /// <summary>Without a stored manifest the same update would be found again after every start, so nothing of it is noted then.</summary>
    private IEnumerator TakeNewManifest()
    {
        bool isRetry = true;
        while (isRetry && !AssetLoadManager.instance.SaveReservingMainManifest())
        {
            bool? answer = null;
            OpenErrorMessage(AssetLoadManager.ErrorType.SaveBundle, retry => answer = retry);
            while (answer is null)
                yield return null;
            isRetry = answer == true;
        }

        hasSaveFailed = !isRetry;
        if (hasSaveFailed)
            AssetLoadManager.instance.ReleaseReservingMainManifest();
        else
            SaveTemporaryAssetBundleURL();
    }
}
