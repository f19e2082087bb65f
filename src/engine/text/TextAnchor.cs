namespace Engine;

/// <summary>Where a block of text, or of laid out children, sits in its rectangle: three columns by three rows.</summary>
public enum TextAnchor
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}
