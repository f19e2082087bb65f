/*
 * Builds a battle camera by hand with a dozen small views and checks what the main camera of the
 * render manager shows frame by frame. The tests call Play, PlayAnimation or ShakeCamera, step the
 * host, and read place, yaw and field of view from that main camera and not from the rig. Views
 * are made by At, which counts blends in frames, and clips by BuildClip. All views look from a
 * distance of 5 at no height, so the expected places can be worked out from the yaw alone.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;
using View = Paperlight.StageCameraManager.CameraSettings;

namespace Paperlight.Tests.Stage;

/// <summary>The camera of the stage: how it goes from view to view, whom it follows, and what suits large figures.</summary>
public sealed class CameraTests : IDisposable
{
    private const float Frame = 1f / 30f;

    private readonly TestHost host = new();
    private readonly Transform figure = new SceneObject("Figure").Transform;
    private readonly InGameCameraManager camera;
    private readonly Transform eye;

    public CameraTests()
    {
        _ = new SceneObject("UI").Add<UIManager>();
        var render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!;
        eye = render.mainCamera.Transform;
        var stand = new SceneObject("Camera");
        // The stand stays inactive while the fields below are filled, so that the camera starts
        // with its rig, controller and views in place.
        stand.SetActive(false);
        camera = stand.Add<InGameCameraManager>();
        var rig = new SceneObject("Rig", stand.Transform);
        camera.t_AnimationBase = rig.Transform;
        camera.animatorTransform = new SceneObject("Eye", rig.Transform).Transform;
        camera.cameraAnimator = rig.Add<Animator>();
        var place = new AnimationState { Name = "play", Clip = BuildClip("place", 0f, 30f) };
        camera.animatorController = new AnimationController { Layers = [new AnimationLayer { States = [place] }] };
        // The number after the angle is the blend in frames, and 0 means a cut. "early" reaches
        // its goal at half of its blend and stays there, and "first" and "second" name each other
        // as the next view. Some sizes are left out on purpose for the test of large figures.
        camera.presetSettings =
        [
            At("left", 350f), At("right", 10f, 4f), At("early", 10f, 4f, new(new(0f, 0f), new(0.5f, 1f), new(1f, 1f))),
            At("follow", 0f, 0f, type: StageCameraManager.CameraPointType.Character),
            At("follow near", 0f, 8f, type: StageCameraManager.CameraPointType.Character),
            At("first", 20f, next: "second"), At("second", 40f, next: "first"),
            At("default", 0f), At("default_l", 0f), At("preset_player_2_ll", 0f),
            At("preset_enemy_member", 0f), At("preset_enemy_member_l", 0f),
        ];
        stand.SetActive(true);
    }

    private float Yaw => eye.EulerAngles.Y;

    public void Dispose() => host.Dispose();

    [Fact]
    public void ABlendTurnsTheShorterWay()
    {
        camera.Play("left");
        camera.Play("right");
        var way = Enumerable.Range(0, 5).Select(_ => host.Next(() => Yaw)).ToArray();
        // From 350 to 10 the short way is 20 degrees through 0. The long way round would show
        // values between these limits.
        Assert.All(way, yaw => Assert.True(yaw is >= 349.9f or <= 10.1f));
        Assert.Equal(10f, way[^1], 0.01f);
    }

    [Fact]
    public void AWayThatIsOverEarlyEndsThere()
    {
        camera.Play("left");
        camera.Play("early");
        for (int i = 0; i < 5; i++)
            host.Step();
        // The curve is at its goal after two of the four frames. The yaw must still be there after
        // the blend is over.
        Assert.Equal(10f, Yaw, 0.01f);
    }

    [Fact]
    public void WhoeverIsFollowedStaysInTheMiddleWhileTheCameraComesNearer()
    {
        camera.Play("follow", figure);
        host.Step();
        camera.Play("follow near", figure, overwrite_lerp: true, lerp_time: 8f * Frame);
        for (int i = 1; i <= 10; i++)
        {
            // The figure moves on by 1 in each frame. The blend lasts eight frames and the loop
            // ten, so following is checked during the blend and after it.
            figure.Position = new Vector3(i, 0f, 0f);
            host.Step();
            Assert.Equal(i, eye.Position.X, 0.001f);
        }
    }

    [Fact]
    public void ViewsFollowOneAnotherWithoutHoldingUpTheGame()
    {
        camera.Play("first");
        // Neither view has a blend, so each frame goes one view further: "first" at 20 has already
        // given way to "second" at 40 when the first frame is read.
        Assert.Equal([40f, 20f, 40f], new[] { host.Next(() => Yaw), host.Next(() => Yaw), host.Next(() => Yaw) }, Near);
        // "right" names no next view, so the endless change between the two stops here.
        camera.Play("right", overwrite_lerp: true);
        host.Step(5);
        Assert.Equal(10f, Yaw, 0.01f);
    }

    [Fact]
    public void AShakeSwingsUpAndDownAndLeavesTheCameraWhereItWas()
    {
        camera.Play("default");
        host.Step();
        float height = eye.Position.Y;
        // One swing takes four frames, so the readings are up, middle, down, middle. The shake
        // ends at 4.5 frames; if it went on, the fifth reading would be 0.5 again and not 0.
        camera.ShakeCamera(4.5f * Frame, 4f * Frame, 0.5f, 0f);
        var swing = Enumerable.Range(0, 5).Select(_ => host.Next(() => eye.Position.Y - height)).ToArray();
        Assert.Equal([0.5f, 0f, -0.5f, 0f, 0f], swing, Near);
    }

    [Fact]
    public void ClipsCarryTheCameraAroundWhoeverTheyAreFor()
    {
        (figure.Position, figure.EulerAngles) = (new Vector3(5f, 0f, 0f), new Vector3(0f, 90f, 0f));
        // The clips stand 2 and 6 behind the figure and carry the field of view in the z scale of
        // the eye.
        camera.AddAnimation("near", BuildClip("near", -2f, 40f));
        camera.AddAnimation("far", BuildClip("far", -6f, 20f));
        var type = StageCameraManager.CameraPointType.Character;
        // A second clip that is not known makes the whole call fail.
        Assert.False(camera.PlayAnimation("", "near", "none", type, figure, null, 0f));

        Assert.True(camera.PlayAnimation("", "near", "far", type, figure, null, 0f));
        host.Step(2);
        // The figure stands at x = 5 and is turned by 90 degrees, so its "behind" points to
        // negative x: 5 - 2 = 3, at the clip's height of 1.
        AssertSeen(new Vector3(3f, 1f, 0f), 90f, 40f);
        host.Step(14);
        // Sixteen frames are about 0.53 s, more than the 0.5 s of the first clip, so the second
        // one has taken over: 5 - 6 = -1.
        AssertSeen(new Vector3(-1f, 1f, 0f), 90f, 20f);

        // The way back begins where the clip had the camera.
        camera.Play("right", overwrite_lerp: true, lerp_time: 50f * Frame);
        host.Step();
        // The whole way is about 5 long and takes 50 frames, so one frame covers about 0.1. A jump
        // to the goal would be far beyond 0.2.
        Assert.True(Vector3.Distance(new Vector3(-1f, 1f, 0f), eye.Position) < 0.2f, $"{eye.Position}");
        host.Step(50);
        // "right" is bound to no figure, so the camera now looks at the origin from 5 away.
        AssertSeen(Vector3.Transform(new Vector3(0f, 0f, -5f), Euler.ToRotation(0f, 10f, 0f)), 10f, 30f);
    }

    /// <summary>
    /// A picture of 16:9 or wider keeps the 30 degrees of the view. A narrower one gets a greater
    /// height so that its width still fits: for 4:3, tan 15° times 4/3 is about 0.357, which is the
    /// tangent of 19.66°, half of 39.32.
    /// </summary>
    [Theory]
    [InlineData(400, 300, 39.32f)]
    [InlineData(1600, 900, 30f)]
    [InlineData(2100, 900, 30f)]
    public void ANarrowPictureShowsAsMuchFromLeftToRight(int width, int height, float expected)
    {
        var film = new RenderTexture(width, height);
        RenderManager.instance.mainCamera.TargetTexture = film;
        camera.Play("default");
        host.Step();
        Assert.Equal(expected, RenderManager.instance.mainCamera.FieldOfView, 0.01f);
        EngineObject.Destroy(film);
    }

    /// <summary>
    /// If the view for the size is missing, the next smaller one is taken: there is no
    /// "default_ll", so LL gives "default_l". With no view of its own at all, the name comes back
    /// unchanged. "preset_player_2" keeps its name although its "_ll" exists, because the size set
    /// at [1, 2] does not count for it.
    /// </summary>
    [Theory]
    [InlineData("default", CameraSize.LL, "default_l")]
    [InlineData("default", CameraSize.CombiDefault, "default")]
    [InlineData("preset_enemy_member", CameraSize.CombiL, "preset_enemy_member_l")]
    [InlineData("preset_player_member", CameraSize.L, "preset_player_member")]
    [InlineData("preset_player_2", CameraSize.LL, "preset_player_2")]
    [InlineData("right", CameraSize.LL, "right")]
    public void LargeFiguresHaveViewsOfTheirOwn(string name, CameraSize enemy, string expected)
    {
        camera.modelSizeArray[1, 2] = enemy;
        Assert.Equal(expected, camera.GetPresetNameModelSize(name));
        camera.ClearModelSize();
        Assert.Equal(name, camera.GetPresetNameModelSize(name));
    }

    /// <summary>
    /// The sign tells the direction: 10 - 350 is -340, which is the same turn as +20. Whole turns
    /// fall away, so -90 - 450 = -540 becomes -180, and 720 becomes 0.
    /// </summary>
    [Theory]
    [InlineData(10f, 350f, 20f)]
    [InlineData(350f, 10f, -20f)]
    [InlineData(-90f, 450f, -180f)]
    [InlineData(720f, 0f, 0f)]
    public void DegreesDifferByTheShorterWay(float to, float from, float expected) => Assert.Equal(expected, Degrees.SubDegree(to, from));

    private static bool Near(float a, float b) => MathF.Abs(a - b) < 0.01f;

    /// <summary>
    /// Blends are given in frames and turned into seconds here, so the tests can count steps.
    /// </summary>
    private static View At(
        string name,
        float angleH,
        float lerpFrames = 0f,
        Curve? curve = null,
        StageCameraManager.CameraPointType type = StageCameraManager.CameraPointType.Position,
        string next = "") => new()
        {
            name = name,
            type = type,
            fieldOfView = 30f,
            distance = 5f,
            angleV = 0f,
            angleH = angleH,
            lerpTime = lerpFrames * Frame,
            curves = curve ?? Curves.linear,
            fovType = StageCameraManager.FOVType.FitOut,
            next = next,
        };

    /// <summary>Half a second at one place, a metre high.</summary>
    private static AnimationClip BuildClip(string name, float z, float fieldOfView) => new ClipBuilder(0.5f)
        .Move("Eye", _ => new Vector3(0f, 1f, z))
        .Turn("Eye", static _ => Euler.ToRotation(0f, 180f, 0f))
        .Scale("Eye", _ => new Vector3(1f, 1f, fieldOfView))
        .Build(name);

    /// <summary>
    /// The place may be off by a centimetre. Yaw and field of view are rounded first, because
    /// tuples are compared exactly.
    /// </summary>
    private void AssertSeen(Vector3 place, float yaw, float fieldOfView)
    {
        Assert.True(Vector3.Distance(place, eye.Position) < 0.01f, $"{eye.Position}");
        Assert.Equal((yaw, fieldOfView), (MathF.Round(Yaw, 2), MathF.Round(RenderManager.instance.mainCamera.FieldOfView, 1)));
    }
}
