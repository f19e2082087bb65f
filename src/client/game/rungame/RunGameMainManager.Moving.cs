using System;
using System.Numerics;
using Engine;
using Quarn;
using MotionName = Paperlight.RunGameCharacterObject.RunGameMotionName;

namespace Paperlight;

/// <summary>How far the run has come, and how the runner moves.</summary>
public partial class RunGameMainManager
{
    private const int RunLevel = 1;
    private const int DashLevel = 11;

    private readonly Tween laneTween = new(Tween.ValueType.Vector3);
    private int lastStageIndex;
    private int lastBlockIndex;
    private float spaceStartRoadMove;
    private float moveSpeedRecoveryTime;
    private float actionRecoveryTime;

    /// <summary>The length of a stage.</summary>
    public int stageDistance { get; private set; }

    /// <summary>The present stage of the course, from 0 on.</summary>
    public int stageIndex { get; private set; }

    public int stageShowIndex => int.Clamp(stageIndex + 1, 1, StageShownMax);

    /// <summary>The part of the stage where she is.</summary>
    public int blockIndex => settings.stage.blockDistance > 0 ? (int)roadMoveStage / settings.stage.blockDistance : 0;

    public int laneIndex { get; private set; }

    /// <summary>The whole way so far, without what comes before the first stage.</summary>
    public double roadMove
    {
        get => stage != null ? stage.roadMove + (double)stageDistance * stageIndex : 0;
        set
        {
            if (stage == null)
                return;
            stageIndex = stageDistance > 0 ? (int)(value / stageDistance) : 0;
            stage.roadMove = (float)(value - (double)stageDistance * stageIndex);
            if (stageDistance <= 0 || stage.roadMove < stageDistance)
                return;

            // A hair before the next stage there is no smaller number left.
            stageIndex++;
            stage.roadMove = 0f;
        }
    }

    /// <summary>The way in the present stage.</summary>
    public float roadMoveStage => stage != null ? stage.roadMove : 0f;

    /// <summary>Units a second. After a hit she has to find her pace again.</summary>
    public float moveSpeed
    {
        get
        {
            float full = common.moveSpeeds[moveSpeedIndex];
            return IsSpeedRecoveryTime
                ? float.Lerp(common.moveSpeeds[0], full, 1f - moveSpeedRecoveryTime / common.moveSpeedRecoveryTime)
                : full;
        }
    }

    public float laneMoveTime => common.laneMoveTimes[IsSpeedRecoveryTime ? moveSpeedIndex : 0];

    public bool IsSpeedRecoveryTime => moveSpeedRecoveryTime > 0f;

    public bool IsActionRecoveryTime => actionRecoveryTime > 0f;

    public bool isLaneMove => laneTween.isPlaying;

    private bool canAct => IsPlay() && characterPlayer != null && !IsActionRecoveryTime;

    /// <param name="step">-1 to the left, 1 to the right.</param>
    public void MoveLane(int step)
    {
        if (!canAct || !(characterPlayer!.IsRun() || characterPlayer.IsJump()))
            return;
        PlaySound(settings.resources.laneMoveSEName);
        SetLane(laneIndex + step, false);
    }

    /// <param name="is_force">Off the back of an enemy.</param>
    public void Jump(bool is_force)
    {
        if (!canAct || !(is_force || characterPlayer!.IsRun() || characterPlayer.IsSliding()))
            return;
        PlayVoice(settings.resources.jumpVoiceNames);
        PlaySound(settings.resources.jumpSEName);
        _ChangeMotion(characterPlayer, MotionName.Jump);
    }

    /// <summary>Ducks, or comes down from the air at once.</summary>
    public void Sliding()
    {
        if (!canAct)
            return;
        if (characterPlayer!.IsJump())
        {
            characterPlayer.ActFalling();
        }
        else if (characterPlayer.IsRun() && !isLaneMove)
        {
            PlayVoice(settings.resources.slidingVoiceNames);
            PlaySound(settings.resources.slidingSEName);
            _ChangeMotion(characterPlayer, MotionName.Sliding);
        }
    }

    public void SlidingUp()
    {
        if (IsPlay() && characterPlayer != null && characterPlayer.IsSliding())
            PlayRunMotion();
    }

