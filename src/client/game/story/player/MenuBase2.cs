using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Passes the events of the story's menu, which has a canvas of its own, on to the page.</summary>
public class MenuBase2 : Component, PageEvent.IReceiver
{
    public virtual void OnReceive(PageEvent ev)
    {
        if (PageManager.isValid && PageManager.instance.skitContext?.FindPage("SkitTop") is SkitTop page)
            page.OnEventSecond(ev);
    }
}
