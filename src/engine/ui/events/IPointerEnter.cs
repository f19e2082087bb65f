namespace Engine;

/// <summary>Hears of pointers that come over this object or something below it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}
