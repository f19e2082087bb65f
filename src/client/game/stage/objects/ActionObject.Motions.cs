/*
 * Connects the object to the animator of its model: it starts motions by the hash of their state
 * name, turns the movement of the animation into velocity and rotation, and carries out events
 * that concern the animator. OnLoadComplete takes the animator from the loader and begins the idle
 * act. From then on each fixed frame runs the event processor, whose callback reports state
 * changes, and the state "end" leads back to idle. Triggers and bools set during an act are
 * remembered in two lists, so that EndAction can undo them through ResetParameters.
 */
using System.Numerics;
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight;

/// <summary>The motions of its model, and what they do to the object.</summary>
public partial class ActionObject
{
    /// <summary>Seconds from one motion into the next.</summary>
    public const float defaultMotionTransitionDuration = 0.1f;

    /// <summary>What is played while nothing happens.</summary>
    protected string idleMotionName = MotionName.Idle;

    private readonly Lenient.List<string> triggerNameList = new();
    private readonly Lenient.List<string> boolNameList = new();

    public Animator? animator { get; private set; }

    /// <summary>Null before there is a model.</summary>
    public AnimEventProcessor? animEventProcessor { get; private set; }

    /// <summary>How much of the way that its motions go it really goes.</summary>
    public float animatorMoveRate { get; set; } = 1f;

    private bool canPlay => animator != null && animator.Controller != null;

    public override void Initialize()
    {
        // A second call must not replace the processor, which holds the events and the callback
        // that TakeAnimator gave it.
        if (isInitialized)
            return;
        base.Initialize();
        animEventProcessor = new AnimEventProcessor();
    }

    public override void OnLoadComplete()
    {
        base.OnLoadComplete();
        animator = loader != null ? loader.animator : null;
        if (animator != null)
            TakeAnimator(animator);
        // EndAction returns at once while the id is None, so Dirty makes it clean up even if no
        // act has begun. The animator has to be taken before this, since both following calls work
        // on it.
        actionID = (int)ActionID.Dirty;
        EndAction();
        ActIdle(defaultMotionTransitionDuration);
    }

    public virtual int GetMotionHash(string motion_name) => StableHash.Of(motion_name);

    /// <summary>Whether the motion is asked for, is being blended in, or plays.</summary>
    public virtual bool IsPlayingMotion(string motion_name)
    {
        if (!isInitialized || !canPlay || !animator!.IsActiveAndEnabled)
            return false;
        int hash = GetMotionHash(motion_name);
        int changing = animEventProcessor!.GetChangingStateHash(0);
        // A pending change decides alone: the motion still on screen then counts as not playing,
        // and ActBase asks for it again even with DontReplayMotion.
        if (changing != 0)
            return hash == changing;
        return hash == (animator.IsInTransition() ? animator.GetNextState() : animator.GetState()).NameHash;
    }

    /// <summary>Nothing happens where the model has no such motion.</summary>
    public virtual void PlayMotion(string motion_name, float transition_duration)
    {
        int hash = GetMotionHash(motion_name);
        // When the cross-fade is refused, the processor hears nothing and goes on following the
        // present motion.
        if (!canPlay || !animator!.CrossFade(hash, transition_duration))
            return;
        animator.Advance(0f);
        animEventProcessor!.OnChangeMotion(hash, 0, 0f);
        if (transition_duration == 0f)
            animator.Advance(0f);
    }

    public virtual void SetApplyRootMotion(bool enable)
    {
        if (animator != null)
            animator.AppliesRootMotion = enable;
    }

    public virtual bool IsApplyRootMotion() => animator != null && animator.AppliesRootMotion;

    /// <summary>Until the act ends.</summary>
    public virtual void SetAnimatorTrigger(string trigger_name)
    {
        if (animator == null)
            return;
        // Each name is kept once, however often it is set in an act, and only if there is an
        // animator to reset it on.
        if (!triggerNameList.Contains(trigger_name))
            triggerNameList.Add(trigger_name);
        animator.SetTrigger(trigger_name);
    }

