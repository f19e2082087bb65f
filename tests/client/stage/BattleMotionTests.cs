using System;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>Motions for battles as the game finds them: by a list of the character, in the places that all characters share.</summary>
public sealed class BattleMotionTests : IDisposable
{
    private const string Folder = "off/one/chara_anim_battle/";

    private readonly TestHost host = new();
    private readonly SceneObject root = new("Game");
    private readonly AssetLoader loader;

    public BattleMotionTests()
    {
        root.Add<InstantiateManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        StepUntil(() => !assets.isLoading);
        loader = root.Add<ResidentLoader>();
        StepUntil(() => !loader.isLoading);
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(root);
        host.Dispose();
    }

    [Fact]
    public void AWinnerLeapsAndThenHoldsAnArmHighForAsLongAsItTakes()
    {
        var animator = EngineObject.Instantiate(Load<SceneObject>("xor/one/chara_model_base/model_base_001000101")).Get<Animator>()!;
        var controller = new AnimationOverrides(Load<AnimationController>(Folder + "anim_ctrl"));
        Load<MotionBattleLinker>(Folder + "motion_battle_001000101").ApplyOverrideController(controller);
        animator.Controller = controller;
        var body = animator.Transform.Find("Body")!;
        var (head, hand) = (body.Find("Spine/Head")!, body.Find("Spine/ArmL/ForearmL/HandL")!);

        animator.Play("win");
        animator.Advance(0f);
        animator.Advance(0.56f);
        Assert.True(body.LocalPosition.Y > 0.3f);

        animator.Advance(1.3f);
        for (int i = 0; i < 40; i++)
        {
            animator.Advance(0.1f);
            Assert.True(animator.GetState().Is("win_loop") && hand.Position.Y > head.Position.Y);
        }
    }

    private T Load<T>(string path) where T : EngineObject
    {
        var found = loader.Load<T>(new AssetPath(path));
        StepUntil(() => !found.isLoading);
        return found.GetAsset<T>()!;
    }

    private void StepUntil(Func<bool> isOver)
    {
        for (int i = 0; i < 5000 && !isOver(); i++)
        {
            Thread.Sleep(1);
            host.Step();
        }

        Assert.True(isOver());
    }
}
