using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Draws the scene behind the user interface.</summary>
public partial class RenderManager : SceneSingleton<RenderManager>
{
    private const int UsualWidth = 1280;
    private const int DepthBits = 24;

    public Camera mainCamera = null!;

    /// <summary>What is done to the finished picture; null while nothing is.</summary>
    [NotAuthored]
    public IScreenPostProcess? screenPostProcessPipeline;

    /// <summary>What the scene is drawn to; none while it is drawn to the screen.</summary>
    public RenderTexture? renderTex { get; private set; }

    /// <summary>How wide <see cref="renderTex"/> is beside the screen.</summary>
    public float renderScale { get; private set; } = 1f;

    /// <summary>Draws the scene to a texture from now on. It has the screen's shape and is never larger; 0 is the usual width.</summary>
    public void InitializeRender(int width)
    {
        if (width <= 0)
            width = GlobalSettings.isValid ? GlobalSettings.instance.renderTextureWidth : UsualWidth;
        width = int.Min(width, Screen.Width);
        ClearRenderTexture();
        renderScale = (float)width / Screen.Width;
        int height = (Screen.Height * width + Screen.Width - 1) / Screen.Width;
        renderTex = new RenderTexture(width, height, DepthBits);
        mainCamera.TargetTexture = renderTex;
    }

    /// <summary>Draws to the screen again.</summary>
    public void ClearRenderTexture()
    {
        mainCamera.TargetTexture = null;
        if (renderTex != null)
            Destroy(renderTex);
        renderTex = null;
        renderScale = 1f;
    }

    protected override void OnDestroyed()
    {
        if (renderTex != null)
            Destroy(renderTex);
        base.OnDestroyed();
    }
}
