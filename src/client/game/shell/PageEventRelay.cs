using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Passes the events of the widgets below it on to a page, which need not be above them.</summary>
public class PageEventRelay : Component, PageEvent.IReceiver
{
    /// <summary>Without one the nearest receiver above gets the events.</summary>
    public Page? receiver;

    public virtual void OnReceive(PageEvent ev)
    {
        if (receiver != null)
            receiver.OnReceive(ev);
        else if (Transform.Parent is { } above)
            above.GetInParents<PageEvent.IReceiver>(true)?.OnReceive(ev);
    }
}
