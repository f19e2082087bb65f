using Engine;

namespace Quarn;

public sealed partial class AssetLoadManager
{
    private const string SavedAppVersionKey = "MainManifestSavedAppVersion";
    private const string SavedDownloadUrlKey = "MainManifestSavedDownloadURL";
    private const string NoVersion = "0.0";

    private readonly LoadedManifest?[] manifests = new LoadedManifest?[3];

    /// <summary>What had come with the application when the main manifest was saved. Only known without a server.</summary>
    private AssetBundleData formerlyShipped;

    /// <summary>Which of the lists of bundles.</summary>
    public enum ManifestID
    {
        None = -1,

        /// <summary>The one in use, of the asset server.</summary>
        Main = 0,

        /// <summary>Of what came with the application.</summary>
        Internal = 1,

        /// <summary>A newer one of the server, not in use yet.</summary>
        Reserve = 2,
    }

    /// <summary>
    /// The version of the program. It brings a manifest of its own, so one that another version has saved is dropped while there is a
    /// server.
    /// </summary>
    public static string appVersion { get; set; } = NoVersion;

    public AssetBundleManifestInfo? mainManifest => manifests[(int)ManifestID.Main]?.Info;

    public AssetBundleManifestInfo? internalManifest => manifests[(int)ManifestID.Internal]?.Info;

    public AssetBundleManifestInfo? reserveManifest => manifests[(int)ManifestID.Reserve]?.Info;

    public bool isLoadedMainManifest => mainManifest != null;

    public bool isLoadedInternalManifest => internalManifest != null;

    public bool isLoadedManifest => isLoadedMainManifest || isLoadedInternalManifest;

    /// <summary>Whether the main manifest is one that was saved earlier.</summary>
    public bool isMainManifestFromStorage { get; set; }

    private static AsciiString SavedName => AssetBundleUtility.GetManifestFileName();

    /// <summary>The manifest of what had come with the application then.</summary>
    private static AsciiString ShippedName => new($"{SavedName}_shipped");

    /// <summary>
    /// Begins to load the manifest of what came with the application, and takes the main manifest that was saved last into use at once.
    /// Whether there was one.
    /// </summary>
    public bool LoadInternalManifest(bool with_saved_main_manifest_load, bool ignore_load_error)
    {
        manifests[(int)ManifestID.Internal] = null;
        LoadManifest(ManifestID.Internal, ignore_load_error ? AssetLoadFlag.IgnoreError : 0, null);
        isMainManifestFromStorage = with_saved_main_manifest_load && UseSavedMainManifest();
        return isMainManifestFromStorage;
    }

    /// <summary>
    /// Gets the main manifest of a version, unless it is in use. It waits in reserve beside the one in use until
    /// <see cref="SaveReservingMainManifest"/>. Whether one is in reserve now, or on its way.
    /// </summary>
    /// <param name="manifest_version">An empty one takes whatever the server has.</param>
    /// <param name="download_name">The name of the file on the server.</param>
    /// <param name="add_cache_avoid_query">Asks in a way that no cache between can answer.</param>
    /// <param name="use_direct">Takes it into use at once, in place of the reserve.</param>
    public bool LoadMainManifest(
        string? manifest_version, string? download_name = null, bool add_cache_avoid_query = false, bool use_direct = false)
    {
        ReleaseReservingMainManifest();
        bool isInUse = mainManifest != null && mainManifest.version == (manifest_version ?? "");
        if (isInUse)
            isMainManifestFromStorage = false;
        if (isInUse || downloadUrl.Length == 0)
            return false;

        var target = use_direct ? ManifestID.Main : ManifestID.Reserve;
        if (!string.IsNullOrEmpty(manifest_version) && ReadSaved(SavedName) is { } saved && saved.Info.version == manifest_version)
        {
            UseManifest(target, saved);
            return !use_direct;
        }

        LoadManifest(target, add_cache_avoid_query ? AssetLoadFlag.AddCacheAvoidQuery : 0, download_name);
        return true;
    }

    /// <summary>Saves the manifest in reserve; the next start of the game uses it. Whether that worked.</summary>
    public bool SaveReservingMainManifest()
    {
        if (manifests[(int)ManifestID.Reserve] is not { } reserve || !SaveMainManifest(reserve))
            return false;
        reserve.Info.data.RemoveOlderBuilds();
        ReleaseReservingMainManifest();
        return true;
    }

