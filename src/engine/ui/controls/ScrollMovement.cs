namespace Engine;

/// <summary>What a scroll view does when its content reaches an edge.</summary>
public enum ScrollMovement
{
    Unrestricted,

    /// <summary>It can be pulled a little further and comes back.</summary>
    Elastic,
    Clamped,
}
