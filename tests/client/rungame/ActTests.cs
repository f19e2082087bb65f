using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight.Tests.RunGame;

/// <summary>What the acts of a runner do to everything around her, in the street where she runs.</summary>
public sealed class ActTests : IDisposable
{
    /// <summary>Frames in which everything is itself again.</summary>
    private const int Rest = 25;

    private readonly Track track = new(new TestHost(284, 160));
    private readonly RenderManager render;

    public ActTests()
    {
        InitializeID();
        var root = track.Assets.Root;
        root.Add<GlobalSettings>();
        render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!, root.Transform).Get<RenderManager>()!;
        render.InitializeRender(284);
        render.mainCamera.Enabled = false;
        InGameLinkResources.Create(root.Add<AssetLoader>());
        track.Assets.StepUntil(() => InGameLinkResources.isValid);
        root.Add<StageGroundManager>();
        bool isReady = false;
        track.Run.GameInitialize(root.Transform, () => isReady = true);
        track.Assets.StepUntil(() => isReady);
        track.Run.Play();
        track.Assets.Host.Step(Rest);
    }

    public void Dispose()
    {
        StageGroundManager.instance.Reset();
        track.Dispose();
    }

    [Fact]
    public void WhateverAnActChangesComesBackWhenItEnds()
    {
        (ID Kind, int[] Ints, float[] Floats, string Text)[] changes =
        [
            (ID.SET_STAGE_VISIBLE, [0, 1], [1f, 0f, 0f, 1f, 5f, 9f], ""),
            (ID.SET_ALPHA, [], [0.4f], ""),
            (ID.SET_ALPHA_FADE, [1], [9f], ""),
            (ID.SET_CHARA_AMBIENT, [], [1f, 0f, 0f, 1f, 0f], ""),
            (ID.SET_RIM_COLOR, [], [1f, 0f, 0f, 2f, 1f, 0f], ""),
            (ID.SET_STAGE_COLOR, [1], [0.2f, 0.2f, 0.2f, 1f, 0f], ""),
            (ID.SET_SCREEN_INVERT, [1], [1f, 1f, 1f, 0f], ""),
            (ID.SET_CHARA_LIGHT, [], [1f, 0f, 0f, 1f, 0f, 40f, 0f, 2f, 0f], ""),
            (ID.CHANGE_SHADER_QUALITY, [1], [], ""),
            (ID.SET_CAMERA_NEAR, [], [2f], ""),
            (ID.SET_CAMERA_FAR, [], [20f], ""),
            (ID.SET_BLOOM, [], [0f, 0.3f, 3f, 0f], ""),
            (ID.ENABLE_DOF, [1], [2f, 2f], ""),
            (ID.HIDE_NODE, [1], [], "face"),
            (ID.SET_HSV, [1], [0.5f, 1f, 1f, 0f], ""),
            (ID.DISABLE_FOG, [1], [], ""),
            (ID.SET_FOG_DENSITY, [], [0.7f], ""),
        ];
        var before = Describe();
        Assert.All(changes, change =>
        {
            track.Clear();
            var info = new EventInfo { name = change.Kind.ToString(), intParams = change.Ints, floatParams = change.Floats, stringParams = [change.Text] };
            info.Initialize();
            track.Suzu.OnProceduralEvent(new ProceduralEventProcessor(), info);
            track.Assets.Host.Step(4);
            Assert.NotEqual("", Compare(before, Describe()));
            track.Suzu.ActRun(RunGameCharacterObject.RunGameMotionName.Run);
            track.Assets.Host.Step(Rest);
            Assert.Equal("", Compare(before, Describe()));
        });
    }

    private static string Compare(string[] before, string[] after) =>
        string.Join(", ", before.Zip(after).Where(static pair => pair.First != pair.Second).Select(static pair => $"{pair.First} -> {pair.Second}"));

    /// <summary>All that is seen of the light, the picture and the runner.</summary>
    private string[] Describe()
    {
        var colors = new[] { "_StageColor", "_AmbientLightColor", "_CharaLightDir", "_CharaLightColor" }.Select(static name => Shader.Globals.Has(name) ? Shader.Globals.GetVector(name) : Vector4.One);
        var picture = render.screenPostProcessPipeline!;
        var effects = Enum.GetValues<ScreenPostProcessPipeline.Fx>().Where(picture.IsFxEnabled);
        var bloom = picture.bloom!.settings;
        var suzu = track.Suzu;
        var parts = suzu._renderers.Select(static part => (part.Enabled, part.Material!.Shader!.Name));
        return
        [
            .. colors.Select(static color => $"{color:0.00}"), string.Join(' ', effects), $"bloom {bloom.threshold} {bloom.intensity}",
            $"camera {render.mainCamera.Near} {render.mainCamera.Far}", $"{Scenes.Current.Atmosphere} {Shader.IsKeywordEnabled("DONT_APPLY_FOG")}",
            $"shadows {DirectionalLight.ShadowsEnabled}", $"alpha {suzu.alpha}", $"{suzu.GetNowRimData(false, "")}", string.Join(' ', parts),
        ];
    }
}
