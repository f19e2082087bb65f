namespace Engine;

/// <summary>Takes the wheel over this object and below it.</summary>
public interface IScroll
{
    void OnScroll(PointerEvent pointer);
}
