using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A film, or several in a row: loads them, plays them and says how far it is. A camera of its own films the picture into a texture,
/// which the image of the caller's choice shows.
/// </summary>
public partial class PyxMovie : Component
{
    /// <summary>Once a film could not be prepared in time, no other is tried in this run.</summary>
    internal static bool isMoviePlayImpossible;

    private readonly Lenient.List<byte[]> dataList = new(1);
    private RawImageEx? targetImage;
    private bool isLoop;

    public enum STATUS
    {
        Stop = 0,

        /// <summary>Loads, or prepares its first picture.</summary>
        Prep = 1,

        /// <summary>Can start at once, and is not seen yet.</summary>
        Ready = 2,
        Playing = 3,

        /// <summary>The next one has been started and is seen as soon as it has a picture.</summary>
        WaitSwitch = 4,
        PlayEnd = 5,
        Error = 6,
    }

    /// <summary>No other film has it. It is also where the object stands, so that the films' cameras do not see one another.</summary>
    public int id { get; private set; }

    public STATUS status { get; private set; }

    /// <summary>Which of its films is seen.</summary>
    public int playNo { get; private set; }

    /// <summary>Called at most once, and not after <see cref="cbPlayEnd"/>.</summary>
    public Action<PyxMovie?>? cbError { get; set; }

    /// <summary>The first picture is there.</summary>
    public Action<PyxMovie>? cbPrepare { get; set; }
    public Action<PyxMovie>? cbPlayEnd { get; set; }

    /// <summary>The next film is seen.</summary>
    public Action<PyxMovie>? cbSwitch { get; set; }

    internal bool isBGMControl { get; private set; } = true;

    internal bool isIgnoreSleep { get; private set; } = true;

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Loads what the settings name and plays it. Takes all it needs from them before it first waits.</summary>
    public IEnumerator SetPlaySettings(PlaySettings settings)
    {
        if (isMoviePlayImpossible)
        {
            PlayEndError();
            yield break;
        }

        status = STATUS.Prep;
        var paths = new AssetPath[settings.nameList.Count];
        for (int i = 0; i < paths.Length; i++)
            paths[i] = MovieManager.GetMovieAssetPath(settings.nameList.datas[i]);
        var (image, prepare, loop, vol, resolution) =
            (settings.targetImage, settings.prepare, settings.loop, settings.vol, settings.resolutionType);
        (isBGMControl, isIgnoreSleep) = (settings.bgmCtrl, settings.ignoreSleep);
        var flags = settings.mayBeMissing ? AssetLoadFlag.IgnoreError : 0;

        if (NeedsRoom(paths))
        {
            bool isCleared = false;
            GameScreens.Current.ClearMemory(() => isCleared = true);
            while (!isCleared)
                yield return null;
            if (IsPlayEndOrError())
                yield break;
        }

        byte[][] files = new byte[paths.Length][];
        int missing = files.Length;
        for (int i = 0; i < paths.Length; i++)
        {
            int slot = i;
            loader.Load<TextAsset>(paths[i], flags, () => Take(slot), PlayEndError);
        }

        void Take(int slot)
        {
            if (IsPlayEndOrError())
                return;
            if (AssetLoadManager.current?.GetAsset<TextAsset>() is not { Bytes.Length: > 0 } film)
            {
                PlayEndError();
                return;
            }

            files[slot] = film.Bytes;
            if (--missing > 0)
                return;
            targetImage = image;
            isLoop = loop;
            SetVolume(vol);
            SetResolutionType(resolution);
            ClearData();
            foreach (byte[] file in files)
                SetData(file, true);
            Play(prepare);
        }
    }

    /// <summary>Takes a film file, after those that are there or in their place.</summary>
    public bool SetData(byte[]? data, bool add = false)
    {
        if (!add)
            ClearData();
        if (data is null)
            return false;
        dataList.Add(data);
        return true;
    }

    public void ClearData() => dataList.Clear();

    public void SetLoop(bool loop) => isLoop = loop;

    /// <summary>An opening follows the player's choice for music, all others that for effects.</summary>
    public void SetVolume(float vol)
    {
        var option = GlobalSettings.instance.option;
        int chosen = Name.StartsWith("op_", StringComparison.Ordinal) ? option.volumeBGM : option.volumeSE;
        foreach (var player in movieMaterialList)
            player.SetVolume(GlobalSettings.Option.ToVolume(chosen) * vol);
    }

    public void SetSpeed(float speed)
    {
        foreach (var player in movieMaterialList)
            player.SetSpeed(speed);
    }

    public bool IsPrep() => status == STATUS.Prep;

    public bool IsReady() => status == STATUS.Ready;

    public bool IsPlaying() => status is >= STATUS.Prep and <= STATUS.WaitSwitch;

    public bool IsPlayEndOrError() => status is STATUS.PlayEnd or STATUS.Error;

    public bool IsPause() => currentMovieMaterial != null && currentMovieMaterial.IsPause();

    public bool IsLoop() => isLoop;

    public bool IsBGMControl() => isBGMControl;

    public bool IsIgnoreSleep() => isIgnoreSleep;

    protected override void OnCreated()
    {
        id = MovieManager.isValid ? MovieManager.instance.GetUnUsedMovieID() : 0;
        Transform.LocalPosition = new Vector3(0f, 0f, id);
        movieMaterialList = [SceneObject.Add<PyxMovieMaterial>(), SceneObject.Add<PyxMovieMaterial>()];
        CreateCamera();
    }

    protected override void OnDestroyed()
    {
        if (targetImage != null && targetImage.Texture == cam.TargetTexture)
            targetImage.Texture = null;
        Destroy(cam.TargetTexture);
        Destroy(plane);
    }

    /// <summary>Large films are worth letting go of what is loaded and not in use.</summary>
    private static bool NeedsRoom(AssetPath[] paths)
    {
        var assets = AssetLoadManager.instance;
        if (assets.internalManifest is not { } shipped)
            return false;
        var manifest = assets.mainManifest is { data.isValid: true } main ? main.data : shipped.data;
        var files = new AssetBundleFiles(manifest, shipped.data);
        foreach (var path in paths)
        {
            AsciiString bundle = default;
            path.ToAssetBundleName(ref bundle);
            files.Add(bundle, false, false, false);
        }

        return files.totalSize > GlobalSettings.instance.moviePlayClearCacheSize;
    }
}
