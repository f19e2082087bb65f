using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A stage object that acts. An act is a motion with an end: what it did to the object is undone then, and the object waits for the next.
/// </summary>
public partial class ActionObject : StageObject, IRootMotionTransfer
{
    /// <summary>What it does. Classes that derive from this one go on counting.</summary>
    public enum ActionID
    {
        Dirty = -2,
        None = -1,
        Idle = 0,
        General = 1,
        Max = 2,
    }

    [Flags]
    public enum ActBaseFlag
    {
        None = 0,

        /// <summary>A motion that plays already goes on.</summary>
        DontReplayMotion = 1,

        /// <summary>Any other act may take its place.</summary>
        IsChangeableAction = 2,

        /// <summary>When the act ends, the object is back where it began.</summary>
        ResetTransformEndAction = 4,
    }

    public int actionID { get; protected set; } = (int)ActionID.None;

    /// <summary>Any other act may take the place of this one.</summary>
    public bool isChangeableAction { get; set; }

    /// <inheritdoc cref="isChangeableAction"/>
    public bool isCancelableToAll { get; set; }

    public bool isResetPositionActionStart { get; set; }

    public bool isResetRotateActionStart { get; set; }

    /// <summary>Seconds that it takes to turn back after the act; 0 is at once.</summary>
    public float resetRotateTime { get; set; }

    public Vector3 actionStartPosition { get; private set; }

    public Quaternion actionStartRotation { get; private set; } = Quaternion.Identity;

    public virtual bool IsActable(int action_id) =>
        _IsActable(action_id) && (isChangeableAction || isCancelableToAll || actionID == (int)ActionID.None);

    public virtual bool _IsActable(int action_id) => isInitialized;

    /// <summary>Ends the present act and begins another.</summary>
    /// <param name="action_id">The new one.</param>
    /// <param name="motion_name">What is played; nothing without a name.</param>
    /// <param name="flag">How it begins and ends.</param>
    /// <param name="transition_duration">Seconds from the old motion into the new.</param>
    public virtual void ActBase(int action_id, string motion_name, ActBaseFlag flag, float transition_duration)
    {
        EndAction();
        actionID = action_id;
        OnActBaseStart(motion_name, flag);
        bool goesOn = flag.HasFlag(ActBaseFlag.DontReplayMotion) && IsPlayingMotion(motion_name);
        if (motion_name.Length > 0 && !goesOn)
            PlayMotion(motion_name, transition_duration);
    }

    public virtual void ActIdle(float transition_duration) =>
        ActBase((int)ActionID.Idle, idleMotionName, ActBaseFlag.DontReplayMotion | ActBaseFlag.IsChangeableAction, transition_duration);

    /// <summary>Plays a motion and is back in its place afterwards.</summary>
    public virtual void ActGeneral(string motion_name) =>
        ActBase((int)ActionID.General, motion_name, ActBaseFlag.ResetTransformEndAction, 0f);

    public virtual void EndAction()
    {
        if (!isInitialized || actionID == (int)ActionID.None)
            return;
        animEventProcessor!.ExecuteEndEvent(-1, true);
        isChangeableAction = isCancelableToAll = disableVelocityReset = false;
        animatorMoveRate = 1f;
        actionID = (int)ActionID.None;
        EndMove();
        EndRotate();
        SetApplyRootMotion(true);
        PlayEffectEventFormat.DeleteEffects(loopEffectList, false);
        ResetParameters();
        ReturnToStart();
    }

    /// <summary>Where the act counts as begun.</summary>
    public virtual void SetActionStartTransform(Vector3 position, Quaternion rotation) =>
        (actionStartPosition, actionStartRotation) = (position, rotation);

    protected virtual void OnActBaseStart(string motion_name, ActBaseFlag flag)
    {
        if (flag.HasFlag(ActBaseFlag.IsChangeableAction))
            isChangeableAction = true;
        SetActionStartTransform(_position, _rotation);
        if (flag.HasFlag(ActBaseFlag.ResetTransformEndAction))
            isResetPositionActionStart = isResetRotateActionStart = true;
    }

    private void ReturnToStart()
    {
        if (isResetPositionActionStart)
            _position = actionStartPosition;
        if (isResetRotateActionStart && resetRotateTime <= 0f)
        {
            _rotationOrigin = actionStartRotation;
        }
        else if (isResetRotateActionStart)
        {
            float angle = Degrees.SubDegree(Euler.FromRotation(actionStartRotation).Y, yaw);
            RotateAngle(angle, MathF.Abs(angle) / resetRotateTime);
        }

        isResetPositionActionStart = isResetRotateActionStart = false;
        resetRotateTime = 0f;
    }
}
