using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Catches touches over its rectangle, and paints it unless its colour is transparent.</summary>
public class Blocker : Graphic
{
    /// <summary>How far the painted area reaches beyond the rectangle.</summary>
    public float expand;

    public override Material? DefaultMaterial => UIMaterials.Get(UIMaterials.Type.SolidColor, false, UIMaterials.Type.SolidColor);

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (Color.A <= 0f)
            return;
        var rect = GetPixelAdjustedRect();
        mesh.AddQuad(new Rect(rect.Position - new Vector2(expand), rect.Size + new Vector2(expand * 2f)), Vector4.Zero, Color);
    }
}
