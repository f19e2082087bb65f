namespace Engine;

/// <summary>Takes what is dropped on this object. Comes before the drag ends.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}
