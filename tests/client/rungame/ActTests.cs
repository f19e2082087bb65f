/*
 * Fires events of an act at a running character and checks that the world looks the same again
 * afterwards. The constructor builds render manager, link resources, ground and run in turn and
 * waits for what loads. Describe turns the state of light, picture and runner into lines of text,
 * Fire sends an event, and Compare lists the lines that differ. One description from before the
 * first event serves the whole table, so a change that stays behind also spoils the rows after it.
 */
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
        // Fire hands over events by name, and this comes before any of them is sent.
        InitializeID();
        var root = track.Assets.Root;
        root.Add<GlobalSettings>();
        render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!, root.Transform).Get<RenderManager>()!;
        render.InitializeRender(284);
        // Describe reads the settings of this camera, not its pixels, so it need not draw.
        render.mainCamera.Enabled = false;
        InGameLinkResources.Create(root.Add<AssetLoader>());
        // Loading goes on while frames pass, so the host is stepped until the resources are valid;
        // the run is prepared only after that.
        track.Assets.StepUntil(() => InGameLinkResources.isValid);
        root.Add<StageGroundManager>();
        bool isReady = false;
        track.Run.GameInitialize(root.Transform, () => isReady = true);
        track.Assets.StepUntil(() => isReady);
        track.Run.Play();
        // The start of the run settles first, or the description from before would already be out
        // of date.
        track.Assets.Host.Step(Rest);
    }

    public void Dispose()
    {
        // Reset while the track whose root carries the manager is still there.
        StageGroundManager.instance.Reset();
        track.Dispose();
    }

    /// <summary>What an event changes comes back when the act ends, and sooner where another event says so.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhateverAnActChangesComesBack(bool isSooner)
    {
        (ID Kind, int[] Ints, float[] Floats, string Text, ID Back)[] changes =
        [
            (ID.SET_STAGE_VISIBLE, [0, 1], [1f, 0f, 0f, 1f, 5f, 9f], "", ID.SET_STAGE_VISIBLE),
            (ID.SET_ALPHA, [], [0.4f], "", ID.SET_ALPHA),
            (ID.SET_ALPHA_FADE, [1], [9f], "", ID.SET_ALPHA),
            (ID.SET_CHARA_AMBIENT, [], [1f, 0f, 0f, 1f, 0f], "", ID.RESET_CHARA_AMBIENT),
            (ID.SET_RIM_COLOR, [], [1f, 0f, 0f, 2f, 1f, 0f], "", ID.RESET_RIM_COLOR),
            (ID.SET_STAGE_COLOR, [1], [0.2f, 0.2f, 0.2f, 1f, 0f], "", ID.SET_STAGE_COLOR),
            (ID.TURN_OFF_LENS_FLARE, [1], [], "", ID.TURN_OFF_LENS_FLARE),
            (ID.SET_SCREEN_INVERT, [1], [1f, 1f, 1f, 0f], "", ID.SET_SCREEN_INVERT),
            (ID.SET_CHARA_LIGHT, [], [1f, 0f, 0f, 1f, 0f, 40f, 0f, 2f, 0f], "", ID.RESET_CHARA_LIGHT),
            (ID.SET_CHARA_LIGHT_LIMIT, [1], [], "", ID.SET_CHARA_LIGHT_LIMIT),
            (ID.CHANGE_SHADER_QUALITY, [1], [], "", ID.CHANGE_SHADER_QUALITY),
            (ID.SET_CAMERA_NEAR, [], [2f], "", ID.RESET_CAMERA_NEAR),
            (ID.SET_CAMERA_FAR, [], [20f], "", ID.RESET_CAMERA_FAR),
            (ID.SET_BLOOM, [], [0f, 0.3f, 3f, 0f], "", ID.RESET_BLOOM),
            (ID.ENABLE_DOF, [1], [2f, 2f], "", ID.RESET_DOF),
            (ID.HIDE_NODE, [1], [], "face", ID.RESET_HIDE_NODE),
            (ID.SET_HSV, [1], [0.5f, 1f, 1f, 0f], "", ID.SET_HSV),
            (ID.DISABLE_FOG, [1], [], "", ID.DISABLE_FOG),
            (ID.SET_FOG_DENSITY, [], [0.7f], "", ID.RESET_FOG_DENSITY),
        ];
        // Gives SET_CHARA_LIGHT_LIMIT something to limit. It is set before the first description,
        // so it does not count as a change itself.
        RunGameSettings.instance.character.charaLightLimitSettings = new() { enable = true, dirY = [70f] };
        var before = Describe();
        // Assert.All goes through the whole table even after a failure and reports the rows that
        // failed together.
        Assert.All(changes, change =>
        {
            track.Clear();
            Fire(change.Kind, change.Ints, change.Floats, change.Text);
            track.Assets.Host.Step(4);
            // Without this check an event that does nothing would pass, since there would be
            // nothing to take back.
            Assert.NotEqual("", Compare(before, Describe()));
            if (isSooner)
                Fire(change.Back, [change.Back switch { ID.SET_STAGE_VISIBLE => 1, ID.CHANGE_SHADER_QUALITY => 2, _ => 0 }],
                    change.Back == ID.SET_ALPHA ? [1f] : [], "");
            else
                track.Suzu.ActRun(RunGameCharacterObject.RunGameMotionName.Run);
            track.Assets.Host.Step(Rest);
            Assert.Equal("", Compare(before, Describe()));
        });
    }

    private void Fire(ID kind, int[] ints, float[] floats, string text)
    {
        var info = new EventInfo { name = kind.ToString(), intParams = ints, floatParams = floats, stringParams = [text] };
        // The fields are filled in before Initialize, and Initialize runs before the runner sees
        // the event.
        info.Initialize();
        track.Suzu.OnProceduralEvent(new ProceduralEventProcessor(), info);
    }

    /// <summary>
    /// Gives an empty string when nothing differs. Lines are paired by position, which works
    /// because Describe returns the same number of lines in the same order.
    /// </summary>
    private static string Compare(string[] before, string[] after) =>
        string.Join(", ", before.Zip(after).Where(static pair => pair.First != pair.Second)
            .Select(static pair => $"{pair.First} -> {pair.Second}"));

    /// <summary>All that is seen of the light, the picture and the runner.</summary>
    private string[] Describe()
    {
        var colors = new[] { "_StageColor", "_AmbientLightColor", "_CharaLightDir", "_CharaLightColor" }.Select(
            static name => Shader.Globals.Has(name) ? Shader.Globals.GetVector(name) : Vector4.One);
        // Colours are written with two decimals, which hides tiny remains of a fade.
        var picture = render.screenPostProcessPipeline!;
        var effects = Enum.GetValues<ScreenPostProcessPipeline.Fx>().Where(picture.IsFxEnabled);
        var bloom = picture.bloom!.settings;
        var suzu = track.Suzu;
        var parts = suzu._renderers.Select(static part => (part.Enabled, part.Material!.Shader!.Name));
        return
        [
            .. colors.Select(static color => $"{color:0.00}"), string.Join(' ', effects), $"bloom {bloom.threshold} {bloom.intensity}",
            $"camera {render.mainCamera.Near} {render.mainCamera.Far}",
            $"{Scenes.Current.Atmosphere} {Shader.IsKeywordEnabled("DONT_APPLY_FOG")}",
            $"shadows {DirectionalLight.ShadowsEnabled} {render.mainCamera.SceneObject.Get<BoxCollider>()!.Enabled}", $"alpha {suzu.alpha}",
            $"{suzu.GetNowRimData(false, "")}", string.Join(' ', parts),
        ];
    }
}
