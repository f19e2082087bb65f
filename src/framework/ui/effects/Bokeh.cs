/*
 * Blurs through a command buffer that runs after the camera has drawn everything and is attached
 * only while the rate is above 0. SetRate attaches or detaches it and hands the rate to the
 * material, while Attach records the commands when the buffer is empty. Refresh has them recorded
 * anew.
 */
using Engine;

namespace Quarn;

/// <summary>Blurs what a camera has drawn into its texture.</summary>
public class Bokeh : IRate
{
    private static readonly PropertyName _BokehTmpTex = "_BokehTmpTex";
    private static readonly PropertyName _Rate = "_Rate";

    private readonly Camera? camera;
    private readonly Material? material;
    private readonly CommandBuffer commandBuffer = new("Bokeh");
    private RenderTexture? renderTexture;
    private float blendRate;

    /// <summary>Without a texture the camera's target is meant.</summary>
    public Bokeh(Camera? _camera, RenderTexture? render_tex, Material? _material)
    {
        camera = _camera;
        renderTexture = render_tex;
        material = _material;
    }

    /// <summary>From 0, which costs nothing, to 1.</summary>
    public void SetRate(float rate)
    {
        rate = float.Clamp(rate, 0f, 1f);
        if (rate == blendRate || camera == null || material == null)
            return;
        if (renderTexture == null)
            renderTexture = camera.TargetTexture;
        // Returns before blendRate is stored, so a later call with the same rate tries again.
        if (renderTexture == null)
            return;
        // Going from 0.3 to 0.6 takes neither branch, because the buffer is attached already.
        if (rate == 0f)
            camera.RemoveCommandBuffer(CameraEvent.AfterEverything, commandBuffer);
        else if (blendRate == 0f)
            Attach(camera, renderTexture, material);
        blendRate = rate;
        material.SetFloat(_Rate, rate);
    }

    public float GetRate() => blendRate;

    public void Refresh()
    {
        float rate = blendRate;
        SetRate(0f);
        // An empty buffer makes Attach record again with the texture's present size; at rate 0
        // that waits for the next rate above 0.
        commandBuffer.Clear();
        SetRate(rate);
    }

    private void Attach(Camera camera, RenderTexture picture, Material material)
    {
        if (commandBuffer.Count == 0)
        {
            commandBuffer.GetTemporary(_BokehTmpTex, picture.Width / 2, picture.Height / 2);
            commandBuffer.Copy(picture, _BokehTmpTex, material);
            commandBuffer.Copy(_BokehTmpTex, picture, material, 1);
        }

        camera.AddCommandBuffer(CameraEvent.AfterEverything, commandBuffer);
    }
}
