using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Shows many sprites of one texture as one graphic.</summary>
public class MultiImage : SplitAlphaImage
{
    public List<ImageData>? images = new();

    /// <summary>Counts only while there are as many as images.</summary>
    public List<ExtraData>? extras;

    /// <summary>The first image that has a sprite; it names the texture of all.</summary>
    public ImageData validImageData
    {
        get
        {
            for (int i = 0; images is not null && i < images.Count; i++)
            {
                if (images.datas[i].sprite != null)
                    return images.datas[i];
            }

            return default;
        }
    }

    public override Texture? MainTexture => validImageData.sprite is { } sprite ? sprite.Texture : null;

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (images is null || Color.A <= 0f)
            return;
        var center = GetPixelAdjustedRect().Center;
        var usedExtras = extras is not null && extras.Count == images.Count ? extras : null;
        for (int i = 0; i < images.Count; i++)
        {
            ref readonly var image = ref images.datas[i];
            var extra = usedExtras is not null ? usedExtras.datas[i] : default;
            if (image.sprite is { } sprite && image.sprite != null && image.color.A > 0f && !extra.isInvisible)
                AddImage(mesh, image, sprite.OuterUV, extra, center);
        }
    }

    private void AddImage(MeshBuilder mesh, in ImageData image, Vector4 uv, in ExtraData extra, Vector2 center)
    {
        var tint = image.color is { R: >= 1f, G: >= 1f, B: >= 1f, A: >= 1f } ? Color : Color * image.color;
        var rect = new Rect(center + image.rect.Position, image.rect.Size);
        int first = mesh.VertexCount;
        mesh.AddQuad(rect, uv, tint);
        if (extra.angle == 0)
            return;
        foreach (ref var vertex in mesh.Vertices[first..])
        {
            var offset = vertex.Position.ToVector2() - rect.Center;
            var turned = new Vector2(offset.X * extra.cos - offset.Y * extra.sin, offset.X * extra.sin + offset.Y * extra.cos);
            vertex.Position = (rect.Center + turned).ToVector3();
        }
    }

    /// <summary>One sprite, placed by its lower left corner as seen from the middle of the graphic.</summary>
    public struct ImageData(Sprite? sprite, Rect rect)
    {
        public Sprite? sprite = sprite;
        public Rect rect = rect;
        public Color color = Color.White;
    }

    /// <summary>What a sprite may have besides.</summary>
    public struct ExtraData
    {
        public bool isInvisible;

        /// <summary>Degrees; change it with <see cref="SetAngle"/>.</summary>
        public int angle;

        public float sin;
        public float cos;

        public void SetAngle(int new_angle)
        {
            if (new_angle == angle)
                return;
            angle = new_angle;
            (sin, cos) = MathF.SinCos(new_angle * 0.017453292f);
        }
    }
}
