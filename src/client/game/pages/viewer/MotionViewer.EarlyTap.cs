using Engine;
using Quarn;

namespace Paperlight;

public partial class MotionViewer
{
    /// <summary>A motion that is tapped while somebody is on the way, to be played once they are there.</summary>
    private sealed class EarlyTap
    {
        /// <summary>Told of taps while the page is busy.</summary>
        private EventReceiver? busyTaps;

        private int nextMotion = -1;

        internal void Watch()
        {
            busyTaps = EventReceiver.Create(TakeNextMotion);
            PageManager.instance.AttachBlockerClickEventReceiver(busyTaps);
        }

        internal void Unwatch()
        {
            if (PageManager.isValid)
                PageManager.instance.DetachBlockerClickEventReceiver(busyTaps!);
            IEventReceiver.Release(ref busyTaps);
        }

        /// <summary>Passes the tap on as soon as the page takes it.</summary>
        internal void Send(MotionViewer page)
        {
            if (nextMotion >= 0 && page.SendEvent("Motion", nextMotion))
                nextMotion = -1;
        }

        /// <summary>The motion below a tap that nothing else answers.</summary>
        private void TakeNextMotion()
        {
            using var loan = Temporary.Borrow<PointerHit>(out var hits);
            foreach (var pointer in EventSystem.Current!.Pointers)
            {
                if (!pointer.CanClick)
                    continue;
                EventSystem.Current.RaycastAll(pointer, hits);
                foreach (var hit in hits)
                {
                    if (hit.Object!.GetInParents<MotionViewerMotionListItem>() is not { } item)
                        continue;
                    nextMotion = item.btn_Button.clickEventID;
                    ButtonSE.OnClickEventSent(item.btn_Button);
                    return;
                }
            }
        }
    }
}
