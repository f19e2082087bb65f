using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>How the list moves by itself: to an entry, or to the edge of a cell once it has become slow.</summary>
public partial class DynamicList
{
    private const float EndTolerance = 0.01f;
    private const float Exactly = 1.0001f;

    /// <summary>Seconds to an entry.</summary>
    public float focusTime = 0.1f;

    /// <summary>Comes to rest at the edges of cells only.</summary>
    public bool isSnap = true;

    public SnapType snapType = SnapType.Center;

    /// <summary>The square of the speed, in units a second, from which on it is too fast to come to rest.</summary>
    public float scrollStopThreshold = 10000f;

    /// <summary>Seconds to the edge of a cell.</summary>
    public float snapTime = 0.25f;

    /// <summary>A movement goes on along an axis if this share of the other axis's speed lies on it.</summary>
    public float scrollDirectionRatio = 0.5f;

    private static float sqrScreenRate = 1f;

    private FocusInfo? focusInfo;
    private Vector2 lastSnapPoint;

    /// <summary>How far the wheel has turned towards the next notch.</summary>
    private Vector2 wheel;

    public enum SnapType
    {
        /// <summary>At the nearest edge.</summary>
        Center = 0,

        /// <summary>At the next edge ahead.</summary>
        Forward = 1,

        /// <summary>At the next edge ahead, without waiting until it is slow.</summary>
        Cell = 2,
    }

    /// <summary>How fine the screen is, as speeds are felt by fingers.</summary>
    public static float screenRate
    {
        set => sqrScreenRate = value * value;
    }

    /// <summary>
    /// Told when the list has been let go, and when it has come to rest by itself: whether a finger was the reason, and whether it
    /// came to the edge of a cell.
    /// </summary>
    public Action<bool, bool>? OnStop { get; set; }

    public bool isMove => isDragging || Velocity != Vector2.Zero || focusInfo is not null;

    /// <summary>
    /// Brings an entry to the upper left corner: at once, whatever the list does, or with a movement. While it moves by itself already,
    /// that is only hurried on.
    /// </summary>
    public void FocusIndex(int index, bool is_immediate)
    {
        if (!isLoop)
            index = int.Clamp(index, 0, int.Max(0, settings.itemCount - 1));
        if (isInitializeUpdate)
            initializeFocusIndex = index;
        else if (is_immediate)
            JumpTo(index);
        else if (focusInfo is not null)
            Advance(focusInfo);
        else if (listInfo.realItemCount > 0)
            focusInfo = new FocusInfo(index, viewPosition, GetContentItemPosition(index), Movement, focusTime, false);
    }

    /// <summary>The wheel moves by whole cells where the list comes to rest at them.</summary>
    public override void OnScroll(PointerEvent pointer)
    {
        if (!isSnap || listInfo.realItemCount == 0)
        {
            base.OnScroll(pointer);
            return;
        }

        var turned = new Vector2(pointer.Scroll.X, -pointer.Scroll.Y);
        if (!Vertical || !Horizontal)
            turned = new Vector2(Horizontal ? 1f : 0f, Vertical ? 1f : 0f) * (turned.X != 0f ? turned.X : turned.Y);
        // Touch pads give small parts of a notch, which do not add up exactly.
        wheel += turned;
        var cells = new Vector2(MathF.Truncate(wheel.X * Exactly), MathF.Truncate(wheel.Y * Exactly));
        if (cells == Vector2.Zero)
            return;
        wheel -= cells;
        var from = (focusInfo?.targetPos ?? viewPosition) / listInfo.cellSize;
        SnapTo(new Vector2(MathF.Round(from.X + cells.X), MathF.Round(from.Y + cells.Y)) * listInfo.cellSize);
    }

    protected override void OnLateFrame()
    {
        if (requestCount > 0 && !InstantiateManager.IsRequested(instantiateRequestMaster, null))
            requestCount = 0;
        if (requestCount == 0 && !isInitializeUpdate && listInfo.realItemCount > 0)
        {
            if (focusInfo is { isSuspend: true } && isDragging)
                return;
            if (focusInfo is not null)
                Advance(focusInfo);
            else
                CheckSnap();
        }

        base.OnLateFrame();
        if (requestCount > 0 || !isInitializeUpdate)
            return;
        isInitializeUpdate = false;
        UpdateShowItem(!haveChildWhenInitialize || settings.isRepositionWhenInitialize);
        OnInitialized?.Invoke();
    }

