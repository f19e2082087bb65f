/*
 * Keeps the fever gauge and the two phases that hang on it. Start turns the fever on, Burn drains
 * the gauge until it is empty and then opens the after-time, and Cool runs that down to zero.
 * StartOver breaks off both phases but leaves the gauge as it is, so whoever begins a run has to
 * set it.
 */
using Quarn;

namespace Paperlight;

public partial class RunGameMainManager
{
    /// <summary>What she gathers for the fever, and how long it lasts.</summary>
    private sealed class Fever
    {
        private float _feverValue;
        private float feverAfterTime;

        /// <summary>On the screen, while it lasts.</summary>
        private EffectCtrl? feverDirectionFx;

        internal bool isFever { get; private set; }

        internal float feverValue
        {
            get => _feverValue;
            set => _feverValue = float.Clamp(value, 0f, common.feverMax);
        }

        internal bool IsFeverAfterTime => feverAfterTime > 0f;

        internal void StartOver()
        {
            DeleteFeverEffect();
            (isFever, feverAfterTime) = (false, 0f);
        }

        internal void Start()
        {
            DeleteFeverEffect();
            isFever = true;
            feverAfterTime = 0f;
            feverDirectionFx = PlayScreenEffect(settings.resources.directionFeverEffectName);
        }

        /// <summary>Uses up what she has gathered.</summary>
        /// <returns>Whether nothing is left, which ends the fever.</returns>
        internal bool Burn(float seconds)
        {
            // The setter stops at 0, so an overshoot ends the fever too: 2 left and a cost of 3
            // give 0, not -1.
            feverValue -= seconds * common.feverCost;
            if (feverValue > 0f)
                return false;
            isFever = false;
            feverAfterTime = common.feverAfterTime;
            EndFeverEffect();
            return true;
        }

        /// <summary>
        /// Takes off no more than is left, so 0.25 less 0.5 seconds ends at exactly 0.
        /// </summary>
        internal void Cool(float seconds) => feverAfterTime -= float.Min(feverAfterTime, seconds);

        internal void DeleteFeverEffect()
        {
            if (feverDirectionFx != null)
                feverDirectionFx.Delete();
            feverDirectionFx = null;
        }

        private void EndFeverEffect()
        {
            if (feverDirectionFx != null)
                feverDirectionFx.Stop();
            // Forgotten once stopped, so that a later DeleteFeverEffect does not reach it.
            feverDirectionFx = null;
        }
    }
}
