using Paperlight;
using Quarn;

namespace Skit;

/// <summary>"wait_page,NAME": until that page is open in front of the others, or as a dialog.</summary>
public class WaitPageCmd() : Command("wait_page")
{
    private string pageName = "";

    public override bool Exec(Reader reader)
    {
        pageName = reader.current;
        return true;
    }

    public override bool Update() =>
        PageManager.isValid && !IsInFront(PageManager.instance.mainContext) && !IsInFront(PageManager.instance.systemContext);

    private bool IsInFront(PageContextBase? context) => context?.hierarchy.last?.name == pageName;
}
