namespace Engine;

/// <summary>Hears of presses that may become a drag of this object.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent pointer);
}
