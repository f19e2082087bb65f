using Engine;

namespace Quarn;

/// <summary>Keeps touches away while pages change or work.</summary>
public partial class PageSystemManager
{
    protected CanvasItem blocker;
    protected CanvasItem autoEventBlocker;

    private ButtonBase? blockerButton;
    private int blockerCount;
    private bool ignoresAutoEvents;

    public bool isBlocking => blockerCount > 0;

    /// <summary>Touches are kept away because events play by themselves.</summary>
    public bool isAutoBlocking => autoEventBlocker.isValid && autoEventBlocker.sceneObject.ActiveInScene;

    /// <summary>Does nothing without a manager.</summary>
    public static void RefreshBlocker()
    {
        if (isValid)
            instance.UpdateBlocker();
    }

    /// <summary>To be called after every change of what keeps touches away.</summary>
    public void UpdateBlocker()
    {
        bool isShown = isBlocking;
        bool isPosting = false;
        bool isSystemBusy = false;
        int front = GetFrontQuestion();
        foreach (var context in contexts)
        {
            // What goes on behind a question may wait for its answer.
            bool isBehind = context.uiSortID < front;
            isPosting |= !isBehind && (context.isEventPosting || (context.isAutoEventPlaying && !ignoresAutoEvents));
            if (context == systemContext)
                isSystemBusy = !isBehind && context.isBusyTotal;
            else
                isShown |= context.isBusyTotal;
        }

        if (blocker.isValid)
            blocker.sceneObject.SetActive(isShown);
        if (autoEventBlocker.isValid)
        {
            autoEventBlocker.sceneObject.SetActive(isPosting);
            isPosting = false;
        }

        if (!UISystemManager.isValid)
            return;
        UISystemManager.instance.SetQuarnSystemBlockerFlag(UISystemManager.QuarnBlokcerFlag.PageSystem, isPosting || isSystemBusy);
        UISystemManager.UpdateSystemBlocker();
    }

    /// <summary>One more reason to keep touches away, until <see cref="DecBlockerCount"/>.</summary>
    public void IncBlockerCount()
    {
        blockerCount++;
        UpdateBlocker();
    }

    public void DecBlockerCount()
    {
        if (blockerCount == 0)
            return;
        blockerCount--;
        UpdateBlocker();
    }

    /// <summary>Told of taps on the blocker.</summary>
    public void AttachBlockerClickEventReceiver(EventReceiver receiver)
    {
        if (blockerButton != null)
            blockerButton.onClickWR.Attach(receiver);
    }

    public void DetachBlockerClickEventReceiver(EventReceiver receiver)
    {
        if (blockerButton != null)
            blockerButton.onClickWR.Detach(receiver);
    }

    /// <summary>Gives events that play by themselves a blocker of their own. Without it they block the whole system.</summary>
    public void CreateAutoEventBlocker(int sortId)
    {
        autoEventBlocker.Release();
        autoEventBlocker = CreateBlocker("AutoEventBlocker", sortId);
    }

    /// <summary>Whether the system is quiet but for events that play by themselves, whose sequences would wait for one another.</summary>
    internal bool IsQuietBesidesAutoEvents()
    {
        ignoresAutoEvents = true;
        UpdateBlocker();
        bool isFree = isQuiet;
        ignoresAutoEvents = false;
        UpdateBlocker();
        return isFree;
    }

    /// <summary>
    /// Where the frontmost dialog lies that the blocker of pages does not cover and that can be answered; -1 without one.
    /// </summary>
    private int GetFrontQuestion()
    {
        int front = -1;
        foreach (var context in contexts)
        {
            if (context.uiSortID >= GetBlockerSortID() && context.isAsking)
                front = int.Max(front, context.uiSortID);
        }

        return front;
    }

    private void CreateBlocker()
    {
        blocker = CreateBlocker("PageSystemBlocker", GetBlockerSortID());
        blockerButton = blocker.sceneObject.Add<ButtonBase>();
        blockerButton.Transition = ControlTransition.None;
    }

    private static CanvasItem CreateBlocker(string name, int sortId)
    {
        var item = UISystemManager.instance.canvasContainer.Get(
            name, sortId, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        item.sceneObject.Add<Blocker>().Color = Color.Clear;
        item.sceneObject.SetActive(false);
        return item;
    }
}
