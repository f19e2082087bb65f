using System.Collections;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// The object that all of the game hangs on. It goes with everything below it when the game is reset, and is made anew; the static
/// fields stay.
/// </summary>
public partial class Main : SceneSingleton<Main>
{
    private const string EmptyScene = "Empty";

    /// <summary>Whether the next reset gives up the connections to the servers. A reset after a download keeps them.</summary>
    public static bool initializeQel = true;

    /// <summary>The answer to a login, which the title page carries across a reset.</summary>
    public static Connect2ReceiveData? connectData;

    /// <summary>The game has not been reset yet.</summary>
    public static bool isFirstExecute;

    /// <summary>Keeps the screen calm while nothing else is there to draw.</summary>
    public static Camera? clearCamera;

    /// <summary>Holds what survives a reset.</summary>
    public static SceneObject? go_Resident;

    /// <summary>The server no longer talks to this version.</summary>
    public bool isAppVersionError;

    internal static void Forget()
    {
        initializeQel = true;
        connectData = null;
        clearCamera = null;
        go_Resident = null;
    }

    protected override void OnCreated()
    {
        isFirstExecute = true;
        base.OnCreated();
        AppInitializer.ResetState();
        coveredAt = Time.Realtime;
        hurry = Time.Hurry();
    }

    protected override void OnStarted() => StartRoutine(Boot());

    protected override void OnDestroyed()
    {
        DetachSounds();
        EndHurry();
        base.OnDestroyed();
    }

    private IEnumerator Boot()
    {
        // From here on the log tells only what is wrong.
        Log.Level = LogLevel.Warning;
        ShowClearColor();
        SceneObject.KeepAcrossScenes();
        yield return Scenes.LoadOverFrames(EmptyScene);

        bool isFirst = go_Resident == null;
        if (go_Resident == null)
            go_Resident = Keep(new SceneObject("Resident"));
        else
            isFirstExecute = false;
        AddAssetManagers(isFirst);
        SceneObject.Add<UpdateManager>();
        SceneObject.Add<InstantiateManager>();
        AddNetwork(go_Resident, isFirst);
        SceneObject.Add<RoutineRunner>();
        AddResidentManagers();
        AssetLoadManager.enableSingleAsync = false;
        Qel.HttpClient.instance.acceptCompressEnable = true;
        yield return null;

        clearCamera!.Enabled = false;
        if (UISystemManager.isValid)
            UISystemManager.instance.FadeOutStart();
        SceneObject.Add<AppInitializer>();
        SceneObject.Add<GameInitializer>();
        AttachSounds();
        initializeQel = true;
    }

    private static void ShowClearColor()
    {
        if (clearCamera == null)
        {
            clearCamera = Keep(new SceneObject("ClearCamera")).Add<Camera>();
            clearCamera.Clear = CameraClear.Color;
            clearCamera.Background = UIManager.ClearColor;
            clearCamera.LayerMask = 0;
        }

        clearCamera.Enabled = true;
    }

    private static SceneObject Keep(SceneObject obj)
    {
        obj.KeepAcrossScenes();
        return obj;
    }

    private void AddAssetManagers(bool isFirst)
    {
        SceneObject.Add<AssetLoadManager>();
        var downloads = SceneObject.Add<DownloadManager>();
        downloads.Initialize();
        if (isFirst)
            downloads.LoadTemporaryAssetBundleURL();
    }

    private static void AddNetwork(SceneObject resident, bool isFirst)
    {
        if (!isFirst && !initializeQel)
            return;
        if (Qel.HttpClient.isValid)
            Qel.HttpClient.instance.DeleteThis();
        if (Qel.Network.isValid)
            Qel.Network.instance.DeleteThis();
        resident.Add<Qel.HttpClient>();
        resident.Add<Qel.Network>();
    }

    private void AddResidentManagers()
    {
        foreach (string name in new[] { "RenderManager", "UIManager", "EffectManager", "SoundManager", "BackGroundManager",
            "MovieManager" })
        {
            if (Resources.Load<SceneObject>("System/" + name) is { } template)
                InstantiateUtility.Instantiate(template, Transform);
        }
    }

    private static void AttachSounds()
    {
        ButtonEx.onClickEventSent += ButtonSE.OnClickEventSent;
        ToggleEx.onPointerClick += ButtonSE.OnPointerClick;
        SliderEx.onValueChangedSent += SliderSE.OnValueChangedSent;
    }

    private static void DetachSounds()
    {
        ButtonEx.onClickEventSent -= ButtonSE.OnClickEventSent;
        ToggleEx.onPointerClick -= ButtonSE.OnPointerClick;
        SliderEx.onValueChangedSent -= SliderSE.OnValueChangedSent;
    }
}
