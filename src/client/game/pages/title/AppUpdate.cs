using Quarn;

namespace Paperlight;

/// <summary>There is a newer version of the game.</summary>
public class AppUpdate : CommonMessage
{
    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "BLOCKER")
            PostEvent("[CLOSE]");
        return ev.name is "BLOCKER" or "[YES]" || base.OnEvent(ev);
    }
}
