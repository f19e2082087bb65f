/*
 * Puts characters into a fight by their number, gives them one order, and follows the motions and
 * places that come of it. Most tests check the first motion directly after the order, then step
 * frames until a later motion or the end of the action. A chain of motions that never ends
 * therefore fails as well. The tests of size and awakening need no fight and use a bare
 * CharacterModelSetting.
 */
using System;
using System.Numerics;
using Engine;
using Xunit;

namespace Paperlight.Tests.Stage;

/// <summary>Characters as a fight loads and directs them.</summary>
public sealed class BattleCharacterTests : IDisposable
{
    private readonly Fight fight = new();

    public void Dispose() => fight.Dispose();

    /// <summary>It goes to its opponent, strikes, and waits again where it stood; without an opponent it strikes the air.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAttackerStepsUpStrikesAndComesBack(bool hasOpponent)
    {
        var suzu = fight.Enter(1000101);
        suzu.EndAction();
        // The target lies 3.1 along z in both cases, and only the flag says whether somebody
        // stands there.
        suzu.SetTargetPoint(new Vector3(0f, 0f, 3.1f), hasOpponent);
        suzu.ActAttack(false, true, true, false);
        Assert.True(suzu.IsPlayingMotion("skill_set") && suzu.isStepMotion);
        fight.Assets.StepUntil(() => suzu.IsPlayingMotion("skill_0_0"));
        // Measured as the strike begins: with an opponent the attacker has arrived at 3.1, without
        // one it is still at 0.
        Assert.Equal(hasOpponent ? 3.1f : 0f, suzu._position.Z, 0.1f);
        fight.Assets.StepUntil(suzu.IsEndAction);
        Assert.Equal(0f, suzu._position.Z, 0.01f);
        Assert.True(suzu.IsPlayingMotion("wait"));
    }

    /// <summary>Only Toma walks up to those whom he weakens.</summary>
    [Theory]
    [InlineData(1000101, SKILL_MOTION.SKILL_BUFF, "buff_0")]
    [InlineData(1000101, SKILL_MOTION.SKILL_DEBUFF, "debuff_0")]
    [InlineData(4000101, SKILL_MOTION.SKILL_DEBUFF, "debuff_stepin")]
    [InlineData(4000101, SKILL_MOTION.SKILL_DEBUFF2, "debuff2_stepin")]
    [InlineData(3000101, SKILL_MOTION.SKILL_ATTACK, "stepin")]
    public void SkillsBeginWithTheStepsThatACharacterHas(int member, SKILL_MOTION skill, string motion)
    {
        var character = fight.Enter(member);
        character.ActSkill((int)skill);
        // No frame has passed since the order, so this is the very first motion of the skill. The
        // wait below then shows that the rest of the chain comes to its end.
        Assert.True(character.IsPlayingMotion(motion));
        fight.Assets.StepUntil(character.IsEndAction);
    }

    /// <summary>Who is down stays down, and so does a result; all others wait again.</summary>
    [Theory]
    [InlineData(InGameCharacterObject.DamageType.Normal, "damage1", "wait")]
    [InlineData(InGameCharacterObject.DamageType.Strong, "damage2", "wait")]
    [InlineData(InGameCharacterObject.DamageType.Guard, "guard", "wait")]
    [InlineData(InGameCharacterObject.DamageType.Down, "down", "down_loop")]
    public void HitsAreAnsweredAsHardAsTheyAre(InGameCharacterObject.DamageType damage, string motion, string afterwards)
    {
        var kaede = fight.Enter(2000101);
        kaede.ActDamage(damage, false, false);
        Assert.True(kaede.IsPlayingMotion(motion));
        fight.Assets.StepUntil(() => kaede.IsPlayingMotion(afterwards));
        // Results are given straight after the hit, also to someone who lies in "down_loop", and
        // must take over at once. The win then replaces the "lose" that has just begun.
        kaede.ActResult(GameResult.Draw);
        Assert.True(kaede.IsPlayingMotion("lose"));
        kaede.ActResult(GameResult.Win);
        fight.Assets.StepUntil(() => kaede.IsPlayingMotion("win_loop"));
    }

    [Fact]
    public void NobodyWaitsForAModelThatIsNotThere()
    {
        var nobody = fight.Enter(9999999);
        // The loader exists but holds no model, and neither it nor the character may go on
        // loading, or a fight that waits for them would never start.
        Assert.True(nobody.loader is { model: null, isLoading: false } && !nobody.isLoading);
    }

    [Theory]
    [InlineData(0.25f, 1.2f)]
    [InlineData(0.3f, 1.2f)]
    [InlineData(0.5f, 1.1f)]
    [InlineData(0.8f, 0.9f)]
    public void ModelsChangeTheirSizeWithTheLifeThatIsLeft(float left, float scale)
    {
        var setting = new SceneObject("Model").Add<CharacterModelSetting>();
        setting.defaultModelScale = 0.9f;
        // The smallest hpRate that is not below the life left decides, and the limit itself
        // counts: 0.3 still gives 1.2, and 0.5 gives 1.1. Above all limits, as with 0.8, the
        // default of 0.9 holds.
        setting.modelScaleInfos = [new() { hpRate = 0.3f, scale = 1.2f }, new() { hpRate = 0.6f, scale = 1.1f }];
        Assert.Equal(scale, setting.GetModelScale(left));
    }

    [Fact]
    public void AnAwakeningIsNotReplacedByALesserOneUnlessItMust()
    {
        var setting = new SceneObject("Model").Add<CharacterModelSetting>();
        setting.SpawnAwakeningEffect(CharacterModelSetting.CombinationAwakeningState.Special, false, false);
        // Without the first flag the lesser state is ignored and Special stays. The same call with
        // the flag set, further down, replaces it.
        setting.SpawnAwakeningEffect(CharacterModelSetting.CombinationAwakeningState.Awakening, false, false);
        Assert.Equal(CharacterModelSetting.CombinationAwakeningState.Special, setting.combinatinAwakeningState);
        setting.SpawnAwakeningEffect(CharacterModelSetting.CombinationAwakeningState.Awakening, true, false);
        Assert.Equal(CharacterModelSetting.CombinationAwakeningState.Awakening, setting.combinatinAwakeningState);
    }
}
