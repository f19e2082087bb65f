using System;
using System.Numerics;

namespace Engine;

/// <summary>One spot of light in a lens.</summary>
[Authored]
public sealed class FlareSpot
{
    /// <summary>0 lies on the light, 1 in the middle of the picture, 2 as far on the other side.</summary>
    public float Way;

    /// <summary>A share of the picture's height.</summary>
    public float Size = 0.1f;
    public Color Color = Color.White;
}

/// <summary>
/// Spots on the line from a bright thing through the middle of the picture. They fade as it leaves the picture, and go when a collider
/// comes before it.
/// </summary>
public sealed class LensFlare : ShapeRenderer
{
    private const float FadeWidth = 0.2f;

    private static readonly RayHit[] hits = new RayHit[1];

    [Authored]
    public FlareSpot[] Spots { get; set; } = [];

    [Authored]
    public float Brightness { get; set; } = 1f;

    /// <summary>Nobody can say where the spots lie before somebody looks; the light itself has to be in the picture.</summary>
    public override Bounds Bounds => new(Transform.Position, default);

    private protected override int Build(in ViewAxes view)
    {
        if (DrawList.Viewer is not { } viewer)
            return 0;
        var way = Transform.Position - view.Place;
        float depth = Vector3.Dot(way, view.Forward);
        var (halfWidth, halfHeight) = viewer.HalfExtents(depth);
        var light = new Vector2(Vector3.Dot(way, view.Right), Vector3.Dot(way, view.Up));
        float edge = MathF.Max(MathF.Abs(light.X) / halfWidth, MathF.Abs(light.Y) / halfHeight);
        float strength = Brightness * Math.Clamp((1f - edge) / FadeWidth, 0f, 1f);
        if (strength <= 0f || Physics.RayCast(new Ray(view.Place, way), hits, way.Length(), triggers: TriggerQuery.Include) > 0)
            return 0;
        var vertices = Room(Spots.Length);
        for (int i = 0; i < Spots.Length; i++)
        {
            var spot = Spots[i];
            var middle = light * (1f - spot.Way);
            uint color = (spot.Color with { A = spot.Color.A * MathF.Min(strength, 1f) }).ToBytes();
            for (int j = 0; j < 4; j++)
            {
                var corner = new Vector2(j & 1, j >> 1);
                var place = middle + (corner - new Vector2(0.5f)) * spot.Size * halfHeight * 2f;
                vertices[i * 4 + j] = new DrawVertex
                {
                    Place = view.Place + view.Forward * depth + view.Right * place.X + view.Up * place.Y,
                    Color = color,
                    Uv = corner,
                };
            }
        }

        return Spots.Length;
    }
}
