using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>A scroll view that moves on by itself, step by step, as long as no finger is on it.</summary>
public class PyxScrollRectEx : HeldScrollRect
{
    public bool IsAutoScroll;

    /// <summary>Begins anew after the end.</summary>
    public bool IsAutoScrollLoop;

    /// <summary>Seconds of real time from one step to the next.</summary>
    public float AutoScrollInterval;

    /// <summary>How long a step takes.</summary>
    public float AutoScrollTime;

    /// <summary>How far a step goes, to the right and down.</summary>
    public Vector2 AutoScrollValue;

    private readonly Tween scrollTween = new(Tween.ValueType.Vector2);
    private Vector2 scrollMaxValue;
    private double lastScrollTime;

    /// <summary>How far it has scrolled, to the right and down.</summary>
    private Vector2 Scrolled
    {
        get => Content!.AnchoredPosition * new Vector2(-1f, 1f);
        set => Content!.AnchoredPosition = value * new Vector2(-1f, 1f);
    }

    /// <summary>Goes to the beginning, and takes up how large the content is.</summary>
    public void ResetScroll()
    {
        if (Content == null)
            return;
        Scrolled = Vector2.Zero;
        scrollMaxValue = Vector2.Max(Vector2.Zero, Content.Size - Viewport.Size) * new Vector2(Horizontal ? 1f : 0f, Vertical ? 1f : 0f);
        ResetAutoScrollTime();
    }

    /// <summary>The next step comes a whole interval from now.</summary>
    public void ResetAutoScrollTime() => lastScrollTime = Time.UnscaledNow;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsAutoScroll || isDragging || Content == null)
            return;
        if (Time.UnscaledNow - lastScrollTime >= AutoScrollInterval && !BeginStep())
            return;
        if (scrollTween.isPlaying)
            scrollTween.Update();
    }

    protected override void OnHeld() => scrollTween.Stop();

    /// <summary>False when it stays at the end.</summary>
    private bool BeginStep()
    {
        ResetAutoScrollTime();
        var from = Scrolled;
        bool isAtEnd = (Horizontal && from.X >= scrollMaxValue.X) || (Vertical && from.Y >= scrollMaxValue.Y);
        if (isAtEnd && !IsAutoScrollLoop)
            return false;
        var to = isAtEnd ? Vector2.Zero : Vector2.Clamp(from + AutoScrollValue, Vector2.Zero, scrollMaxValue);
        if (AutoScrollTime <= 0f)
            Scrolled = to;
        scrollTween.Play(from, to, AutoScrollTime, 0f, null, null, () => Scrolled = scrollTween.value);
        return true;
    }
}
