using Quarn;

namespace Skit;

/// <summary>"toggle,NAME": shows a copy of a switch of the page below. Changing it changes the switch.</summary>
public class ModalToggleCmd() : GuideCmd<ModalToggleCmd, ToggleEx>("toggle")
{
    protected override ToggleEx? Find(Reader reader)
    {
        var found = PageElements.FindObject(reader.current);
        return found == null ? null : found.Get<ToggleEx>();
    }
}
