namespace Engine;

/// <summary>
/// Hears of the beginning of a drag, when the pointer has passed the threshold. Only what also is an <see cref="IDrag"/> is dragged.
/// </summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}
