using Engine;

namespace Skit;

/// <summary>"modal_mask_btn,EVENT,ID": darkens all but a button of the page below, which takes the touch.</summary>
public class ModalMaskButtonCmd() : GuideCmd<ModalMaskButtonCmd, SceneObject>("modal_mask_btn")
{
    protected override SceneObject? Find(Reader reader) => PageElements.FindButton(reader);
}
