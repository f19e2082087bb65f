/*
 * Holds the authored values of a stage's look, which StageGroundSettings turns into shader values,
 * light properties and focus parameters.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

public partial class StageGroundSettings
{
    public enum HeightFogDir
    {
        /// <summary>Grows upwards.</summary>
        Plus = 0,
        Minus = 1,
    }

    /// <summary>From where characters are lit.</summary>
    [Authored]
    public class CharaLight
    {
        public Vector3 angles;
    }

    /// <summary>From where characters cast their shadows.</summary>
    [Authored]
    public class ShadowLight
    {
        public Vector3 angles;
        public float strength = 0.3f;
    }

    /// <summary>
    /// Seen only if enabled and start is below end. From 0 to 100, SetFog passes a slope of -0.01
    /// for Plus or 0.01 for Minus, and 1 as the second value.
    /// </summary>
    [Authored]
    public class HeightFog
    {
        public bool enabled;
        public HeightFogDir dir;
        public float start;
        public float end = 100f;

        public void Reset() => (enabled, dir, start, end) = (false, HeightFogDir.Plus, 0f, 100f);
    }

    [Authored]
    public class Dof
    {
        public bool enabled = true;
        public float focusDistance = 6f;
        public float linearMaxRate = 5f;
        public float linearMaxExp = 1f;
        public float exponential = 1f;
    }
}
