using System;
using System.Numerics;

namespace Engine;

/// <summary>Moves a content that is larger than its viewport, by finger, wheel and scroll bars. Mask the viewport to cut it off.</summary>
[UsesRect]
public partial class ScrollView : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    [Authored("Viewport")]
    private RectTransform? viewport;

    private ScrollBar? horizontalBar;
    private ScrollBar? verticalBar;

    /// <summary>What moves.</summary>
    [Authored]
    public RectTransform? Content { get; set; }

    /// <summary>What it is seen through; the scroll view's own rectangle unless another one is set.</summary>
    public RectTransform Viewport
    {
        get => viewport != null ? viewport : RectTransform;
        set => viewport = value;
    }

    [Authored]
    public bool Horizontal { get; set; } = true;

    [Authored]
    public bool Vertical { get; set; } = true;

    [Authored]
    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Roughly the seconds that the content takes to come back from beyond an edge.</summary>
    [Authored]
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Whether the content goes on when it is let go.</summary>
    [Authored]
    public bool Inertia { get; set; } = true;

    /// <summary>The share of its speed that the content still has after a second.</summary>
    [Authored]
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>Units for each notch of the wheel.</summary>
    [Authored]
    public float ScrollSensitivity { get; set; } = 60f;

    [Authored]
    public ScrollBar? HorizontalBar
    {
        get => horizontalBar;
        set => SetBar(ref horizontalBar, value, ScrollHorizontally);
    }

    [Authored]
    public ScrollBar? VerticalBar
    {
        get => verticalBar;
        set => SetBar(ref verticalBar, value, ScrollVertically);
    }

    [Authored]
    public ScrollBarVisibility HorizontalBarVisibility { get; set; }

    [Authored]
    public ScrollBarVisibility VerticalBarVisibility { get; set; }

    /// <summary>The room between the viewport and a bar that makes place for it.</summary>
    [Authored]
    public float HorizontalBarSpacing { get; set; }

    [Authored]
    public float VerticalBarSpacing { get; set; }

    /// <summary>In units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Called with <see cref="NormalizedPosition"/> in each frame in which the content has moved or changed its size.</summary>
    public Action<Vector2>? ValueChanged { get; set; }

    public bool IsDragging { get; private set; }

    /// <summary>Which part is seen: (0, 0) is the lower left end of the content, (1, 1) the upper right.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            UpdateBounds();
            return new Vector2(GetNormalized(0), GetNormalized(1));
        }
        set
        {
            SetNormalized(0, value.X);
            SetNormalized(1, value.Y);
        }
    }

    public float HorizontalNormalizedPosition
    {
        get => NormalizedPosition.X;
        set => SetNormalized(0, value);
    }

    public float VerticalNormalizedPosition
    {
        get => NormalizedPosition.Y;
        set => SetNormalized(1, value);
    }

    public void StopMovement()
    {
        Velocity = Vector2.Zero;
        wheelRest = Vector2.Zero;
    }

    protected internal override void OnEnabled()
    {
        FollowBar(horizontalBar, ScrollHorizontally, true);
        FollowBar(verticalBar, ScrollVertically, true);
    }

    protected internal override void OnDisabled()
    {
        FollowBar(horizontalBar, ScrollHorizontally, false);
        FollowBar(verticalBar, ScrollVertically, false);
        IsDragging = false;
        StopMovement();
    }

    private static void FollowBar(ScrollBar? bar, Action<float> handler, bool follow)
    {
        if (bar == null)
            return;
        bar.ValueChanged -= handler;
        if (follow)
            bar.ValueChanged += handler;
    }

    private void SetBar(ref ScrollBar? field, ScrollBar? value, Action<float> handler)
    {
        FollowBar(field, handler, false);
        field = value;
        FollowBar(field, handler, IsActiveAndEnabled);
    }

    private void ScrollHorizontally(float value) => HorizontalNormalizedPosition = value;

    private void ScrollVertically(float value) => VerticalNormalizedPosition = value;
}
