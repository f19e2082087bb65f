using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Lets a finger pull an object along, in front of everything else, and puts it back at the end. One object is dragged at a time in
/// the whole program. Together with a <see cref="DropArea"/> it is a slot, which holds what was dropped on it.
/// </summary>
public class DragArea : Component, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>Sent when a drag begins.</summary>
    public string dragStartEventName = "";

    /// <summary>Sent when a drag ends where no drop area is.</summary>
    public string dropOutsideEventName = "";

    public int eventID;

    /// <summary>What is dragged: the area's own object unless another is set. A slot without one is empty.</summary>
    public SceneObject? dragObj;

    /// <summary>Where it is while it is dragged.</summary>
    public RectTransform? dragObjParent;

    /// <summary>Drags a copy, and leaves the object where it is.</summary>
    public bool isDragObjCopy;

    /// <summary>Lets fingers reach what lies under the dragged object.</summary>
    public bool isAddCanvasGroup = true;

    private SceneObject? draggingObj;
    private Place origin;
    private CanvasGroup? draggingCanvasGroup;
    private bool oldCanvasGroupBlocksRaycasts;
    private RectTransform parentRectTransform = null!;
    private Vector2 dragStartPos;
    private Vector2 dragPressPos;
    private PageEvent.IReceiver? eventReceiver;

    /// <summary>The area from which something is being dragged.</summary>
    public static DragArea? current { get; private set; }

    /// <summary>For areas that name no place of their own.</summary>
    public static RectTransform? defaultDragObjParent { get; set; }

    public DropArea? dropArea => Get<DropArea>();

    /// <summary>Puts back what is being dragged. Nobody is told.</summary>
    public static void ResetDraggingCurrent()
    {
        if (current != null)
            current.ResetDraggingObject();
        current = null;
    }

    /// <summary>
    /// Leaves what is dragged out of one area in another one. 1 when it is there now, 0 when the other holds something already,
    /// -1 for the same area twice, -2 and -3 when the second or the first is missing.
    /// </summary>
    public static int TransferDragObj(DragArea? src_drag_area, DragArea? dst_drag_area)
    {
        if (src_drag_area == null)
            return -3;
        if (dst_drag_area == null)
            return -2;
        if (src_drag_area == dst_drag_area)
            return -1;
        if (dst_drag_area.dragObj != null || src_drag_area.draggingObj is not { } moved)
            return 0;
        src_drag_area.draggingObj = src_drag_area.dragObj = null;
        moved.Transform.SetParent(dst_drag_area.Transform, false);
        moved.Transform.LocalPosition = Vector3.Zero;
        dst_drag_area.dragObj = moved;
        return 1;
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        bool isEmptySlot = dragObj == null && dropArea != null;
        if (current != null || isEmptySlot)
            return;
        current = this;
        CreateDraggingObject();
        Screen.TryGetLocalPoint(parentRectTransform, pointer.PressPosition, pointer.PressCamera, out dragPressPos);
        Send(dragStartEventName, pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (draggingObj != null && Screen.TryGetLocalPoint(parentRectTransform, pointer.Position, pointer.PressCamera, out var position))
            draggingObj.Transform.LocalPosition = new Vector3(position - dragPressPos + dragStartPos, 0f);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (current != this)
            return;
        bool isDragged = draggingObj != null;
        ResetDraggingObject();
        if (isDragged && !IsDropInArea(pointer))
            Send(dropOutsideEventName, pointer);
    }

    /// <summary>Ends this area's drag as if it had never begun.</summary>
    public virtual void ResetDraggingObject()
    {
        if (current == this)
            current = null;
        if (draggingObj != null && isDragObjCopy)
            Destroy(draggingObj);
        else if (draggingObj != null)
            ResetDragObjectState(draggingObj);
        draggingObj = null;
        draggingCanvasGroup = null;
    }

    protected override void OnDisabled() => ResetDraggingObject();

    private static bool IsDropInArea(PointerEvent pointer)
    {
        using var loan = Temporary.Borrow<PointerHit>(out var hits);
        EventSystem.Current!.RaycastAll(pointer, hits);
        return hits.Exists(static hit => hit.Object != null && hit.Object.GetInParents<DropArea>() != null);
    }

    private void Send(string name, PointerEvent pointer) => PageEvent.Send(SceneObject, name, eventID, ref eventReceiver, pointer);

    private void CreateDraggingObject()
    {
        if (dragObj == null)
            dragObj = SceneObject;
        var source = dragObj.Transform;
        origin = new Place(source.Parent, source.SiblingIndex, source.LocalPosition, source.LocalScale);
        draggingObj = isDragObjCopy ? Instantiate(dragObj, source.Parent) : dragObj;
        if (isAddCanvasGroup)
            LetPointersThrough(draggingObj);

        parentRectTransform = dragObjParent != null ? dragObjParent
            : defaultDragObjParent != null ? defaultDragObjParent
            : dragObj == SceneObject && Transform.Parent is RectTransform above ? above : RectTransform;
        var start = parentRectTransform.InverseTransformPoint(source.Position);
        dragStartPos = start.ToVector2();
        var moved = draggingObj.Transform;
        moved.SetParent(parentRectTransform, true);
        moved.SetAsLastSibling();
        moved.LocalScale = Vector3.One;
        moved.LocalPosition = start;
    }

    private void LetPointersThrough(SceneObject dragged)
    {
        draggingCanvasGroup = dragged.Get<CanvasGroup>();
        if (draggingCanvasGroup == null)
            draggingCanvasGroup = dragged.Add<CanvasGroup>();
        oldCanvasGroupBlocksRaycasts = draggingCanvasGroup.BlocksPointers;
        draggingCanvasGroup.BlocksPointers = false;
    }

    private void ResetDragObjectState(SceneObject dragged)
    {
        dragged.Transform.SetParent(origin.Parent, true);
        dragged.Transform.SiblingIndex = origin.SiblingIndex;
        dragged.Transform.LocalPosition = origin.Position;
        dragged.Transform.LocalScale = origin.Scale;
        if (draggingCanvasGroup != null)
            draggingCanvasGroup.BlocksPointers = oldCanvasGroupBlocksRaycasts;
    }

    private readonly record struct Place(Transform? Parent, int SiblingIndex, Vector3 Position, Vector3 Scale);
}
