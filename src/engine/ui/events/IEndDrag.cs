namespace Engine;

/// <summary>Hears of the end of a drag of this object.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}
