using Engine;

namespace Paperlight;

/// <summary>Shows an object as long as a finger is on this one.</summary>
public class UIPointerActiveSwitcher : Component, IPointerDown, IPointerUp
{
    public SceneObject? target;

    public void OnPointerDown(PointerEvent pointer) => Show(true);

    public void OnPointerUp(PointerEvent pointer) => Show(false);

    private void Show(bool active) => TemplateParts.Show(target, active);
}
