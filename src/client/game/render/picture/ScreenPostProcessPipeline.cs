using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>
/// Finishes the picture of the camera on the same object with its effects, one after another. Switches and settings are seen after the
/// next <see cref="Rebuild"/>.
/// </summary>
public partial class ScreenPostProcessPipeline : Component
{
    private readonly ScreenPostProcess?[] fxs = new ScreenPostProcess?[Enum.GetValues<Fx>().Length];

    /// <summary>In the order of the chain. <see cref="Make"/> says what does them.</summary>
    public enum Fx
    {
        Dof = 0,
        Bloom = 1,
        Fxaa = 2,
        Invert = 3,
        HSV = 4,
    }

    /// <summary>Tells of every effect after each rebuild. Forgotten when the chain ends.</summary>
    public event Action<Fx, bool>? onRebuilt;

    /// <summary>Whether this is a small picture beside the main one, and has no say in how the main scene is drawn. Set it first.</summary>
    public bool isMonitor { get; set; }

    public Camera? camera { get; private set; }

    public RenderBuffer depthBuffer { get; private set; }

    public RenderTexture? depthTexture { get; private set; }

    /// <summary>What the camera draws to while any effect is on.</summary>
    public RenderTexture? inputRT { get; private set; }

    /// <summary>The finished picture.</summary>
    public RenderTexture? outputRT { get; private set; }

    /// <summary>Null where there is no depth to read.</summary>
    public Dof? dof => GetFx(Fx.Dof) as Dof;

    public Bloom? bloom => GetFx(Fx.Bloom) as Bloom;

    public Fxaa? fxaa => GetFx(Fx.Fxaa) as Fxaa;

    public Invert? invert => GetFx(Fx.Invert) as Invert;

    public HSV? hsv => GetFx(Fx.HSV) as HSV;

    public bool isValid => inputRT != null;

    /// <summary>Sets the chain up with all effects off. False when it is set up already, or cannot be.</summary>
    public bool Initialize(RenderTexture? output_rt, RenderBuffer depth_buf, RenderTexture? depth_tex)
    {
        camera = SceneObject.Get<Camera>();
        if (output_rt == null || isValid || camera == null)
            return false;
        var (width, height) = (output_rt.Width, output_rt.Height);
        inputRT = new RenderTexture(width, height, 0, output_rt.Format) { Name = "Unfinished picture" };
        if (!inputRT.Create())
        {
            Terminate();
            return false;
        }

        (outputRT, depthBuffer, depthTexture) = (output_rt, depth_buf, depth_tex);
        for (int i = 0; i < fxs.Length; i++)
        {
            fxs[i] = Make((Fx)i);
            fxs[i]?.Initialize(width, height);
        }

        onRebuilt = null;
        return true;
    }

    /// <summary>Gives everything back. The camera draws straight to the finished picture again.</summary>
    public void Terminate()
    {
        onRebuilt = null;
        RemoveCommandBuffer();
        for (int i = 0; i < fxs.Length; i++)
        {
            SetFxEnabled((Fx)i, false);
            fxs[i]?.Release();
            fxs[i] = null;
        }

        DrawTo(outputRT);
        Destroy(inputRT);
        (inputRT, outputRT, depthTexture, depthBuffer) = (null, null, null, default);
    }

    /// <summary>Writes down anew what the camera does with its picture.</summary>
    public void Rebuild()
    {
        if (camera == null || !isValid)
            return;
        RemoveCommandBuffer();
        DrawTo(IsFxEnabled() ? inputRT : outputRT);
        RenderTexture? last = null;
        for (int i = 0; i < fxs.Length; i++)
        {
            if (fxs[i] is not { enabled: true } fx)
                continue;
            last = fx.Rebuild(last != null && !BeginsAnew((Fx)i) ? last : inputRT, IsFollowed((Fx)i) ? null : outputRT);
            camera.AddCommandBuffer(fx.cameraEvent, fx.cmdBuf!);
        }

        for (int i = 0; i < fxs.Length; i++)
        {
            if (fxs[i] is { } fx)
                onRebuilt?.Invoke((Fx)i, fx.enabled);
        }
    }

    /// <summary>Takes the effects off the camera until the next <see cref="Rebuild"/>.</summary>
    public void RemoveCommandBuffer()
    {
        if (camera == null)
            return;
        foreach (var fx in fxs)
        {
            if (fx?.cmdBuf is { } commands)
                camera.RemoveCommandBuffer(fx.cameraEvent, commands);
        }
    }

    protected override void OnDestroyed() => Terminate();

    private ScreenPostProcess? Make(Fx fx) => fx switch
    {
        Fx.Dof => depthTexture != null ? new Dof(camera!, depthTexture) : null,
        Fx.Bloom => new Bloom(!isMonitor),
        Fx.Fxaa => new Fxaa(),
        Fx.Invert => new Invert(),
        Fx.HSV => new HSV(),
        _ => throw new NotSupportedException($"Nothing is made for {fx}"),
    };

    /// <summary>
    /// Inverting and colouring begin with the scene as it was drawn, all others with what the effects before them made of it.
    /// </summary>
    private static bool BeginsAnew(Fx fx) => fx is Fx.Invert or Fx.HSV;

    /// <summary>Whether a later effect goes on with the picture of this one.</summary>
    private bool IsFollowed(Fx fx)
    {
        for (var next = fx + 1; (int)next < fxs.Length; next++)
        {
            if (IsFxEnabled(next) && !BeginsAnew(next))
                return true;
        }

        return false;
    }

    /// <summary>Lights glow that are brighter than paper, so with bloom all is drawn darker and there is room for them.</summary>
    private void DrawTo(RenderTexture? picture)
    {
        if (camera == null)
            return;
        if (picture != null)
            camera.SetTargetBuffers(picture.ColorBuffer, depthBuffer);
        camera.ColorScale = bloom is { enabled: true, settings: var settings }
            ? new Vector2(settings.dynamicRangeScale, settings.fxDynamicRangeScale)
            : Vector2.One;
    }
}