    /// <summary>Until the act ends; then it is off.</summary>
    public virtual void SetAnimatorBool(string param_name, bool flag)
    {
        if (animator == null)
            return;
        if (!boolNameList.Contains(param_name))
            boolNameList.Add(param_name);
        animator.SetBool(param_name, flag);
    }

    /// <summary>After each step of its animator.</summary>
    public virtual void OnRootMotion()
    {
        if (!IsApplyRootMotion())
            return;
        // DeltaPosition is the way of one step, so dividing by the step's length makes it a speed:
        // 0.1 units in 0.02 seconds at a rate of 1 add 5 units per second. It is added, so
        // velocity from elsewhere is kept.
        _velocity += animator!.DeltaPosition * (animatorMoveRate / Time.FixedDelta);
        // Normalizing keeps rounding errors from building up in a rotation that is multiplied step
        // after step.
        SetRotationSmooth(Quaternion.Normalize(_rotation * animator.DeltaRotation));
    }

    public override void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        switch ((ID)event_info.enumValue)
        {
            case ID.ROTATE_RESET_TIME:
                // This only notes the wish. ReturnToStart turns the object when the act ends: at
                // once for a time of 0, or at 180 degrees per second for 90 degrees in 0.5
                // seconds.
                isResetRotateActionStart = true;
                resetRotateTime = event_info.GetFloatParamSafe(0);
                break;
            case ID.APPLY_ROOT_MOTION:
                SetApplyRootMotion(event_info.GetBoolParamSafe(0));
                break;
            // An event with an empty or missing name fails the condition and goes to the base like
            // an unknown one.
            case ID.SET_ANIMATOR_TRIGGER when event_info.GetStringParamSafe(0) is { Length: > 0 } name:
                SetAnimatorTrigger(name);
                break;
            case ID.SET_ANIMATOR_BOOL when event_info.GetStringParamSafe(0) is { Length: > 0 } name:
                SetAnimatorBool(name, event_info.GetBoolParamSafe(0));
                break;
            default:
                base.OnProceduralEvent(processor, event_info);
                break;
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (animator != null)
            animEventProcessor?.OnOwnerEnabled();
    }

    protected override void OnFixedFrame()
    {
        if (canPlay)
            UpdateMotion();
    }

    protected virtual void UpdateMotion() => animEventProcessor?.OnUpdate();

    /// <summary>A layer of the animator has come to another state.</summary>
    protected virtual void OnChangeMotionCallback(int state_name_hash, int layer_index)
    {
        // The hash comes from GetMotionHash, as in PlayMotion, so a class that overrides it
        // changes both alike.
        if (state_name_hash == GetMotionHash(MotionName.End))
            OnEndMotion();
    }

    /// <summary>The motion has been played to its end.</summary>
    protected virtual void OnEndMotion() => ActIdle(defaultMotionTransitionDuration);

    private void TakeAnimator(Animator taken)
    {
        // The animator has to step with physics, because OnRootMotion divides its movement by the
        // fixed step.
        taken.UpdateMode = AnimatorUpdate.Physics;
        taken.AppliesRootMotion = true;
        var transfer = taken.Get<RootMotionTransfer>();
        (transfer != null ? transfer : taken.SceneObject.Add<RootMotionTransfer>()).SetOwner(this);
        if (animEventProcessor!.animEventDataList.Count == 0)
            animEventProcessor.Initialize(this, loader!.animEventData, taken, null);
        animEventProcessor.onChangeMotionCallback = OnChangeMotionCallback;
    }

    /// <summary>
    /// A trigger that no transition has used up would otherwise take effect in the next act. The
    /// lists are emptied even without an animator, so that old names do not reach a later model.
    /// </summary>
    private void ResetParameters()
    {
        if (animator != null)
        {
            foreach (string name in triggerNameList)
                animator.ResetTrigger(name);
            foreach (string name in boolNameList)
                animator.SetBool(name, false);
        }

        triggerNameList.Clear();
        boolNameList.Clear();
    }

    public static class MotionName
    {
        /// <summary>The state that tells that a motion is over.</summary>
        public const string End = "end";
        public const string Idle = "wait";
    }
}
