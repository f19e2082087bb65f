/*
 * Wipes the stored preferences and puts back a chosen few. ClearPlayerPrefs works in three steps
 * whose order matters: read what is to be kept into memory, delete everything, then write it back
 * and flush. Plain keys come from the two lists, and the codes for each server from
 * ServerAuthCodeKeys; the login values go through their own classes.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Qel;

namespace Paperlight;

/// <summary>Resets the preferences but for what says who the player is, where they play and whose save this machine holds.</summary>
public partial class GameManager
{
    /// <summary>
    /// Keys read and written back as integers. A key has to be in the list that fits its stored
    /// type, and a key in neither list is lost unless ClearPlayerPrefs handles it by itself.
    /// </summary>
    private static readonly string[] keptNumbers =
    [
        OfflineManager.KEY_OFFLINE_USER, OfflineManager.KEY_OFFLINE_STEPTRANSFER, OfflineManager.KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA,
        "DebugManager_isLogOutputFile", "DebugManager_enableLogErrorPaint", "DebugManager_isVisibleScreenFps",
        "DebugGameManager_isVisibleScreenMemory", "DebugGameManager_isVisibleScreenFps", "DebugGameManager_renderFullMode",
        "DebugGameManager_isVisibleScreenSleep", "DebugGameManager_forceValidRaidSystem", "DebugGameManager_dummyModel",
        "DebugGameManager_stressTestMode", "_DebugGameManager.beta3", "DebugGameManager_ingameTestStageEnable",
        "DebugGameManager_ingameTestStageID", "DebugGameManager_ingameTestModelEnable", "DebugGameManager_ingameTestModelPlayerID",
        "DebugGameManager_ingameTestPlayerAnimID", "DebugGameManager_ingameTestPlayerEventID", "DebugGameManager_ingameTestModelEnemyID",
        "DebugGameManager_ingameTestModelEnemyAnimID", "DebugGameManager_ingameTestModelEnemyEventID", "DebugGameManager.disableMovie",
        "DebugGameManager.isForceTotalBeatCountEffect", "DebugGameManager.enableAllocTrack", "DebugGameManager.failedCreateRoomToActionSv",
        "DebugGameManager.failedConnectToActionSv", "DebugGameManager.skipLoginDownload", "DebugGameManager.enableDebugStoryQuest",
        "DebugGameManager.enableDebugUserTitle", "DebugGameManager_isAdsMovieSkip", "DebugGameManager_isInfomationSkip",
        "DebugGameManager_isSaleInfomationSkip", "DebugGameManager_isAdsStorySkip",
    ];

    /// <summary>
    /// Keys read and written back as text, joined at run time by one key for each known server.
    /// </summary>
    private static readonly string[] keptTexts =
    [
        UserManager.USER_ID_KEY, "DebugScreenViewer", "DebugGameManager.testAppVersion", "DebugGameManager.testPageSceneVersion",
        "DebugGameManager.testAssetbundleUrl", "DebugGameManager.testAssetbundleVersion",
    ];

    public static void ClearPlayerPrefs()
    {
        var authCode = AuthCode.Get();
        var server = Preferences.GetText(Auth.KeyServerName);
        var (uuid, isAgreed, isLoggedin) = (EncryptedPrefs.GetUuid(), EncryptedPrefs.GetIsAgreed(), EncryptedPrefs.GetIsLoggedin());
        // ToArray makes the reads happen now. Left lazy, the query would run only in the loop
        // after DeleteAll and find no keys. Testing Has first keeps an absent key absent instead
        // of storing a default for it.
        var numbers = keptNumbers.Where(Preferences.Has).Select(key => (key, value: Preferences.GetInt(key))).ToArray();
        var texts = keptTexts.Concat(ServerAuthCodeKeys()).Where(Preferences.Has)
            .Select(key => (key, value: Preferences.GetText(key))).ToArray();

        // Whatever has not been read by this point is gone.
        Preferences.DeleteAll();

        // An empty code is not written back, while the server name, the uuid and both login marks
        // are restored without a test.
        if (authCode.Length > 0)
            AuthCode.Set(authCode);
        Preferences.Set(Auth.KeyServerName, server);
        EncryptedPrefs.ForceUpdateUUID(uuid);
        EncryptedPrefs.SetIsAgreed(isAgreed);
        EncryptedPrefs.SetIsLoggedin(isLoggedin);
        foreach (var (key, value) in numbers)
            Preferences.Set(key, value);
        foreach (var (key, value) in texts)
            Preferences.Set(key, value);
        Preferences.Flush();
    }

    /// <summary>
    /// Builds one key for each server in the settings, so a server named "A" gives "AuthCode:A".
    /// Without valid settings the names are unknown, no keys are returned, and such codes are
    /// deleted with the rest.
    /// </summary>
    private static IEnumerable<string> ServerAuthCodeKeys() =>
        GlobalSettings.isValid ? GlobalSettings.instance.serverInfos.Select(info => "AuthCode:" + info.name) : [];
}
