using Qel;
using Quarn;

namespace Paperlight;

/// <summary>Asks before the account is unlinked. It closes only after the page that does so was closed.</summary>
public class CommonDataTakeoverLift : CommonMessage
{
    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "[YES]")
            return base.OnEvent(ev);
        Busy();
        Auth.KestraLinkDelete(Unbusy);
        return false;
    }
}
