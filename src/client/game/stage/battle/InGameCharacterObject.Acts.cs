/*
 * Turns the events of a fight into motions of the character. The Act methods choose a motion name
 * and a blend time, note what the camera and others ask about the act, and lead to ActBase, which
 * ends the running act before it starts the next. EndAction also empties targetList, so targets
 * added while an act runs are gone once another begins. Where the character has its own clip for
 * stepping in, GetStepOr puts it in place of the plain motion. Most acts set the animator's update
 * mode only after ActBase has run.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What it does in a fight. Each act ends the one before.</summary>
public partial class InGameCharacterObject
{
    /// <summary>
    /// Shares the actionID field with the common actions, so the values must not overlap with
    /// theirs. Attack follows CharacterActionID.Max, while the others are fixed numbers.
    /// </summary>
    public enum InGameActionID
    {
        Attack = CharacterActionID.Max,
        Skill = 4,
        Special = 5,
        Damage = 6,
        Entry = 7,
        Result = 8,
        Max = 9,
    }

    /// <summary>
    /// Chooses the motion in ActDotDamage; Guard also decides the effect in ActDamage.
    /// </summary>
    public enum DamageType
    {
        Normal = 0,
        Strong = 1,
        Guard = 2,
        Down = 3,
        Max = 4,
    }

    /// <summary>The act began with steps towards somebody.</summary>
    public bool isStepMotion { get; private set; }

    /// <summary>
    /// With isSelf, it lets the camera zoom in at the start of the attack; see GetCameraPreset.
    /// </summary>
    public bool isFirstAttack { get; private set; }

    /// <summary>
    /// With isSelf, it lets the camera return to its default at the end of the attack.
    /// </summary>
    public bool isLastAttack { get; private set; }

    /// <summary>
    /// Set by ActAttack for the one who strikes and by ActDamage for the one who is hit.
    /// </summary>
    public bool isCritical { get; private set; }

    /// <summary>The kind of its last special skill, of <see cref="SKILL_MOTION"/>.</summary>
    public int specialSkillMotion { get; private set; }

    /// <summary>The player's characters look at their opponent first, unless the player has no time for that.</summary>
    public virtual void ActAttack(bool is_collabo, bool is_first, bool is_last, bool is_critical)
    {
        // Any skip type other than 0 counts as short; without settings the full direction is
        // shown.
        bool isShort = GlobalSettings.isValid && GlobalSettings.instance.option.ingameDirectionSkipType != 0;
        // A first attack of the player's side that is no collabo begins with "skill_set". Other
        // attacks begin with "stepin" if the character has that clip, else with "skill_0_0".
        string motion = !is_collabo && is_first && isSelf && !isShort
            ? InGameMotionName.Attack_Set
            : GetStepOr(InGameMotionName.Attack_Stepin, InGameMotionName.Attack);
        ActAttack(motion, is_collabo, is_first, is_last, is_critical);
    }

    public virtual void ActAttack(string motion_name, bool is_collabo, bool is_first, bool is_last, bool is_critical)
    {
        // The old act ends while its own flags still stand; only then are they replaced.
        EndAction();
        (isFirstAttack, isLastAttack, isCritical) = (is_first, is_last, is_critical);
        float time = motion_name == InGameMotionName.Attack_Set
            ? inGameSettings.transitionDuration_SkillSet : inGameSettings.transitionDuration_Attack;
        Act(InGameActionID.Attack, motion_name, time);
    }

    /// <summary>
    /// NONE is played as a buff here, whereas ActSpecial takes it for SPECIAL.
    /// </summary>
    public virtual void ActSkill(int skill_motion) =>
        ActSkill(GetSkillMotionName(skill_motion == (int)SKILL_MOTION.NONE ? (int)SKILL_MOTION.SKILL_BUFF : skill_motion));

    public virtual void ActSkill(string motion_name) => Act(InGameActionID.Skill, motion_name, inGameSettings.transitionDuration_Skill);

    public virtual void ActSpecial(int skill_motion)
    {
        EndAction();
        specialSkillMotion = skill_motion == (int)SKILL_MOTION.NONE ? (int)SKILL_MOTION.SPECIAL : skill_motion;
        Act(InGameActionID.Special, GetSkillMotionName(specialSkillMotion), inGameSettings.transitionDuration_Special);
        // Set once Special is the running action: EndRotate leaves it standing during that action
        // and clears it in a later one.
        is_special_rotation = true;
    }

    /// <summary>Where a kind of skill begins; empty when there is no such kind.</summary>
    public virtual string GetSkillMotionName(int skill_motion) => (SKILL_MOTION)skill_motion switch
    {
        SKILL_MOTION.SKILL_BUFF => InGameMotionName.Buff,
        SKILL_MOTION.SKILL_DEBUFF => GetStepOr(InGameMotionName.Debuff_Stepin, InGameMotionName.Debuff),
        SKILL_MOTION.SKILL_ATTACK => GetStepOr(InGameMotionName.Attack_Stepin, InGameMotionName.Attack),
        SKILL_MOTION.SPECIAL => InGameMotionName.Special,
        SKILL_MOTION.SKILL_BUFF2 => InGameMotionName.Buff2,
        SKILL_MOTION.SKILL_DEBUFF2 => GetStepOr(InGameMotionName.Debuff2_Stepin, InGameMotionName.Debuff2),
        _ => "",
    };

    public virtual void ActEntry() => ActEntry(InGameMotionName.Entry);

    /// <summary>Waits for its entry, in its own way if it has one.</summary>
    public virtual void ActEntryIdle()
    {
        if (CheckOverrideClip(InGameMotionName.Entry_Idle))
            ActEntry(InGameMotionName.Entry_Idle);
        else
            ActIdle(inGameSettings.transitionDuration_Entry);
    }

    /// <summary>Is hit, and everyone sees how.</summary>
    public virtual void ActDamage(DamageType damage_type, bool is_critical, bool is_break_hit)
    {
        EndAction();
        isCritical = is_critical;
        if (damage_type == DamageType.Down)
            alphaResetFlag = false;
        // The order decides: a guarded hit shows the guard effect even if it is critical or a
        // break hit, and a break hit goes before a critical one. Without InGameSettings a break
        // hit is shown as critical or plain.
        PlayHitEffect(damage_type == DamageType.Guard ? inGameSettings.guardEffectName
            : is_break_hit && InGameSettings.isValid ? InGameSettings.instance.inGameBattle.breakHitEffectName
            : is_critical ? inGameSettings.criticalEffectName
            : inGameSettings.hitEffectName);
        ActDotDamage(damage_type);
    }

    /// <summary>Is hurt without a hit, as by poison, and everyone sees it.</summary>
    public virtual void ActDotDamage(DamageType damage_type)
    {
        // Normal, and any value not named here, plays "damage1".
        string motion = damage_type switch
        {
            DamageType.Strong => InGameMotionName.Damage2,
            DamageType.Guard => InGameMotionName.Guard,
            DamageType.Down => InGameMotionName.Down,
            _ => InGameMotionName.Damage1,
        };
        ActBase((int)InGameActionID.Damage, motion, ActBaseFlag.ResetTransformEndAction, inGameSettings.transitionDuration_Damage);
    }

    /// <summary>
    /// Counts as Damage, though it has a motion and a blend time of its own.
    /// </summary>
    public virtual void ActDebuffInfluence() => ActBase(
        (int)InGameActionID.Damage, InGameMotionName.DebuffInfluence, ActBaseFlag.ResetTransformEndAction,
        inGameSettings.transitionDuration_DebuffInfluence);

    public virtual void ActResult(GameResult result)
    {
        // Dirty makes both calls below take full effect. At None, EndAction would return at once
        // and keep the targets; at None or Special, EndRotate would leave is_special_rotation set.
        actionID = (int)ActionID.Dirty;
        EndRotate();
        EndAction();
        // Any result other than None and Win plays "lose".
        string motion = result switch
        {
            GameResult.None => MotionName.Idle,
            GameResult.Win => InGameMotionName.Win,
            _ => InGameMotionName.Lose,
        };
        ActBase((int)InGameActionID.Result, motion, ActBaseFlag.ResetTransformEndAction, inGameSettings.transitionDuration_Result);
        SetUpdateMode(result == GameResult.Win ? AnimatorUpdate.Physics : AnimatorUpdate.Frame);
        if (result == GameResult.Win)
            EnableDof(true);
    }

    public override void ActBase(int action_id, string motion_name, ActBaseFlag flag, float transition_duration)
    {
        EndAction();
        // "skill_set" counts as steps too if the character has its own "stepin" clip. This is
        // worked out after the old act has ended, so that one still sees its own value.
        isStepMotion = motion_name is InGameMotionName.Attack_Stepin or InGameMotionName.Debuff_Stepin
            || (motion_name == InGameMotionName.Attack_Set && CheckOverrideClip(InGameMotionName.Attack_Stepin));
        base.ActBase(action_id, motion_name, flag, transition_duration);
    }

    public override void EndAction()
    {
        // With no act running there is nothing to end, and targets added beforehand survive the
        // start of the next one.
        if (actionID == (int)ActionID.None)
            return;
        base.EndAction();
        targetList.Clear();
    }

    /// <summary>It stays where the hit was, and goes on when the character does something else.</summary>
    private void PlayHitEffect(string name)
    {
        if (!EffectManager.isValid)
            return;
        // The node set for this character goes first; otherwise it is looked up by the name in the
        // settings.
        var node = hitEffectTransform != null ? hitEffectTransform : GetTransform(inGameSettings.hitEffectNodeName, false);
        // Created inactive at the node, then moved under the manager with its place in the world
        // kept, turned like the character, and only then switched on. Left under the node, it
        // would follow the character's movements.
        var effect = EffectManager.instance.Create(name, node, is_update_physics: true, default_deactive: true);
        if (effect == null)
            return;
        effect.Transform.SetParent(EffectManager.instance.Transform, true);
        effect.Transform.Rotation = _rotation;
        effect.SceneObject.SetActive(true);
    }

    /// <summary>
    /// GetStepOr("stepin", "skill_0_0") gives "stepin" only if the character overrides that clip.
    /// </summary>
    private string GetStepOr(string step, string motion) => CheckOverrideClip(step) ? step : motion;

    /// <summary>Steps are taken along with everything else that moves.</summary>
    private void Act(InGameActionID action, string motion, float transition)
    {
        ActBase((int)action, motion, ActBaseFlag.ResetTransformEndAction, transition);
        SetUpdateMode(AnimatorUpdate.Physics);
    }

    private void ActEntry(string motion)
    {
        // Unlike the other acts here, an entry passes no flag to reset the transform when it ends.
        ActBase((int)InGameActionID.Entry, motion, ActBaseFlag.None, inGameSettings.transitionDuration_Entry);
        SetUpdateMode(isSelf ? AnimatorUpdate.Frame : AnimatorUpdate.Physics);
    }

    /// <summary>
    /// These names also serve CheckOverrideClip. "skill_spX_0" is the same for all special skills,
    /// because the loader puts the clips of the current one into the "skill_spX" places.
    /// </summary>
    public static class InGameMotionName
    {
        public const string Guard = "guard";
        public const string Entry = "entry_1";
        public const string Entry_Idle = "entry_idle";
        public const string Win = "win";
        public const string Lose = "lose";
        public const string Attack = "skill_0_0";
        public const string Attack_Set = "skill_set";
        public const string Attack_Stepin = "stepin";
        public const string Attack_Stepout = "stepout";
        public const string Buff = "buff_0";
        public const string Debuff = "debuff_0";
        public const string Debuff_Stepin = "debuff_stepin";
        public const string Debuff_Stepout = "debuff_stepout";
        public const string DebuffInfluence = "debuff_influence_0";
        public const string Buff2 = "buff2_0";
        public const string Debuff2 = "debuff2_0";
        public const string Debuff2_Stepin = "debuff2_stepin";
        public const string Debuff2_Stepout = "debuff2_stepout";
        public const string Debuff2Influence = "debuff2_influence_0";
        public const string Special = "skill_spX_0";
        public const string Damage1 = "damage1";
        public const string Damage2 = "damage2";
        public const string Down = "down";
    }
}
