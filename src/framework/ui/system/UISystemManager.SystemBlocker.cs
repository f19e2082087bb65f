namespace Quarn;

public partial class UISystemManager
{
    /// <summary>Takes every touch while there is a reason.</summary>
    private sealed class SystemBlocker
    {
        private CanvasItem systemBlocker;
        private int systemBlockerFlags;
        private int quarnSystemBlockerFlags;
        private int systemBlockerCounter;

        internal int Flags => systemBlockerFlags;

        internal int Counter => systemBlockerCounter;

        /// <summary>Any count but 0 is a reason.</summary>
        internal bool HasReason => systemBlockerFlags != 0 || quarnSystemBlockerFlags != 0 || systemBlockerCounter != 0;

        internal bool Exists => systemBlocker.isValid;

        internal bool IsShown => systemBlocker.sceneObject != null && systemBlocker.sceneObject.ActiveInScene;

        /// <summary>Lies in front of everything.</summary>
        internal void Begin(in CanvasItem blocker, float distance)
        {
            systemBlocker = blocker;
            blocker.canvas.SortingOrder = CanvasContainer.maxSortingOrder;
            blocker.canvas.PlaneDistance = distance;
        }

        internal void Show(bool b) => systemBlocker.sceneObject.SetActive(b);

        /// <summary>False when nothing changes.</summary>
        internal bool SetFlag(int id, bool enable) => Utility.SetBit(ref systemBlockerFlags, id, enable);

        /// <inheritdoc cref="SetFlag"/>
        internal bool SetQuarnFlag(QuarnBlokcerFlag id, bool enable) => Utility.SetBit(ref quarnSystemBlockerFlags, (int)id, enable);

        internal void Count(int change) => systemBlockerCounter += change;
    }
}
