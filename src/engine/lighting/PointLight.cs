using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A lamp: it lights paper around it, less and less up to its range, and casts no shadows. The first four that are on shine.
/// </summary>
public sealed class PointLight : Component
{
    private const int MaxCount = 4;

    private static readonly List<PointLight> active = new();

    [Authored]
    public Color Color { get; set; } = Color.White;

    [Authored]
    public float Intensity { get; set; } = 1f;

    [Authored]
    public float Range { get; set; } = 5f;

    internal static void Prepare(ref FrameValues frame)
    {
        for (int i = 0; i < MaxCount && i < active.Count; i++)
        {
            var lamp = active[i];
            var color = lamp.Color * lamp.Intensity;
            frame.LampPlaces[i] = new Vector4(lamp.Transform.Position, 1f / float.Max(lamp.Range, 1e-3f));
            frame.LampColors[i] = new Vector4(color.R, color.G, color.B, 1f);
        }
    }

    /// <summary>Whether any lamp that shines is near enough to light this.</summary>
    internal static bool Reaches(Renderer renderer)
    {
        if (active.Count == 0)
            return false;
        var bounds = renderer.Bounds;
        for (int i = 0; i < MaxCount && i < active.Count; i++)
        {
            if (bounds.DistanceTo(active[i].Transform.Position) < active[i].Range)
                return true;
        }

        return false;
    }

    internal override void OnSwitched(bool nowOn) => Drawing.TakePart(active, this, nowOn);
}
