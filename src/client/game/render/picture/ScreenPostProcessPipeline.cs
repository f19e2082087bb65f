using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>
/// Finishes the picture of the camera on the same object with up to five effects, one after another. Switches and settings are
/// seen after the next <see cref="Rebuild"/>.
/// </summary>
public partial class ScreenPostProcessPipeline : Component
{
    private readonly ScreenPostProcess?[] fxs = new ScreenPostProcess?[5];

    /// <summary>In the order of the chain.</summary>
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
    public Dof? dof { get; private set; }

    public Bloom? bloom { get; private set; }

    public Fxaa? fxaa { get; private set; }

    public Invert? invert { get; private set; }

    public HSV? hsv { get; private set; }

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
        if (depth_tex != null)
        {
            fxs[(int)Fx.Dof] = dof = new Dof();
            dof.Initialize(camera, depth_tex, width, height);
        }

        fxs[(int)Fx.Bloom] = bloom = new Bloom(!isMonitor);
        bloom.Initialize(width, height);
        fxs[(int)Fx.Fxaa] = fxaa = new Fxaa();
        fxaa.Initialize(width, height);
        fxs[(int)Fx.Invert] = invert = new Invert();
        invert.Initialize(width, height);
        fxs[(int)Fx.HSV] = hsv = new HSV();
        hsv.Initialize(width, height);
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

        (dof, bloom, fxaa, invert, hsv) = (null, null, null, null, null);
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
            last = fx.Rebuild(last != null ? last : inputRT, IsFollowed((Fx)i) ? null : outputRT);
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

    /// <summary>Only depth of field and bloom hand their picture on. Inverting and colouring begin with the scene as it was drawn.</summary>
    private bool IsFollowed(Fx fx) => fx switch
    {
        Fx.Dof => IsFxEnabled(Fx.Bloom) || IsFxEnabled(Fx.Fxaa),
        Fx.Bloom => IsFxEnabled(Fx.Fxaa),
        _ => false,
    };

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
