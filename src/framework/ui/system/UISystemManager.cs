using Engine;

namespace Quarn;

/// <summary>
/// The root of the user interface: its camera, its canvases, and what lies between them and over them. The game derives its own
/// manager from it; one lives as long as the program runs, or until a restart.
/// </summary>
public partial class UISystemManager : SceneSingleton<UISystemManager>
{
    /// <summary>The camera of blurred canvases draws just before the one of all others.</summary>
    public static int uiCameraDepth { get; set; } = 50;

    public EventSystem eventSystem { get; set; } = null!;

    public CanvasContainer canvasContainer { get; set; } = null!;

    public MonitorSceneContainer monitorSceneContainer { get; } = new();

    /// <summary>What changes its layer when a blurring screen opens or closes.</summary>
    public UIRendererList rendererList { get; set; } = null!;

    /// <summary>Holds every canvas.</summary>
    [Authored]
    public Transform? canvasRoot { get; set; }

    /// <summary>Holds the scene of every monitor.</summary>
    [Authored]
    public Transform? monitorSceneRoot { get; set; }

    [Authored]
    public Camera uiCamera { get; set; } = null!;

    /// <summary>How many pixels one unit of a canvas takes.</summary>
    public float canvasScaleFactor => scaleFactor.canvas.ScaleFactor;

    /// <summary>A canvas that shows nothing and is only measured.</summary>
    private CanvasItem scaleFactor;

    /// <summary>Puts a copy of a screen on a canvas of its own.</summary>
    public SceneObject InstantiateUI(SceneObject template, int sort_id, bool open_instant = false) =>
        InstantiateUI(template, sort_id, out _, open_instant);

    public SceneObject InstantiateUI(SceneObject template, int sort_id, out CanvasItem item, bool open_instant = false)
    {
        item = canvasContainer.Get(template, sort_id);
        var screen = Instantiate(template, item.transform);
        if (open_instant)
            item.OpenUIInstant();
        return screen;
    }

    /// <summary>Puts an object that exists already on a canvas of its own.</summary>
    public CanvasItem AttachUI(SceneObject obj, int sort_id, bool open_instant = false)
    {
        var item = canvasContainer.Get(obj, sort_id);
        obj.Transform.SetParent(item.transform, false);
        if (open_instant)
            item.OpenUIInstant();
        return item;
    }

    /// <summary>Forgets every finger that is down.</summary>
    public static void ClearInputDatas()
    {
        if (isValid && instance.eventSystem is EventSystemEx system)
            system.ClearInputDatas();
    }

    protected virtual void OnChangedCanvasContainer()
    {
        UpdateBlockers(false);
        UpdateNoRenderingCanvases();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ignoreUpdateBlocker = false;
        lastSafeArea = GetSafeArea();
        if (eventSystem == null)
            eventSystem = EventSystem.Current is { } found ? found : UIUtility.CreateEventSystem(Transform);
        if (uiCamera == null)
            uiCamera = UIUtility.CreateCameraObject("UICamera", Transform, uiCameraDepth, CameraClear.Color);
        if (canvasRoot == null)
            canvasRoot = new SceneObject("Canvases", Transform).Transform;
        if (monitorSceneRoot == null)
            monitorSceneRoot = new SceneObject("MonitorScenes", Transform).Transform;
        canvasContainer = new CanvasContainer();
        rendererList = new UIRendererList();
        scaleFactor = canvasContainer.Get("scaleFactor", -1, false, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        CreateBlockers();
        CreateFader();
        canvasContainer.onChanged += OnChangedCanvasContainer;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        faderController?.Clear();
        canvasContainer.onChanged -= OnChangedCanvasContainer;
        Destroy(effectScreenRenderTexture);
        effectScreenRenderTexture = null;
        ButtonEx.ClearHooks();
        Monitor.ClearHooks();
    }

    /// <summary>Runs in real time.</summary>
    protected override void OnLateFrame()
    {
        float dt = Time.UnscaledDelta;
        UpdateColorBlocker(dt);
        UpdateBlockerEffect(dt);
        UpdateFader(dt);
        longDownButtons.Update(dt);
        UpdateSafeArea();
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused)
            return;
        ButtonEx.ClearDown();
        DragArea.ResetDraggingCurrent();
    }
}
