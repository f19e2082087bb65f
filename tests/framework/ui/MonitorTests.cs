/*
 * Checks monitors, which show a scene of their own through a camera and a texture. One test looks
 * at how places, layers and roots are given out and taken back, the other reads pixels from the
 * screen while a monitor fades, is switched off and on, and hides.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

public sealed class MonitorTests : PictureTests
{
    [Fact]
    public void EachMonitorHasAPlaceAndALayerOfItsOwnUntilAllAreTaken()
    {
        // There are 64 places, so the last of these 65 gets none and must be disabled.
        var monitors = Enumerable.Range(0, 65).Select(_ => Add<Monitor>(0f, 0f, 50f, 50f)).ToList();
        var places = new[] { 0, 1, 8 }.Select(
            id => (monitors[id].GetMonitorItem().rootTransform.LocalPosition, monitors[id].GetMonitorItem().camera.LayerMask));
        // Places lie 25 apart in rows of eight, so number 8 starts the second row. Neighbours 0
        // and 1 differ in layer, while 8 has that of 0 again.
        Assert.Equal([(new Vector3(0f, -50f, 0f), 64), (new Vector3(25f, -50f, 0f), 128), (new Vector3(0f, -75f, 0f), 64)], places);
        Assert.False(monitors[64].Enabled);

        var root = monitors[3].GetMonitorItem().rootObject;
        _ = new SceneObject("Model", root.Transform);
        EngineObject.DestroyNow(monitors[3]);
        host.Step();
        // The added model is gone and the root is put to sleep, ready for the next monitor.
        Assert.Equal((1, false), (root.Transform.ChildCount, root.Active));
        Assert.Same(root, Add<Monitor>(0f, 0f, 50f, 50f).GetMonitorItem().rootObject);
    }

    [Fact]
    public void ItsSceneFadesInAndOutAndComesBackWithIt()
    {
        var log = new List<string>();
        Monitor.onShow = _ => log.Add("show");
        Monitor.onHide = _ => log.Add("hide");
        var monitor = Add<Monitor>(0f, 0f, 100f, 100f);
        monitor.GetMonitorItem().camera.Background = new Color(1f, 0f, 0f);
        monitor.Show();
        int half = At(Look(), 0f, 0f).R;
        Assert.InRange(half, 20, 100);
        host.Step(8);
        Assert.Equal(255, At(Look(), 0f, 0f).R);

        var texture = monitor.renderTexture;
        monitor.SceneObject.SetActive(false);
        Assert.Equal(0, At(Look(), 0f, 0f).R);
        monitor.SceneObject.SetActive(true);
        Assert.Equal(255, At(Look(), 0f, 0f).R);
        // Switching off gives the texture up, so a new one is made on return, and "show" is logged
        // a second time.
        Assert.NotSame(texture, monitor.renderTexture);

        monitor.Hide(() => log.Add("gone"), true);
        host.Step(8);
        // The callback given to Hide runs before the general one.
        Assert.Equal(["show", "show", "gone", "hide"], log);
        Assert.False(monitor.isShow || monitor.GetMonitorItem().camera.Enabled);
    }
}
