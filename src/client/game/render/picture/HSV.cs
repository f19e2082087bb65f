using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Turns the hues of the picture and takes away saturation and brightness.</summary>
public class HSV : ScreenPostProcess
{
    /// <summary>Leaves the picture as it is.</summary>
    public static readonly Vector3 White = Vector3.One;

    private static readonly PropertyName value = "_HSV";

    public Settings settings { get; } = new();

    protected override void SetMaterial() => material.SetVector(value, new Vector4(settings.hsv, 0f));

    public class Settings
    {
        /// <summary>The hue in turns of the colour circle, then how much is left of saturation and brightness.</summary>
        public Vector3 hsv = White;
    }
}
