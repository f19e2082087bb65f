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

    public bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEverything, "Hidden/Pyx/ImageEffect/HSV", _width, _height);

    public override RenderTexture? Rebuild(CommandTarget src_id, RenderTexture? dst)
    {
        material.SetVector(value, new Vector4(settings.hsv, 0f));
        cmdBuf!.Clear();
        cmdBuf.Copy(src_id, dst, material);
        return null;
    }

    public class Settings
    {
        /// <summary>The hue in turns of the colour circle, then how much is left of saturation and brightness.</summary>
        public Vector3 hsv = White;
    }
}
