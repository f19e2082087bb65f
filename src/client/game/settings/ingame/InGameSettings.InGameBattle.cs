/*
 * Holds the numbers, effect names, colours and offsets that shape how a battle looks, as plain
 * data without any logic. CharaPosition and StateTextColorInfo group the values for where
 * characters stand and for the text of conditions. The initial values serve as defaults, and
 * nothing here checks their ranges or whether a named effect exists.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

public partial class InGameSettings
{
    /// <summary>How the battle looks and moves.</summary>
    [Authored]
    public class InGameBattle
    {
        public int defaultStageSceneID = 101;
        /// <summary>
        /// Both arena scenes start as 102 but are separate fields, so changing one leaves the other
        /// as it is.
        /// </summary>
        public int arenaStageSceneID = 102;
        public int arenaTrinityStageSceneID = 102;
        public string attackLineEffectName = "ef_com_line_01";
        public string skillLineEffectName = "ef_com_line_02";
        public string specialLineEffectName = "ef_com_line_03";
        /// <summary>
        /// Only the position tells these five apart, so keep the order. Positions 0 and 1 share one
        /// effect, 2 and 3 the next, and 4 has its own; an index above 4 is out of range.
        /// </summary>
        public string[] rewardEffectNames =
        [
            "ef_btl_00000_013_001_00", "ef_btl_00000_013_001_00", "ef_btl_00000_013_001_01",
            "ef_btl_00000_013_001_01", "ef_btl_00000_013_001_02",
        ];
        public string attackUpEffectName = "ef_btl_00000_002_000_00";
        public string defenceUpEffectName = "ef_btl_00000_002_001_00";
        public string speedUpEffectName = "ef_btl_00000_002_002_00";
        public string attackDownEffectName = "ef_btl_00000_003_000_00";
        public string defenceDownEffectName = "ef_btl_00000_003_001_00";
        public string speedDownEffectName = "ef_btl_00000_003_002_00";
        /// <summary>
        /// Buffs, breaks and heals each name their own node of the model. All three start as Spine,
        /// like hitEffectNodeName of InGameCharacterObject, but none follows the others when
        /// changed.
        /// </summary>
        public string buffEffectNodeName = "Spine";
        public string breakEffectNodeName = "Spine";
        public string healEffectName = "ef_btl_00000_005_000_00";
        public string healEffectNodeName = "Spine";
        public string mirrorAttackEffectName = "ef_btl_00000_002_003_00";
        public string voidSpecialOrCollaboEffectName = "ef_btl_00000_002_004_00";
        public string teleportEffectName = "ef_btl_00000_000_000_00";
        public string breakPointEffectName = "ef_ui_00100_001_000_00";
        public string breakPointEffect2Name = "ef_ui_00100_001_000_01";
        public string breakEffectName = "ef_btl_00000_001_006_00";
        public string breakHitEffectName = "ef_btl_00000_001_005_00";
        public string collaboCutinEffectName = "ef_ui_00000_002_000_00";
        /// <summary>
        /// One name for each colour, differing only in the second group of digits, from 00001 for
        /// red to 00005 for purple.
        /// </summary>
        public string specialCutinRedEffectName = "ef_ui_00001_002_000_00";
        public string specialCutinBlueEffectName = "ef_ui_00002_002_000_00";
        public string specialCutinGreenEffectName = "ef_ui_00003_002_000_00";
        public string specialCutinYellowEffectName = "ef_ui_00004_002_000_00";
        public string specialCutinPurpleEffectName = "ef_ui_00005_002_000_00";
        /// <summary>
        /// The five enhanced names start out equal to the plain ones, so the two sets show the same
        /// effects until one is changed.
        /// </summary>
        public string enhancedSpecialCutinRedEffectName = "ef_ui_00001_002_000_00";
        public string enhancedSpecialCutinBlueEffectName = "ef_ui_00002_002_000_00";
        public string enhancedSpecialCutinGreenEffectName = "ef_ui_00003_002_000_00";
        public string enhancedSpecialCutinYellowEffectName = "ef_ui_00004_002_000_00";
        public string enhancedSpecialCutinPurpleEffectName = "ef_ui_00005_002_000_00";
        public string resultWinEffectName = "ef_ui_00100_001_001_00";
        public float specialCutinEffectTime = 1.5f;
        public float combinationAwakningCutinEffectTime = 4f;
        public float combinationAwakeningWaitTime = 2f;
        public float lineEffectMoveTime = 0.5f;
        public float areaEffectWaitTime = 2f;
        public CharaPosition charaPosition = new();
        public float damageHeight = 1.8f;
        public float breakHeight = 1.2f;
        /// <summary>
        /// One offset for each side and place. All six start as the zero vector, which shifts
        /// nothing.
        /// </summary>
        public Vector3 damageOffsetPlayerLeft;
        public Vector3 damageOffsetPlayerCenter;
        public Vector3 damageOffsetPlayerRight;
        public Vector3 damageOffsetEnemyLeft;
        public Vector3 damageOffsetEnemyCenter;
        public Vector3 damageOffsetEnemyRight;
        public float attackTargetDistance = 4f;
        public float stateHeight = 0.3f;
        /// <summary>
        /// Half strength in red, green and blue, with full alpha.
        /// </summary>
        public Color darknessColor = new(0.5f, 0.5f, 0.5f, 1);
        public float darknessTime = 0.5f;
        public float stageColorChangeTime = 0.5f;
        public float charaLightChangeTime = 0.5f;
        public float rimColorChangeTime = 0.5f;
        /// <summary>
        /// Starts at 0, while the other colour and light changes around it start at 0.5.
        /// </summary>
        public float charaAmbientColorChangeTime;
        public float materialColorChangeTime = 0.5f;
        public Vector3 dofFocusOffsetVec = new(0, 1.4f, 0);
        public float dofFocusOffsetDistance = -0.1f;
        /// <summary>
        /// With a cycle of 0.06, a shake of 0.15 has room for two and a half cycles. Change both
        /// together to keep that count.
        /// </summary>
        public float cameraShakeTime = 0.15f;
        public float cameraShakeCycle = 0.06f;
        /// <summary>
        /// Starts at 0 while the rotation has 2, so by default only the rotation has any amplitude.
        /// </summary>
        public float cameraShakePosAmplitude;
        public float cameraShakeRotAmplitude = 2f;
        public float reconnectTimeout = 5f;
        /// <summary>
        /// The three speeds start as 1, 2 and 3. At 3, what takes 1.5 at normal speed is over in
        /// 0.5.
        /// </summary>
        public float defaultTimeScale = 1f;
        public float highspeedTimeScale = 2f;
        public float ultraHighspeedTimeScale = 3f;
        public float slowRate = 0.5f;
        public Color defaultTextColor;
        public Color defaultGradientColor;
        public Color buffTextColor;
        public Color buffGradientColor;
        public Color debuffTextColor;
        public Color debuffGradientColor;
        /// <summary>
        /// Starts empty, so whoever looks up a condition must be ready to find no entry for it.
        /// </summary>
        public StateTextColorInfo[] stateTextInfos = [];
        public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();
        public string specialBackGroundEffect = "";
        public float specialBackGroundFadeTimet = 0.5f;
        /// <summary>
        /// Starts at 5, like DateChangeHour of GlobalSettings, but is a value of its own: moving
        /// the change of day there does not move this one.
        /// </summary>
        public float FirstDirectionResetHourTime = 5f;
        public Color specialFogColor = new(1, 1, 1, 1);
        /// <summary>
        /// Must stay below specialFogEndDistance; the starting values leave a span of 390.
        /// </summary>
        public float specialFogStartDistance = 10f;
        public float specialFogEndDistance = 400f;

        /// <summary>Where the characters stand.</summary>
        [Authored]
        public class CharaPosition
        {
            public float frontDistance = 2f;
            public float xDistance = 2f;
            /// <summary>
            /// Five places for each side, index 0 to 4, all starting at 0. The sides have separate
            /// arrays, so they need not mirror each other.
            /// </summary>
            public float[] selfZOffsets = new float[5];
            public float[] enemyZOffsets = new float[5];
            public float collaboXOffset = 1f;
            public float collaboZOffset = 2f;
            /// <summary>
            /// A rate, whereas combiCollaboOnCardOffset below is an offset, so their numbers cannot
            /// be compared directly.
            /// </summary>
            public float collaboOnCardOffsetRate = 0.7f;
            public float combiCollaboOnCardOffset = 1f;
            public float combiOnCardOffsetRate = 0.7f;
        }

        /// <summary>How the name of a condition is written.</summary>
        [Authored]
        public class StateTextColorInfo
        {
            /// <summary>
            /// The condition that the two colours belong to; it is what identifies an entry in
            /// stateTextInfos.
            /// </summary>
            public BattleConditionType type;
            public Color textColor;
            public Color gradientColor;
        }
    }
}
