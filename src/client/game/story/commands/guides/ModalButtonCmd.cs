using Engine;

namespace Skit;

/// <summary>"modal_btn,EVENT,ID": shows a copy of a button of the page below, with an arrow.</summary>
public class ModalButtonCmd() : GuideCmd<ModalButtonCmd, SceneObject>("modal_btn")
{
    protected override SceneObject? Find(Reader reader) => PageElements.FindButton(reader);
}
