/*
 * Runs the effect chain over a scene of one plain colour and compares single pixels, so that a
 * wrong effect or a wrong order shows as a wrong colour. The constructor makes a RenderManager,
 * but most of its tests call InitializeRender themselves before they touch the chain, the tween or
 * the focus. Bloom and Dof are also built alone, to check the numbers they hand to their
 * materials. AssertSeen steps the host by one frame, which counts wherever a test measures time.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;
using static Paperlight.ScreenPostProcessPipeline;
using Monitor = Quarn.Monitor;

namespace Paperlight.Tests.Render;

/// <summary>What the effects make of a scene that is one plain colour.</summary>
public sealed class ScreenEffectTests : IDisposable
{
    private static readonly Color plain = Color.FromBytes(200, 120, 40);
    /// <summary>
    /// What is left to 255 in each channel of the plain colour: 255 - 200 = 55, 255 - 120 = 135,
    /// 255 - 40 = 215.
    /// </summary>
    private static readonly Color negative = Color.FromBytes(55, 135, 215);
    /// <summary>
    /// The usual weighted brightness of the plain colour, 0.299 * 200 + 0.587 * 120 + 0.114 * 40 =
    /// 134.8. The plain mean would be 120.
    /// </summary>
    private static readonly Color grey = Color.FromBytes(135, 135, 135);

    private readonly TestHost host = new(320, 180);
    private readonly RenderManager render;

    public ScreenEffectTests()
    {
        render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        render.backgroundColor = plain;
    }

    /// <summary>
    /// Looked up at each use, so a test that calls InitializeRender again does not go on with a
    /// chain it took before.
    /// </summary>
    private ScreenPostProcessPipeline Chain => render.screenPostProcessPipeline!;

    public void Dispose() => host.Dispose();

    public static TheoryData<Fx[], Color> Chains => new()
    {
        { [], plain },
        { [Fx.Dof], plain },
        { [Fx.Bloom], plain },
        { [Fx.Fxaa], plain },
        { [Fx.Invert], negative },
        { [Fx.HSV], grey },
        { [Fx.Dof, Fx.Bloom], plain },
        { [Fx.Dof, Fx.Bloom, Fx.Fxaa], plain },

        // These two begin with the scene itself, however it was drawn, and the last one is seen.
        { [Fx.Bloom, Fx.Fxaa, Fx.Invert], negative },
        { [Fx.Bloom, Fx.Invert, Fx.HSV], grey },
    };

    /// <summary>
    /// The last row tells the order apart: HSV applied to the negative would give a weighted
    /// brightness of about 120, far outside the tolerance around 135.
    /// </summary>
    [Theory]
    [MemberData(nameof(Chains))]
    public void APlainSheetKeepsItsColourUnlessThatIsWhatChanges(Fx[] effects, Color expected)
    {
        render.InitializeRender(0);
        Chain.invert!.settings.color = Color.White;
        // A saturation of 0 with hue and value left at 1 takes out the colour but not the
        // brightness.
        Chain.hsv!.settings.hsv = new Vector3(1f, 0f, 1f);
        foreach (var fx in effects)
            Chain.SetFxEnabled(fx, true);
        // The chain is rebuilt after the switches are set, and only then is the picture looked at.
        Chain.Rebuild();
        AssertSeen(expected, render.renderTex!);
    }

    [Fact]
    public void AfterTheEndNothingIsLeftAndItCanBeginAgain()
    {
        render.InitializeRender(0);
        render.EnablePostProcess(true);
        host.Step();
        // These locals keep the old references. That they equal null after the second
        // InitializeRender shows that the objects were destroyed, not merely replaced in their
        // owners.
        var (picture, input, depth) = (render.renderTex, Chain.inputRT, render.depthTexture);
        render.InitializeRender(160);
        Assert.True(picture == null && input == null && depth == null);
        Assert.False(Chain.IsFxEnabled() || Shader.IsKeywordEnabled(Bloom.shaderKeyword_DynamicRange2));
        // On a screen 320 wide, 160 makes a scale of 0.5.
        Assert.Equal(160f / Screen.Width, render.renderScale);
        AssertSeen(plain, render.renderTex!);

        render.EnablePostProcess(true);
        render.ClearRenderTexture();
        host.Step();
        // After ClearRenderTexture the scale is 1 again and the scene goes straight to the window,
        // so the screen is read without AssertSeen, which needs a texture to copy.
        AssertClose(plain, host.ReadScreen()[50, 50]);
        Assert.False(Shader.IsKeywordEnabled(Bloom.shaderKeyword_DynamicRange2));
        Assert.Equal(1f, render.renderScale);
    }

    /// <summary>Levels are how often the light is made smaller.</summary>
    [Theory]
    [InlineData(720, false, 4f, 4, 0.99f)]
    [InlineData(720, true, 4f, 5, 0.99f)]
    [InlineData(64, false, 4f, 1, 0.5f)]
    [InlineData(720, false, 40f, 16, 0.99f)]
    public void GlowSpreadsByTheSizeOfThePicture(int height, bool isFine, float radius, int levels, float sampleScale)
    {
        var bloom = new Bloom();
        bloom.Initialize(height * 2, height);
        (bloom.settings.highQuality, bloom.settings.radius) = (isFine, radius);
        var target = new RenderTexture(height * 2, height);
        // Rebuild only records commands, so counting them is enough and no frame has to be drawn.
        // Four levels make 3 * 3 + 4 * 4 + 5 = 30.
        bloom.Rebuild(target, target);

        // Each level is taken, drawn and given back, and all but the smallest are drawn once more on the way up.
        Assert.Equal((levels - 1) * 3 + levels * 4 + 5, bloom.cmdBuf!.Count);
        Assert.Equal(sampleScale, bloom.material.GetFloat("_SampleScale"), 0.01f);
    }

    /// <summary>
    /// A distance of 0.5 is raised to the nearest of 2, and -3 to 0, where _PerDistance stays
    /// finite at 100000.
    /// </summary>
    [Theory]
    [InlineData(6f, 0f, 720, 6f, 1f / 25f)]
    [InlineData(0.5f, 2f, 720, 2f, 1f / 5f)]
    [InlineData(-3f, 0f, 720, 0f, 100000f)]
    [InlineData(float.MaxValue, 0f, 400, float.MaxValue, 0f)]
    public void TheFocusIsNeverNearerThanAllowed(float distance, float nearest, int height, float expected, float perDistance)
    {
        var dof = new Dof(render.mainCamera, new RenderTexture(64, 64, 24, TextureFormat.Depth));
        dof.Initialize(height * 2, height);
        dof.model.focusDistanceMin = nearest;
        dof.SetFocusDistance(distance);
        Assert.Equal(expected, dof.material.GetFloat("_Distance"));
        // The tolerance is a hundredth of the expected value, so the last row accepts nothing but
        // exactly 0.
        Assert.Equal(perDistance, dof.material.GetFloat("_PerDistance"), perDistance * 0.01f);
    }

    [Fact]
    public void ANegativeFadesInAndOutAndCanBeBrokenOff()
    {
        render.InitializeRender(0);
        var (tween, invert) = (render.invertTween!, Chain.invert!);
        tween.SetTween(true, Color.White, 0.4f);
        // The fade of 0.4 s takes 12 frames. These five and the one inside AssertSeen make six,
        // which is halfway.
        host.Step(5);
        Assert.True(invert.enabled);
        // Halfway, each channel is the distance between plain and negative: 200 - 55 = 145, 135 -
        // 120 = 15, 215 - 40 = 175.
        AssertSeen(Color.FromBytes(145, 15, 175), render.renderTex!);
        host.Step(8);
        AssertSeen(negative, render.renderTex!);

        tween.SetTween(false, Color.Black, 0.4f);
        host.Step(6);
        // On the way back the effect has to stay on until the fade is over, or the picture would
        // jump; after 14 frames it is off.
        Assert.True(invert.enabled);
        host.Step(8);
        Assert.False(invert.enabled);
        AssertSeen(plain, render.renderTex!);

        tween.SetTween(true, Color.White, 0.4f);
        host.Step(6);
        tween.Reset();
        // No frame is stepped after Reset, so it has to put back both colour and switch at once.
        Assert.Equal((Color.Black, false), (invert.settings.color, invert.enabled));
    }

    [Fact]
    public void TheFocusFollowsItsTarget()
    {
        render.InitializeRender(0);
        Chain.SetDofParams(true, 3f, 5f, 1f, 1f);
        var target = new SceneObject("Target").Transform;
        // Only the depth counts: 9 + 0.5 = 9.5, while the straight distance with x = 4 would give
        // about 10.3. Behind the camera, -9 + 0.5 is held at 0.
        foreach (var (place, expected) in new[] { (new Vector3(4f, 0f, 9f), 9.5f), (new Vector3(0f, 0f, -9f), 0f) })
        {
            target.Position = place;
            (render.autoFocus!.focusTarget, render.autoFocus.focusOffsetDistance) = (target, 0.5f);
            host.Step();
            Assert.Equal(expected, Chain.dof!.model.focusDistance);
        }

        EngineObject.Destroy(target.SceneObject);
        host.Step();
        // Without a living target the focus goes as far away as a float allows, rather than
        // staying at the last place.
        Assert.Equal(float.MaxValue, Chain.dof!.model.focusDistance);
    }

    [Fact]
    public void ASceneInTheInterfaceHasTheSameEffectsAndLeavesTheMainOneAlone()
    {
        var ui = new SceneObject("Game").Add<UIManager>();
        var canvas = ui.canvasContainer.Get("Test", 5, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var monitor = (Monitor)new SceneObject("Monitor", canvas.transform, true).Add(new Monitor { clearColor = plain });
        render.InitializeRender(0);
        monitor.Show(true);
        var camera = monitor.GetMonitorItem().camera.SceneObject;
        Assert.True(camera.Get<ScreenPostProcessPipeline>() == null);

        render.EnablePostProcess(true);
        // The monitor takes over the main picture's setting when it becomes active, hence the
        // switching off and on after EnablePostProcess.
        monitor.SceneObject.SetActive(false);
        monitor.SceneObject.SetActive(true);
        var chain = camera.Get<ScreenPostProcessPipeline>()!;
        Assert.Equal([Fx.Bloom, Fx.Fxaa], Enum.GetValues<Fx>().Where(chain.IsFxEnabled));
        AssertSeen(plain, monitor.renderTexture!);

        monitor.SceneObject.SetActive(false);
        // The keyword is global to all shaders. Hiding the monitor must not turn it off while the
        // main picture still has its bloom.
        Assert.True(Shader.IsKeywordEnabled(Bloom.shaderKeyword_DynamicRange2));
        AssertSeen(plain, render.renderTex!);
        render.EnablePostProcess(false);
        monitor.SceneObject.SetActive(true);
        Assert.True(camera.Get<ScreenPostProcessPipeline>() == null);
        AssertSeen(plain, monitor.renderTexture!);
    }

    /// <summary>Draws a picture and looks at its middle, through the window.</summary>
    private void AssertSeen(Color expected, RenderTexture picture)
    {
        // A depth of 100 puts this camera on top, and the empty LayerMask keeps it from drawing
        // objects of its own, so the window shows only the copied picture.
        var look = new SceneObject("Look").Add<Camera>();
        (look.Depth, look.LayerMask) = (100f, 0);
        var commands = new CommandBuffer();
        commands.Copy(picture, CommandTarget.Camera);
        look.AddCommandBuffer(CameraEvent.AfterEverything, commands);
        host.Step();
        AssertClose(expected, host.ReadScreen()[160, 90]);
        // Destroyed at once, because otherwise it would cover the window in the steps that follow.
        EngineObject.DestroyNow(look.SceneObject);
    }

    private static void AssertClose(Color expected, Color32 seen)
    {
        // Color holds channels from 0 to 1 and Color32 from 0 to 255, so the first is scaled up.
        // Each channel may be off by less than 3, which leaves room for rounding in the passes.
        var difference = new Vector3(expected.R, expected.G, expected.B) * 255f - new Vector3(seen.R, seen.G, seen.B);
        Assert.True(Vector3.Abs(difference) is { X: < 3f, Y: < 3f, Z: < 3f }, $"{expected} became {seen}");
    }
}
