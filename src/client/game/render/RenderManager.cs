using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Draws the scene behind the user interface, and finishes its picture.</summary>
public partial class RenderManager : SceneSingleton<RenderManager>
{
    private const int UsualWidth = 1280;
    private const int DepthBits = 24;
    private const string shaderKeyword_CopiedDepthTexture = "COPIED_DEPTH_TEXTURE";

    public Camera mainCamera = null!;

    /// <summary>How the effects on the picture are set by themselves.</summary>
    public ScreenPostProcessDefaultParams? defaultParams;

    private readonly CopiedDepthTexture copiedDepthTexture = new();

    private bool isDepthCopied;

    /// <summary>
    /// The effects on the finished picture. Null before the scene is first drawn to a texture, and not valid while it is not.
    /// </summary>
    public ScreenPostProcessPipeline? screenPostProcessPipeline { get; private set; }

    /// <summary>What the scene is drawn to; none while it is drawn to the screen.</summary>
    public RenderTexture? renderTex { get; private set; }

    /// <summary>The depth of the scene in <see cref="renderTex"/>.</summary>
    public RenderTexture? depthTexture { get; private set; }

    /// <summary>How wide <see cref="renderTex"/> is beside the screen.</summary>
    public float renderScale { get; private set; } = 1f;

    public InvertTween? invertTween { get; private set; }

    public HSVTween? hsvTween { get; private set; }

    public DofAutoFocus? autoFocus { get; private set; }

    /// <summary>What a further camera draws to that shares the scene's depth. Empty while there is none.</summary>
    public RenderBuffer depthBuffer =>
        depthTexture != null ? depthTexture.DepthBuffer : renderTex != null ? renderTex.DepthBuffer : default;

    /// <summary>Seen where there is nothing else.</summary>
    public Color backgroundColor
    {
        get => mainCamera.Background;
        set => mainCamera.Background = value;
    }

    /// <summary>Draws the scene to a texture from now on. It has the screen's shape and is never larger; 0 is the usual width.</summary>
    public void InitializeRender(int width)
    {
        ClearRenderTexture();
        InitializeRenderTexture(width);
        var obj = mainCamera.SceneObject;
        mainCamera.TargetTexture = renderTex;
        if (screenPostProcessPipeline == null)
            screenPostProcessPipeline = obj.Add<ScreenPostProcessPipeline>();
        if (!screenPostProcessPipeline.Initialize(renderTex, depthBuffer, depthTexture))
            return;
        hsvTween = obj.Add<HSVTween>();
        autoFocus = obj.Add<DofAutoFocus>();
        invertTween = obj.Add<InvertTween>();
        mainCamera.Depth = 1f;
        screenPostProcessPipeline.defaultParames = defaultParams;
        EnablePostProcess(false);
        FollowMonitors();
        if (depthTexture != null)
            copiedDepthTexture.Initialize("Hidden/Pyx/CopiedDepthTexture", mainCamera, depthTexture);
    }

    /// <summary>Draws to the screen again.</summary>
    public void ClearRenderTexture()
    {
        if (screenPostProcessPipeline != null)
            screenPostProcessPipeline.Terminate();
        Destroy(invertTween);
        Destroy(autoFocus);
        Destroy(hsvTween);
        (invertTween, autoFocus, hsvTween) = (null, null, null);
        SetCopiedDepthTextureEnabled(false);
        copiedDepthTexture.Release();
        if (mainCamera != null)
            mainCamera.TargetTexture = null;
        Destroy(renderTex);
        Destroy(depthTexture);
        (renderTex, depthTexture, renderScale) = (null, null, 1f);
        PublishTextures();
    }

    /// <summary>Switches smooth edges, glow and depth of field together.</summary>
    public void EnablePostProcess(bool enable)
    {
        if (screenPostProcessPipeline == null)
            return;
        screenPostProcessPipeline.SetFxEnabled(ScreenPostProcessPipeline.Fx.Fxaa, enable);
        screenPostProcessPipeline.SetFxEnabled(ScreenPostProcessPipeline.Fx.Bloom, enable);
        screenPostProcessPipeline.SetFxEnabled(ScreenPostProcessPipeline.Fx.Dof, enable);
        screenPostProcessPipeline.Rebuild();
    }

    /// <summary>Whether shaders of effects find the depth of the solid things behind them.</summary>
    public void SetCopiedDepthTextureEnabled(bool e)
    {
        if (copiedDepthTexture.commandBuffer is not { } commands)
            return;
        isDepthCopied = e;
        mainCamera.RemoveCommandBuffer(CameraEvent.AfterOpaque, commands);
        if (e)
            mainCamera.AddCommandBuffer(CameraEvent.AfterOpaque, commands);
        Shader.SetKeyword(shaderKeyword_CopiedDepthTexture, e);
    }

    /// <summary>Depths must not be blended with their neighbours.</summary>
    internal static RenderTexture MakeDepth(string name, int width, int height) =>
        new(width, height, DepthBits, TextureFormat.Depth) { Name = name, Filter = TextureFilter.Point };

    /// <summary>Scenes that load behind the fader are not kept waiting by their own pictures.</summary>
    protected override void OnLateFrame()
    {
        mainCamera.IsCovered = UISystemManager.instance is { isFadeOut: true, isFadeAnimPlaying: false };
        if (isDepthCopied != LightmapProjectorDir.isAnyActive)
            SetCopiedDepthTextureEnabled(!isDepthCopied);
    }

    protected override void OnDestroyed()
    {
        ForgetMonitors();
        ClearRenderTexture();
        base.OnDestroyed();
    }

    private void InitializeRenderTexture(int width)
    {
        if (width <= 0)
            width = GlobalSettings.isValid ? GlobalSettings.instance.renderTextureWidth : UsualWidth;
        width = int.Min(width, Screen.Width);
        renderScale = (float)width / Screen.Width;
        int height = (Screen.Height * width + Screen.Width - 1) / Screen.Width;
        renderTex = new RenderTexture(width, height, DepthBits) { Name = "Scene" };
        if (RenderTexture.Supports(TextureFormat.Depth))
            depthTexture = MakeDepth("Depth of the scene", width, height);
        PublishTextures();
    }

    private void PublishTextures()
    {
        Shader.Globals.SetTexture("_TargetRenderTexture", renderTex);
        Shader.Globals.SetTexture("_TargetDepthTexture", depthTexture);
    }
}
