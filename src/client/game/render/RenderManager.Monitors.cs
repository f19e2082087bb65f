/*
 * Gives the cameras of monitors their own effect pipeline, modelled on the main scene's. While the
 * monitor events are followed, a shown monitor gets the pipeline and a disabled one loses it. The
 * main pipeline is read at the moment of showing, so later changes to it reach a monitor only when
 * it is shown again.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Small scenes in the interface get the effects that the main one has.</summary>
public partial class RenderManager
{
    /// <summary>Finishes what a camera draws to a texture like the main picture, but for depth of field.</summary>
    public static void ApplyScreenPostEffect(Camera? c, RenderTexture? rt)
    {
        if (c == null || rt == null)
            return;
        var main = isValid ? instance.screenPostProcessPipeline : null;
        // Without effects to copy, a pipeline left from an earlier showing is taken down too.
        if (main == null || !main.IsFxEnabled())
        {
            DestroyScreenPostEffect(c);
            return;
        }

        // A camera shown before keeps its components, so none are added twice.
        var pipeline = c.SceneObject.Get<ScreenPostProcessPipeline>();
        if (pipeline == null)
        {
            pipeline = c.SceneObject.Add<ScreenPostProcessPipeline>();
            pipeline.isMonitor = true;
            c.SceneObject.Add<DofAutoFocus>();
        }

        if (!pipeline.isValid && !pipeline.Initialize(rt, rt.DepthBuffer, null))
            return;
        pipeline.SetFxEnabled(main);
        pipeline.Rebuild();
    }

    private static void FollowMonitors()
    {
        // InitializeRender may run many times; removing the handlers first keeps each subscribed
        // once. Removing one that is not there does nothing.
        ForgetMonitors();
        Monitor.onShow += ApplyScreenPostEffect;
        Monitor.onDisable += DestroyScreenPostEffect;
    }

    private static void ForgetMonitors()
    {
        Monitor.onShow -= ApplyScreenPostEffect;
        Monitor.onDisable -= DestroyScreenPostEffect;
    }

    private static void ApplyScreenPostEffect(Monitor monitor)
    {
        if (monitor.GetMonitorItem() is { isValid: true, camera: var camera })
            ApplyScreenPostEffect(camera, monitor.renderTexture);
    }

    private static void DestroyScreenPostEffect(Monitor monitor)
    {
        if (monitor.GetMonitorItem() is { isValid: true, camera: var camera })
            DestroyScreenPostEffect(camera);
    }

    private static void DestroyScreenPostEffect(Camera camera)
    {
        var pipeline = camera.SceneObject.Get<ScreenPostProcessPipeline>();
        // The pipeline is ended before its component is destroyed. A camera that never had one
        // passes through here as well.
        if (pipeline != null)
            pipeline.Terminate();
        Destroy(pipeline);
        Destroy(camera.SceneObject.Get<DofAutoFocus>());
    }
}
