/*
 * Checks what a quality level does to the frame rate, the picture size and the effects once it is
 * applied, and that a reset takes the first two back. xUnit makes a new instance for each row of
 * data, so a row starts with its own host and settings, and the constructor gives the three levels
 * 0, 30 and 60 frames. Where the picture matters, a RenderManager is made before the quality is
 * applied, because the results are read from it.
 */
using System;
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Render;

public sealed class QualityTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host is there before the first SceneObject
    /// is made.
    /// </summary>
    private readonly TestHost host = new();
    private readonly GlobalSettings global = new SceneObject("global").Add<GlobalSettings>();
    private readonly InGameQualitySettings quality = new SceneObject("quality").Add<InGameQualitySettings>();

    public QualityTests()
    {
        (quality.low.fps, quality.middle.fps, quality.high.fps) = (0, 30, 60);
    }

    public void Dispose()
    {
        host.Dispose();
    }

    /// <summary>
    /// Levels count from 0 for low to 2 for high. A 7 fits none and ends at the middle's 30,
    /// whether asked for directly or taken from the option. Low has 0 frames here, yet 1 is
    /// expected.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 1)]
    [InlineData(2, 0, 60)]
    [InlineData(7, 0, 30)]
    [InlineData(-1, 2, 60)]
    [InlineData(-1, 7, 30)]
    public void ANegativeQualityMeansThePlayers(int asked, int option, int frameRate)
    {
        global.option.ingameQuality = option;
        quality.ApplySetting(asked);
        Assert.Equal(frameRate, Time.TargetFrameRate);
        quality.ResetSetting();
        Assert.Equal(30, Time.TargetFrameRate);
    }

    [Theory]
    [InlineData(1280, 1280, 722)]
    [InlineData(1920, 1704, 960)]
    [InlineData(0, 640, 361)]
    public void TheSceneIsDrawnAsWideAsTheQualitySaysAndNoWiderThanTheScreen(int asked, int width, int height)
    {
        // Counts where the level asks for 0. Heights keep the shape of 1704 by 960 and round up:
        // 1280 * 960 / 1704 = 721.1 gives 722.
        global.renderTextureWidth = 640;
        var render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        quality.middle.screenSize = asked;
        quality.ApplySetting(1);
        Assert.Equal((width, height), ((int)render.mainCamera.PictureSize.X, (int)render.mainCamera.PictureSize.Y));
        Assert.Equal(width / 1704f, render.renderScale);
        quality.ResetSetting();
        Assert.True(render.mainCamera.PictureSize == Screen.Size && render.renderTex == null);
    }

    [Theory]
    [InlineData(false, InGameQualitySettings.InGameOption.AAQuality.Quality, false, Fxaa.Preset.Default)]
    [InlineData(true, InGameQualitySettings.InGameOption.AAQuality.ExtremeQuality, true, Fxaa.Preset.ExtremeQuality)]
    [InlineData(true, InGameQualitySettings.InGameOption.AAQuality.None, true, Fxaa.Preset.Performance)]
    public void TheQualitySetsEdgesOnlyWhereItSaysSo(
        bool setsFxaa, InGameQualitySettings.InGameOption.AAQuality asked, bool isOn, Fxaa.Preset preset)
    {
        var render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        // Unlike the Default expected in the first row, so that row also shows this preset staying
        // out when nothing is overridden.
        render.defaultParams = new ScreenPostProcessDefaultParams { fxaa = { preset = (int)Fxaa.Preset.Performance } };
        (quality.middle.overrideFXAA, quality.middle.FXAAQuality, quality.middle.bloomRadius) = (setsFxaa, asked, 7f);
        quality.ApplyPostProcess(1);
        quality.ApplySetting(1);
        quality.ApplyPostProcess(1);
        var pipeline = render.screenPostProcessPipeline!;
        Assert.Equal((isOn, preset, 7f), (pipeline.fxaa!.enabled, pipeline.fxaa.model.preset, pipeline.bloom!.settings.radius));
    }
}
