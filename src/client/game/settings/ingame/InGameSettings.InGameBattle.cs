using System.Numerics;
using Engine;

namespace Paperlight;

public partial class InGameSettings
{
    /// <summary>How the battle looks and moves.</summary>
    [Authored]
    public class InGameBattle
    {
        public string attackUpEffectName = "ef_btl_00000_002_000_00";
        public string defenceUpEffectName = "ef_btl_00000_002_001_00";
        public string speedUpEffectName = "ef_btl_00000_002_002_00";
        public string attackDownEffectName = "ef_btl_00000_003_000_00";
        public string defenceDownEffectName = "ef_btl_00000_003_001_00";
        public string speedDownEffectName = "ef_btl_00000_003_002_00";
        public string buffEffectNodeName = "Spine";
        public string breakEffectNodeName = "Spine";
        public string healEffectName = "ef_btl_00000_005_000_00";
        public string healEffectNodeName = "Spine";
        public string breakEffectName = "ef_btl_00000_001_006_00";
        public string breakHitEffectName = "ef_btl_00000_001_005_00";
        public string specialCutinRedEffectName = "ef_ui_00001_002_000_00";
        public string specialCutinBlueEffectName = "ef_ui_00002_002_000_00";
        public string specialCutinGreenEffectName = "ef_ui_00003_002_000_00";
        public string specialCutinYellowEffectName = "ef_ui_00004_002_000_00";
        public string specialCutinPurpleEffectName = "ef_ui_00005_002_000_00";
        public string enhancedSpecialCutinRedEffectName = "ef_ui_00001_002_000_00";
        public string enhancedSpecialCutinBlueEffectName = "ef_ui_00002_002_000_00";
        public string enhancedSpecialCutinGreenEffectName = "ef_ui_00003_002_000_00";
        public string enhancedSpecialCutinYellowEffectName = "ef_ui_00004_002_000_00";
        public string enhancedSpecialCutinPurpleEffectName = "ef_ui_00005_002_000_00";
        public float specialCutinEffectTime = 1.5f;
        public CharaPosition charaPosition = new();
        public float attackTargetDistance = 4f;
        public float stageColorChangeTime = 0.5f;
        public float charaLightChangeTime = 0.5f;
        public float rimColorChangeTime = 0.5f;
        public float charaAmbientColorChangeTime;
        public float materialColorChangeTime = 0.5f;
        public Vector3 dofFocusOffsetVec = new(0, 1.4f, 0);
        public float dofFocusOffsetDistance = -0.1f;
        public float cameraShakeTime = 0.15f;
        public float cameraShakeCycle = 0.06f;
        public float cameraShakePosAmplitude;
        public float cameraShakeRotAmplitude = 2f;
        public float defaultTimeScale = 1f;
        public float highspeedTimeScale = 2f;
        public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();
        public string specialBackGroundEffect = "";
        public float specialBackGroundFadeTimet = 0.5f;
        public Color specialFogColor = new(1, 1, 1, 1);
        public float specialFogStartDistance = 10f;
        public float specialFogEndDistance = 400f;

        /// <summary>Where the characters stand.</summary>
        [Authored]
        public class CharaPosition
        {
            public float frontDistance = 2f;
            public float collaboXOffset = 1f;
            public float collaboZOffset = 2f;
        }
    }
}
