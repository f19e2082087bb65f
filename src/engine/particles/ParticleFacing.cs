namespace Engine;

/// <summary>Which way particles turn their picture.</summary>
public enum ParticleFacing
{
    /// <summary>To whoever looks.</summary>
    Viewer,

    /// <summary>As the system itself stands.</summary>
    System,

    /// <summary>To whoever looks, with its upper edge ahead on its way.</summary>
    Way,
}
