using Paperlight;

namespace Skit;

/// <summary>"wait_popup": until no pop-up is open behind the story.</summary>
public class WaitPopupCmd() : PauseCmd("wait_popup")
{
    protected override bool IsWaiting() => PageManager.isValid && PageManager.instance.IsOpenPopup(false);
}
