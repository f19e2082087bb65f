using System.Numerics;
using Engine;

namespace Paperlight;

public partial class InGameSettings
{
    /// <summary>The shapes that pointers and hits find a character by.</summary>
    public enum ColliderType
    {
        Box,
        Sphere,
        Capsule,
    }

    [Authored]
    public class StageObject
    {
        /// <summary>Degrees a second.</summary>
        public float rotationSmoothAngleSpeedMax = 720f;
    }

    /// <summary>How characters answer to hits, and how long they take from one motion into the next.</summary>
    [Authored]
    public class InGameCharacterObject
    {
        public float[] shadowScale = [];
        public string hitEffectName = "ef_btl_00000_001_000_00";
        public string guardEffectName = "ef_btl_00000_001_001_00";
        public string criticalEffectName = "ef_btl_00000_001_003_00";
        public float invertResetTime = 0.3f;
        public float hsvResetTime = 0.3f;
        public float transitionDuration_Attack = 0.1f;
        public float transitionDuration_SkillSet;
        public float transitionDuration_Skill = 0.1f;
        public float transitionDuration_Special;
        public float transitionDuration_Entry;
        public float transitionDuration_Damage = 0.1f;
        public float transitionDuration_DebuffInfluence = 0.1f;
        public float transitionDuration_Result;
        public float popTextInterval = 1.2f;
        public string hitEffectNodeName = "Spine";
    }

    [Authored]
    public class CharacterObject
    {
        public float damageInvincibleBlinkTime = 0.2f;
        public float moveSpeed = 1f;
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
