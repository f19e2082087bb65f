namespace Engine;

/// <summary>Whether a scroll view's bar is seen while there is nothing to scroll.</summary>
public enum ScrollBarVisibility
{
    Permanent,
    AutoHide,

    /// <summary>Hidden, and the viewport takes its room.</summary>
    AutoHideAndExpandViewport,
}
