using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Shows a small 3D scene of its own. Put objects under the root of <see cref="GetMonitorItem"/>, bring them onto its layer,
/// and call <see cref="Show"/>.
/// </summary>
public class Monitor : RawImageEx
{
    public CameraClear clearFlags = CameraClear.Color;
    public Color clearColor = Color.Black;
    public float fieldOfView = 45f;
    public float nearClipPlane = 0.01f;
    public float farClipPlane = 10f;

    // Where its camera stands, seen from the scene's root, and how it is turned, in degrees.
    public float positionY = 1f;
    public float positionZ = -5f;
    public float rotationX;
    public float rotationZ;

    private MonitorItem monitorItem;
    private MoveFloat fade = new(0f, 0f, fadeSpeed);
    private Action? onComplete;

    /// <summary>Pixels of the picture for each pixel of the screen that it covers.</summary>
    public static float renderTextureSizeRatio { get; set; } = 1f;

    public static TextureFilter renderTextureFilterMode { get; set; } = TextureFilter.Point;

    /// <summary>For monitors made from now on; 1 takes a second.</summary>
    public static float fadeSpeed { get; set; } = 6f;

    public static Action<Monitor>? onShow { get; set; }

    public static Action<Monitor>? onHide { get; set; }

    public static Action<Monitor>? onDisable { get; set; }

    public static Func<Monitor, RenderTexture> createRenderTextureFunc { get; set; } = DefaultCreateRenderTexture;

    /// <summary>Shown or coming into sight. A monitor that is switched off keeps it.</summary>
    public bool isShow { get; private set; }

    public bool isFadeAnimPlaying => fade.isMoving;

    public float fadeAnimSpeed
    {
        get => fade.speed;
        set => fade.speed = value;
    }

    public RenderTexture? renderTexture { get; set; }

    /// <summary>A picture as large as the monitor is on the screen.</summary>
    public static RenderTexture DefaultCreateRenderTexture(Monitor monitor)
    {
        float scale = renderTextureSizeRatio * (monitor.Canvas is { } canvas ? canvas.PixelScale : 1f);
        var size = monitor.RectTransform.Size * scale;
        return new RenderTexture(int.Max(1, (int)size.X), int.Max(1, (int)size.Y), 24) { Filter = renderTextureFilterMode };
    }

    public override UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.Monitor;

    public MonitorItem GetMonitorItem() => monitorItem;

    public void Show(bool immediate = false)
    {
        if (!monitorItem.isValid || isShow)
            return;
        isShow = true;
        if (renderTexture == null)
            renderTexture = createRenderTextureFunc(this);
        monitorItem.camera.TargetTexture = renderTexture;
        monitorItem.camera.Enabled = true;
        Texture = renderTexture;
        fade.target = 1f;
        if (immediate)
            fade.now = 1f;
        SetAlpha();
        onShow?.Invoke(this);
    }

    /// <param name="on_complete">Replaces that of an earlier call.</param>
    /// <param name="stop_rendering">The scene stands still while it goes.</param>
    public void Hide(Action? on_complete = null, bool stop_rendering = false)
    {
        if (!monitorItem.isValid)
            return;
        if (stop_rendering)
            monitorItem.camera.Enabled = false;
        fade.target = 0f;
        onComplete = on_complete;
    }

    public void HideImmediate()
    {
        if (!monitorItem.isValid || !isShow)
            return;
        isShow = false;
        Blank();
        var callback = onComplete;
        onComplete = null;
        callback?.Invoke();
        onHide?.Invoke(this);
    }

    /// <summary>Every hook is taken off.</summary>
    internal static void ClearHooks()
    {
        onShow = onHide = onDisable = null;
        createRenderTextureFunc = DefaultCreateRenderTexture;
    }

    protected override void OnCreated()
    {
        if (UISystemManager.isValid)
            monitorItem = UISystemManager.instance.monitorSceneContainer.Get(this);
        if (!monitorItem.isValid)
            Enabled = false;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!monitorItem.isValid)
            return;
        monitorItem.rootObject.SetActive(true);
        Blank();
        bool wasShown = isShow;
        isShow = false;
        if (wasShown)
            Show(true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (!monitorItem.isValid)
            return;
        onComplete = null;
        Blank();
        monitorItem.camera.TargetTexture = null;
        monitorItem.rootObject.SetActive(false);
        Destroy(renderTexture);
        renderTexture = null;
        onDisable?.Invoke(this);
    }

    protected override void OnDestroyed()
    {
        if (monitorItem.isValid && UISystemManager.isValid)
            UISystemManager.instance.monitorSceneContainer.Release(ref monitorItem);
    }

    protected override void OnLateFrame()
    {
        if (!fade.isMoving)
            return;
        fade.Update(Time.UnscaledDelta);
        SetAlpha();
        if (!fade.isMoving && fade.target == 0f)
            HideImmediate();
    }

    private void SetAlpha() => Color = Color with { A = fade.now };

    private void Blank()
    {
        fade.now = fade.target = 0f;
        SetAlpha();
        monitorItem.camera.Enabled = false;
        Texture = null;
    }
}