    /// <summary>Nothing happens while she changes lanes already.</summary>
    public void SetLane(int index, bool is_immediate)
    {
        var places = settings.character.selfPoss;
        if (isLaneMove)
            return;
        laneIndex = int.Clamp(index, 0, places.Length - 1);
        if (characterPlayer == null)
            return;
        var place = places[laneIndex];
        characterPlayer._rotation = settings.character.selfRot;
        if (is_immediate || laneMoveTime <= 0f)
            Place(place);
        else
            laneTween.Play(characterPlayer._position, place, laneMoveTime, on_update: () => Place(laneTween.value));
    }

    private void Place(Vector3 place) => characterPlayer!._position = place with { Y = characterPlayer._position.Y };

    private void Move()
    {
        if (stage == null)
            return;
        MoveRoad(moveSpeed * Time.Delta);
        if (IsSpeedRecoveryTime)
            Recover();
        actionRecoveryTime -= float.Min(actionRecoveryTime, Time.Delta);
        feverAfterTime -= float.Min(feverAfterTime, Time.Delta);
        PlaceGimmicks();
        if (characterPlayer != null)
            MovePlayer(characterPlayer);
    }

    /// <summary>Before the first stage the road moves without counting.</summary>
    private void MoveRoad(float step)
    {
        float counted = step;
        float before = settings.stage.spaceStartDistance - spaceStartRoadMove;
        if (before > 0f)
        {
            counted = float.Max(step - before, 0f);
            spaceStartRoadMove = counted > 0f ? settings.stage.spaceStartDistance : spaceStartRoadMove + step;
            stage!.preRoadMove += step - counted;
        }

        roadMove += counted;
        stage!.UpdateRoad();
    }

    private void Recover()
    {
        moveSpeedRecoveryTime -= float.Min(moveSpeedRecoveryTime, Time.Delta);
        if (characterPlayer == null)
            return;
        if (!IsSpeedRecoveryTime && characterPlayer.IsRun())
            PlayRunMotion();
        float[] alphas = settings.character.moveSpeedRecoveryFlickerAlphas;
        float passed = common.moveSpeedRecoveryTime - moveSpeedRecoveryTime;
        characterPlayer.alpha = IsSpeedRecoveryTime
            ? alphas[(int)(passed / settings.character.moveSpeedRecoveryFlickerIntervalTime) % alphas.Length] : 1f;
    }

    private void MovePlayer(RunGameCharacterObject player)
    {
        player.lastPos = player._position;
        laneTween.Update();
        player.Gravity();
        player.Jump();
        player.Move();
        if (player.lastMove.Y <= 0f && player._position.Y <= 0f && player.IsJump())
        {
            player.ActLanding();
            PlayRunMotion();
        }

        if (player.actionID == (int)ActionObject.ActionID.Idle)
            PlayRunMotion();
    }

    /// <summary>Each stage is run faster than the one before.</summary>
    private void ChangeStage()
    {
        if (stageIndex == lastStageIndex)
            return;
        moveSpeedIndex++;
        if (characterPlayer != null)
        {
            characterPlayer.ActSpeedLevelUp();
            if (characterPlayer.IsRun())
                PlayRunMotion();
        }

        PostEvent("SpeedUp");
    }

    private void PlayRunMotion()
    {
        if (characterPlayer != null)
            characterPlayer.DeleteEffects();
        _ChangeMotion(characterPlayer, (IsSpeedRecoveryTime ? 0 : moveSpeedIndex) switch
        {
            < RunLevel => MotionName.Walk,
            < DashLevel => MotionName.Run,
            _ => MotionName.Dash,
        });
    }

    private void _ChangeMotion(RunGameCharacterObject? character, string motion)
    {
        if (character == null || character.isLoading)
            return;
        character.EndAction();
        character.alpha = 1f;
        switch (motion)
        {
            case MotionName.Walk or MotionName.Run or MotionName.Dash:
                character.ActRun(motion);
                break;
            case MotionName.Jump or MotionName.Jump2:
                character.ActJump();
                break;
            case MotionName.Sliding:
                character.ActSliding();
                break;
            case MotionName.Damage or MotionName.Down:
                character.ActDamage(motion);
                break;
            case MotionName.Entry:
                character.ActEntry();
                break;
            default:
                character.ActGeneral(motion);
                break;
        }
    }
}
