using System.Numerics;
using Engine;

namespace Paperlight;

public partial class StageCameraManager
{
    /// <summary>What the camera moves around.</summary>
    public enum CameraPointType
    {
        /// <summary>The middle of the stage.</summary>
        Position = 0,

        /// <summary>The first target.</summary>
        Character = 1,

        /// <summary>The point between two targets.</summary>
        Collabo = 2,
        PlayerField = 3,
        EnemyField = 4,
    }

    public enum FOVType
    {
        Default = 0,

        /// <summary>A narrow picture shows as much from left to right as a wide one.</summary>
        FitOut = 1,
    }

    /// <summary>A view of the stage: from which side, how near, and how the camera gets there. Authored ones are called presets.</summary>
    [Authored]
    public class CameraSettings
    {
        public string name = "";
        public CameraPointType type;

        /// <summary>Added to the point that the camera looks at.</summary>
        public Vector3 position;

        /// <summary>The point that the targets give.</summary>
        public Vector3 basePosition;

        /// <summary>From the lower to the upper edge, in degrees. A clip has its own, to which this and the angles are added.</summary>
        public float fieldOfView = 45f;

        public float distance = 9f;

        /// <summary>How far the camera looks down, in degrees.</summary>
        public float angleV = 45f;

        /// <summary>From which side it looks: 0 is from the front.</summary>
        public float angleH;

        /// <summary>How far it leans to the side.</summary>
        public float angleZ;

        /// <summary>The folder of <see cref="animation"/>.</summary>
        public string animationBundle = "";

        /// <summary>The clip that moves the camera; none without a name.</summary>
        public string animation = "";

        /// <summary>Where the clip begins, in seconds.</summary>
        public float animationOffsetTime;

        /// <summary>The clip that plays goes on.</summary>
        public bool isKeepAnimation;

        /// <summary>A clip moves the camera.</summary>
        [NotAuthored]
        public bool isAnime;

        /// <summary>Seconds that it takes to get there; 0 is a cut.</summary>
        public float lerpTime;

        /// <summary>The shape of the way there. Without one it begins and ends softly.</summary>
        public Curve? curves;

        /// <summary>Seconds until <see cref="next"/> is played.</summary>
        public float waitTime;

        public FOVType fovType;
        public RateDiff rateDiffMin;
        public RateDiff rateDiffMax;

        /// <summary>The preset that follows; none without a name.</summary>
        public string next = "";

        public void Copy(CameraSettings destination)
        {
            destination.name = name;
            destination.type = type;
            destination.position = position;
            destination.basePosition = basePosition;
            destination.fieldOfView = fieldOfView;
            destination.distance = distance;
            destination.angleV = angleV;
            destination.angleH = angleH;
            destination.angleZ = angleZ;
            destination.animation = animation;
            destination.animationOffsetTime = animationOffsetTime;
            destination.isKeepAnimation = isKeepAnimation;
            destination.isAnime = isAnime;
            destination.lerpTime = lerpTime;
            destination.curves = curves;
            destination.waitTime = waitTime;
            destination.fovType = fovType;
            destination.rateDiffMin = rateDiffMin;
            destination.rateDiffMax = rateDiffMax;
            destination.next = next;
        }

        /// <summary>All angles and distances are 0 then, as clips need it.</summary>
        public void Reset() =>
            new CameraSettings { fieldOfView = 0f, distance = 0f, angleV = 0f, animationBundle = animationBundle = "" }.Copy(this);
    }

    /// <summary>Moves the camera where the picture is as wide as this.</summary>
    [Authored]
    public struct RateDiff
    {
        /// <summary>Width by height; 0 for none.</summary>
        public float targetRate;
        public Vector3 offset;
    }
}
