using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The root of the game's user interface: the framework's, with the game's colours and the canvases that serve all screens.
/// </summary>
public partial class UIManager : UISystemManager
{
    /// <summary>What is seen where nothing is drawn.</summary>
    public static readonly Color ClearColor = new(0.92f, 0.93f, 0.95f);

    private static readonly Color BlurredColor = new(0.8f, 0.8f, 0.84f);

    /// <summary>Dots an inch at which a pixel of the layout is one of the screen.</summary>
    public const int dpiBase = 320;

    /// <summary>How many of the device's pixels one of the layout takes.</summary>
    public float screenRate = 1f;

    public int dragThreshould = 10;

    /// <summary>The story player's own.</summary>
    public Camera? skitCamera;
    public Transform? skitCameraTransform;

    public Color fadeColor = ClearColor;

    /// <summary>Shares of a whole fade a second.</summary>
    public float fadeSpeed = 4.5f;

    /// <summary>Shown on the fader.</summary>
    public Texture? faderTexture;

    private RawImageEx faderImage = null!;

    public static new UIManager instance => (UIManager)UISystemManager.instance;

    /// <summary>How far a finger may stray before it drags, in pixels of a screen of <see cref="dpiBase"/>.</summary>
    public void SetDragThreshold(int pixels)
    {
        dragThreshould = pixels;
        ApplyDragThreshold();
    }

    /// <summary>
    /// Where a point of the world lies on the back screen, and how far before the camera. The scale is that at which the scene is
    /// drawn.
    /// </summary>
    public Vector3 WorldToLocalScreenPoint(Camera camera, Vector3 world_pos, float render_scale)
    {
        var point = camera.WorldToScreen(world_pos);
        Screen.TryGetLocalPoint(backScreenCanvas.transform, new Vector2(point.X, point.Y) / render_scale, uiCamera, out var local);
        float depth = Vector3.Dot(world_pos - camera.Transform.Position, camera.Transform.Forward);
        return new Vector3(local, depth);
    }

    /// <summary>Keeps the rearmost canvas open where nothing is shown on it, since touches reach the scene through it.</summary>
    public void ForceVisibleBackScreenCanvas()
    {
        if (backScreenCanvas.canvas.Enabled)
            return;
        backScreenCanvas.sceneObject.SetActive(true);
        backScreenCanvas.SetOpenCloseInstant(true);
    }

    /// <summary>Fetches a picture and hands it over; null when it cannot be had.</summary>
    public void LoadTextureFromURL(string _url, Action<Texture?>? cb) => StartRoutine(WebPicture.Load(_url, cb));

    /// <summary>One needs the screen covered no longer, but it stays so.</summary>
    public void FadeInOnlyCount() => faderCount = int.Max(faderCount - 1, 0);

    /// <summary>A message of the network, or about a failed load, has to be answered whatever else goes on.</summary>
    public override bool IsEnableSystemBlocker() =>
        GameScreens.Current is { isNetworkMessage: false, IsLoadError: false } && base.IsEnableSystemBlocker();

    /// <summary>Has the fader's picture cover a screen of any shape without being distorted.</summary>
    public void FitSize() => faderImage.Transform.LocalScale = PyxUIUtility.GetCoveringScale();

    protected override void OnCreated()
    {
        base.OnCreated();
        if (faderGraphic != null)
            faderGraphic.Color = fadeColor with { A = faderAlpha.now };
        faderAlpha.speed = fadeSpeed;
        var image = new SceneObject("faderImage", fader.transform, true);
        image.RectTransform.Stretch();
        faderImage = image.Add<RawImageEx>();
        faderImage.Texture = faderTexture;
        FitSize();
        uiCamera.Background = ClearColor;
    }

    private void ApplyDragThreshold()
    {
        if (eventSystem != null)
            eventSystem.DragThreshold = (int)(screenRate * dragThreshould);
    }
}
