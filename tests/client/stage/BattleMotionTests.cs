using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>Motions for battles as the game finds them: by a list of the character, in the places that all characters share.</summary>
public sealed class BattleMotionTests : IDisposable
{
    private const string Folder = "off/one/chara_anim_battle/";

    private readonly PackedAssets assets = new(new TestHost());

    public void Dispose() => assets.Dispose();

    [Fact]
    public void AWinnerLeapsAndThenHoldsAnArmHighForAsLongAsItTakes()
    {
        var animator = EngineObject.Instantiate(assets.Load<SceneObject>("xor/one/chara_model_base/model_base_001000101")).Get<Animator>()!;
        var controller = new AnimationOverrides(assets.Load<AnimationController>(Folder + "anim_ctrl"));
        assets.Load<MotionBattleLinker>(Folder + "motion_battle_001000101").ApplyOverrideController(controller);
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
}
