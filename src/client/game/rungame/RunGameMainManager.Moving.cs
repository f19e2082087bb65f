/*
 * Steps the run forward by one frame and turns requests for a lane, a jump or a slide into motions
 * of the runner. UpdatePlay calls Move after way.BeginFrame: the road advances by moveSpeed, the
 * two recovery timers run down, the gimmicks are placed, and MovePlayer then handles lane, fall
 * and landing. PlayRunMotion picks the gait from moveSpeedIndex and hands it to _ChangeMotion.
 * While actionRecoveryTime is above 0, canAct refuses new actions.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;
using MotionName = Paperlight.RunGameCharacterObject.RunGameMotionName;

namespace Paperlight;

/// <summary>How far the run has come, and how the runner moves.</summary>
public partial class RunGameMainManager
{
    /// <summary>
    /// The lowest moveSpeedIndex of each gait: 0 walks, 1 to 10 run, 11 and above dash.
    /// </summary>
    private const int RunLevel = 1;
    private const int DashLevel = 11;

    private readonly Tween laneTween = new(Tween.ValueType.Vector3);
    private float moveSpeedRecoveryTime;
    private float actionRecoveryTime;

    /// <summary>The length of a stage.</summary>
    public int stageDistance => way.stageDistance;

    /// <summary>The present stage of the course, from 0 on.</summary>
    public int stageIndex => way.stageIndex;

    public int stageShowIndex => int.Clamp(stageIndex + 1, 1, StageShownMax);

    /// <summary>The part of the stage where she is.</summary>
    public int blockIndex => way.blockIndex;

    /// <summary>
    /// Changes as soon as a lane change begins, so it names the lane she is heading for while
    /// isLaneMove holds.
    /// </summary>
    public int laneIndex { get; private set; }

    /// <summary>The whole way so far, without what comes before the first stage.</summary>
    public double roadMove
    {
        get => way.roadMove;
        set => way.roadMove = value;
    }

    /// <summary>The way in the present stage.</summary>
    public float roadMoveStage => way.roadMoveStage;

    /// <summary>Units a second. After a hit she has to find her pace again.</summary>
    public float moveSpeed
    {
        get
        {
            float full = common.moveSpeeds[moveSpeedIndex];
            // With 2 seconds of recovery in all and 1.5 left, she is a quarter of the way from the
            // lowest speed to her full one.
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
        // A forced jump may begin from other motions too, even in the air, but canAct still has to
        // hold.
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
        // Goes without canAct, so a slide can be ended during the action recovery time as well.
        if (IsPlay() && characterPlayer != null && characterPlayer.IsSliding())
            PlayRunMotion();
    }

    /// <summary>Nothing happens while she changes lanes already.</summary>
    public void SetLane(int index, bool is_immediate)
    {
        var places = settings.character.selfPoss;
        // A change under way is finished first: until then even an immediate call is dropped, and
        // laneIndex stays.
        if (isLaneMove)
            return;
        // With three places, -1 becomes 0 and 3 becomes 2.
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

    /// <summary>
    /// Keeps her height, so that a lane change in the air does not disturb the jump.
    /// </summary>
    private void Place(Vector3 place) => characterPlayer!._position = place with { Y = characterPlayer._position.Y };

    private void Move()
    {
        if (stage == null)
            return;
        way.Move(moveSpeed * Time.Delta);
        if (IsSpeedRecoveryTime)
            Recover();
        // Takes off at most what is left, so the timer ends at exactly 0.
        actionRecoveryTime -= float.Min(actionRecoveryTime, Time.Delta);
        fever.Cool(Time.Delta);
        course.PlaceGimmicks();
        if (characterPlayer != null)
            MovePlayer(characterPlayer);
    }

    private void Recover()
    {
        moveSpeedRecoveryTime -= float.Min(moveSpeedRecoveryTime, Time.Delta);
        if (characterPlayer == null)
            return;
        // True only in the frame that uses up the timer, since Move calls Recover just while some
        // is left. Until then PlayRunMotion gives the walk, so the gait has to be chosen anew.
        if (!IsSpeedRecoveryTime && characterPlayer.IsRun())
            PlayRunMotion();
        float[] alphas = settings.character.moveSpeedRecoveryFlickerAlphas;
        float passed = common.moveSpeedRecoveryTime - moveSpeedRecoveryTime;
        // With an interval of 0.1 and two alphas, 0.25 seconds give step 2 and so the first alpha
        // again. The last frame sets 1, or a flicker value could stay.
        characterPlayer.alpha = IsSpeedRecoveryTime
            ? alphas[(int)(passed / settings.character.moveSpeedRecoveryFlickerIntervalTime) % alphas.Length] : 1f;
    }

    private void MovePlayer(RunGameCharacterObject player)
    {
        // Has to be taken before the tween and the jump move her, so that it holds where the frame
        // began.
        player.lastPos = player._position;
        laneTween.Update();
        player.Gravity();
        player.Jump();
        player.Move();
        // The test of lastMove keeps a jump that is just leaving the ground at height 0 from
        // counting as landed.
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
        moveSpeedIndex++;
        if (characterPlayer != null)
        {
            characterPlayer.ActSpeedLevelUp();
            // A jump or slide is not cut short; she takes up the new gait when PlayRunMotion is
            // called at its end.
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
        // A request that comes while the model loads is dropped, not kept for later.
        if (character == null || character.isLoading)
            return;
        character.EndAction();
        // Clears what the recovery flicker may have left.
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
