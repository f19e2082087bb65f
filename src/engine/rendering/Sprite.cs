using System.Numerics;

namespace Engine;

/// <summary>A part of a texture that is shown as one picture. Sizes and places are pixels of that picture, from its lower left.</summary>
public sealed class Sprite : EngineObject
{
    /// <param name="texture">The texture that holds the picture.</param>
    /// <param name="rect">Where it lies there, transparent margins left out.</param>
    /// <param name="border">What slicing keeps unstretched: left, bottom, right, top.</param>
    /// <param name="padding">The transparent margins that were cut off: left, bottom, right, top.</param>
    /// <param name="pivot">A share of the size; the middle unless given.</param>
    public Sprite(Texture texture, Rect rect, Vector4 border = default, Vector4 padding = default, Vector2? pivot = null,
        float pixelsPerUnit = 100f)
    {
        Texture = texture;
        TextureRect = rect;
        Border = border;
        Padding = padding;
        Pivot = pivot ?? new Vector2(0.5f);
        PixelsPerUnit = pixelsPerUnit;
        Name = texture.Name;
    }

    /// <summary>The whole texture as one picture.</summary>
    public Sprite(Texture texture)
        : this(texture, new Rect(0f, 0f, texture.Width, texture.Height))
    {
    }

    public Texture Texture { get; }

    public Rect TextureRect { get; }

    public Vector4 Border { get; }

    public Vector4 Padding { get; }

    public Vector2 Pivot { get; }

    public float PixelsPerUnit { get; }

    /// <summary>The picture's size with its transparent margins.</summary>
    public Vector2 Size => TextureRect.Size + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);

    /// <summary>Texture coordinates of the lower left (x, y) and upper right corner (z, w).</summary>
    public Vector4 OuterUV => ToUV(TextureRect.XMin, TextureRect.YMin, TextureRect.XMax, TextureRect.YMax);

    /// <summary>Texture coordinates of what lies inside the border, as <see cref="OuterUV"/>.</summary>
    public Vector4 InnerUV => ToUV(
        TextureRect.XMin + AboveZero(Border.X - Padding.X),
        TextureRect.YMin + AboveZero(Border.Y - Padding.Y),
        TextureRect.XMax - AboveZero(Border.Z - Padding.Z),
        TextureRect.YMax - AboveZero(Border.W - Padding.W));

    public override bool Restore() => Texture.Restore();

    /// <summary>The largest rectangle of the picture's shape inside another, which it touches where the pivot says.</summary>
    public Rect FitInto(Rect rect, Vector2 pivot)
    {
        var size = Size;
        if (size.X <= 0f || size.Y <= 0f)
            return rect;
        var fitted = size * System.MathF.Min(rect.Width / size.X, rect.Height / size.Y);
        return new Rect(rect.Position + (rect.Size - fitted) * pivot, fitted);
    }

    /// <summary>The part of a rectangle that is left when the transparent margins are cut off.</summary>
    public Rect TrimTo(Rect rect)
    {
        if (Padding == Vector4.Zero)
            return rect;
        var unit = rect.Size / Size;
        return Rect.FromEdges(
            rect.XMin + Padding.X * unit.X, rect.YMin + Padding.Y * unit.Y, rect.XMax - Padding.Z * unit.X, rect.YMax - Padding.W * unit.Y);
    }

    internal override EngineObject CopyAsset() =>
        new Sprite(Texture, TextureRect, Border, Padding, Pivot, PixelsPerUnit) { Name = Name };

    private static float AboveZero(float value) => value > 0f ? value : 0f;

    private Vector4 ToUV(float left, float bottom, float right, float top) =>
        new(left / Texture.Width, bottom / Texture.Height, right / Texture.Width, top / Texture.Height);
}
