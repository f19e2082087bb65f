namespace Quarn;

/// <summary>What the keys of a table's rows must keep to.</summary>
public enum KeyOrder
{
    /// <summary>The rows have no keys.</summary>
    None,

    /// <summary>Each key once; numbers ascend.</summary>
    Unique,

    /// <summary>Keys ascend, and several rows may share one.</summary>
    Shared,
}
