/*
 * Describes the runner as data: where it stands on the lanes, how it jumps and flickers, which
 * nodes carry its effects, and which shaders and colliders its models use. The classes nest in the
 * settings of the runner, whose character field creates one Character, which in turn creates its
 * own shader and light limit settings.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

public partial class RunGameSettings
{
    /// <summary>
    /// Box is the value 0, so a ModelColliderSetting that sets no type is a box.
    /// </summary>
    public enum ColliderType
    {
        Box,
        Sphere,
        Capsule,
    }

    /// <summary>The runner on the lanes.</summary>
    [Authored]
    public class Character
    {
        public float invertResetTime = 0.3f;
        public float hsvResetTime = 0.3f;
        /// <summary>Where the lanes lie.</summary>
        public Vector3[] selfPoss = new Vector3[3];
        public Quaternion selfRot = Quaternion.Identity;
        /// <summary>
        /// Zero-based index into selfPoss: 1 is the middle of its three places. It must stay below
        /// the length of that array.
        /// </summary>
        public int defaultSelfPosIndex = 1;
        public float[] jumpPowers = [10f, 10f, 10f];
        public float[] moveSpeedRecoveryFlickerAlphas = [0.8f, 0.6f];
        public float moveSpeedRecoveryFlickerIntervalTime = 0.05f;
        /// <summary>
        /// Empty by default, unlike the arrays above, so check the length before an index.
        /// </summary>
        public float[] shadowScale = [];
        public ModelShaderSetting modelShaderSetting = new();
        public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();
        public string speedLevelUpEffectNodeName = "Spine";
        public string jumpEffectNodeName = "Spine";
        public string landingEffectNodeName = "Spine";
        public string slidingEffectNodeName = "Spine";
        public string feverEffectNodeName = "Spine";
        public string hitEffectNodeName = "Spine";
    }

    /// <summary>The shader of the models, with and without outline and depth shift.</summary>
    [Authored]
    public class ModelShaderSetting
    {
        /// <summary>
        /// The four fields cover the pairs of two switches, outline and depth shift; each is null
        /// until a shader is assigned.
        /// </summary>
        public Shader? normal;
        public Shader? noOutline;
        public Shader? noZshift;
        public Shader? noOutlineNoZshift;
    }

    /// <summary>A collider that follows a node of the model.</summary>
    [Authored]
    public class ModelColliderSetting
    {
        public string linkNode = "";
        public ColliderType colliderType;
        public float radius;
        public string heightNode = "";
        public float heightRate;
        public Vector3 center;
    }
}
