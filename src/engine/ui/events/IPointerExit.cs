namespace Engine;

/// <summary>Hears of pointers that leave this object and all below it.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}
