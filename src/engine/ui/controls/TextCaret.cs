using System.Collections.Generic;

namespace Engine;

/// <summary>The caret, the selection and the underline of an input field, drawn behind its text.</summary>
internal sealed class TextCaret : Graphic
{
    internal readonly List<(Rect Place, Color Color)> parts = new();

    protected override void BuildMesh(MeshBuilder mesh)
    {
        foreach (var (place, color) in parts)
            mesh.AddQuad(place, default, color);
    }
}
