/*
 * Checks what applying and resetting a quality level does to the frame rate, the render texture
 * and the post-processing. The levels are the indexes 0 for low, 1 for middle and 2 for high, and
 * a negative one defers to the option in GlobalSettings. Post-processing is watched through a
 * recording pipeline in place of a real one.
 */
using System;
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Settings;

public sealed class QualityTests : IDisposable
{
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
    /// The three levels have frame rates of 0, 30 and 60, so the result shows which was used. A
    /// rate of 0 becomes 1, an index out of range such as 7 means middle, and -1 takes the player's
    /// option, to which the same rule applies.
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

    /// <summary>
    /// Height follows the 1704 by 960 shape, rounded up: 1280 * 960 / 1704 is 721.1 and gives 722.
    /// A width of 1920 is cut to 1704, and 0 takes the global renderTextureWidth of 640.
    /// </summary>
    [Theory]
    [InlineData(1280, 1280, 722)]
    [InlineData(1920, 1704, 960)]
    [InlineData(0, 640, 361)]
    public void TheSceneIsDrawnAsWideAsTheQualitySaysAndNoWiderThanTheScreen(int asked, int width, int height)
    {
        global.renderTextureWidth = 640;
        var render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        quality.middle.screenSize = asked;
        quality.ApplySetting(1);
        Assert.Equal((width, height), (render.mainCamera.TargetTexture!.Width, render.mainCamera.TargetTexture.Height));
        Assert.Equal(width / 1704f, render.renderScale);
        quality.ResetSetting();
        Assert.True(render.mainCamera.TargetTexture == null && render.renderTex == null);
    }

    /// <summary>
    /// Without an FXAA override or bloom there is not even a rebuild. Otherwise the rebuild comes
    /// once, after the other calls; the None preset leads to the default parameters instead of a
    /// numbered preset.
    /// </summary>
    [Theory]
    [InlineData(false, InGameQualitySettings.InGameOption.AAQuality.Quality, false, "")]
    [InlineData(false, InGameQualitySettings.InGameOption.AAQuality.Quality, true, "bloom 4,rebuild")]
    [InlineData(true, InGameQualitySettings.InGameOption.AAQuality.ExtremeQuality, false, "fxaa True,preset 4,rebuild")]
    [InlineData(true, InGameQualitySettings.InGameOption.AAQuality.None, true, "fxaa True,default,bloom 4,rebuild")]
    public void OnlyWhatChangesIsRebuilt(bool setsFxaa, InGameQualitySettings.InGameOption.AAQuality preset, bool hasBloom, string expected)
    {
        var pipeline = new Pipeline { HasBloom = hasBloom };
        new SceneObject("render").Add<RenderManager>().screenPostProcessPipeline = pipeline;
        (quality.middle.overrideFXAA, quality.middle.FXAAQuality) = (setsFxaa, preset);
        quality.ApplyPostProcess(1);
        Assert.Equal(expected, string.Join(',', pipeline.Done));
    }

    /// <summary>
    /// Writes down each call in order, so that the test can compare the whole sequence as one
    /// string.
    /// </summary>
    private sealed class Pipeline : IScreenPostProcess
    {
        public List<string> Done { get; } = new();

        public bool HasFxaa => true;

        public bool HasBloom { get; init; }

        public void EnableFxaa(bool enable) => Done.Add($"fxaa {enable}");

        public void SetFxaaPreset(int preset) => Done.Add($"preset {preset}");

        public void SetFxaaDefaultParams() => Done.Add("default");

        public void SetBloomRadius(float radius) => Done.Add($"bloom {radius}");

        public void Rebuild() => Done.Add("rebuild");
    }
}
