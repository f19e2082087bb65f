/*
 * Adds to ActionObject what a character needs around its model and its acts. A finished load sets
 * the alpha value and finds the shadow and head nodes; each act then plays at the shared speed,
 * and EndAction puts speed, root motion and targeting back. Timed events that start a move or turn
 * to a target are handled here, others by the base class.
 */
using System.Numerics;
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight;

/// <summary>Someone on the stage: it walks, looks at others, fades, and has a shadow.</summary>
public partial class CharacterObject : ActionObject
{
    /// <summary>How fast the motions of all characters play from their next act on.</summary>
    public static float speed { get; set; } = 1f;

    public enum CharacterActionID
    {
        Move = ActionID.Max,
        Max = 3,
    }

    public enum MoveType
    {
        None = 0,
        Velocity = 1,
        Max = 2,
    }

    public InGameSettings.CharacterObject characterSettings { get; } =
        InGameSettings.isValid ? InGameSettings.instance.characterObject : new();

    public new CharacterLoader? loader => base.loader as CharacterLoader;

    /// <summary>The model's node "shadow", or the object itself.</summary>
    public Transform? shadowTransform { get; private set; }

    /// <summary>The model's node "Head", or the object itself.</summary>
    public Transform? headTransform { get; private set; }

    public override void OnLoadComplete()
    {
        // Must come first: the base empties the node cache, so the lookups below search the new
        // model instead of returning nodes of an old one.
        base.OnLoadComplete();
        SetApplyRootMotion(false);
        // OnLoadCompleteBase has just made this block and hands it to the renderers after this
        // method, so the value needs no update call here.
        propertyBlock!.SetFloat(shaderPropertyIDAlpha, alpha);
        shadowTransform = GetTransform("shadow", false);
        headTransform = GetTransform("Head", false);
    }

    public override void ActBase(int action_id, string motion_name, ActBaseFlag flag, float transition_duration)
    {
        base.ActBase(action_id, motion_name, flag, transition_duration);
        SetAnimatorSpeed(speed);
    }

    public override void EndAction()
    {
        // With no act running, speed, root motion and target stay as they are.
        if (actionID == (int)ActionID.None)
            return;
        base.EndAction();
        SetAnimatorSpeed(1f);
        SetApplyRootMotion(false);
        targetPointEnabled = moveAutoRotation = false;
        targetPoint = Vector3.Zero;
    }

    public override void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        switch ((ID)event_info.enumValue)
        {
            case ID.MOVE_TO_TARGET_START:
                StartEventMove(event_info);
                break;
            case ID.ROTATE_TO_TARGET_START:
                StartEventTurn(event_info);
                break;
            default:
                // MOVE_END and ROTATE_END also pass through here, as the base knows how to stop
                // both.
                base.OnProceduralEvent(processor, event_info);
                break;
        }
    }

    protected override void OnActBaseStart(string motion_name, ActBaseFlag flag)
    {
        base.OnActBaseStart(motion_name, flag);
        UpdateTargetPoint();
    }

    private void SetAnimatorSpeed(float value)
    {
        if (animator != null)
            animator.Speed = value;
    }

    public static class CharacterMotionName
    {
        public const string Run = "run";
    }
}
