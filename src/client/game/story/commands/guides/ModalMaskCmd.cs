using Engine;

namespace Skit;

/// <summary>"modal_mask,NAME": darkens all but an object of the page below, which takes the touch.</summary>
public class ModalMaskCmd() : GuideCmd<ModalMaskCmd, SceneObject>("modal_mask")
{
    protected override SceneObject? Find(Reader reader) => PageElements.FindObject(reader.current);
}
