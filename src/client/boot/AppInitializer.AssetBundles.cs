/*
 * Runs the part of the start that needs assets: manifests, shaders and fonts, settings, and last
 * the managers. InitializeAssetBundle yields each step, so the next begins only when the one
 * before has ended. Loads and routines are waited for through WaitFor, which asks once in a frame
 * and has no time limit: after a while it only writes a warning that names what is missing.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The steps of a start. Each needs those before it.</summary>
public partial class AppInitializer
{
    // The main manifest that comes with the application.
    private const string ShippedManifestVersion = "7.0.1";
    private const string ShippedManifestName = "fa73a805";

    private const string SettingsFolder = "xor/one/settings/";

    /// <summary>Seconds after which the log says what the start still waits for.</summary>
    private const float Patience = 3f;

    private static readonly string[] settingsNames =
    [
        "global_settings", "out_game_settings", "in_game_settings", "in_game_quality_settings", "sound_settings", "run_game_settings",
        "offline_settings",
    ];

    private IEnumerator InitializeAssetBundle()
    {
        yield return LoadManifests();
        yield return LoadResidents();
        yield return LoadSettings();
        // Comes before the managers, so that what they load already goes by the timeout and the
        // handling of errors set here.
        ApplySettings();
        yield return StartManagers();
        // State and version are written last, so a start that stops halfway leaves both as they
        // were.
        state = State.InitializedAssetBundle;
        Preferences.Set(APP_VERSION_KEY, Device.AppVersion);
    }

    /// <summary>What was downloaded goes before what came with the application, unless the game could not start with it.</summary>
    private static IEnumerator LoadManifests()
    {
        var manager = AssetLoadManager.instance;
        manager.LoadInternalManifest(!DownloadManager.isForceResetOnError, true);
        yield return WaitFor("the manifest of what came with the game", () => !manager.isLoading);
        // A main manifest is already there after the first load, so the shipped one isn't needed.
        if (manager.isLoadedMainManifest)
            yield break;
        // LoadMainManifest is given only a version and a name, so where to find them has to be set
        // first.
        manager.SetDownloadURL(Folders.Content);
        manager.LoadMainManifest(ShippedManifestVersion, ShippedManifestName, false, true);
        yield return WaitFor("the main manifest", () => !manager.isLoading);
    }

    private IEnumerator LoadResidents()
    {
        var residents = SceneObject.Add<ResidentLoader>();
        yield return WaitFor("the shaders and fonts", () => !residents.isLoading);

        // All at once is faster than each in a frame of its own.
        bool isAsync = AssetLoadManager.enableAssetLoadAsync;
        // The switch is static and holds for all loading, so it is turned only after the first
        // wait has ended.
        AssetLoadManager.enableAssetLoadAsync = false;
        residents.CacheShaders();
        yield return WaitFor("the variants of shaders", () => !residents.isLoading);
        // Puts back the value found before, which may have been false, and only when the variants
        // are done, so that none of them is loaded the slower way.
        AssetLoadManager.enableAssetLoadAsync = isAsync;
    }

    private IEnumerator LoadSettings()
    {
        var loader = SceneObject.Add<AssetLoader>();
        foreach (string name in settingsNames)
            loader.LoadAndInstantiate<SceneObject>(new AssetPath(SettingsFolder + name), Transform, -1, AssetLoadFlag.UseBundle);
        // All the settings were asked for in the loop, so one wait covers them together.
        yield return WaitFor("the settings", () => !loader.isLoading);
    }

    private static void ApplySettings()
    {
        // Without global settings, the managers keep the values they have.
        if (!GlobalSettings.isValid)
            return;
        var settings = GlobalSettings.instance;
        AssetLoadManager.instance.deleteStorageOnLoadBundleError = settings.deleteStorageOnLoadBundleError;
        AssetLoadManager.instance.downloadTimeout = settings.downloadTimeout;
        Reset.unloadAllWaitMaxSecond = settings.resetUnloadAllWaitMaxSecond;
        OnlineService.KeepEnd();
    }

    /// <summary>They come up side by side.</summary>
    private IEnumerator StartManagers()
    {
        var tables = SceneObject.Add<ContainerLoader>();
        // The work is started while the list is filled, and the loop at the end only waits. If the
        // tables take 4 seconds and the sound 2, the whole takes 4 and not 6.
        var starting = new List<(string Name, Routine Work)> { ("the tables", tables.Wait()) };
        if (UISystemManager.isValid)
        {
            starting.Add(("the user interface", StartRoutine(UIManager.instance.DoInitialize())));
            starting.Add(("the pages", StartRoutine(LoadPages())));
        }

        // A manager that isn't there is left out, so that nothing waits for it.
        if (BackGroundManager.isValid)
            starting.Add(("the background", StartRoutine(BackGroundManager.instance.DoInitialize())));
        if (MovieManager.isValid)
            starting.Add(("the movies", StartRoutine(MovieManager.instance.DoInitialize())));
        if (SoundManagerBase.isValid)
            starting.Add(("the sound", StartRoutine(DwalSoundManager.instance.DoInitialize())));
        // Work that has ended in the meantime is passed without a further frame. The patience
        // counts anew for each entry, so a warning names the one now waited for, even if later
        // ones are slow too.
        foreach (var (name, work) in starting)
            yield return WaitFor(name, () => work.IsDone);
    }

    /// <summary>Waits, and after a while says for what.</summary>
    private static IEnumerator WaitFor(string what, Func<bool> isOver)
    {
        double since = Time.Realtime;
        while (!isOver())
        {
            if (Time.Realtime - since > Patience)
            {
                // Makes the difference negative infinity from now on, so the warning comes once
                // for each wait.
                since = float.PositiveInfinity;
                Log.Warning($"The start still waits for {what}.");
            }

            yield return null;
        }
    }
}
