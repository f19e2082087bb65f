using Engine;

namespace Quarn;

/// <summary>Tells the page when something is dragged over it, away from it, or dropped on it.</summary>
public class DropArea : Component, IDrop, IPointerEnter, IPointerExit
{
    public string dropEventName = "";
    public string pointerEnterEventName = "";
    public string pointerExitEventName = "";
    public int eventID;

    /// <summary>Keeps what is dropped on it, if it is a slot that holds nothing.</summary>
    public bool autoTransferDragObj;

    private PageEvent.IReceiver? eventReceiver;

    /// <summary>The area whose event is being sent.</summary>
    public static DropArea? current { get; private set; }

    public DragArea? dragArea => Get<DragArea>();

    public virtual void OnDrop(PointerEvent pointer)
    {
        if (!autoTransferDragObj || DoAutoTransferDragObj())
            SendEvent(dropEventName, pointer);
    }

    public virtual void OnPointerEnter(PointerEvent pointer) => SendEvent(pointerEnterEventName, pointer);

    public virtual void OnPointerExit(PointerEvent pointer) => SendEvent(pointerExitEventName, pointer);

    /// <summary>False when the object came from here, or none is dragged. A drop on a full slot is one all the same.</summary>
    public virtual bool DoAutoTransferDragObj() => DragArea.TransferDragObj(DragArea.current, dragArea) is not (-1 or -3);

    private static bool IsSendEvent(PointerEvent pointer) =>
        DragArea.current is { } dragged && pointer.IsDragging && pointer.Dragged == dragged.SceneObject;

    private void SendEvent(string name, PointerEvent pointer)
    {
        if (name.Length == 0 || !IsSendEvent(pointer))
            return;
        var outer = current;
        current = this;
        try
        {
            PageEvent.Send(SceneObject, name, eventID, ref eventReceiver, pointer);
        }
        finally
        {
            current = outer;
        }
    }
}
