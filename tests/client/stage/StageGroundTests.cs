/*
 * Checks the loading, changing and removal of stage scenes. The constructor prepares a renderer,
 * the linked resources and a ground manager on a root that outlives scene changes; Open then loads
 * a stage and runs one frame. Much of what a stage changes lives in shader globals, keywords and
 * post effects outside its scene, so DescribeShared puts that state into one string to compare
 * before and after. Dispose resets the ground before the assets go, so that a test doesn't hand
 * its stage on to the next.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Paperlight.Tests.Gallery;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>The ground of the stage: how it comes, what can be changed on it, and that nothing of it stays.</summary>
public sealed class StageGroundTests : IDisposable
{
    private const string Dusk = "stage_100000101";

    private readonly PackedAssets assets = new(new TestHost(852, 480));
    private readonly StageGroundManager ground;
    private readonly RenderManager render;

    public StageGroundTests()
    {
        // The renderer and the ground manager hang on this root and have to survive the change of
        // scene that each stage brings.
        assets.Root.KeepAcrossScenes();
        assets.Root.Add<GlobalSettings>();
        render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!, assets.Root.Transform)
            .Get<RenderManager>()!;
        render.InitializeRender(852);
        // The camera stays off, as only the picture test needs it and turns it on for its last
        // frames.
        render.mainCamera.Enabled = false;
        InGameLinkResources.Create(assets.Root.Add<AssetLoader>());
        assets.StepUntil(() => InGameLinkResources.isValid);
        ground = assets.Root.Add<StageGroundManager>();
    }

    public void Dispose()
    {
        ground.Reset();
        assets.Dispose();
    }

    [Fact]
    public void NothingOfAStageStaysBehind()
    {
        string before = DescribeShared();
        Open(Dusk);
        // Without this difference the comparisons below would prove nothing.
        Assert.NotEqual(before, DescribeShared());
        ground.SetVisible(false);
        ground.DisableEngineFog(true);
        ground.sceneSettings!.EnableZClipping(true);
        ground.SetSystemFog(true, Color.Red, 1f, 2f);
        ground.SetFogDensity(3f);
        ground.EnableDofEvent(2f, true, 2f);
        ground.SetDofDistance(3f, 1f);
        ground.SetColor(Color.Black, 1f);
        ground.SetCharaAmbient(Color.Red, 1f);
        ground.SetCharaLight(true, Color.Blue, 1f, new Vector3(0f, 90f, 0f), 1f);
        // Ten frames are a third of a second, so the changes that take one second are still under
        // way when Reset comes.
        assets.Host.Step(10);
        ground.Reset();
        Assert.Equal(before, DescribeShared());
        // Two seconds are longer than the changes above, so one that had outlived Reset would have
        // written its values again by now.
        assets.Host.Step(60);
        Assert.Equal(before, DescribeShared());
    }

    [Fact]
    public void OneStageFollowsAnotherWhileTheRestOfTheGameStays()
    {
        Open(Dusk);
        // Both are taken before the fog is changed: the settings to see them go with their scene,
        // the atmosphere to see it restored.
        var (first, air) = (ground.sceneSettings!, Scenes.Current.Atmosphere);
        ground.SetSystemFog(true, Color.Red, 1f, 2f);
        ground.Reset();
        Assert.Equal(air, Scenes.Current.Atmosphere);
        Open("stage_100000102");
        // The variable still holds a reference, but the settings of a removed scene compare equal
        // to null.
        Assert.True(first == null && ground.sceneSettings != null && render != null);
        // The angle belongs to the second stage and shows that its own settings are in use.
        Assert.Equal(192f, Euler.FromRotation(ground.sceneSettings.GetStageWinRotate()).Y, 0.1f);
    }

    [Fact]
    public void AStageThatIsNotThereLeavesAnEmptySceneAndAName()
    {
        assets.Host.ExpectsErrors = true;
        // Open can't be used here, since it insists on a stage name. The load has to finish even
        // though it fails.
        var load = ground.StartRoutine(ground.DoLoadStageScene("stage_999999999"));
        assets.StepUntil(() => load.IsDone);
        Assert.Null(ground.stageName);
        Assert.Equal("Empty", Scenes.Current.Name);
    }

    [Fact]
    public void AStageTurnsDarkAndBackFromTheColourThatIsSeen()
    {
        int called = 0;
        // With no stage there is nothing to colour, and the callback isn't called, even for a
        // change without length.
        ground.SetColor(Color.Black, 0f, () => called++);
        Assert.Equal(0, called);
        Open(Dusk);
        ground.SetColor(Color.Black, 1f, () => called++);
        assets.Host.Step(15);
        var half = ground.sceneSettings!.nowColor;
        Assert.InRange(half.R, 0.4f, 0.6f);
        ground.ResetColor(1f, () => called++);
        assets.Host.Step();
        // The way back starts from the half-dark colour. One frame adds about 0.5 / 30 = 0.017,
        // while a jump to black or white would leave the range.
        Assert.InRange(ground.sceneSettings!.nowColor.R, half.R, half.R + 0.05f);
        Assert.True(ground.isColorChange);
        assets.Host.Step(32);
        // One call in all: the reset's own. The darkening that it cut short never reports an end.
        Assert.Equal((1, false, Color.White), (called, ground.isColorChange, ground.sceneSettings!.nowColor));
    }

    [Fact]
    public void TheTownCheersWhoeverHasWon()
    {
        Open(Dusk);
        var window = ground.sceneSettings!.Transform.Find("Windows/Sixth")!.SceneObject;
        // The window opens with a delay: still closed after 5 frames, open after 105.
        ground.AnimationTrigger((int)AnimationTrigger.TriggerType.Result);
        assets.Host.Step(5);
        Assert.False(window.Active);
        assets.Host.Step(100);
        Assert.True(window.Active);
    }

    [Theory]
    [InlineData(0f, new[] { 0f }, 170f, 180f)]
    [InlineData(0f, new[] { 0f }, 0f, 180f)]
    [InlineData(0f, new[] { -30f, 30f }, 180f, 210f)]
    [InlineData(90f, new[] { 20f, -60f }, 350f, 290f)]
    [InlineData(0f, new float[0], 70f, 70f)]
    public void TheLightKeepsToItsAngles(float facing, float[] allowed, float wanted, float seen)
    {
        var settings = new SceneObject("Stage").Add<StageGroundSettings>();
        // An allowed angle counts from the facing turned by 180 degrees, and the nearest one wins.
        // Facing 90 with 20 and -60 allows 290 and 210; a wish of 350 is 60 away from the first
        // and 140 from the second, so 290 is seen. At equal distance, 180 between 150 and 210, the
        // result is 210. An empty list limits nothing.
        settings.EnableCharaLightLimitAngleY(facing, new StageGroundSettings.CharaLightLimitSettings { enable = true, dirY = allowed });
        settings.SetCharaLightDir(new Vector3(0f, wanted, 0f));
        AssertLitFrom(seen);
        // The wish itself is kept, so lifting the limit shows it without setting the direction
        // again.
        settings.DisableCharaLightLimitAngleY();
        AssertLitFrom(wanted);
        settings.EndScene();
    }

    [Theory]
    [InlineData(StageGroundSettings.HeightFogDir.Plus, 10f, 30f, "-0.05 1.5")]
    [InlineData(StageGroundSettings.HeightFogDir.Minus, 10f, 30f, "0.05 1.5")]
    [InlineData(StageGroundSettings.HeightFogDir.Plus, 30f, 30f, "")]
    public void FogGrowsWithTheHeight(StageGroundSettings.HeightFogDir way, float start, float end, string expected)
    {
        var settings = new SceneObject("Stage").Add<StageGroundSettings>();
        // From 10 to 30 the values are -1 / 20 = -0.05 and 30 / 20 = 1.5, so height * x + y is 1
        // at height 10 and 0 at 30. Minus turns the sign of x. Equal heights would divide by zero,
        // and the keyword stays off instead.
        settings.SetFog(new StageGroundSettings.HeightFog { enabled = true, dir = way, start = start, end = end });
        var seen = Shader.Globals.GetVector("_FogHeight_Param");
        Assert.Equal(expected, Shader.IsKeywordEnabled("FOG_HEIGHT") ? FormattableString.Invariant($"{seen.X:0.###} {seen.Y:0.###}") : "");
        settings.EndScene();
    }

    /// <summary>Three of the troupe with their shadows, in the light of each square.</summary>
    [Theory]
    [InlineData("Square_Dusk", Dusk)]
    [InlineData("Square_Morning", "stage_100000102")]
    public void TheSquaresLookAsTheyShould(string name, string stage)
    {
        // The number is padded to nine digits, so 1000101 becomes 001000101.
        var members = new[] { 1000101, 4000101, 3000101 }.Select(
            member => assets.Load<SceneObject>($"xor/one/chara_model_base/model_base_{member:D9}")).ToArray();
        Open(stage);
        for (int i = 0; i < members.Length; i++)
        {
            var figure = EngineObject.Instantiate(members[i]);
            figure.SetLayerDeep(25);
            // The three stand at x -1.25, 0 and 1.25, the middle one half a unit further back,
            // turned to 155, 180 and 205 degrees.
            figure.Transform.Position = new Vector3(i * 1.25f - 1.25f, 0f, -1f + i % 2 * 0.5f);
            figure.Transform.EulerAngles = new Vector3(0f, 180f + (i - 1) * 25f, 0f);
        }

        var camera = render.mainCamera;
        camera.FieldOfView = 22f;
        camera.Transform.Position = new Vector3(0f, 2f, -10.5f);
        camera.Transform.EulerAngles = new Vector3(4f, 0f, 0f);
        assets.Host.Step(30);
        camera.Enabled = true;
        ShowFinished();
        StoredPictures.Compare(name, assets.Host.ReadScreen());
    }

    private void ShowFinished()
    {
        // The stage is drawn into a texture, not onto the screen. This camera comes later by its
        // depth, draws no layer of its own, and copies the texture to where ReadScreen finds it.
        var screen = new SceneObject("Screen").Add<Camera>();
        (screen.Depth, screen.LayerMask) = (10f, 0);
        var copy = new CommandBuffer();
        copy.Copy(render.renderTex!, CommandTarget.Camera);
        screen.AddCommandBuffer(CameraEvent.AfterEverything, copy);
        assets.Host.Step();
    }

    private static void AssertLitFrom(float angle)
    {
        // The global holds the reverse of the light's forward axis: (0, 0, -1) turned by the
        // angle.
        var way = Vector3.Transform(-Vector3.UnitZ, Euler.ToRotation(0f, angle, 0f));
        var seen = Shader.Globals.GetVector("_CharaLightDir");
        Assert.True(Vector3.Distance(way, new Vector3(seen.X, seen.Y, seen.Z)) < 1e-3f, $"{seen} is not {way}.");
    }

    private void Open(string stage)
    {
        var load = ground.StartRoutine(ground.DoLoadStageScene(stage));
        assets.StepUntil(() => load.IsDone);
        // A failed load also ends, but leaves no name, so waiting alone wouldn't notice it.
        Assert.NotNull(ground.stageName);
        assets.Host.Step();
    }

    private string DescribeShared()
    {
        var keywords = new[] { "FOG_HEIGHT", "DONT_APPLY_FOG", "CHARA_CLIPPING_Z" }.Where(Shader.IsKeywordEnabled);
        // A colour that was never set counts as white, so a stage may leave white behind where
        // there was nothing before.
        var colors = new[] { "_StageBaseColor", "_StageColor", "_AmbientLightColor" }.Select(
            name => Shader.Globals.Has(name) ? Shader.Globals.GetVector(name) : Vector4.One);
        var effects = Enum.GetValues<ScreenPostProcessPipeline.Fx>().Where(fx => render.screenPostProcessPipeline!.IsFxEnabled(fx));
        return $"{string.Join(' ', keywords)} | {string.Join(' ', colors)} | {Shader.Globals.GetVector("_CharaLightDir")} | {string.Join(' ', effects)} | {DirectionalLight.ShadowsEnabled}";
    }
}
