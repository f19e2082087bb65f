namespace Engine;

/// <summary>Takes presses on this object and below it.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}
