/*
 * Turns each act of the runner into a motion, an effect or both. Motions go through ActBase with
 * an action number, which IsJump, IsRun and IsSliding compare with runGameActionID. Effects go
 * through PlayEffect, which places them on a named node and shows them. Effects for fever and
 * sliding follow the runner and are kept in fields so that EndEffect can delete them; the others
 * are started and not kept.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What it does, and what is seen of that.</summary>
public partial class RunGameCharacterObject
{
    /// <summary>
    /// Null while no such effect is held. EndEffect clears the field together with the effect.
    /// </summary>
    private EffectCtrl? feverEffect;
    private EffectCtrl? slidingEffect;

    public bool IsJump() => runGameActionID is RunGameActionID.Jump or RunGameActionID.Jump2;

    public bool IsRun() => runGameActionID == RunGameActionID.Run;

    public bool IsSliding() => runGameActionID == RunGameActionID.Sliding;

    /// <summary>On its way down as fast as it can.</summary>
    public bool IsFalling() => isFalling;

    public override void ResetEventDirection()
    {
        // Fever is left out on purpose of its span: it outlasts a change of action and ends
        // through ActFever.
        base.ResetEventDirection();
        EndEffect(ref slidingEffect);
    }

    /// <param name="motion_name">"walk", "run" or "dash".</param>
    public virtual void ActRun(string motion_name) =>
        ActBase((int)RunGameActionID.Run, motion_name, ActBaseFlag.ResetTransformEndAction, 0f);

    public void ActSliding()
    {
        ActBase((int)RunGameActionID.Sliding, RunGameMotionName.Sliding, ActBaseFlag.ResetTransformEndAction, 0f);
        slidingEffect = PlayEffect(settings.resources.slidingEffectName, GetNode(settings.character.slidingEffectNodeName), true);
    }

    /// <summary>From the ground, or once more from the air.</summary>
    public void ActJump()
    {
        // Asked first, because the answer picks effect, action and motion together: true gives
        // Jump2 with "jump2", false gives Jump with "jump".
        bool isInAir = StartJump();
        var resources = settings.resources;
        PlayEffect(isInAir ? resources.jump2EffectName : resources.jumpEffectName, GetNode(settings.character.jumpEffectNodeName), false);
        ActBase(
            (int)(isInAir ? RunGameActionID.Jump2 : RunGameActionID.Jump), isInAir ? RunGameMotionName.Jump2 : RunGameMotionName.Jump,
            ActBaseFlag.None, 0f);
    }

    /// <summary>
    /// Starts no motion and leaves the action number alone, so IsJump can still be true until
    /// another act follows.
    /// </summary>
    public void ActLanding()
    {
        isFalling = false;
        PlayEffect(settings.resources.landingEffectName, GetNode(settings.character.landingEffectNodeName), false);
    }

    public void ActSpeedLevelUp() =>
        PlayEffect(settings.resources.speedLevelUpEffectName, GetNode(settings.character.speedLevelUpEffectNodeName), false);

    public void ActFever(bool is_on)
    {
        // Ends the old effect in both cases, so switching on twice leaves one effect and not two.
        EndEffect(ref feverEffect);
        if (is_on)
            feverEffect = PlayEffect(settings.resources.feverEffectName, GetNode(settings.character.feverEffectNodeName), true);
    }

    /// <param name="motion_name">"damage", or "down" for those who stay down and as visible as they are.</param>
    public void ActDamage(string motion_name)
    {
        // Cleared before ActBase starts the motion; for "damage" the flag is left as it is.
        if (motion_name == RunGameMotionName.Down)
            alphaResetFlag = false;
        ActEffect(settings.resources.hitEffectName, false);
        ActBase((int)RunGameActionID.Damage, motion_name, ActBaseFlag.None, settings.actionTime.transitionDuration_Damage);
    }

    public void ActEntry() => ActEntry(RunGameMotionName.Entry);

    /// <summary>Waits for its entry, in its own way if it has one.</summary>
    public void ActEntryIdle()
    {
        // Without a clip of its own it idles instead, and the update mode is not touched on that
        // path.
        if (CheckOverrideClip(RunGameMotionName.Entry_Idle))
            ActEntry(RunGameMotionName.Entry_Idle);
        else
            ActIdle(settings.actionTime.transitionDuration_Entry);
    }

    /// <summary>Plays an effect where hits are seen.</summary>
    public void ActEffect(string effect_name, bool is_chase) =>
        PlayEffect(effect_name, hitEffectTransform != null ? hitEffectTransform : GetNode(settings.character.hitEffectNodeName), is_chase);

    private void ActEntry(string motion)
    {
        ActBase((int)RunGameActionID.Entry, motion, ActBaseFlag.None, settings.actionTime.transitionDuration_Entry);
        // The player's own character is animated with the frame, all others with physics. The
        // loader must be set by then.
        SetUpdateMode(loader!.isSelf ? AnimatorUpdate.Frame : AnimatorUpdate.Physics);
    }

    /// <summary>
    /// Takes the field by reference to empty it, so a second call finds nothing to delete.
    /// </summary>
    private static void EndEffect(ref EffectCtrl? effect)
    {
        if (effect != null)
            effect.Delete();
        effect = null;
    }

    /// <summary>
    /// A node that the model lacks is replaced by the object's own transform, so the effect still
    /// appears.
    /// </summary>
    private Transform GetNode(string name) => GetTransform(name, false) is { } node ? node : _transform;

    /// <summary>
    /// Gives null when the name is empty, there is no effect manager or nothing could be created,
    /// so callers must allow for that.
    /// </summary>
    private EffectCtrl? PlayEffect(string name, Transform node, bool is_chase)
    {
        if (name.Length == 0 || !EffectManager.isValid)
            return null;
        // Created switched off, so that it is placed and turned before it is first seen.
        var effect = EffectManager.instance.Create(name, node, is_update_physics: true, default_deactive: true);
        if (effect == null)
            return null;
        // An effect that does not chase is taken off the node and hung under the manager, so it
        // stays behind when the runner moves on.
        if (!is_chase)
            effect.Transform.SetParent(EffectManager.instance.Transform);
        // Set after the change of parent, and from the character instead of the node, so a limb's
        // turn does not tilt the effect.
        effect.Transform.Rotation = _rotation;
        effect.SceneObject.SetActive(true);
        return effect;
    }

    /// <summary>
    /// These must match the names in MotionRunGameLinkerBase.DefNameList, by which the clips are
    /// linked.
    /// </summary>
    public static class RunGameMotionName
    {
        public const string Entry = "entry_1";
        public const string Entry_Idle = "entry_idle";
        public const string Walk = "walk";
        public const string Run = "run";
        public const string Dash = "dash";
        public const string Sliding = "sliding";
        public const string Jump = "jump";
        public const string Jump2 = "jump2";
        public const string Damage = "damage";
        public const string Down = "down";
    }
}
