using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The pieces of the background and where they lie. The template brings them along; they move onto canvases of their own.
/// </summary>
public partial class BackGroundManager
{
    /// <summary>Width to height of the pictures.</summary>
    public float imageAspectRate = 16f / 9f;

    /// <summary>How far the mask's right edge is inset, as a share of the layer.</summary>
    public float maskRightOffsetRate = 0.38f;

    /// <summary>How wide that edge fades, as a share of the layer.</summary>
    public float maskRightBorderRate = 0.4f;

    /// <summary>Scaled so that its pictures fill the screen.</summary>
    public RectTransform rt_BackScreen = null!;

    /// <summary>Keeps its scale.</summary>
    public RectTransform rt_BackScreenNonScale = null!;
    public RectTransform? rt_BackScreenFader;
    public RectTransform rt_Default = null!;
    public RawImageEx img_DefaultBG = null!;
    public RectTransform rt_BGMask = null!;
    public RectMask2DSoft cmp_BGMask = null!;

    /// <summary>Keeps its place while the mask around it moves.</summary>
    public RectTransform rt_BGMaskRecv = null!;
    public RawImageEx img_BGImage = null!;
    public RawImageEx img_BGMovie = null!;
    public SplitAlphaRawImage img_Effect = null!;
    public SceneObject go_CardCutinObject = null!;
    public SplitAlphaImage img_CardCutinImage = null!;
    public SceneObject go_LeftFlashObject = null!;
    public TweenGroup twn_LeftFlashObject = null!;
    public SceneObject go_AllScreenFlashObject = null!;
    public TweenGroup twn_AllScreenFlashObject = null!;
    public Material? backScreenFaderMaterial;

    private const int CameraDepthBelowScreens = 2;

    private Texture? defaultTexture;

    /// <summary>How much wider than the picture's the screen's shape would have to be.</summary>
    private float x_scale = 1f;

    public Vector3 backscreenScale => rt_BackScreen.LocalScale;

    /// <summary>Ends when backgrounds can be shown.</summary>
    public IEnumerator DoInitialize()
    {
        while (!UISystemManager.isValid || !UIManager.instance.backScreenCanvas.isValid)
            yield return null;
        var ui = UIManager.instance;
        float depth = UISystemManager.uiCameraDepth - CameraDepthBelowScreens;
        bgCamera = UIUtility.CreateCameraObject("UIBGCamera", ui.uiCamera.Transform.Parent, depth, CameraClear.Color);
        bgCamera.Enabled = false;
        ResetBGCamera();

        bgFaderCanvas = CreateCanvas("BackScreenFader");
        bgFaderTweenCanvas = CreateCanvas("BackScreenFaderTween");
        var image = new SceneObject("Frozen", bgFaderCanvas.transform, true) { Layer = UIUtility.uiLayer };
        image.RectTransform.Stretch();
        bgFaderImage = (RawImageEx)image.Add(new RawImageEx { Material = backScreenFaderMaterial, TakesPointers = false });

        MoveTo(rt_BackScreen, ui.backScreenCanvas);
        MoveTo(rt_BackScreenNonScale, ui.backScreenCanvas);
        if (rt_BackScreenFader != null)
            MoveTo(rt_BackScreenFader, bgFaderTweenCanvas);
        defaultTexture = img_DefaultBG.Texture;
        CreateBGScreenRenderer();
        Disable();
        ResetBGInfo();
    }

    /// <summary>Back to the default picture, without anything on it.</summary>
    public void ResetDefault()
    {
        img_DefaultBG.Texture = nextDefaultTexture != null ? nextDefaultTexture : defaultTexture;
        nextDefaultTexture = null;
        rt_BackScreen.SceneObject.SetActive(true);
        rt_BackScreenNonScale.SceneObject.SetActive(true);
        rt_Default.SceneObject.SetActive(true);
        Empty(img_BGImage);
        Empty(img_Effect);
        EndMovie();
        Empty(img_BGMovie);
        cmp_BGMask.Enabled = false;
        go_CardCutinObject.SetActive(false);
        img_CardCutinImage.Sprite = null;
        img_CardCutinImage.alphaTexture = null;
        FitSize();
    }

    /// <summary>Has the pictures fill the screen, whatever its shape.</summary>
    public void FitSize()
    {
        if (!OutGameSettings.isValid)
            return;
        float aspect = Screen.Size.X / Screen.Size.Y;
        bool isWide = imageAspectRate <= aspect;
        x_scale = isWide ? 1f : imageAspectRate / aspect;
        rt_BackScreen.LocalScale = isWide ? new Vector3(1f, aspect / imageAspectRate, 1f) : new Vector3(x_scale, 1f, 1f);

        float width = rt_BackScreen.Rect.Width;
        float inset = width * (maskRightOffsetRate + (x_scale - 1f) * 0.5f) / x_scale;
        SetOffsets(rt_BGMask, -inset);
        SetOffsets(rt_BGMaskRecv, inset);
        cmp_BGMask.right = width * maskRightBorderRate / x_scale;
    }

    private static CanvasItem CreateCanvas(string name)
    {
        var canvas = UIManager.instance.canvasContainer.Get(name, 0, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        canvas.sceneObject.SetActive(false);
        return canvas;
    }

    private static void MoveTo(RectTransform layer, CanvasItem canvas)
    {
        layer.SetParent(canvas.transform, false);
        layer.LocalPosition = Vector3.Zero;
        layer.LocalScale = Vector3.One;
        layer.Stretch();
    }

    private static void Empty(RawImageEx image)
    {
        image.Texture = null;
        image.SceneObject.SetActive(false);
    }

    private static void SetOffsets(RectTransform rect, float right)
    {
        rect.OffsetMin = Vector2.Zero;
        rect.OffsetMax = new Vector2(right, 0f);
    }
}
