namespace Engine;

/// <summary>Can be dragged. Hears of each movement.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}
