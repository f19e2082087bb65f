using Engine;

namespace Quarn;

/// <summary>Draws a mesh image in place of its mesh data.</summary>
public interface IMeshDrawer
{
    void Draw(MeshBuilder toFill, Color color, RectTransform rectTransform);
}
