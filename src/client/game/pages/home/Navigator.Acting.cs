/*
 * Drives the one or two living models held in portrait2dAnims. A touch reported by
 * Portrait2dHitTest is checked, locks out further touches through isPlayAnim and goes to HomeTop
 * as a part and a model index. SetAnimReaction plays a reaction's motion, voice and face, and its
 * routine waits until no model moves before it lifts the lock and calls back. OnFrame moves the
 * mouths and, on a press, gives the models their place on the screen.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What living models do: move, make faces, speak, look around and answer touches.</summary>
public partial class Navigator
{
    private const int Motions = 2;

    private readonly MouthMotion mouth = new();
    private Routine? routineWaitAnimReaction;

    /// <summary>Somebody has been touched or moves, and takes no other touch.</summary>
    private bool isPlayAnim;

    /// <summary>What of a model was touched.</summary>
    public enum PartType
    {
        /// <summary>
        /// The order counts: OnTouchModel passes these on as numbers, HEAD as 0, BODY as 1 and ARM
        /// as 2.
        /// </summary>
        HEAD,
        BODY,
        ARM,
    }

    /// <param name="motion_id">1, 2, a higher one for either, or 0 for none.</param>
    /// <param name="speaker_idx">Which of two; below 0 both.</param>
    public void SetAnimMotion(int motion_id, int speaker_idx)
    {
        // Drawn once before the loop, so that both models get the same motion when speaker_idx is
        // below 0.
        if (motion_id > Motions)
            motion_id = 1 + Utility.Random(Motions);
        for (int i = 0; i < portrait2dAnims.Length; i++)
        {
            if (speaker_idx < 0 || speaker_idx == i)
                portrait2dAnims[i].PlayMotion(this, motion_id);
        }

        // Can set the lock but not lift it, so a touch that is being answered with motion 0 keeps
        // the one it took.
        isPlayAnim |= IsMoving();
    }

    /// <inheritdoc cref="SetAnimMotion"/>
    public void SetAnimFace(int face_id, int speaker_idx)
    {
        // Faces do not count in IsMoving, so a reaction does not wait for them. OnTouchModel still
        // refuses touches while a face lasts, because it asks isActing.
        for (int i = 0; i < portrait2dAnims.Length; i++)
        {
            if (speaker_idx < 0 || speaker_idx == i)
                portrait2dAnims[i].PlayFace(this, face_id);
        }
    }

    /// <summary>Lets mouths move with a voice; 0 closes them.</summary>
    public void SetSoundHandler(long voice_id, int speaker_idx)
    {
        for (int i = 0; i < portrait2dAnims.Length; i++)
        {
            var anim = portrait2dAnims[i];
            // Written for both slots, so a voice for one model silences the other: voice 5 with
            // speaker_idx 1 gives false for slot 0 and true for slot 1.
            anim.isSpeak = voice_id > 0 && (speaker_idx < 0 || speaker_idx == i);
            if (anim.mouthController == null)
                continue;
            // Speak writes only to models that speak, so a mouth that falls silent here would
            // otherwise stay as open as it was.
            anim.mouthController.Opening = 0f;
            anim.mouthController.Enabled = anim.isSpeak;
        }
    }

    /// <summary>
    /// The motion must be set before the routine starts, since WaitReaction ends as soon as it sees
    /// nobody moving. A reaction that is still waiting is stopped, and its cb_complete is not
    /// called.
    /// </summary>
    public void SetAnimReaction(HomeManager.CharaReactionData.Reaction reaction, Action? cb_complete, Action? cb_play_voice)
    {
        SetAnimMotion(reaction.motion_id, reaction.speker_idx);
        SetSoundHandler(reaction.voice_id, reaction.speker_idx);
        SetAnimFace(reaction.face_id, reaction.speker_idx);
        cb_play_voice?.Invoke();
        routineWaitAnimReaction?.Stop();
        routineWaitAnimReaction = StartRoutine(WaitReaction(cb_complete));
    }

    protected override void OnFrame()
    {
        if (!isAnime)
            return;
        // A touch takes the lock before any reaction has begun, so one that leads to nothing is
        // released here. While a reaction's routine is pending, lifting the lock is left to that
        // routine.
        if (isPlayAnim && !IsMoving() && routineWaitAnimReaction is null)
            isPlayAnim = false;
        Speak();
        Look();
    }

    protected override void OnDestroyed()
    {
        // The handlers are static and may meanwhile belong to somebody else, so they are cleared
        // only if they still point to this object.
        if (Portrait2dHitTest.OnTouch == OnTouchModel)
            Portrait2dHitTest.ClearHandlers();
    }

    /// <summary>By the names of a model's touch areas, which may end in a number.</summary>
    internal static PartType? FindPart(string name) => name.TrimEnd('1', '2', '3', '4') switch
    {
        "D_REF_HEAD" or "D_REF_FACE" or "D_REF_MOUTH" or "D_REF_EAR_L" => PartType.HEAD,
        "D_REF_BUST" or "D_REF_UPPER_BODY" or "D_REF_BELLY" or "D_REF_LOIN" or "D_REF_LEG" => PartType.BODY,
        "D_REF_ARM_L" or "D_REF_ARM_R" or "D_REF_HAND_L" or "D_REF_HAND_R" => PartType.ARM,
        _ => null,
    };

    private bool IsMoving() => Array.Exists(portrait2dAnims, static anim => anim.isPlayAnim);

    private IEnumerator WaitReaction(Action? complete)
    {
        // Yields before the first look, so complete is not called from within SetAnimReaction even
        // when there is no motion.
        do
            yield return null;
        while (IsMoving());
        isPlayAnim = false;
        // Emptied before the callback, which may start another reaction; emptying it afterwards
        // would lose that one's routine.
        routineWaitAnimReaction = null;
        complete?.Invoke();
    }

    private void Speak()
    {
        serifTimer = MathF.Max(0f, serifTimer - Time.Delta);
        // Moved once a frame, also after the timer has reached 0, so that the mouth eases shut.
        // Two who speak together share the same opening.
        float opening = mouth.Move(serifTimer > 0f, Time.Delta);
        foreach (var anim in portrait2dAnims)
        {
            if (anim.isSpeak && anim.mouthController != null)
                anim.mouthController.Opening = opening;
        }
    }

    /// <summary>A press tells the models where on the screen they are shown, from where they see the pointer.</summary>
    private void Look()
    {
        if (portrait2dAnims[0].lookTarget == null || !Utility.IsTouchBegan())
            return;
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(monitor_Anime.Transform.Position);
        // On a screen of 1920 by 1080, a monitor centred at (1160, 540) gives (200, 0). The look
        // target and the hit test subtract this from the pointer's position.
        var offset = new Vector2(middle.X, middle.Y) - Screen.Size / 2f;
        foreach (var anim in portrait2dAnims)
        {
            if (anim.lookTarget != null)
                anim.lookTarget.offset = offset;
        }
    }

    private void OnTouchModel(string target, string part)
    {
        // Called for each part that was hit, the foremost first. Unknown parts are passed over,
        // and the first accepted one sets isPlayAnim, which turns away the rest of the same touch.
        if (!CanBeTouched() || isPlayAnim || FindPart(part) is not { } type)
            return;
        if (Array.Exists(portrait2dAnims, static anim => anim.isActing) || HomeManager.instance.homeTop == null)
            return;
        isPlayAnim = true;
        int index = pair is not null && target.Contains(pair.costumeid2.ToString(), StringComparison.Ordinal) ? 1 : 0;
        HomeTop.PlayPortrait2dMessage((int)type, index);
    }

    /// <summary>
    /// Does not ask isPlayAnim, so a flick is passed on even while a model moves.
    /// </summary>
    private void OnFlickModel(Vector2 direction)
    {
        if (CanBeTouched())
            OnFlick?.Invoke(direction);
    }

    /// <summary>
    /// Without a tutorial manager the two patterns hold, as null matches neither tutorial.
    /// HomeManager.isValid must be asked before its instance is used.
    /// </summary>
    private bool CanBeTouched() =>
        isTouchEnabled && isAnime && TutorialManager.instance is not { isPlayTutorial: true } and not { isPlaySubTutorial: true }
        && HomeManager.isValid && HomeManager.instance.lastAppointmentCharaIndex == -1;
}
