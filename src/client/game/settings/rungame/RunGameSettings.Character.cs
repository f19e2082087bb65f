using System.Numerics;
using Engine;

namespace Paperlight;

public partial class RunGameSettings
{
    /// <summary>The runner on the lanes.</summary>
    [Authored]
    public class Character
    {
        public float invertResetTime = 0.3f;
        public float hsvResetTime = 0.3f;
        /// <summary>Where the lanes lie.</summary>
        public Vector3[] selfPoss = new Vector3[3];
        public Quaternion selfRot = Quaternion.Identity;
        public int defaultSelfPosIndex = 1;
        public float[] jumpPowers = [10f, 10f, 10f];
        public float[] moveSpeedRecoveryFlickerAlphas = [0.8f, 0.6f];
        public float moveSpeedRecoveryFlickerIntervalTime = 0.05f;
        public float[] shadowScale = [];
        public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();
        public string speedLevelUpEffectNodeName = "Spine";
        public string jumpEffectNodeName = "Spine";
        public string landingEffectNodeName = "Spine";
        public string slidingEffectNodeName = "Spine";
        public string feverEffectNodeName = "Spine";
        public string hitEffectNodeName = "Spine";
    }
}
