using System.Numerics;

namespace Engine;

/// <summary>Shows a texture, or a part of it.</summary>
public class RawImage : Graphic
{
    private Texture? texture;
    private Rect uvRect = new(0f, 0f, 1f, 1f);

    [Authored]
    public Texture? Texture
    {
        get => texture;
        set
        {
            if (ReferenceEquals(texture, value))
                return;
            texture = value;
            SetMaterialDirty();
        }
    }

    /// <summary>The part that is shown, as shares of the texture from its lower left.</summary>
    [Authored]
    public Rect UVRect
    {
        get => uvRect;
        set
        {
            if (uvRect == value)
                return;
            uvRect = value;
            SetVerticesDirty();
        }
    }

    public override Texture? MainTexture => texture;

    public override void SetNativeSize()
    {
        if (texture != null)
            RectTransform.SetSize(texture.Size * uvRect.Size);
    }

    protected override void BuildMesh(MeshBuilder mesh) =>
        mesh.AddQuad(GetPixelAdjustedRect(), new Vector4(uvRect.XMin, uvRect.YMin, uvRect.XMax, uvRect.YMax), Color);
}
