using System;
using System.Numerics;

namespace Engine;

public partial class ScrollView
{
    // Slower than this, in units a second, is standing still.
    private const float Rest = 1f;

    // How quickly the wheel's way is covered, and how quickly the speed of a finger is taken over, both a second.
    private const float WheelPace = 16f;
    private const float FingerPace = 10f;

    private Rect view;
    private Rect bounds;
    private Rect lastView;
    private Rect lastBounds;
    private Vector2 lastPosition;
    private Vector2 pointerStart;
    private Vector2 contentStart;
    private Vector2 wheelRest;
    private int finger;
    private bool isPulled;

    /// <summary>The content's rectangle in the viewport's space, at least as large as the viewport.</summary>
    protected Rect ContentBounds => bounds;

    public virtual void OnPotentialDrag(PointerEvent pointer) => StopMovement();

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        // A second finger does not take the content away from the first.
        if (!IsActiveAndEnabled || Content == null || IsDragging)
            return;
        finger = pointer.Id;
        UpdateBounds();
        // From where the finger is now: the content does not jump by the threshold.
        IsDragging = Screen.TryGetLocalPoint(Viewport, pointer.Position - pointer.Delta, pointer.PressCamera, out pointerStart);
        contentStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || pointer.Id != finger || Content == null
            || !Screen.TryGetLocalPoint(Viewport, pointer.Position, pointer.PressCamera, out var local))
            return;
        UpdateBounds();
        var position = contentStart + local - pointerStart;
        var beyond = GetOffset(position - Content.AnchoredPosition);
        position += beyond;
        if (Movement == ScrollMovement.Elastic)
            position -= new Vector2(Stretch(beyond.X, view.Width), Stretch(beyond.Y, view.Height));
        MoveContent(position);
        isPulled = true;
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (pointer.Id == finger)
            IsDragging = false;
    }

    public virtual void OnScroll(PointerEvent pointer)
    {
        if (!IsActiveAndEnabled || Content == null)
            return;
        var notches = new Vector2(-pointer.Scroll.X, -pointer.Scroll.Y);
        // A wheel that turns one way moves whatever can be moved.
        if (!Vertical && notches.X == 0f)
            notches = new Vector2(-notches.Y, 0f);
        else if (!Horizontal && notches.Y == 0f)
            notches = new Vector2(0f, -notches.X);
        Velocity = Vector2.Zero;
        wheelRest += notches * ScrollSensitivity;
    }

    protected internal override void OnLateFrame()
    {
        // What has no size yet, as a page that is about to grow, has no edges to come back to.
        if (Content == null || Viewport.LocalToWorld.GetDeterminant() == 0f)
            return;
        UpdateBounds();
        float time = Time.UnscaledDelta;
        // The last pull comes together with the end of the drag.
        if (IsDragging || isPulled)
            FollowFinger(time);
        else if (wheelRest != Vector2.Zero)
            FollowWheel(time);
        else
            Glide(time);
        isPulled = false;

        if (view == lastView && bounds == lastBounds && Content.AnchoredPosition == lastPosition)
            return;
        UpdateBars();
        lastView = view;
        lastBounds = bounds;
        lastPosition = Content.AnchoredPosition;
        ValueChanged?.Invoke(NormalizedPosition);
    }

    /// <summary>Moves the content along the axes that scroll.</summary>
    protected virtual void MoveContent(Vector2 position)
    {
        if (Content == null)
            return;
        var now = Content.AnchoredPosition;
        var next = new Vector2(Horizontal ? position.X : now.X, Vertical ? position.Y : now.Y);
        if (next == now)
            return;
        Content.AnchoredPosition = next;
        UpdateBounds();
    }

    /// <summary>How much of a pull beyond the edge is given way to: less and less, and never more than the viewport is long.</summary>
    private static float Stretch(float beyond, float length)
    {
        float pulled = MathF.Abs(beyond) * 0.55f;
        return length <= 0f ? 0f : MathF.CopySign(pulled * length / (pulled + length), beyond);
    }

    private void FollowFinger(float time)
    {
        if (!Inertia || time <= 0f)
            return;
        var speed = (Content!.AnchoredPosition - lastPosition) / time;
        Velocity = Vector2.Lerp(Velocity, speed, MathF.Min(1f, time * FingerPace));
    }

    private void FollowWheel(float time)
    {
        var step = wheelRest * (1f - MathF.Exp(-WheelPace * time));
        if (wheelRest.LengthSquared() < Rest)
            step = wheelRest;
        wheelRest -= step;
        if (Movement != ScrollMovement.Unrestricted)
        {
            // The wheel never pulls beyond an edge.
            var beyond = GetOffset(step);
            step += beyond;
            if (beyond.X != 0f)
                wheelRest.X = 0f;
            if (beyond.Y != 0f)
                wheelRest.Y = 0f;
        }

        MoveContent(Content!.AnchoredPosition + step);
    }

    /// <summary>Goes on by itself, and comes back from beyond the edges.</summary>
    private void Glide(float time)
    {
        var beyond = GetOffset(Vector2.Zero);
        var speed = Velocity;
        if (time <= 0f || (speed == Vector2.Zero && beyond == Vector2.Zero))
            return;
        var position = Content!.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            if (Movement == ScrollMovement.Elastic && beyond[axis] != 0f)
            {
                (position[axis], speed[axis]) = ComeBack(position[axis], position[axis] + beyond[axis], speed[axis], time);
            }
            else if (Inertia)
            {
                speed[axis] *= MathF.Pow(DecelerationRate, time);
                if (MathF.Abs(speed[axis]) < Rest)
                    speed[axis] = 0f;
                position[axis] += speed[axis] * time;
            }
            else
            {
                speed[axis] = 0f;
            }
        }

        Velocity = speed;
        if (Movement == ScrollMovement.Clamped)
            position += GetOffset(position - Content.AnchoredPosition);
        MoveContent(position);
    }

    /// <summary>A critically damped spring: it takes up the speed there is and never swings past its aim.</summary>
    private (float Position, float Speed) ComeBack(float position, float aim, float speed, float time)
    {
        float stiffness = 2f / MathF.Max(0.0001f, Elasticity);
        float decay = MathF.Exp(-stiffness * time);
        float distance = position - aim;
        float pull = (speed + stiffness * distance) * time;
        float next = aim + (distance + pull) * decay;
        float nextSpeed = (speed - stiffness * pull) * decay;
        if ((next - aim) * distance <= 0f || (MathF.Abs(next - aim) < 0.05f && MathF.Abs(nextSpeed) < Rest))
            return (aim, 0f);
        return (next, nextSpeed);
    }

    /// <summary>What would bring the content back within its edges after it moved by this much.</summary>
    private Vector2 GetOffset(Vector2 moved)
    {
        if (Movement == ScrollMovement.Unrestricted)
            return Vector2.Zero;
        return new Vector2(
            Horizontal ? Back(bounds.XMin + moved.X, bounds.XMax + moved.X, view.XMin, view.XMax) : 0f,
            Vertical ? Back(bounds.YMin + moved.Y, bounds.YMax + moved.Y, view.YMin, view.YMax) : 0f);

        static float Back(float min, float max, float viewMin, float viewMax)
        {
            float back = min > viewMin ? viewMin - min : max < viewMax ? viewMax - max : 0f;
            return MathF.Abs(back) < 0.001f ? 0f : back;
        }
    }

    private void UpdateBounds()
    {
        view = Viewport.Rect;
        if (Content == null)
        {
            bounds = default;
            return;
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        Content.GetWorldCorners(corners);
        var toView = Viewport.WorldToLocal;
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var corner in corners)
        {
            var local = Vector3.Transform(corner, toView);
            min = Vector2.Min(min, new Vector2(local.X, local.Y));
            max = Vector2.Max(max, new Vector2(local.X, local.Y));
        }

        // A content smaller than the view stays where its pivot holds it.
        var missing = Vector2.Max(Vector2.Zero, view.Size - (max - min));
        min -= missing * Content.Pivot;
        max += missing * (Vector2.One - Content.Pivot);
        bounds = Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    private float GetNormalized(int axis)
    {
        float hidden = bounds.Size[axis] - view.Size[axis];
        float before = view.Position[axis] - bounds.Position[axis];
        // With nothing hidden it is at its end or at its beginning.
        return hidden <= 0.01f ? (before > 0f ? 1f : 0f) : before / hidden;
    }

    private void SetNormalized(int axis, float value)
    {
        if (Content == null)
            return;
        UpdateBounds();
        float hidden = bounds.Size[axis] - view.Size[axis];
        float change = view.Position[axis] - value * hidden - bounds.Position[axis];
        if (MathF.Abs(change) < 0.01f)
            return;
        var position = Content.AnchoredPosition;
        position[axis] += change;
        Content.AnchoredPosition = position;
        var speed = Velocity;
        speed[axis] = 0f;
        Velocity = speed;
        UpdateBounds();
    }
}
