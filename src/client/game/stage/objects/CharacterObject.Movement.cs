/*
 * Steers the character: it keeps a target point, turns the character towards places, runs it at a
 * given velocity and carries out the moves and turns that events begin. StartEventMove and
 * StartEventTurn end what is under way, work out a target or an angle, and hand it to MoveToTarget
 * or RotateAngle. When that ends, EndMove or EndRotate sets the trigger that the event named, so
 * that the animator can go on.
 */
using System;
using System.Numerics;
using Engine;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>Whom it walks to and looks at.</summary>
public partial class CharacterObject
{
    /// <summary>Below this a distance is not adjusted.</summary>
    private const float SmallestAdjustment = 0.0001f;

    /// <summary>Told to the animator when the walk, or the turn, that an event has begun is over.</summary>
    private string moveTriggerName = "";
    private string rotateTriggerName = "";

    /// <summary>Valid until the act ends.</summary>
    public Vector3 targetPoint { get; private set; }

    /// <summary>
    /// While this is false, LookAtTarget does nothing, and events aimed at the target point start
    /// no move or turn.
    /// </summary>
    public bool targetPointEnabled { get; private set; }

    /// <summary>Whose place is the target point of every act.</summary>
    public StageObject? targetObject { get; private set; }

    public MoveType moveType { get; private set; }

    /// <summary>It looks where it goes.</summary>
    public bool moveAutoRotation { get; private set; }

    public virtual void SetTargetPoint(Vector3 target_pos, bool enabled) => (targetPoint, targetPointEnabled) = (target_pos, enabled);

    public virtual void SetTargetObject(StageObject? target) => targetObject = target;

    public virtual void UpdateTargetPoint()
    {
        // Without a target object the last point stays as it is.
        if (targetObject != null)
            SetTargetPoint(targetObject._position, true);
    }

    /// <summary>Turns to its target point, if it has one.</summary>
    public virtual void LookAtTarget(bool smooth)
    {
        var way = targetPoint - _position;
        // Height is ignored, and a target at nearly the same spot gives no direction to look
        // along.
        if (!targetPointEnabled || way.X * way.X + way.Z * way.Z < SamePlace)
            return;
        var rotation = LookingAlong(way.X, way.Z);
        if (smooth)
            SetRotationSmooth(rotation);
        else
            _rotationOrigin = rotation;
    }

    /// <summary>Runs, or goes on running, at this speed.</summary>
    public virtual void CallMoveVelocity(Vector3 move_velocity, bool is_auto_rotation)
    {
        // A run that goes on is not begun anew, so it keeps the is_auto_rotation of the call that
        // started it.
        if (actionID == (int)CharacterActionID.Move)
            UpdateMoveVelocity(move_velocity);
        else
            ActMoveVelocity(move_velocity, is_auto_rotation);
    }

    public virtual void ActMoveVelocity(Vector3 move_velocity, bool is_auto_rotation)
    {
        // This comes first because it clears disableVelocityReset, which UpdateMoveVelocity may
        // set. ActBase calls EndAction again, but the id is None by then, so the new velocity
        // survives.
        EndAction();
        moveType = MoveType.Velocity;
        moveAutoRotation = is_auto_rotation;
        UpdateMoveVelocity(move_velocity);
        ActBase(
            (int)CharacterActionID.Move, CharacterMotionName.Run, ActBaseFlag.IsChangeableAction, defaultMotionTransitionDuration);
    }

    public virtual void UpdateMoveVelocity(Vector3 move_velocity)
    {
        // A velocity near zero does not stop the run; direction and speed stay as they were.
        if (moveType != MoveType.Velocity || move_velocity.LengthSquared() < SamePlace)
            return;
        if (moveAutoRotation)
            SetRotationSmooth(LookingAlong(move_velocity.X, move_velocity.Z));
        // With root motion the run animation itself carries the character, and only the turn above
        // counts.
        if (IsApplyRootMotion())
            return;
        disableVelocityReset = true;
        _velocity = move_velocity with { Y = 0f } * characterSettings.moveSpeed;
    }

