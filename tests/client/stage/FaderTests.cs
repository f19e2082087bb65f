/*
 * Checks a fade over a white camera picture by reading one pixel before, during and after it, and
 * by counting how often the fader reports its end.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>A colour that comes over the picture of a camera and goes again.</summary>
public sealed class FaderTests : IDisposable
{
    private readonly TestHost host = new(64, 36);

    public void Dispose() => host.Dispose();

    [Fact]
    public void APictureIsCoveredAndUncovered()
    {
        var camera = new SceneObject("Eye").Add<Camera>();
        (camera.Background, camera.Depth) = (Color.White, 1f);
        var fader = camera.SceneObject.Add<Fader>();
        host.Step();
        Assert.Equal(255, Brightness());

        int ends = 0;
        // Four frames long: after two the white is half covered, about 127 of 255, and the fifth
        // step lies safely past the end.
        fader.FadeStart(Fader.Fade.Out, 4f / 30f, Color.Black, () => ends++);
        host.Step(2);
        Assert.InRange(Brightness(), 125, 130);
        host.Step(3);
        Assert.Equal((0, 1, false), (Brightness(), ends, fader.isPlaying));

        // A fade without length is over within one step and still reports its end.
        fader.FadeStart(Fader.Fade.In, 0f, Color.Black, () => ends++);
        host.Step();
        Assert.Equal((255, 2), (Brightness(), ends));
    }

    private int Brightness() => host.ReadScreen()[30, 18].R;
}
