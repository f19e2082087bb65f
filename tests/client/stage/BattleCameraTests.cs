/*
 * Checks the packed battle camera in two ways: how it is created and destroyed while it loads, and
 * whether its list of views is complete and usable. The constructor adds the UI manager, the
 * render manager and the loader under one root, and the cameras are created under that root too,
 * which is where FindCameras counts them. Loading takes several frames, so the tests step the host
 * until it is done.
 */
using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>The camera of battles as it is packed, with its views.</summary>
public sealed class BattleCameraTests : IDisposable
{
    private readonly PackedAssets assets = new(new TestHost());
    private readonly AssetLoader loader;

    public BattleCameraTests()
    {
        assets.Root.Add<UIManager>();
        EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!, assets.Root.Transform);
        loader = assets.Root.Add<AssetLoader>();
    }

    public void Dispose() => assets.Dispose();

    [Fact]
    public void ItComesOnceAndOnlyWhileSomebodyWantsIt()
    {
        InGameCameraManager.Create(loader, assets.Root.Transform);
        // Destroy comes while the camera is still loading. The load then runs to its end, and no
        // camera may appear from it.
        InGameCameraManager.Destroy();
        assets.StepUntil(() => !loader.isLoading);
        assets.Host.Step(2);
        Assert.False(StageCameraManager.isValid || InGameCameraManager.isLoading);

        InGameCameraManager.Create(loader, assets.Root.Transform);
        // The second call comes during the load of the first and must not lead to a second camera.
        InGameCameraManager.Create(loader, assets.Root.Transform);
        assets.StepUntil(() => !InGameCameraManager.isLoading);
        assets.Host.Step(2);
        Assert.Single(FindCameras());

        InGameCameraManager.Create(loader, assets.Root.Transform);
        Assert.False(InGameCameraManager.isLoading);
    }

    /// <summary>Figures are sheets of paper: from the side they are thin.</summary>
    [Fact]
    public void EveryViewShowsFiguresFromTheFrontOrFromBehindAndIsReachedSoftly()
    {
        var views = assets.Load<SceneObject>("xor/one/system/in_game_camera_manager").Get<InGameCameraManager>()!.presetSettings;
        Assert.All(views, static view =>
        {
            // An angle of 350 is 10 degrees from the front and passes, as does 170 from behind,
            // while 90 would show the thin side.
            float fromFront = MathF.Abs(Degrees.SubDegree(view.angleH, 0f));
            Assert.True(fromFront is <= 50f or >= 130f && view.lerpTime > 0f, view.name);
        });
        string[] needed = ["default", "default_zoom", "preset_player_2", "preset_enemy_2", "preset_player_member", "preset_enemy_member"];
        // Six names with three endings make 18 views, and a failure lists those that are missing.
        Assert.Empty(
            needed.SelectMany(static name => new[] { name, name + "_l", name + "_ll" }).Except(views.Select(static view => view.name)));
    }

    private StageCameraManager[] FindCameras()
    {
        // The list is borrowed only until the method ends, so the result is copied into an array.
        using var loan = Temporary.Borrow<StageCameraManager>(out var cameras);
        assets.Root.GetAllInChildren(cameras);
        return [.. cameras];
    }
}
