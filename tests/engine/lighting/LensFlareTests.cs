/*
 * Checks where the spots of a lens flare are drawn, how they fade and what hides them, by placing
 * the light at known points and reading colours back from the picture. Points are offsets in
 * pixels from the middle of the screen. After each change Look comes first; Read only asks for
 * further points with nothing changed in between.
 */
using System.Numerics;
using Engine.Tests.Rendering;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Lighting;

public class LensFlareTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SpotsLieOnTheLineThroughTheMiddleAndFadeWithTheLight(bool orthographic)
    {
        using var studio = new Studio();
        studio.Camera.Orthographic = orthographic;
        var flare = new SceneObject("Sun").Add<LensFlare>();
        // A spot stands at the light's offset times one minus Way: from (400, 200), Way 1 gives
        // the middle and 1.5 gives (-200, -100).
        flare.Spots = [new FlareSpot { Color = Red }, new FlareSpot { Way = 1f, Color = Green },
            new FlareSpot { Way = 1.5f, Color = Blue }];
        flare.Transform.Position = studio.Camera.ScreenToWorld(new Vector3(Screen.Size * 0.5f + new Vector2(400f, 200f), 8f));

        Assert.Equal(Red, studio.Look(400, 200));
        Assert.Equal(Green, studio.Read(0, 0));
        Assert.Equal(Blue, studio.Read(-200, -100));
        Assert.Equal(Black, studio.Read(-200, 100));

        flare.Transform.Position = studio.Camera.ScreenToWorld(new Vector3(Screen.Size * 0.5f + new Vector2(400f, 432f), 8f));
        Assert.InRange(studio.Look(0, 0).G, 120, 135);

        flare.Transform.Position = studio.Camera.ScreenToWorld(new Vector3(Screen.Size * 0.5f + new Vector2(400f, 200f), -8f));
        Assert.Equal(Black, studio.Look(0, 0));
    }

    [Fact]
    public void WhateverComesBeforeTheLightHidesItsSpots()
    {
        using var studio = new Studio();
        studio.Camera.Orthographic = false;
        var flare = new SceneObject("Sun").Add<LensFlare>();
        flare.Spots = [new FlareSpot { Way = 1f, Color = Green }];
        flare.Transform.Position = new Vector3(1f, 0.5f, 8f);
        Assert.Equal(Green, studio.Look(0, 0));

        // Even a trigger hides the spots, and one as thin as this, from 0.015 to 0.025 ahead of
        // the camera.
        var lid = studio.Camera.SceneObject.Add<BoxCollider>();
        (lid.IsTrigger, lid.Size, lid.Center) = (true, new Vector3(1f, 1f, 0.01f), new Vector3(0f, 0f, 0.02f));
        Assert.Equal(Black, studio.Look(0, 0));
        lid.Enabled = false;
        Assert.Equal(Green, studio.Look(0, 0));
    }
}
