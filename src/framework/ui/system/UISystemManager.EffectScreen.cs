using Engine;
using static Quarn.UIOnScreen;

namespace Quarn;

/// <summary>
/// Shows what lies behind a screen as a blurred picture: those canvases move to a layer and a camera of their own, whose texture
/// is shown at the very back.
/// </summary>
public partial class UISystemManager
{
    private const int NoLayer = -1;

    /// <summary>Blurs the texture.</summary>
    protected IRate? blockerEffect;

    /// <summary>How far it is blurred.</summary>
    protected MoveFloat blockerEffectFade = new(0f, 0f, 6f);

    private CanvasItem effectScreenCanvas;
    private int effectedLayer = NoLayer;

    /// <summary>Whether there is a layer for what is blurred.</summary>
    public static bool isEffectedLayerEnabled => isValid && instance.effectedLayer != NoLayer;

    public Camera? effectScreenCamera { get; set; }

    public RawImage? effectScreenImage { get; set; }

    public RenderTexture? effectScreenRenderTexture { get; set; }

    public static bool IsUILayer(int layer) => layer == UIUtility.uiLayer || (isEffectedLayerEnabled && layer == instance.effectedLayer);

    /// <summary>Whether this belongs to the user interface and not to the world.</summary>
    public static bool IsUI(Transform? transform) =>
        transform != null && (transform is RectTransform || IsUILayer(transform.SceneObject.Layer));

    /// <summary>Makes all that blurring needs, or makes it anew with another size or material. The first layer stays.</summary>
    public void CreateEffectScreen(int width, int height, Material? material, int layer)
    {
        if (!effectBlocker.isValid)
            (effectBlocker, _) = CreateBlocker("EffectBlocker", 0f);
        var old = effectScreenRenderTexture;
        effectScreenRenderTexture = new RenderTexture(width, height, 24) { Name = "UIEffectScreen" };
        if (effectScreenCamera == null)
        {
            effectScreenCamera = UIUtility.CreateCameraObject("EffectCamera", Transform, uiCameraDepth - 1, CameraClear.Depth);
            effectScreenCamera.SceneObject.SetActive(false);
        }

        effectScreenCamera.SetTargetBuffers(effectScreenRenderTexture.ColorBuffer, effectScreenRenderTexture.DepthBuffer);
        Destroy(old);
        ShowEffectScreen(effectScreenCamera, material);
        if (effectedLayer != NoLayer || layer == NoLayer)
            return;
        effectedLayer = layer;
        effectScreenCamera.LayerMask = 1 << layer;
        rendererList.Add(colorBlocker.canvas);
        foreach (var item in new FrontToBack(canvasContainer))
            rendererList.Add(item.canvas);
    }

    /// <summary>Gives every canvas, and every blocker, the camera that draws it now.</summary>
    public void UpdateCanvasCameras(Canvas?[] targets)
    {
        if (effectScreenCamera == null)
            return;
        var blurred = targets[(int)BlockerType.Effect];
        bool isChanged = false;
        var camera = uiCamera;
        foreach (var item in new FrontToBack(canvasContainer))
        {
            if (SetCanvasCamera(item, camera))
            {
                isChanged = true;
                // The camera's picture may have another size: the canvas has to be scaled before it is drawn.
                if (item.sceneObject.ActiveInScene)
                    item.sceneObject.RunFrame();
            }

            if (item.canvas == blurred)
                camera = effectScreenCamera;
        }

        isChanged |= FollowTarget(clearBlocker, targets[(int)BlockerType.Clear]);
        isChanged |= FollowTarget(colorBlocker, targets[(int)BlockerType.Color]);
        if (blurred != null)
            isChanged |= FollowTarget(effectBlocker, blurred);
        effectScreenCamera.SceneObject.SetActive(blurred != null);
        effectScreenCanvas.sceneObject.SetActive(blurred != null);
        if (isChanged)
            rendererList.UpdateRenderers();
        else if (blurred != null)
            SetEffectedLayer(colorBlocker.sceneObject, colorBlocker.canvas.SortingOrder);
    }

    /// <summary>Whether the canvas had another camera before.</summary>
    public bool SetCanvasCamera(CanvasItem item, Camera? camera)
    {
        if (!item.isValid || item.canvas.Camera == camera)
            return false;
        item.canvas.Camera = camera;
        return true;
    }

    /// <summary>Puts an object of the user interface on the layer for what is blurred, or back. Others are left alone.</summary>
    public void SetEffectedLayer(SceneObject obj, int sorting_order)
    {
        if (!IsUILayer(obj.Layer))
            return;
        bool isBlurred = effectBlocker.isValid && effectBlocker.sceneObject.Active && sorting_order < effectBlocker.canvas.SortingOrder;
        obj.Layer = isBlurred ? effectedLayer : UIUtility.uiLayer;
    }

    private bool FollowTarget(in CanvasItem blocker, Canvas? target) =>
        SetCanvasCamera(blocker, target != null ? target.Camera : uiCamera);

    private void ShowEffectScreen(Camera camera, Material? material)
    {
        if (!effectScreenCanvas.isValid)
        {
            effectScreenCanvas = canvasContainer.Get("EffectScreen", -1, true, true, TweenType.None, BlockerType.None);
            effectScreenCanvas.canvas.PlaneDistance = camera.Far;
            effectScreenCanvas.sceneObject.SetActive(false);
            effectScreenImage = effectScreenCanvas.sceneObject.Add<RawImageEx>();
        }

        if (effectScreenImage == null)
            return;
        effectScreenImage.Texture = effectScreenRenderTexture;
        effectScreenImage.Material = material != null ? material : UIMaterials.Get(UIMaterials.Type.Opaque, false, UIMaterials.Type.Basic);
    }

    private void UpdateBlockerEffect(float dt)
    {
        if (blockerEffect is null || !blockerEffectFade.isMoving)
            return;
        blockerEffect.SetRate(blockerEffectFade.Update(dt));
        if (blockerEffectFade is { isMoving: false, target: 0f })
            UpdateBlockers(true);
    }
}
