/*
 * Draws one square, made in the object's own space and then moved into the world. GetRect lays the
 * sprite's full size around its pivot, and Build cuts off the transparent margins, mirrors the
 * corners and writes them into the shared Room.
 */
using System.Numerics;

namespace Engine;

/// <summary>Draws a sprite where its object stands, its pivot on the object's place.</summary>
public sealed class SpriteRenderer : ShapeRenderer
{
    [Authored]
    public Sprite? Sprite { get; set; }

    [Authored]
    public Color Color { get; set; } = Color.White;

    [Authored]
    public bool FlipX { get; set; }

    [Authored]
    public bool FlipY { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var rect = GetRect();
            return new Bounds(new Vector3(rect.Center, 0f), new Vector3(rect.Size * 0.5f, 0f)).Transform(Transform.LocalToWorld);
        }
    }

    private protected override Texture? Shown => Sprite != null ? Sprite.Texture : Texture;

    private protected override int Build(in ViewAxes view)
    {
        if (Sprite == null)
            return 0;
        var rect = Sprite.TrimTo(GetRect());
        var uv = Sprite.OuterUV;
        var vertices = Room(1);
        uint color = Color.ToBytes();
        for (int i = 0; i < 4; i++)
        {
            // The low bit of i is right, the high bit is up: 1 gives (1, 0), lower right, as
            // Room's order wants.
            var corner = new Vector2(i & 1, i >> 1);
            var place = rect.Position + rect.Size * corner;
            // The pivot is at zero, so a changed sign mirrors around it.
            var flipped = new Vector3(FlipX ? -place.X : place.X, FlipY ? -place.Y : place.Y, 0f);
            vertices[i] = new DrawVertex
            {
                Place = Transform.TransformPoint(flipped),
                Color = color,
                Uv = new Vector2(corner.X > 0f ? uv.Z : uv.X, corner.Y > 0f ? uv.W : uv.Y),
                Uv1 = corner,
            };
        }

        return 1;
    }

    private Rect GetRect()
    {
        if (Sprite == null)
            return default;
        // With 200 by 100 pixels, 100 to a unit and a middle pivot, the rectangle starts at (-1,
        // -0.5) and measures (2, 1).
        var size = Sprite.Size / Sprite.PixelsPerUnit;
        return new Rect(-size * Sprite.Pivot, size);
    }
}
