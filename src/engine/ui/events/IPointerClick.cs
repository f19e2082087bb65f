namespace Engine;

/// <summary>
/// Takes clicks: pressed and released over the same object, with no drag of something else between. Comes after the release.
/// </summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}
