/*
 * Plays a motion with the characters on the player's side and brings the page back afterwards.
 * PlayMotion turns a place in the list into a motion name, by way of the card's skill and a cut-in
 * where needed, and hands it to ChangeMotion. That clears away the motion before and lets
 * _ChangeMotion aim and start each character. OnFrame then watches for everyone to be idle, and
 * EndPlaying shows the page after a second of rest; StopPlaying does so at once. The state of the
 * running motion is kept in showing, and moved characters are put back through cast.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight;

/// <summary>Plays motions: who acts, how, and what is announced before.</summary>
public partial class MotionViewer
{
    /// <summary>From where attacks are seen.</summary>
    private const string AttackView = "default_zoom";

    /// <summary>
    /// How far to the left the first and to the right the second of two attackers stays, for each metre that they stay before their
    /// opponent.
    /// </summary>
    private const float FirstAside = -0.7f;
    private const float SecondAside = 0.5f;

    /// <summary>Seconds that a winner is seen.</summary>
    public float resultWaitTime = 5f;

    /// <summary>
    /// The numbers are places in motionNames, so a new value needs its name at the same place there
    /// and a case in PlayMotion. Max is no motion; it stands one past the last.
    /// </summary>
    public enum MotionType
    {
        Attack = 0,
        Entry = 1,
        Win = 2,
        Skill = 3,
        Skill1 = 4,
        Skill2 = 5,
        Special = 6,
        SpecialShort = 7,
        SpecialLong = 8,
        Max = 9,
    }

    /// <summary>Who was last told to act, and what.</summary>
    public InGameCharacterObject? actionChara { get; private set; }

    /// <summary>
    /// Set together with actionChara for each character that starts, so with two attackers
    /// actionChara ends up as the later one.
    /// </summary>
    public string lastMotionName { get; private set; } = "";

    /// <summary>
    /// The index is a place in the list of motions, not a MotionType; motionTypes translates it.
    /// </summary>
    public void PlayMotion(int index)
    {
        // As uint, -1 becomes 4294967295, so one comparison turns away negative places too. The
        // check for a card also covers PlaySpecial and PlaySpecialOfTwo, which use selectCardItem
        // without asking.
        if ((uint)index >= (uint)motionTypes.Count || selectCardItem is not { } card)
            return;
        var type = motionTypes.datas[index];
        switch (type)
        {
            case MotionType.Attack:
                ChangeMotion("attack", false);
                break;
            case MotionType.Entry:
                ChangeMotion("entry_1", false);
                // Has to follow ChangeMotion, which sets the camera back to its default.
                StageCameraManager.instance.Play("preset_player_member");
                cast.ForEachOf(playerSide, static character => character.disableActionEventCamera = true);
                break;
            case MotionType.Win:
                ChangeMotion("win", false);
                // Also after ChangeMotion, whose StopWaiting would otherwise stop this very wait.
                showing.EndWith(StartRoutine(DoWaitResultMotion()));
                break;
            case MotionType.Skill or MotionType.Skill1:
                PlaySkill(card.skillid1);
                break;
            // The second skill is skillid3, because skillid2 is the special one that PlaySpecial
            // looks up.
            case MotionType.Skill2:
                PlaySkill(card.skillid3);
                break;
            case MotionType.Special:
                PlaySpecial(false);
                break;
            // The long form also gets the enhanced cut-in, as the same flag is passed on to
            // PlaySpecial.
            case MotionType.SpecialShort or MotionType.SpecialLong:
                PlaySpecialOfTwo(type == MotionType.SpecialLong);
                break;
        }
    }

    /// <summary>Where a skill begins, by its kind; null for a kind without a motion.</summary>
    public static string? GetSkillMotion(string? skillMotion) => SkillContainerEx.GetSkillMotionEnum(skillMotion) switch
    {
        SKILL_MOTION.SKILL_BUFF => "buff_0",
        SKILL_MOTION.SKILL_BUFF2 => "buff2_0",
        SKILL_MOTION.SKILL_DEBUFF => "debuff",
        SKILL_MOTION.SKILL_DEBUFF2 => "debuff2",
        SKILL_MOTION.SKILL_ATTACK => "attack",
        SKILL_MOTION.SPECIAL => "skill_spX",
        _ => null,
    };

    /// <param name="motionName">Nothing happens without one.</param>
    /// <param name="isSp">It is the special skill, whatever its motion.</param>
    public void ChangeMotion(string? motionName, bool isSp)
    {
        // GetSkillMotion gives null for a kind without a motion; whatever is playing then goes on
        // undisturbed.
        if (string.IsNullOrEmpty(motionName))
            return;
        // A wait left over from a win would otherwise call Rest in the middle of the new motion.
        showing.StopWaiting();
        // Shows the page only if the second of rest is already over. Otherwise it may start that
        // clock, which Begin sets back to -1.
        EndPlaying();
        ResetCamera();
        cast.ForEachOf(playerSide, static character => character.DeleteEffects());
        // Characters are put back before they act, because Aim reckons from their present
        // positions.
        showing.Begin(motionName, () =>
        {
            ResetChangeTransform();
            _ChangeMotion(motionName, isSp);
        });
    }

    /// <summary>The page comes back a second after the first call.</summary>
    public void EndPlaying()
    {
        // With a first call at 10.0, a call at 10.5 does nothing and one at 11.0 ends the motion.
        // It therefore has to be called repeatedly, as OnFrame does.
        if (showing.TryEnd())
            ShowPage();
    }

    /// <summary>Calls off the motion at once, wherever it is.</summary>
    public void StopPlaying()
    {
        if (!showing.IsOn)
            return;
        // Otherwise the wait after a win would run on and call Rest again, perhaps during a later
        // motion.
        showing.StopWaiting();
        showing.Change(() => cast.ForEach(static character =>
        {
            character.EndAction();
            character.DeleteEffects();
            character.ActIdle(0f);
        }));
        Rest();
        // Ends directly instead of through TryEnd, which would first ask for a second of rest.
        showing.End();
        ShowPage();
    }

    /// <summary>Puts somebody elsewhere until <see cref="ResetChangeTransform"/>.</summary>
    public void ChangeTransform(InGameCharacterObject? chara, Vector3 position, Quaternion rotation)
    {
        if (chara != null)
            cast.PutElsewhere(chara, position, rotation);
    }

    public void ResetChangeTransform() => cast.PutBack();

    protected override void OnFrame()
    {
        earlyTap.Send(this);
        // Idleness is polled, and only these two are asked. EndPlaying is thus called in each
        // frame of the rest until its second is over.
        if (showing.IsOn && IsIdle(mainCharaInfo) && IsIdle(enemyCharaInfo))
            EndPlaying();

        // Where somebody could not be loaded, nobody waits for them.
        static bool IsIdle(CharacterInfo info) => info.character == null || info.character.actionID == (int)ActionObject.ActionID.Idle;
    }

    private void ShowPage()
    {
        // Can be called when the page is already visible, as SwitchUI then changes nothing.
        cast.ShowEveryone();
        SwitchUI(true);
        ResetCamera();
        if (StageGroundManager.isValid)
            StageGroundManager.instance.TurnOffLensFlare(false);
    }

    private void _ChangeMotion(string motionName, bool isSp)
    {
        foreach (var info in cast[playerSide])
        {
            // A missing character ends the loop, so those after it do not act either, while one
            // that is still loading is only passed over. Begin marks the motion as on in both
            // cases, so OnFrame still brings the page back.
            if (info.character.Alive is not { } character)
                return;
            if (character.loader!.isLoading)
                continue;
            character.EndAction();
            Aim(character);
            (actionChara, lastMotionName) = (character, motionName);
            character.ResetFade();
            Act(character, info, motionName, isSp);
        }
    }

    /// <summary>
    /// At the opponent, if there is one. Two who step up leave a gap for the camera, so that the opponent is seen between them.
    /// </summary>
    private void Aim(InGameCharacterObject character)
    {
        if (enemyCharaInfo.character.Alive is not { } enemy)
            return;
        character.AddActionTarget(enemy);
        var way = character._position - enemy._position;
        float length = way.Length();
        // Points from the opponent to the attacker with length 1. If both stand on the same spot
        // it stays zero, as dividing by such a length would give no usable direction.
        way = length < 0.00001f ? Vector3.Zero : way / length;
        if (character.GetCombiCharacter().Alive is { } partner)
        {
            float angle = InGameCameraManager.instance!.GetPreset(AttackView)?.angleH ?? 0f;
            // Replaces the direct way by a fixed place relative to the camera's angle, or to angle
            // 0 without the preset. At angle 0 and a distance of 2, the first stands at (-1.4, 0,
            // -2) from the opponent and the second at (1, 0, -2).
            way = Vector3.Transform(new Vector3(character.isSub ? SecondAside : FirstAside, 0f, -1f), Euler.ToRotation(0f, angle, 0f));
        }

        character.SetTargetPoint(enemy._position + way * battleSettings.attackTargetDistance, true);
    }

    /// <summary>
    /// Names without a case go to ActGeneral, so a new motion needs one here only if it has to be
    /// started in another way. The flag isSp matters just for "attack" and the four names that go
    /// through ActSkill below.
    /// </summary>
    private void Act(InGameCharacterObject character, CharacterInfo info, string motionName, bool isSp)
    {
        switch (motionName)
        {
            // Has to stand before the plain "attack", which would take this case as well.
            case "attack" when isSp:
                character.ActSpecial((int)SKILL_MOTION.SKILL_ATTACK);
                break;
            case "attack":
                character.ActAttack(false, true, true, false);
                break;
            case "skill_0_0" or "skill_set" or "stepin":
                character.ActAttack(motionName, false, true, true, false);
                break;
            case "buff_0":
                ActSkill(SKILL_MOTION.SKILL_BUFF);
                break;
            case "buff2_0":
                ActSkill(SKILL_MOTION.SKILL_BUFF2);
                break;
            case "debuff":
                ActSkill(SKILL_MOTION.SKILL_DEBUFF);
                break;
            case "debuff2":
                ActSkill(SKILL_MOTION.SKILL_DEBUFF2);
                break;
            case "skill_spX":
                character.ActSpecial((int)SKILL_MOTION.SPECIAL);
                break;
            case "debuff_0" or "debuff2_0" or "debuff_stepin" or "debuff2_stepin":
                character.ActSkill(motionName);
                break;
            case "damage1":
                character.ActDamage(InGameCharacterObject.DamageType.Normal, false, false);
                break;
            case "damage2":
                character.ActDamage(InGameCharacterObject.DamageType.Strong, false, false);
                break;
            case "guard":
                character.ActDamage(InGameCharacterObject.DamageType.Guard, false, false);
                break;
            case "down":
                character.ActDamage(InGameCharacterObject.DamageType.Down, false, false);
                break;
            case "entry_1":
                character.isVoicePickup = true;
                character.ActEntry();
                SetActionModelVisible(SetModelVisible_Type.All, false, character);
                break;
            case "win":
                Celebrate(character, info);
                break;
            case "lose":
                character.isVoicePickup = true;
                character.ActResult(GameResult.Lose);
                break;
            default:
                character.ActGeneral(motionName);
                break;
        }

        // A special skill can be of a buff or debuff kind; the number of the motion is then the
        // same, but it is played as a special.
        void ActSkill(SKILL_MOTION skill)
        {
            if (isSp)
                character.ActSpecial((int)skill);
            else
                character.ActSkill((int)skill);
        }
    }

    /// <summary>In the middle of the stage, towards the audience; two of them side by side.</summary>
    private void Celebrate(InGameCharacterObject character, CharacterInfo info)
    {
        // Stays unturned where there is no stage or the stage has no settings.
        var rotation = Quaternion.Identity;
        if (StageGroundManager.isValid)
        {
            StageGroundManager.instance.AnimationTrigger((int)AnimationTrigger.TriggerType.Result);
            if (StageGroundManager.instance.sceneSettings.Alive is { } stage)
                rotation = stage.GetStageWinRotate();
        }

        // The first stands at the origin, the second at its own offset, turned with the stage. The
        // offset is flat, and its Y becomes depth: (1, 0.5) gives (1, 0, -0.5) without a turn.
        var offset = character.isSub ? Vector3.Transform(new Vector3(info.offset.X, 0f, -info.offset.Y), rotation) : Vector3.Zero;
        ChangeTransform(character, offset, rotation);
        character.ActResult(GameResult.Win);
        SetActionModelVisible(SetModelVisible_Type.All, false, character);
    }

    /// <summary>
    /// Rest makes the player's side idle, and EndPlaying then usually just starts the second of
    /// rest, so with 5 seconds the page comes back after about 6. If everyone was idle earlier,
    /// OnFrame has shown the page by then, and this still puts the characters back.
    /// </summary>
    private IEnumerator DoWaitResultMotion()
    {
        yield return Wait.Seconds(resultWaitTime);
        Rest();
        EndPlaying();
    }

    /// <summary>Everyone is back in their place, and waits.</summary>
    private void Rest()
    {
        // Needs an open battle, since InGameManager and EffectManagerEx are used without a check.
        ResetChangeTransform();
        cast.ForEachOf(playerSide, static character => character.ActIdle(0f));
        cast.ShowEveryone();
        if (InGameCameraManager.instance.Alive is { } camera)
            camera.PlayDefault();
        InGameManager.instance.ResetCharacterObjectSheder();
        EffectManagerEx.instance.ClearEffects();
    }

    /// <summary>
    /// An id without a skill changes nothing.
    /// </summary>
    private void PlaySkill(int id)
    {
        if (SkillContainer.instance.Get(id) is { } skill)
            ChangeMotion(GetSkillMotion(skill.skill_motion), false);
    }

    private void PlaySpecial(bool isEnhanced)
    {
        // ChangeMotion is handed on as a callback, so a motion that is already running is not
        // called off until the cut-in is over.
        if (SkillContainer.instance.Get(selectCardItem!.skillid2) is { } skill)
            StartRoutine(SpecialCutin(isEnhanced, () => ChangeMotion(GetSkillMotion(skill.skill_motion), true)));
    }

    /// <summary>Both learn their parts first.</summary>
    private void PlaySpecialOfTwo(bool isLong)
    {
        string name = SkillContainer.instance.GetSkillSpName(selectCardItem!.skillid2) ?? "";
        // Starts at 1 for this method itself, so that a callback that comes at once cannot start
        // the special before the loop is through. With two characters it rises to 3, and two
        // callbacks and the last Go bring it to 0. With none, that Go starts the special directly.
        int missing = 1;
        foreach (var info in cast[playerSide])
        {
            if (info.character.Alive is not { } character)
                continue;
            missing++;
            Busy();
            StartRoutine(character.DoReloadSpMotion(info.spEventId, name, isLong, () =>
            {
                Unbusy();
                Go();
            }));
        }

        Go();

        void Go()
        {
            if (--missing == 0)
                PlaySpecial(isLong);
        }
    }

    private IEnumerator SpecialCutin(bool isEnhanced, Action cb)
    {
        // Without a cut-in or a card the callback still comes, only sooner.
        if (cutins.Get(isEnhanced) is { } cutin && selectCardItem is { } card)
        {
            Busy();
            yield return cutins.Play(cutin, card);
            Unbusy();
        }

        cb();
    }
}
