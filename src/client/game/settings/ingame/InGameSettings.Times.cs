/*
 * Groups plain values that a battle reads: how long the steps of a turn take, and the waits,
 * fades, camera moves and colours around placing cards. Nothing here computes or checks a value,
 * so a reader gets each number as it stands, negative ones included. The initialisers only say
 * what a fresh instance holds; a field without one begins at the default of its type.
 */
using Engine;

namespace Paperlight;

public partial class InGameSettings
{
    /// <summary>Seconds that the parts of a turn take.</summary>
    [Authored]
    public class ActionTime
    {
        public float beforeEntry = 0.25f;
        public float beforeEntryAlpha = 0.5f;
        /// <summary>
        /// Without an initialiser this is 0 seconds in a fresh instance, while the other times of
        /// this class begin above zero.
        /// </summary>
        public float afterBuffDebuff;
        public float entry_common = 2f;
        public float entry = 1f;
        public float teleport = 1f;
        public float afterAreaEffectSpawn = 0.5f;
        public float cutin = 2f;
        public float collaboVoiceWait = 1f;
        public float resultTime = 3f;
        public float resultWait = 4f;
    }

    /// <summary>Placing cards: colours, and the seconds that the changes between placing and fighting take.</summary>
    [Authored]
    public class InGamePlacement
    {
        /// <summary>
        /// Both arrays begin empty, not null, so a loop over them is harmless before they are
        /// filled, but an index is not.
        /// </summary>
        public Color[] areaColor = [];
        public Color[] actionIconColor = [];
        public float areaEffectScale = 2.5f;
        public float summonEntryWaitTime = 1f;
        public float entryEffectTime = 0.5f;
        public float autoSummonWaitTime = 0.3f;
        /// <summary>
        /// The two directions are set apart and need not match: the camera has 0.8 seconds towards
        /// the battle and 1 second back, so a change to one leaves the other alone.
        /// </summary>
        public float placementToBattleTime = 0.25f;
        public float placementToBattleDelayTime = 0.4f;
        public float placementToBattleBgFadeTime = 0.1f;
        public float placementToBattleBgWaitTime = 0.1f;
        public float placementToBattleCameraTime = 0.8f;
        public float battleToPlacementTime = 0.5f;
        public float battleToPlacementDelayTime = 0.5f;
        public float battleToPlacementBgFadeTime = 0.1f;
        public float battleToPlacementBgWaitTime = 0.2f;
        public float battleToPlacementCameraTime = 1f;
        public float battleToPlacementFieldFadeTime = 1f;
        public float positionChangeFadeTime = 0.5f;
        public float toResultWaitTime;
        public float battleStartWaitTime = 0.5f;
        public float battleStartNoCardWaitTime;
        public Color skillTextColor;
        public Color specialTextColor;
    }

    /// <summary>Switches for parts of the battle.</summary>
    [Authored]
    public class SafetySettings
    {
        public bool isGameStateStartComeBack = true;
        public bool isEnableIngameChat = true;
        public bool isBattleUltraSpeed;
        public bool isReSendAutoMode = true;
        public bool isWaitPlacemnentPageInComeback = true;
        public bool isAdjustLoadCache = true;
    }
}
