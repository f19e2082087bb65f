/*
 * Builds the shared canvases of the user interface and loads the prefabs that stand on them.
 * DoInitialize is a routine, so none of it happens before its first step; that step makes the
 * screens and service canvases and starts the loads, and the rest runs once the loader has
 * finished. The canvases have to come first because their transforms are the parents given to the
 * loads. Afterwards OnFade, hooked to faderCallback, switches the loading canvas along with the
 * fader.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;
using static Quarn.UIOnScreen;

namespace Paperlight;

/// <summary>The canvases that serve all screens, and what is on them from the start.</summary>
public partial class UIManager
{
    private const int EffectLayer = 8;
    private const int FrontEffectSortID = 21;
    private const int BackEffectSortID = 1;
    /// <summary>
    /// Lies between the back effects at 1 and the front effects at 21. Three canvases share it, so
    /// this number does not order them among themselves.
    /// </summary>
    private const int ServiceSortID = 19;

    private const string ScreenFolder = "xor/one/ui_prefab/";

    /// <summary>Effects in front of the fader.</summary>
    public CanvasItem frontEffectCanvas;

    /// <summary>Effects behind every screen.</summary>
    public CanvasItem backEffectCanvas;

    /// <summary>Shown while the screen is covered.</summary>
    public CanvasItem loadingCanvas;

    /// <summary>For the sign that the game waits for a server.</summary>
    public CanvasItem connectingCanvas;
    public CanvasItem downloadBarCanvas;

    /// <summary>The canvases are there at once. What is on them follows.</summary>
    public IEnumerator DoInitialize()
    {
        CreateScreens();
        CreateServiceCanvases();
        var loader = SceneObject.Add<AssetLoader>();
        LoadScreen(loader, "loading", loadingCanvas.transform);
        LoadScreen(loader, "connecting", connectingCanvas.transform);
        LoadScreen(loader, "downloadbox", downloadBarCanvas.transform);
        LoadScreen(loader, "uitweenmanager", Transform);
        // One wait covers all four loads, since they go through the same loader.
        yield return loader.DoWait();
        ApplyDragThreshold();
        Monitor.renderTextureFilterMode = TextureFilter.Linear;
        // Fades by the alpha of the fader's canvas group, so the picture that OnCreated puts on
        // the fader fades along with its colour.
        faderController = new PyxFaderController();
        Destroy(loader);
    }

    /// <summary>
    /// The name is appended to the folder as it is: "loading" becomes "xor/one/ui_prefab/loading".
    /// </summary>
    private static void LoadScreen(AssetLoader loader, string name, Transform parent) =>
        loader.LoadAndInstantiate<SceneObject>(new AssetPath(ScreenFolder + name), parent);

    private void CreateScreens()
    {
        CreateBackScreen(RenderManager.isValid ? RenderManager.instance.renderTex : null, null, BackscreenMatchMode.Stretch);
        ForceVisibleBackScreenCanvas();
        CreateMainInputArea();

        // Half the resolution each way, cut to whole pixels: 1280 by 720 would give 640 by 360, a
        // quarter of the pixels.
        var size = UIUtility.CalcResolution(UIUtility.screenSize.X) * 0.5f;
        CreateEffectScreen((int)size.X, (int)size.Y, null, EffectLayer);
        if (GlobalSettings.isValid)
            blockerEffectFade.speed = GlobalSettings.instance.uiBokehSpeed;
        // Pale paper would swallow the edges of a pale dialog before it.
        if (effectScreenImage is { } behind)
            behind.Color = BlurredColor;
        if (effectScreenCamera is { } camera)
        {
            camera.Clear = CameraClear.Color;
            camera.Background = ClearColor;
        }

        blockerEffect = new Bokeh(
            effectScreenCamera, effectScreenRenderTexture, UIMaterials.Get(UIMaterials.Type.Bokeh, false, UIMaterials.Type.Basic));
    }

    private void CreateServiceCanvases()
    {
        frontEffectCanvas = CreateServiceCanvas("FrontEffect", FrontEffectSortID);
        backEffectCanvas = CreateServiceCanvas("BackEffect", BackEffectSortID);
        loadingCanvas = CreateServiceCanvas("Loading", ServiceSortID);
        loadingCanvas.sceneObject.SetActive(false);
        // Hooked up only after loadingCanvas is set, because OnFade reads it without a null check.
        faderCallback += OnFade;
        connectingCanvas = CreateServiceCanvas("Connecting", ServiceSortID);
        downloadBarCanvas = CreateServiceCanvas("DownloadBar", ServiceSortID);
    }

    private CanvasItem CreateServiceCanvas(string name, int sortID) =>
        canvasContainer.Get(name, sortID, true, false, TweenType.None, BlockerType.None);

    private void OnFade(bool isOut)
    {
        if (loadingCanvas.isValid)
            loadingCanvas.sceneObject.SetActive(isOut);
    }
}
