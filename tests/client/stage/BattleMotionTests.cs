/*
 * Plays the packed battle motions on the packed models and checks poses, and checks by which file
 * names clips are matched to links. For each character a list of motions fills an override of one
 * shared controller, and only then is the override given to the animator. The poses are sampled by
 * advancing the animator directly, without stepping the host. The last test needs no assets, as it
 * asks the lists only about names.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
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
        // The shared controller knows only states, and the character's own clips get into them
        // here. The override is assigned afterwards, when it is complete.
        assets.Load<MotionBattleLinker>(Folder + "motion_battle_001000101").ApplyOverrideController(controller);
        animator.Controller = controller;
        var body = animator.Transform.Find("Body")!;
        var (head, hand) = (body.Find("Spine/Head")!, body.Find("Spine/ArmL/ForearmL/HandL")!);

        animator.Play("win");
        // Advancing by nothing puts the model into the first pose of "win" before anything is
        // measured.
        animator.Advance(0f);
        float highest = 0f;
        // 31 steps of 0.06 s cover 1.86 s, in which the leap has to reach its height and "win" has
        // to end.
        for (int i = 0; i < 31; i++)
        {
            animator.Advance(0.06f);
            highest = float.Max(highest, body.LocalPosition.Y);
        }

        Assert.True(highest > 0.3f);
        // The loop is watched for 4 s in small steps, so an arm that sinks only for a moment is
        // noticed too.
        for (int i = 0; i < 40; i++)
        {
            animator.Advance(0.1f);
            Assert.True(animator.GetState().Is("win_loop") && hand.Position.Y > head.Position.Y);
        }
    }

    /// <summary>Where one clip follows another, nobody jumps: each begins in the pose in which the one before ended.</summary>
    [Theory]
    [InlineData(1000101)]
    [InlineData(2000101)]
    [InlineData(3000101)]
    [InlineData(4000101)]
    [InlineData(900040101)]
    [InlineData(900040102)]
    public void MotionsGoOnWhereTheOneBeforeEnded(int member)
    {
        // Numbers are filled up to nine digits as in the file names: 1000101 becomes 001000101,
        // while 900040101 stays as it is.
        var figure = EngineObject.Instantiate(assets.Load<SceneObject>($"xor/one/chara_model_base/model_base_{member:D9}"));
        var motions = assets.Load<MotionBattleLinker>($"{Folder}motion_battle_{member:D9}");
        var animator = figure.Get<Animator>()!;
        var controller = new AnimationOverrides(assets.Load<AnimationController>(Folder + "anim_ctrl"));
        motions.ApplyOverrideController(controller);
        animator.Controller = controller;
        var head = animator.Transform.Find("Body/Spine/Head")!;
        // Each text is a row of states, and every two neighbours are compared: "entry_1 entry_2
        // entry_3 wait" gives three pairs. A new motion has to be added here to be checked.
        foreach (string chain in (string[])["entry_1 entry_2 entry_3 wait", "win win_loop", "down down_loop",
            "skill_set stepin stepin_pose", "skill_0_0 stepout stepout_pose stepout_end wait",
            "buff_0 buff_1 buff_2 wait", "buff2_0 buff2_1 buff2_2 wait", "debuff_0 debuff_1 debuff_2 wait",
            "debuff2_0 debuff2_1 debuff2_2 wait",
            "debuff_influence_0 debuff_influence_1 debuff_influence_2 wait",
            "debuff2_influence_0 debuff2_influence_1 debuff2_influence_2 wait", "guard wait", "damage1 wait", "damage2 wait"])
        {
            string[] states = chain.Split(' ');
            for (int i = 1; i < states.Length; i++)
            {
                // Taken a thousandth of a second before the end, because at the full length the
                // animator might already be in the next state or at the start again.
                var end = PlaceOfHead(states[i - 1], motions.GetLinkInfo(states[i - 1])!.data!.Length - 0.001f);
                Assert.True(Vector3.Distance(end, PlaceOfHead(states[i], 0f)) < 0.03f, $"{states[i - 1]} does not lead to {states[i]}");
            }
        }

        // Gives the place of the head at a time within a state. Advancing by 0 first enters the
        // state, so that the time afterwards counts from its beginning.
        Vector3 PlaceOfHead(string state, float time)
        {
            animator.Play(state);
            animator.Advance(0f);
            animator.Advance(time);
            return head.Position;
        }
    }

    /// <summary>What belongs to a link by the name of its file, whatever list it is.</summary>
    [Theory]
    [InlineData("motion_battle_123456789_win", "win", true)]
    [InlineData("MOTION_BATTLE_123456789_win", "win", true)]
    [InlineData("motion_battle_123456789", "win", false)]
    [InlineData("motion_battle_123456789_stepin", "debuff_stepin", true)]
    [InlineData("motion_battle_123456789_stepin", "debuff2_stepin", false)]
    [InlineData("motion_battle_123456789_debuff_influence_1", "lose", true)]
    [InlineData("motion_battle_123456789_skill_sp3_0", "skill_spX_0", true)]
    [InlineData("camera_battle_123456789_entry_1_e", "entry_1_e", true)]
    [InlineData("camera_battle_123456789_skill_sp3_0_e", "skill_spX_0_e", true)]
    [InlineData("camera_battle_123456789_skill_sp4_0", "skill_spX_0", false)]
    [InlineData("face_battle_123456789_win", "win", true)]
    [InlineData("face_battle_123456789_skill_sp3_10", "skill_spX_10", true)]
    [InlineData("face_battle_", "", false)]
    public void FilesBelongToLinksByTheirNames(string file, string link, bool belongs)
    {
        // One list of each kind is asked, and a single one that accepts the file is enough. The
        // special lists stand for "sp3" by their names, so skill_sp3_0 fits the link skill_spX_0
        // and skill_sp4_0 fits none.
        ILinkList[] lists =
        [
            new MotionBattleLinkerBase { autoSettingDebuffStep = true }, new MotionBattleLinkerSp { Name = "motion_sp3" },
            new CameraBattleLinkerBase(), new CameraBattleLinkerSp { Name = "camera_sp3" },
            new FaceBattleLinkerBase(), new FaceBattleLinkerSp { Name = "face_sp3" },
        ];
        Assert.Equal(belongs, Array.Exists(lists, list => list.CheckAutoSettingFile(file, link, false)));
        // With true as the last argument a file no longer serves a link of another name: "stepin"
        // is refused for "debuff_stepin", and "debuff_influence_1" for "lose". The spX links still
        // match.
        Assert.Equal(belongs && link is not ("lose" or "debuff_stepin"),
            Array.Exists(lists, list => list.CheckAutoSettingFile(file, link, true)));
    }
}
