/*
 * Measures and places children in cells of one size, one axis at a time, with 0 for the width and
 * 1 for the height. MeasureChildren reports the room the grid needs, and ArrangeChildren puts each
 * child into its cell. Both rest on CountColumns, from which the rows follow. A flexible grid
 * takes its columns from the current width, so the width must be settled before the height is
 * measured or children are placed.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Places its children in equal cells, row by row from the upper left, or column by column.</summary>
public class GridLayoutGroup : LayoutGroup
{
    private Vector2 cellSize = new(100f);
    private Vector2 spacing;
    private GridConstraint constraint;
    private int constraintCount = 2;
    private bool fillsColumns;

    [Authored]
    public Vector2 CellSize
    {
        get => cellSize;
        set => Set(ref cellSize, value);
    }

    [Authored]
    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    [Authored]
    public GridConstraint Constraint
    {
        get => constraint;
        set => Set(ref constraint, value);
    }

    /// <summary>The number of columns or rows, where it is fixed.</summary>
    [Authored]
    public int ConstraintCount
    {
        get => constraintCount;
        set => Set(ref constraintCount, Math.Max(1, value));
    }

    /// <summary>Fills a column before it begins the next one.</summary>
    [Authored]
    public bool FillsColumns
    {
        get => fillsColumns;
        set => Set(ref fillsColumns, value);
    }

    protected override LayoutSizes MeasureChildren(int axis)
    {
        int count = Children.Count;
        // A flexible grid can be as narrow as one column but prefers a nearly square shape: 7
        // children ask for 3 columns.
        int least = 1;
        int wanted = (int)MathF.Ceiling(MathF.Sqrt(count));
        if (constraint != GridConstraint.Flexible)
            least = wanted = axis == 0 ? CountColumns() : DivideUp(count, CountColumns());
        else if (axis == 1)
            least = wanted = DivideUp(count, CountColumns());
        return new LayoutSizes(Length(least, axis), Length(wanted, axis), -1f);
    }

    protected override void ArrangeChildren(int axis)
    {
        int count = Children.Count;
        if (count == 0)
            return;
        // Columns that would stay empty are left out, so that the block is aligned by the cells it
        // really fills.
        int columns = Math.Min(CountColumns(), count);
        int rows = DivideUp(count, columns);
        int cells = axis == 0 ? columns : rows;
        // Length includes the padding, which is taken off again to give GetStart the bare block.
        float start = GetStart(axis, Length(cells, axis) - Padding.Along(axis));
        for (int i = 0; i < count; i++)
        {
            // With 7 children in 3 columns and 3 rows, child 5 lands in column 2, row 1, or in
            // column 1, row 2 when columns are filled first.
            int column = fillsColumns ? i / rows : i % columns;
            int row = fillsColumns ? i % rows : i / columns;
            Place(Children[i], axis, start + (axis == 0 ? column : row) * (cellSize[axis] + spacing[axis]), cellSize[axis]);
        }
    }

    /// <summary>
    /// Rounds up, so a partly filled row counts: 7 by 3 gives 3.
    /// </summary>
    private static int DivideUp(int count, int by) => (count + by - 1) / Math.Max(1, by);

    /// <summary>
    /// There is one gap fewer than cells: 3 cells of 100 with spacing 10 take 320 plus padding.
    /// </summary>
    private float Length(int cells, int axis) =>
        Padding.Along(axis) + (cells > 0 ? cells * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0f);

    private int CountColumns()
    {
        switch (constraint)
        {
            case GridConstraint.FixedColumns:
                return constraintCount;
            case GridConstraint.FixedRows:
                return Math.Max(1, DivideUp(Children.Count, constraintCount));
            default:
                float step = cellSize.X + spacing.X;
                // One spacing is added because the last cell needs none after it: 320 becomes 330,
                // which holds 3 steps of 110. The small addition below keeps rounding from losing
                // a column that just fits.
                float room = RectTransform.Size.X - Padding.Along(0) + spacing.X;
                return step <= 0f ? Math.Max(1, Children.Count) : Math.Max(1, (int)((room + 0.001f) / step));
        }
    }
}
