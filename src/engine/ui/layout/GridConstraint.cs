namespace Engine;

/// <summary>What decides how many columns a grid has.</summary>
public enum GridConstraint
{
    /// <summary>As many as fit into the width.</summary>
    Flexible,
    FixedColumns,
    FixedRows,
}
