using System;
using System.Numerics;

namespace Engine;

/// <summary>A number that is seen as a place on a track, and chosen by moving a handle along it.</summary>
public abstract class SlideControl : Selectable, IPotentialDrag, IDrag
{
    private SlideDirection direction;
    private RectTransform? handleRect;

    /// <summary>Where the handle is held, seen from its middle.</summary>
    private Vector2 grip;

    [Authored]
    public SlideDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    /// <summary>Stands at the present value. Its parent is the track.</summary>
    [Authored]
    public RectTransform? HandleRect
    {
        get => handleRect;
        set
        {
            handleRect = value;
            Show();
        }
    }

    public Action<float>? ValueChanged { get; set; }

    public void SetSilently(float newValue) => Set(newValue, false);

    /// <summary>A press on the handle does not move it; one beside it makes it jump there.</summary>
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsInteractable)
            return;
        grip = Vector2.Zero;
        if (handleRect != null && Screen.Contains(handleRect, pointer.Position, pointer.PressCamera))
            Grip(pointer);
        else
            Follow(pointer);
    }

    public virtual void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsActiveAndEnabled && IsInteractable)
            Follow(pointer);
    }

    private protected abstract void Set(float wanted, bool tell);

    private protected abstract void Show();

    /// <summary>Takes the value to which the pointer has moved the handle.</summary>
    private protected abstract void Follow(PointerEvent pointer);

    private protected void Grip(PointerEvent pointer)
    {
        if (handleRect != null && Screen.TryGetLocalPoint(handleRect, pointer.Position, pointer.PressCamera, out var local))
            grip = local - handleRect.Rect.Center;
    }

    /// <summary>How far along the track the pointer is, from 0 to 1 and beyond; null when that cannot be told.</summary>
    /// <param name="pointer">It holds the moving part by its grip.</param>
    /// <param name="moving">What moves on the track.</param>
    /// <param name="length">The moving part's share of the track.</param>
    private protected float? FindShare(PointerEvent pointer, RectTransform? moving, float length)
    {
        if (moving == null || moving.Parent is not RectTransform track)
            return null;
        int axis = direction.Axis();
        float room = track.Size[axis] * (1f - length);
        if (room <= 0f || !Screen.TryGetLocalPoint(track, pointer.Position, pointer.PressCamera, out var local))
            return null;
        float share = ((local - grip - track.Rect.Position)[axis] - track.Size[axis] * length * 0.5f) / room;
        return direction.IsReversed() ? 1f - share : share;
    }
}
