/*
 * Holds one model's components and plays motions and faces by setting two numbers of its animator,
 * touch and face. PlayMotion and PlayFace each set their number and start a routine, which sets it
 * back to 0 once WaitEnd has waited long enough. The routines run on the owner passed in, not on
 * the model, so Clear must stop them through Rest before it destroys the model. An empty slot has
 * no animator, and playing on it does nothing.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Paperlight;

public partial class Navigator
{
    /// <summary>A living model, or the place for one.</summary>
    public class Portrait2dAnim
    {
        private const string Idle = "idle";

        /// <summary>Of a movement's length, after which the next may begin.</summary>
        private const float Share = 0.75f;

        private static readonly NameHash touch = "touch";
        private static readonly NameHash face = "face";

        /// <summary>
        /// Shared by both waits. That works because WaitEnd fills it and reads the length without
        /// yielding in between.
        /// </summary>
        private readonly List<PlayingClip> clips = new();
        private Routine? motionWait;
        private Routine? faceWait;

        public SceneObject? portrait { get; private set; }

        public Animator? animator { get; private set; }

        public PortraitMouth? mouthController { get; private set; }

        public Portrait2dLookTarget? lookTarget { get; private set; }

        public Portrait? renderCtrl { get; private set; }

        /// <summary>
        /// True for motions only; a face shows in isActing alone.
        /// </summary>
        public bool isPlayAnim { get; private set; }

        public bool isSpeak { get; set; }

        /// <summary>Moves, or makes a face.</summary>
        public bool isActing => animator != null && (animator.GetInt(touch) != 0 || animator.GetInt(face) != 0);

        /// <summary>
        /// Does not remove a former model, so Clear has to come first. Animator, mouth and renderer
        /// may be missing. The look target is added beside the hit test, which looks for it on the
        /// same object and ignores touches without it.
        /// </summary>
        public void Set(SceneObject model, int sortOrder)
        {
            portrait = model;
            animator = model.Get<Animator>();
            mouthController = model.Get<PortraitMouth>();
            renderCtrl = model.Get<Portrait>();
            if (mouthController != null)
                mouthController.Blend = MouthBlend.Replace;
            if (renderCtrl != null)
                renderCtrl.SortingOrder = sortOrder;
            lookTarget = model.Add<Portrait2dLookTarget>();
            model.Add<Portrait2dHitTest>();
        }

        public void Clear()
        {
            Rest();
            EngineObject.Destroy(portrait);
            (portrait, animator, mouthController, lookTarget, renderCtrl) = (null, null, null, null, null);
        }

        /// <summary>Back to breathing.</summary>
        public void Rest()
        {
            // A stopped routine can no longer reset its flag or number, so both are reset here by
            // hand.
            motionWait?.Stop();
            faceWait?.Stop();
            (isPlayAnim, isSpeak) = (false, false);
            if (animator == null)
                return;
            animator.SetInt(touch, 0);
            animator.SetInt(face, 0);
        }

        internal void PlayMotion(Component owner, int motion)
        {
            if (animator == null)
                return;
            // Stopped before the new number is set, or the former wait would set it back to 0 in
            // the middle of the new motion.
            motionWait?.Stop();
            animator.SetInt(touch, motion);
            // Motion 0 ends the current one at once and needs no wait.
            isPlayAnim = motion != 0;
            if (isPlayAnim)
                motionWait = owner.StartRoutine(WaitMotion());
        }

        internal void PlayFace(Component owner, int number)
        {
            if (animator == null)
                return;
            // Faces have a wait of their own, so a new face leaves a running motion's wait alone.
            faceWait?.Stop();
            animator.SetInt(face, number);
            if (number != 0)
                faceWait = owner.StartRoutine(WaitFace());
        }

        private IEnumerator WaitMotion()
        {
            yield return WaitEnd();
            // Cleared even if the animator is gone, so that whoever waits for the motion's end can
            // go on.
            isPlayAnim = false;
            if (animator != null)
                animator.SetInt(touch, 0);
        }

        private IEnumerator WaitFace()
        {
            yield return WaitEnd();
            if (animator != null)
                animator.SetInt(face, 0);
        }

        /// <summary>Waits until the model has left its rest, and then for most of what it does.</summary>
        private IEnumerator WaitEnd()
        {
            // The number is set before the animator leaves its idle state, and until then the
            // clips would be those of resting. The loop also ends when both numbers are back at 0.
            while (animator != null && isActing && animator.GetState().Is(Idle))
                yield return null;
            if (animator == null)
                yield break;
            clips.Clear();
            animator.GetClips(clips);
            // A clip of 2 seconds is waited for 1.5. Without clips the wait ends at once.
            if (clips.Count > 0)
                yield return Wait.Seconds(clips[0].Clip.Length * Share);
        }
    }
}