    public override void EndMove()
    {
        // An act that ends midway comes here too, but EndAction resets the triggers afterwards, so
        // this one does not reach the next act.
        if (isMovingToTarget)
            Tell(ref moveTriggerName);
        base.EndMove();
    }

    public override void EndRotate()
    {
        if (isRotatingAngle)
            Tell(ref rotateTriggerName);
        base.EndRotate();
    }

    private void Tell(ref string trigger)
    {
        if (animator == null || trigger.Length == 0)
            return;
        SetAnimatorTrigger(trigger);
        // Emptied so that one event is told once.
        trigger = "";
    }

    private void StartEventMove(EventInfo event_info)
    {
        // The earlier move has to end before moveTriggerName is overwritten, or it would tell the
        // new event's trigger.
        EndMove();
        var type = (MoveToTargetStart_TargetType)event_info.GetEnumParamSafe(1);
        if (type == MoveToTargetStart_TargetType.TargetPoint && !targetPointEnabled)
            return;
        var place = type switch
        {
            MoveToTargetStart_TargetType.TargetPoint => targetPoint,
            MoveToTargetStart_TargetType.StartPoint => actionStartPosition,
            _ => Vector3.Zero,
        };
        var target = Adjust(place with { Y = 0f }, event_info.GetFloatParamSafe(1));
        float value = event_info.GetFloatParamSafe(0);
        // A target 6 units away at speed 3 takes 2 seconds. Speed 0 gives time 0 instead of a
        // division by zero.
        float time = (MoveToTargetStart_SetType)event_info.GetEnumParamSafe(0) switch
        {
            MoveToTargetStart_SetType.Time => value,
            MoveToTargetStart_SetType.Speed when value != 0f => Vector3.Distance(_position, target) / value,
            _ => 0f,
        };
        moveTriggerName = event_info.GetStringParamSafe(0) ?? "";
        MoveToTarget(target, time);
    }

    /// <summary>So much beyond the target, or short of it.</summary>
    private Vector3 Adjust(Vector3 target, float adjustment)
    {
        float distance = Vector3.Distance(_position, target);
        // From 4 units away, an adjustment of -1 gives the factor 0.75 and stops 1 unit short; +1
        // gives 1.25. The test for a tiny distance also prevents dividing by zero.
        return MathF.Abs(adjustment) < SmallestAdjustment || distance < SmallestAdjustment
            ? target
            : _position + (target - _position) * ((distance + adjustment) / distance);
    }

    private void StartEventTurn(EventInfo event_info)
    {
        EndRotate();
        var type = (RotateToTargetStart_TargetType)event_info.GetEnumParamSafe(1);
        // ResetPoint restores the direction in which the act began, while StartPoint looks at the
        // place where it began. A disabled target point gives zero, and no turn starts.
        var direction = type switch
        {
            RotateToTargetStart_TargetType.ResetPoint => Vector3.Transform(Vector3.UnitZ, actionStartRotation),
            RotateToTargetStart_TargetType.StartPoint => actionStartPosition - _position,
            RotateToTargetStart_TargetType.TargetPoint when targetPointEnabled => targetPoint - _position,
            _ => Vector3.Zero,
        };
        if (direction.X * direction.X + direction.Z * direction.Z < SamePlace)
            return;
        float angle = Degrees.SubDegree(Euler.FromRotation(LookingAlong(direction.X, direction.Z)).Y, yaw);
        float value = event_info.GetFloatParamSafe(0);
        // The sign of the angle says which way to turn, so the speed is made positive. 90 degrees
        // in 0.5 seconds give 180 per second.
        float speed = (RotateToTargetStart_SetType)event_info.GetEnumParamSafe(0) switch
        {
            RotateToTargetStart_SetType.Time when value > 0f => MathF.Abs(angle) / value,
            RotateToTargetStart_SetType.Speed => MathF.Abs(value),
            _ => 0f,
        };
        rotateTriggerName = event_info.GetStringParamSafe(0) ?? "";
        RotateAngle(angle, speed);
    }
}