    public void ReleaseReservingMainManifest() => manifests[(int)ManifestID.Reserve] = null;

    public void RemoveSavedMainManifest()
    {
        DeleteMainManifest();
        Preferences.Set(SavedAppVersionKey, "");
        Preferences.Set(SavedDownloadUrlKey, "");
    }

    /// <summary>Takes in a manifest that has just been fetched.</summary>
    internal void TakeManifest(ManifestID id, LoadedManifest manifest)
    {
        UseManifest(id, manifest);
        if (id == ManifestID.Internal && isMainManifestFromStorage && !hasServer())
            formerlyShipped = ReadFormerlyShipped(manifest).Info.data;
        // What came with the application changes with it, and is read anew each time.
        if (id == ManifestID.Main && !IsShipped(downloadUrl))
            SaveMainManifest(manifest);
    }

    internal AssetBundleData GetManifestData(ManifestID id) => id == ManifestID.None ? default : manifests[(int)id]?.Info.data ?? default;

    /// <summary>Without its manifest all that was downloaded is of no use, so there are two of each that is saved.</summary>
    private static AsciiString CopyOf(AsciiString name) => new($"{name}_copy");

    /// <summary>A damaged one is fetched anew. When that cannot be, its copy takes its place.</summary>
    private static LoadedManifest? ReadSaved(AsciiString name)
    {
        var saved = Read(name);
        if (hasServer())
            return saved;
        var copy = Read(CopyOf(name));
        if (saved is null != copy is null)
            Write(saved is null ? name : CopyOf(name), (saved ?? copy)!);
        return saved ?? copy;
    }

    /// <summary>Where nobody has written it down, it counts from now on.</summary>
    private static LoadedManifest ReadFormerlyShipped(LoadedManifest shipped)
    {
        if (ReadSaved(ShippedName) is { } former)
            return former;
        Save(ShippedName, shipped);
        return shipped;
    }

    private static LoadedManifest? Read(AsciiString name)
    {
        var file = new BundleFile(name, AssetEncrypt.xor);
        return file.IsStored && file.Read() ? LoadedManifest.Open(file.Archive) : null;
    }

    private static bool Save(AsciiString name, LoadedManifest manifest)
    {
        if (!Write(name, manifest))
            return false;
        Write(CopyOf(name), manifest);
        return true;
    }

    private static bool Write(AsciiString name, LoadedManifest manifest) =>
        new BundleFile(name, AssetEncrypt.xor).Save(AssetBundleUtility.ToFile(AssetEncrypt.xor, name, manifest.Archive));

    private static void DeleteMainManifest()
    {
        foreach (var name in (AsciiString[])[SavedName, CopyOf(SavedName), ShippedName, CopyOf(ShippedName)])
            new BundleFile(name, AssetEncrypt.xor).Delete();
    }

    private void LoadManifest(ManifestID id, AssetLoadFlag flags, string? downloadName) =>
        StartRoutine(new ManifestLoadRoutine(this, id, flags, downloadName).Run());

    private void UseManifest(ManifestID id, LoadedManifest manifest)
    {
        manifests[(int)id] = manifest;
        if (id == ManifestID.Main)
            isMainManifestFromStorage = false;
    }

    private bool UseSavedMainManifest()
    {
        bool isOfThisVersion = appVersion != NoVersion && appVersion == Preferences.GetText(SavedAppVersionKey);
        if ((hasServer() && !isOfThisVersion) || ReadSaved(SavedName) is not { } saved)
        {
            if (hasServer())
                DeleteMainManifest();
            return false;
        }

        UseManifest(ManifestID.Main, saved);
        SetDownloadURL(Preferences.GetText(SavedDownloadUrlKey));
        return true;
    }

    private bool SaveMainManifest(LoadedManifest manifest)
    {
        if (!Save(SavedName, manifest))
            return false;
        if (manifests[(int)ManifestID.Internal] is { } shipped)
            Save(ShippedName, shipped);
        Preferences.Set(SavedAppVersionKey, appVersion);
        Preferences.Set(SavedDownloadUrlKey, downloadUrl);
        Preferences.Flush();
        return true;
    }
}
