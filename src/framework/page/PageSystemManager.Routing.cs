using Engine;

namespace Quarn;

/// <summary>Events of widgets that lie on no page.</summary>
public partial class PageSystemManager
{
    /// <summary>A tap beside a dialog is the dialog's; anything else goes to the main page, or to the one in front.</summary>
    public virtual void OnReceive(PageEvent ev)
    {
        using var loan = GetPages(out var pages);
        var receiver = ev is { name: "BLOCKER", sender: not null } ? pages.Find(TakesBlocker) : null;
        if (receiver == null && enableOnReceiveToMainContextTop && mainContext is { hierarchy.count: > 0, topPage: var top })
        {
            if (top != null && top.IsActiveAndEnabled)
                top.OnReceive(ev);
            return;
        }

        if (receiver == null && enableOnReceiveToTop)
            receiver = pages.Find(static page => page != null && page.IsActiveAndEnabled);
        if (receiver != null)
            receiver.OnReceive(ev);
    }

    /// <summary>Lends the open pages, the one in front first; pages may come and go meanwhile.</summary>
    protected Temporary.Loan<PageBase> GetPages(out System.Collections.Generic.List<PageBase> pages)
    {
        var loan = Temporary.Borrow(out pages);
        for (int i = sortedPages.list.Count - 1; i >= 0; i--)
            pages.Add(sortedPages.list.datas[i].value);
        return loan;
    }

    private static bool TakesBlocker(PageBase page) =>
        page != null
        && page.IsActiveAndEnabled
        && page.hierarchyData is { canvasItem: { blockerType: not UIOnScreen.BlockerType.None, isOpen: true } canvas }
        && UISystemManager.IsUILayer(canvas.sceneObject.Layer)
        && canvas.raycaster.Enabled;
}
