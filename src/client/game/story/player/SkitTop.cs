using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>
/// The page that plays stories. Others ask for one with <see cref="Play"/>; what scripts do reaches it through the hooks of their
/// commands, which it sets while it lives.
/// </summary>
public partial class SkitTop : Page
{
    /// <summary>
    /// The page draws on canvases of its own, in the order of their numbers. What lies on one has its name in the template.
    /// </summary>
    public static readonly string[] CANVAS_NAMES = ["MenuBase2", "Front", "FrontEffect", "Emotion", "Container", "Stage", "ModalEffect"];
    public static readonly int[] CANVAS_SORTIDS = [10, 9, 8, 7, 6, 5, 13];

    private const int CameraDepth = 51;
    private const int FrontLayer = 1;
    private const int EmotionLayer = 3;
    private const int ContainerLayer = 4;
    internal const int StageLayer = 5;

    public RawImageEx? img_SkitTop;
    public SceneObject? img_AnimeOverlay;
    public ImageEx? img_Fader;
    public RawImageEx? img_Stage;
    public Transform? t_BackPage;
    public RawImageEx? img_Movie;
    public SceneObject? go_TipsImage;

    /// <summary>Offers to leave out a film that may be.</summary>
    [Authored]
    private SceneObject? skipMovie;

    // The parts of the page. None knows another: what one of them means for the rest is said here.
    private readonly Layers layers = new();
    private readonly Cast cast;
    private readonly Words words;
    private readonly Menu menu;
    private readonly Effects effects = new();
    private readonly Movie movie;
    private readonly TipsCard tips;
    private readonly Boards boards;
    private SkitFader? fader;
    private Camera? skitCamera;

    /// <summary>The music that returns when the player closes.</summary>
    private int beforeBgmID = -1;

    public SkitTop() =>
        (cast, words, menu, guide, movie, tips, boards) = (new(this), new(this), new(this), new(this), new(this), new(this), new(this));

    /// <summary>The open player; null when there is none.</summary>
    public static SkitTop? instanse { get; private set; }

    /// <summary>The script that plays.</summary>
    public static int scriptId { get; private set; }

    /// <summary>A story plays, or a page lies over it that belongs to one.</summary>
    public static bool isPlaying => PageManager.isValid && PageManager.instance.skitContext is { hierarchy.count: > 0 };

    /// <summary>The player whose page has come; none while it is still opening.</summary>
    private static SkitTop? Player => PageManager.isValid ? PageManager.instance.skitContext?.FindPage(PageName) as SkitTop : null;

    /// <summary>Runs the scripts; none before the first one.</summary>
    private SkitScripter? Scripter => SceneObject.Get<SkitScripter>();

    /// <summary>What covers the open player; null when there is none.</summary>
    public static SkitFader? GetFader() => Player is { } page ? page.fader : null;

    /// <summary>One of the page's own canvases, the nearest for a number that there is not.</summary>
    public CanvasItem GetCanvasItem(int layer) => layers.Get(layer);

    protected override void OnCreated()
    {
        instanse = this;
        base.OnCreated();
    }

    protected override IEnumerator? OnInitialize(PageEvent ev) => Open(ev, ev.GetObject(0) is not false);

    protected override void OnPageStart()
    {
        SetAuto(autoFlag, false);
        base.OnPageStart();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        if (isLogView)
            ShowWindow();
        else
            Resume();
        return base.OnReturn(ev);
    }

    protected override void OnDestroyed()
    {
        if (skitCamera != null)
            Destroy(skitCamera.SceneObject);
        words.StopVoice();
        movie.End();
        // Whatever has closed the page, nothing of the story stays on the screen.
        ReleaseCanvases();
        if (instanse == this)
        {
            instanse = null;
            SkitScripter.current = null;
            ConnectCommands(false);
            if (UISystemManager.isValid)
                (UIManager.instance.skitCamera, UIManager.instance.skitCameraTransform) = (null, null);
            if (GlobalSettings.isValid)
                GlobalSettings.instance.SetSleepTimeout(false, GlobalSettings.SleepMask.skit);
        }

        base.OnDestroyed();
    }

    private IEnumerator Open(PageEvent ev, bool isBlack)
    {
        if (c_Choice != null)
            c_Choice.OnChoice = guide.ShowStage;
        if (SoundManagerEx.isValid)
            beforeBgmID = SoundManagerEx.instance.GetBGMID();
        CreateCamera();
        Show(img_AnimeOverlay, false);
        Show(c_Choice, false);
        Show(t_Touch, false);
        words.Write("", "");
        if (!isBlack)
            SwitchUI(false);
        ConnectCommands(true);
        layers.Open();
        if (img_Movie != null && BackGroundManager.isValid)
            img_Movie.Transform.LocalScale = BackGroundManager.instance.backscreenScale;
        LoadTexts();
        yield return Darken(isBlack);
        yield return PlayScript();
        var started = cbStart;
        cbStart = null;
        started?.Invoke();
        if (base.OnInitialize(ev) is { } steps)
            yield return steps;
    }

    /// <summary>The page is seen from here on, or nobody would see the screen grow dark.</summary>
    private IEnumerator Darken(bool isBlack)
    {
        hierarchyData!.canvasItem.OpenUIInstant();
        if (img_Fader == null)
            yield break;
        fader = img_Fader.SceneObject.Add<SkitFader>();
        if (isBlack)
            CoverScreen();
        else
            fader.FadeStart(SkitFader.Fade.In, 0f, 0f, 0f, 0f, 1f, null);
        while (fader.isPlaying)
            yield return null;
    }

    private void CoverScreen() => fader!.FadeStart(SkitFader.Fade.Out, OutGameSettings.instance.skitFadeTime, 0f, 0f, 0f, 1f, null);

    /// <summary>
    /// By which others find places on the story's screen. It draws nothing: what lies over the story has to stay below the dialogs of the
    /// system, which the camera of the user interface shows.
    /// </summary>
    private void CreateCamera()
    {
        var ui = UIManager.instance;
        var model = ui.uiCamera;
        skitCamera = UIUtility.CreateCameraObject("UISkitCamera", ui.Transform, CameraDepth, CameraClear.Nothing);
        (skitCamera.FieldOfView, skitCamera.Orthographic) = (model.FieldOfView, model.Orthographic);
        (skitCamera.Near, skitCamera.Far, skitCamera.LayerMask) = (model.Near, model.Far, 0);
        var place = skitCamera.Transform;
        (place.Position, place.Rotation) = (model.Transform.Position, model.Transform.Rotation);
        place.LocalPosition -= new System.Numerics.Vector3(0f, 0f, 5f);
        (ui.skitCamera, ui.skitCameraTransform) = (skitCamera, place);
    }
}
