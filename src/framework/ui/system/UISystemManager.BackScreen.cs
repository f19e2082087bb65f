using System;
using Engine;

namespace Quarn;

/// <summary>Shows one texture behind all canvases: the 3D scene, or a picture.</summary>
public partial class UISystemManager
{
    /// <summary>Drawn behind all others.</summary>
    public CanvasItem backScreenCanvas;

    public enum BackscreenMatchMode
    {
        /// <summary>Fills the screen whatever its shape.</summary>
        Stretch = 0,

        /// <summary>Is seen in full.</summary>
        Expand = 1,

        /// <summary>Fills the screen and may be cut.</summary>
        Shrink = 2,
    }

    public RawImageEx? backScreenImage { get; set; }

    /// <summary>The image that keeps its shape.</summary>
    public RawImageEx? backScreenMatchImage { get; set; }

    /// <summary>Told when the back screen is switched on or off, since something covers it.</summary>
    public Action<bool>? onBackScreenCanvasEnabledChange { get; set; }

    /// <summary>To be made before other canvases, so that it is the rearmost.</summary>
    public void CreateBackScreen(Texture? texture, Material? material, BackscreenMatchMode mode)
    {
        backScreenCanvas = canvasContainer.Get("BackScreen", 0, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        rendererList.Add(backScreenCanvas.canvas);
        backScreenImage = AddBackImage(backScreenCanvas.sceneObject, material);
        var child = new SceneObject("MatchImage", backScreenCanvas.transform, true);
        child.RectTransform.SizeDelta = backScreenCanvas.scaler.ReferenceResolution;
        backScreenMatchImage = AddBackImage(child, material);
        SetBackScreenTexture(texture, mode);
    }

    public void SetBackScreenTexture(Texture? texture, BackscreenMatchMode mode)
    {
        if (backScreenImage == null || backScreenMatchImage == null)
            return;
        bool stretches = mode == BackscreenMatchMode.Stretch;
        Show(backScreenImage, stretches ? texture : null);
        Show(backScreenMatchImage, stretches ? null : texture);
        backScreenCanvas.scaler.MatchMode = mode == BackscreenMatchMode.Shrink ? CanvasMatchMode.Shrink : CanvasMatchMode.Expand;
        bool isOpen = !stretches || texture != null;
        backScreenCanvas.SetOpenCloseInstant(isOpen);
        backScreenCanvas.sceneObject.SetActive(isOpen);
        UpdateNoRenderingCanvases();
    }

    /// <summary>Lets gestures be read that reach no other canvas.</summary>
    public void CreateMainInputArea(InputArea.Settings? settings = null)
    {
        if (!backScreenCanvas.isValid)
            return;
        var area = backScreenCanvas.sceneObject.Add<InputArea>();
        area.settings = settings ?? area.settings;
        area.SetMain();
    }

    private static void Show(RawImageEx image, Texture? texture)
    {
        image.Texture = texture;
        image.Enabled = texture != null;
    }

    private static RawImageEx AddBackImage(SceneObject obj, Material? material) =>
        (RawImageEx)obj.Add(new RawImageEx { shaderType = UIMaterials.Type.Opaque, Material = material });
}
