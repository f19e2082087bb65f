/*
 * Lists by name what the runner plays on its occasions: effects first, then voices, then sound
 * effects. An occasion with one choice has a string, one with several has an array. The settings
 * of the runner create one instance in their resources field, and the names are plain text, so a
 * misspelt one is not noticed by the compiler.
 */
using Engine;

namespace Paperlight;

public partial class RunGameSettings
{
    /// <summary>Names of effects, voices and sound effects.</summary>
    [Authored]
    public class Resouces
    {
        public string speedLevelUpEffectName = "ef_run_00000_002_002_00";
        public string jumpEffectName = "ef_run_00000_000_000_00";
        /// <summary>
        /// Differs from jumpEffectName only in its last digits, 01 instead of 00.
        /// </summary>
        public string jump2EffectName = "ef_run_00000_000_000_01";
        public string landingEffectName = "ef_run_00000_000_001_00";
        public string slidingEffectName = "ef_run_00000_000_002_00";
        public string feverWaitEffectName = "ef_run_00000_003_003_00";
        public string feverEffectName = "ef_run_00000_002_001_00";
        /// <summary>
        /// Two names in a fixed order; code that indexes the array depends on that order and
        /// length.
        /// </summary>
        public string[] feverButtonEffectNames = ["ef_run_00000_003_003_01", "ef_run_00000_003_003_02"];
        /// <summary>
        /// Begins with ef_btl, as hitEffectName does, while the other effects here begin with
        /// ef_run.
        /// </summary>
        public string feverHitEffectName = "ef_btl_00000_001_001_00";
        /// <summary>
        /// The numbers in the names run 008, 006, 007, 009, so the order is not sorted; sorting it
        /// would change which effect an index gives.
        /// </summary>
        public string[] feverKillEffectNames =
        [
            "ef_run_00000_002_008_00", "ef_run_00000_002_006_00", "ef_run_00000_002_007_00", "ef_run_00000_002_009_00",
        ];
        public string hitEffectName = "ef_btl_00000_001_000_00";
        public string damageEffectName = "ef_run_00000_003_002_00";
        /// <summary>
        /// Has two entries, as getFeverupSENames has; keep the lengths equal if one index is to
        /// serve both.
        /// </summary>
        public string[] getFeverupEffectNames = ["ef_run_00000_001_000_00", "ef_run_00000_001_000_01"];
        public string getHeartEffectName = "ef_run_00000_001_001_00";
        public string directionFeverEffectName = "ef_run_00000_003_000_00";
        public string directionScoreReachAEffectName = "ef_run_00000_003_001_00";
        public string directionScoreReachBEffectName = "ef_run_00000_003_001_01";
        public string directionScoreReachCEffectName = "ef_run_00000_003_001_02";
        public string titleCallVoiceName = "vc_rungame_0010001011010001";
        public string gameStartVoiceName = "vc_rungame_0010001011020001";
        public string gameStartDirectionVoiceName = "vc_rungame_0010001011030001";
        public string resultVoiceName = "vc_rungame_0010001011040001";
        public string[] jumpVoiceNames = ["vc_rungame_0010001011050001", "vc_rungame_0010001011050002"];
        public string[] slidingVoiceNames = ["vc_rungame_0010001011060001", "vc_rungame_0010001011060002"];
        /// <summary>
        /// The two names belong to different number groups, 07 and 08, whereas the other voice
        /// arrays vary only the last digits within one group.
        /// </summary>
        public string[] damageVoiceNames = ["vc_rungame_0010001011070001", "vc_rungame_0010001011080001"];
        public string[] feverVoiceNames = ["vc_rungame_0010001011090001", "vc_rungame_0010001011090002"];
        public string speedLevelUpVoiceName = "vc_rungame_0010001011100001";
        /// <summary>
        /// The three score arrays share one run of numbers: A ends in 1 to 3, B in 4 to 6 and C in
        /// 7 to 9. A name added to A with the next number would repeat the first of B.
        /// </summary>
        public string[] scoreReachAVoiceNames =
        [
            "vc_rungame_0010001011110001", "vc_rungame_0010001011110002", "vc_rungame_0010001011110003",
        ];
        public string[] scoreReachBVoiceNames =
        [
            "vc_rungame_0010001011110004", "vc_rungame_0010001011110005", "vc_rungame_0010001011110006",
        ];
        public string[] scoreReachCVoiceNames =
        [
            "vc_rungame_0010001011110007", "vc_rungame_0010001011110008", "vc_rungame_0010001011110009",
        ];
        public string gameOverVoiceName = "vc_rungame_0010001011120001";
        public string gameStartSEName = "se_0100100000090";
        public string laneMoveSEName = "se_0216800000011";
        public string jumpSEName = "se_0200200000110";
        public string slidingSEName = "se_0300200000770";
        public string damageSEName = "se_0209300000073";
        /// <summary>
        /// Parallel in length to getFeverupEffectNames, with two entries.
        /// </summary>
        public string[] getFeverupSENames = ["se_0400800000010", "se_0400800000011"];
        public string getHeartSEName = "se_0200200000116";
        public string speedLevelUpSEName = "se_0200200000121";
    }
}
