namespace Engine;

/// <summary>Where a slider's or scroll bar's value grows to.</summary>
public enum SlideDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}
