using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Smooths the jagged edges of the picture and leaves all else as sharp as it is.</summary>
public class Fxaa : ScreenPostProcess
{
    private static readonly PropertyName qualitySettings = "_QualitySettings";
    private static readonly PropertyName consoleSettings = "_ConsoleSettings";

    // Quality: how much single points are softened, from which contrast on an edge counts, and how dark it may be.
    // Console: how far samples spread, how sharp edges stay, and the same two.
    private static readonly (Vector4 Quality, Vector4 Console)[] presets =
    [
        (new(0f, 0.333f, 0.0833f, 0f), new(0.33f, 8f, 0.25f, 0.06f)),
        (new(0.25f, 0.25f, 0.0833f, 0f), new(0.33f, 8f, 0.125f, 0.06f)),
        (new(0.75f, 0.166f, 0.0833f, 0f), new(0.5f, 8f, 0.125f, 0.05f)),
        (new(1f, 0.125f, 0.0625f, 0f), new(0.5f, 4f, 0.125f, 0.04f)),
        (new(1f, 0.063f, 0.0312f, 0f), new(0.5f, 2f, 0.125f, 0.04f)),
    ];

    public enum Preset
    {
        ExtremePerformance = 0,
        Performance = 1,
        Default = 2,
        Quality = 3,
        ExtremeQuality = 4,
    }

    public Model model { get; } = new();

    public override bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEffects, "Hidden/Pyx/ImageEffect/Fxaa", _width, _height);

    protected override void SetMaterial()
    {
        var (quality, console) = presets[int.Clamp((int)model.preset, 0, presets.Length - 1)];
        material.SetVector(qualitySettings, quality);
        material.SetVector(consoleSettings, console);
    }

    public class Model
    {
        public Preset preset = Preset.Default;
    }
}
