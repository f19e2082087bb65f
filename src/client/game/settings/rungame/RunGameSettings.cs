/*
 * Gathers the tuning of the runner in one scene singleton, split into groups by subject. Each
 * group is created with the singleton, so a reader goes through the instance to a group and then
 * to a value, without a null check unless a group is reassigned. The groups for the character and
 * the resources are declared in other parts of this partial class.
 */
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the authors of the runner set: speeds, the course, how it looks and sounds.</summary>
public partial class RunGameSettings : SceneSingleton<RunGameSettings>
{
    /// <summary>
    /// Sizes both arrays by speed level in Common, so they keep equal lengths and valid indexes run
    /// from 0 to 99.
    /// </summary>
    private const int SpeedLevels = 100;

    public Common common = new();
    public Stage stage = new();
    public Character character = new();
    public ActionTime actionTime = new();
    public Resouces resources = new();
    public OutGame outgame = new();

    /// <summary>
    /// Speeds, gravity, fever and scoring. The two arrays by level start filled with zeros, so a
    /// level means nothing until its entry is set.
    /// </summary>
    [Authored]
    public class Common
    {
        public int bgmID = 20010005;
        public int bgmFeverID = 20020001;
        /// <summary>Units a second at each speed level.</summary>
        public float[] moveSpeeds = new float[SpeedLevels];
        /// <summary>
        /// Read at the same level index as moveSpeeds; a new array of another length would break
        /// that pairing.
        /// </summary>
        public float[] laneMoveTimes = new float[SpeedLevels];
        public float moveSpeedRecoveryTime = 2f;
        public float actionRecoveryTime = 1f;
        public float gravity = 9.8f;
        public float gravityJump = 9.8f;
        public float fallSpeed = 0.4f;
        public int feverMax = 2000;
        public int feverStart;
        public int feverCost = 100;
        public float feverAfterTime = 1f;
        public float overlineGimmickAlpha = 0.3f;
        public Vector2 offsetAddScore;
        public int hitSamplingNum = 5;
    }

    /// <summary>
    /// The course, its darkening, the focus and the shake of the camera.
    /// </summary>
    [Authored]
    public class Stage
    {
        public int defaultStageSceneID = 100000101;
        public int blockNum = 10;
        public int blockDistance = 50;
        public int spaceStartDistance = 100;
        public Color darknessColor = new(0.5f, 0.5f, 0.5f, 1);
        public float darknessTime = 0.5f;
        public Vector3 dofFocusOffsetVec = new(0, 1.4f, 0);
        public float dofFocusOffsetDistance = -0.1f;
        public float cameraShakeTime = 0.15f;
        public float cameraShakeCycle = 0.06f;
        /// <summary>
        /// Zero by default while the rotation amplitude is 2, so the default shake has no amplitude
        /// in position.
        /// </summary>
        public float cameraShakePosAmplitude;
        public float cameraShakeRotAmplitude = 2f;
        /// <summary>
        /// A separate instance from the one in Character; changing one does not change the other.
        /// </summary>
        public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();
        public float rotationSmoothAngleSpeedMax = 720f;
    }

    /// <summary>Seconds.</summary>
    [Authored]
    public class ActionTime
    {
        public float stageColorChangeTime = 0.5f;
        public float charaLightChangeTime = 0.5f;
        public float rimColorChangeTime = 0.5f;
        /// <summary>
        /// Zero, unlike the three colour and light times above, which are half a second.
        /// </summary>
        public float charaAmbientColorChangeTime;
        public float transitionDuration_Entry;
        public float transitionDuration_Damage = 0.1f;
    }

    /// <summary>The scripts that explain the runner.</summary>
    [Authored]
    public class OutGame
    {
        public int homeSubTutorialScriptID = 800441501;
        public int topSubTutorialScriptID = 800441901;
    }
}
