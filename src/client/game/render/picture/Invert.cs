using Engine;

namespace Paperlight;

/// <summary>Turns the picture into its negative.</summary>
public class Invert : ScreenPostProcess
{
    private static readonly PropertyName color = "_Color";

    public Settings settings { get; } = new();

    public bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEffects, "Hidden/Pyx/ImageEffect/Invert", _width, _height);

    public override RenderTexture? Rebuild(CommandTarget src_id, RenderTexture? dst)
    {
        material.SetColor(color, settings.color);
        cmdBuf!.Clear();
        cmdBuf.Copy(src_id, dst, material);
        return null;
    }

    public class Settings
    {
        public static readonly Color defaultSettings = Color.Black;

        /// <summary>Black leaves the picture as it is, white makes a negative of it.</summary>
        public Color color = defaultSettings;
    }
}