    private void JumpTo(int index)
    {
        StopMovement();
        ShowAt(index);
        EndFocus(false, focusInfo is { isSnap: true });
    }

    private void ShowAt(int index)
    {
        viewPosition = lastSnapPoint = GetContentItemPosition(index);
        UpdateCells();
    }

    private void Advance(FocusInfo focus)
    {
        focus.isSuspend = false;
        viewPosition = Vector2.Lerp(focus.startPos, focus.targetPos, focus.TimeCount());
        if (focus.IsEnd())
            EndFocus(false, focus.isSnap);
    }

    private void EndFocus(bool is_drag, bool is_snap)
    {
        if (focusInfo is not { } ended)
            return;
        focusInfo = null;
        Movement = ended.oldMovementType;
        OnStop?.Invoke(is_drag, is_snap);
    }

    private void CheckSnap()
    {
        var position = viewPosition;
        if (!isSnap || isDragging || IsSame(position, lastSnapPoint))
            return;
        float speed = Velocity.LengthSquared();
        float slow = scrollStopThreshold * sqrScreenRate;
        if (speed > slow && snapType != SnapType.Cell)
            return;
        if (snapType == SnapType.Forward || (snapType == SnapType.Cell && speed >= slow))
            position += GetHalfCellAhead();
        SnapTo(FindRest(position));
    }

    private Vector2 GetHalfCellAhead()
    {
        var speed = Velocity * new Vector2(-1f, 1f);
        return listInfo.cellSize * 0.5f * new Vector2(Ahead(speed.X, speed.Y, scrollableSize.X), Ahead(speed.Y, speed.X, scrollableSize.Y));

        float Ahead(float along, float across, float way) =>
            way > 0f && MathF.Abs(along) > MathF.Abs(across) * MathF.Min(1f, scrollDirectionRatio) ? MathF.Sign(along) : 0f;
    }

    /// <summary>The edge of a cell that is nearest to a place, or the end of the list.</summary>
    private Vector2 FindRest(Vector2 position)
    {
        var way = scrollableSize;
        var middle = new Vector2(
            way.X > 0f ? position.X + listInfo.cellSize.X * 0.5f : 0f, way.Y > 0f ? position.Y + listInfo.cellSize.Y * 0.5f : 0f);
        var rest = GetContentItemPosition(GetContentItemIndex(KeepInside(middle)));
        if (isLoop)
            return rest;
        return new Vector2(IsEnd(position.X, way.X) ? way.X : rest.X, IsEnd(position.Y, way.Y) ? way.Y : rest.Y);

        static bool IsEnd(float at, float way) => way > 0f && at >= way - EndTolerance;
    }

    private void SnapTo(Vector2 target)
    {
        if (!isLoop)
            target = Vector2.Clamp(target, Vector2.Zero, scrollableSize);
        lastSnapPoint = target;
        if (IsSame(viewPosition, target))
            return;
        var movement = focusInfo?.oldMovementType ?? Movement;
        focusInfo = new FocusInfo(GetContentItemIndex(target), viewPosition, target, movement, snapTime, true);
        StopMovement();
        Movement = ScrollMovement.Unrestricted;
    }

    private static bool IsSame(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < UIUtility.Tolerance;

    /// <summary>A movement of the list's own, in game time.</summary>
    private sealed class FocusInfo(int index, Vector2 start, Vector2 target, ScrollMovement old_movement_type, float end_time, bool is_snap)
    {
        public readonly int index = index;
        public readonly Vector2 startPos = start;
        public readonly Vector2 targetPos = target;
        public readonly ScrollMovement oldMovementType = old_movement_type;
        public readonly bool isSnap = is_snap;

        /// <summary>Stands still as long as a finger may want to drag.</summary>
        public bool isSuspend;

        private float time;

        /// <summary>Goes on by a frame and gives the share of the way.</summary>
        public float TimeCount()
        {
            time = MathF.Min(time + Time.Delta, end_time);
            return end_time > 0f ? time / end_time : 1f;
        }

        public bool IsEnd() => time >= end_time;
    }
}
