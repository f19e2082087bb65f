using Engine;

namespace Paperlight;

/// <summary>Turns the picture into its negative.</summary>
public class Invert : ScreenPostProcess
{
    private static readonly PropertyName color = "_Color";

    public Settings settings { get; } = new();

    public override bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEffects, "Hidden/Pyx/ImageEffect/Invert", _width, _height);

    protected override void SetMaterial() => material.SetColor(color, settings.color);

    public class Settings
    {
        public static readonly Color defaultSettings = Color.Black;

        /// <summary>Black leaves the picture as it is, white makes a negative of it.</summary>
        public Color color = defaultSettings;
    }
}
