using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Brings the game's data up to date: it knows which server to ask, works out what a feature needs, asks the player, fetches it, and
/// deals with whatever goes wrong. One check runs at a time.
/// </summary>
public partial class DownloadManager : SceneSingleton<DownloadManager>
{
    public const string AssetbundleUrlSaveKey = "ASSET_BUNDLE_URL";
    public const string AssetbundleVersionSaveKey = "ASSET_BUNDLE_VERSION";

    /// <summary>The server's folder and the version of its manifest. They outlive a reset.</summary>
    private static string assetbundleUrl = "";
    private static string assetbundleVersion = "";

    private AssetBundleFiles tempFiles;
    private AssetBundleFiles tempFilesStoryVoice;
    private AssetBundleFiles tempFilesStoryImage;

    /// <summary>The last check has found another manifest than the one in use.</summary>
    private bool tempIsMainManifestReserve;

    /// <summary>What a check is for. It decides what is fetched, asked and shown.</summary>
    public enum CheckAndLoadType
    {
        AfterLoginTutorial = 0,
        AfterLogin = 1,
        InTutorial = 2,
        All = 3,
        AllTitle = 4,
        StartStory = 5,
        StartArena = 6,
        StartArenaTrinity = 7,
        StartQuest = 8,
        StartSpot = 9,
        StartGuildBattle = 10,
        StartArenaLeague = 11,
    }

    /// <summary>Whether the screen is covered during a download.</summary>
    public enum FadeType
    {
        /// <summary>When there is something to fetch.</summary>
        Default = 0,

        Disable = 1,

        /// <summary>In any case, and it stays covered.</summary>
        Keep = 2,

        /// <summary>When there is much to fetch.</summary>
        Auto = 3,
    }

    /// <summary>Told how a check has ended. The flow waits for what it gives.</summary>
    public delegate IEnumerator? OnCheckAndLoadComplete(bool is_success, bool is_reset);

    /// <summary>Adds what else is to be fetched.</summary>
    public delegate IEnumerator? DoCheckDataAddFiles();

    public static bool isValidAssetbundleVersion => assetbundleVersion is not ("" or "0");

    /// <summary>The game could not start and was reset by itself. It now does without the manifest that was downloaded.</summary>
    public static bool isForceResetOnError { get; set; }

    public DownloadBar? downloadBar { get; set; }

    public DownloadTipsScreen? downloadTips { get; set; }

    /// <summary>Stories may speak.</summary>
    public bool isPlayStoryVoice { get; set; } = true;

    /// <summary>The voices, or the pictures, of stories were part of the last download.</summary>
    public bool isDownloadVoice { get; set; }

    /// <inheritdoc cref="isDownloadVoice"/>
    public bool isDownloadStoryImage { get; set; }

    /// <summary>The game is still starting: there are no pages yet to ask the player.</summary>
    public bool isInitializeToTitle { get; set; }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    private AssetLoader screenLoader => AssetLoader.For(this, ref field);

    public void Initialize()
    {
        if (!AssetLoadManager.isValid)
            return;
        AssetLoadManager.instance.onError += OnError;
        AssetLoadManager.instance.onNotFoundInManifest += OnNotFoundInManifest;
        AssetLoadManager.instance.onDamageIgnored += OnDamageIgnored;
        isInitializeToTitle = true;
    }

    /// <summary>The title is open: from now on the player can be asked.</summary>
    public void OnTitle()
    {
        isInitializeToTitle = false;
        isForceResetOnError = false;
        InitializeAssetBundleURL();
        UISystemManager.instance.faderCallback += OnFade;

        var settings = GlobalSettings.instance;
        bool isLow = settings.IsLowMemoryDevice();
        AssetLoadManager.enableSingleAsync = isLow && settings.enableSingleAsyncOnLow;
        AssetLoadManager.instance.parallelDownloadMaxCount = isLow
            ? settings.parallelDownloadMaxCountOnLow : settings.parallelDownloadMaxCount;
    }

    /// <summary>Takes over what the login server has said.</summary>
    public void InitializeAssetBundleURL()
    {
        var login = Qel.Network.ilogin;
        assetbundleUrl = login is { resourceUrl.Length: > 0 } ? login.resourceUrl + AssetBundleUtility.GetActivePlatformName() : "";
        assetbundleVersion = login is null ? "" : $"{login.patchVersion}";
        AssetLoadManager.instance.SetDownloadURL(assetbundleUrl);
    }

    /// <summary>
    /// Takes over what was saved with the manifest in use. Half of it counts as nothing, and drops that manifest while another can be had.
    /// </summary>
    public void LoadTemporaryAssetBundleURL()
    {
        assetbundleUrl = Preferences.GetText(AssetbundleUrlSaveKey);
        assetbundleVersion = Preferences.GetText(AssetbundleVersionSaveKey);
        if (assetbundleUrl.Length > 0 && assetbundleVersion.Length > 0)
        {
            AssetLoadManager.instance.SetDownloadURL(assetbundleUrl);
            return;
        }

        if (OnlineService.IsRunning)
            AssetLoadManager.instance.RemoveSavedMainManifest();
        assetbundleUrl = assetbundleVersion = "";
    }

    public void SaveTemporaryAssetBundleURL()
    {
        Preferences.Set(AssetbundleUrlSaveKey, assetbundleUrl);
        Preferences.Set(AssetbundleVersionSaveKey, assetbundleVersion);
        Preferences.Flush();
    }

    public void RemoveTemporaryAssetBundleURL()
    {
        assetbundleUrl = assetbundleVersion = "";
        Preferences.Delete(AssetbundleUrlSaveKey);
        Preferences.Delete(AssetbundleVersionSaveKey);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DetachFromAssets();
        if (UISystemManager.isValid)
            UISystemManager.instance.faderCallback -= OnFade;
    }

    /// <summary>What was to outlive resets does not outlive the program.</summary>
    internal static void Forget()
    {
        assetbundleUrl = assetbundleVersion = "";
        isForceResetOnError = false;
    }

    private void DetachFromAssets()
    {
        if (!AssetLoadManager.isValid)
            return;
        AssetLoadManager.instance.onError -= OnError;
        AssetLoadManager.instance.onNotFoundInManifest -= OnNotFoundInManifest;
        AssetLoadManager.instance.onDamageIgnored -= OnDamageIgnored;
    }
}
