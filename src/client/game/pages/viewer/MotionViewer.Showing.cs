using System;
using Engine;

namespace Paperlight;

public partial class MotionViewer
{
    /// <summary>One motion, from the tap until the page is seen again.</summary>
    private sealed class Showing
    {
        /// <summary>Seconds from the moment in which everyone waits until the page comes back.</summary>
        private const double RestTime = 1.0;

        private bool isPlayingAction;
        private string playingMotionName = "";
        private bool isChangingMotion;

        /// <summary>Since when everyone waits; -1 while somebody acts.</summary>
        private double actionEndTimer = -1.0;

        private Routine? resultWait;

        internal bool IsOn => isPlayingAction;

        internal string MotionName => playingMotionName;

        /// <summary>Those who are called off for a new motion do not count as ready.</summary>
        internal bool IsChanging => isChangingMotion;

        internal void Begin(string motionName, Action act)
        {
            Change(act);
            (isPlayingAction, actionEndTimer, playingMotionName) = (true, -1.0, motionName);
        }

        /// <summary>Calls off those who act, and may let others begin.</summary>
        internal void Change(Action act)
        {
            isChangingMotion = true;
            act();
            isChangingMotion = false;
        }

        /// <summary>Something ends the motion later, unless another one begins before.</summary>
        internal void EndWith(Routine? wait) => resultWait = wait;

        internal void StopWaiting()
        {
            resultWait?.Stop();
            resultWait = null;
        }

        /// <summary>True once, a second after the first call.</summary>
        internal bool TryEnd()
        {
            if (!isPlayingAction)
                return false;
            if (actionEndTimer < 0.0)
                actionEndTimer = Time.Now;
            if (Time.Now - actionEndTimer < RestTime)
                return false;
            End();
            return true;
        }

        internal void End() => (isPlayingAction, actionEndTimer) = (false, -1.0);
    }
}
