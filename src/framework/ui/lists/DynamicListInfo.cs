using System.Numerics;

namespace Quarn;

/// <summary>
/// Where the entries of a list lie. Cells are counted from the upper left; a list without an end goes on on all sides, with the same
/// entries again.
/// </summary>
public class DynamicListInfo
{
    /// <summary>Stands for "all in one row" or "all in one column".</summary>
    public const int CONSTRAINT_COUNT_INFINITY = 100000;

    /// <summary>The entries, and the rows and columns that they fill.</summary>
    public int realItemCount;
    public int realRow;
    public int realColumn;

    /// <summary>The item objects. Rows and columns that leave the view on one side come back on the other.</summary>
    public int virtualItemCount;
    public int virtualRow;
    public int virtualColumn;

    public DynamicList.Direction direction;
    public Vector2 cellSize;

    /// <summary>The entries begin anew to the right and left, or below and above.</summary>
    internal bool repeatsSideways;
    internal bool repeatsDownwards;

    /// <summary>The cells in which all entries have their place once.</summary>
    internal int rectCount => realRow * realColumn;

    /// <summary>The size of these cells, or of the item objects if those need more.</summary>
    internal Vector2 contentSize => cellSize * new Vector2(
        repeatsSideways ? int.Max(realColumn, virtualColumn) : realColumn, repeatsDownwards ? int.Max(realRow, virtualRow) : realRow);

    /// <summary>The entry of a cell. In an unfilled row or column it may be one that does not exist.</summary>
    internal int GetIndex(int x, int y)
    {
        if (repeatsSideways)
            x = Mod(x, realColumn);
        if (repeatsDownwards)
            y = Mod(y, realRow);
        return direction == DynamicList.Direction.TopToBottom ? x * realRow + y : y * realColumn + x;
    }

    /// <summary>The item object of a cell.</summary>
    internal int GetSlot(int x, int y)
    {
        x = Mod(x, virtualColumn);
        y = Mod(y, virtualRow);
        return direction == DynamicList.Direction.TopToBottom ? x * virtualRow + y : y * virtualColumn + x;
    }

    /// <summary>The first cell that an item object shows.</summary>
    internal (int X, int Y) GetCellOfSlot(int slot) =>
        direction == DynamicList.Direction.TopToBottom
            ? (slot / virtualRow, slot % virtualRow) : (slot % virtualColumn, slot / virtualColumn);

    /// <summary>The cell of an entry. Without an end, numbers beyond the entries stand for their repetitions.</summary>
    internal (int X, int Y) GetCell(int index)
    {
        int repetition = 0;
        if (repeatsSideways || repeatsDownwards)
        {
            repetition = Floor(index, rectCount);
            index = Mod(index, rectCount);
        }

        var (x, y) = direction == DynamicList.Direction.TopToBottom
            ? (Divide(index, realRow), Remainder(index, realRow))
            : (Remainder(index, realColumn), Divide(index, realColumn));
        return (x + (repeatsSideways ? repetition * realColumn : 0), y + (repeatsDownwards ? repetition * realRow : 0));
    }

    /// <summary>The number of a cell's entry, with its repetitions counted on.</summary>
    internal int GetEndlessIndex(int x, int y)
    {
        int repetition = repeatsSideways ? Floor(x, realColumn) : repeatsDownwards ? Floor(y, realRow) : 0;
        return GetIndex(x, y) + repetition * rectCount;
    }

    private static int Floor(int value, int by) => by == 0 ? 0 : (value - Mod(value, by)) / by;

    private static int Mod(int value, int by) => by == 0 ? 0 : (value % by + by) % by;

    private static int Divide(int value, int by) => by == 0 ? 0 : value / by;

    private static int Remainder(int value, int by) => by == 0 ? value : value % by;
}
