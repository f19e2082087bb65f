using System;
using System.Runtime.CompilerServices;

namespace Quarn;

/// <summary>
/// Takes the columns of a table one by one, to fill them or to write them down. Rows say what they consist of only once,
/// in <see cref="ITableRow.Carry"/>, whatever form the table comes in or goes to.
/// </summary>
public abstract class TableFields
{
    /// <param name="name">The column.</param>
    /// <param name="value">Its value, read or replaced.</param>
    /// <param name="refersTo">The tables, separated by "|", one of which has a row of this key. 0 refers to none.</param>
    public abstract void Int(string name, ref int value, string refersTo = "");

    public abstract void Long(string name, ref long value);

    public abstract void Float(string name, ref float value);

    public abstract void Flag(string name, ref bool value);

    /// <inheritdoc cref="Int"/>
    public abstract void Text(string name, ref string value, string refersTo = "");

    /// <summary>A member of an enumeration, as its number.</summary>
    public abstract void Choice(string name, ref int value, Type enumeration);

    public void Choice<T>(string name, ref T value) where T : unmanaged, Enum =>
        Choice(name, ref Unsafe.As<T, int>(ref value), typeof(T));

    /// <param name="rows">All rows, read or replaced.</param>
    /// <param name="order">What their keys must keep to.</param>
    public void Rows<TRow>(ref TRow[] rows, KeyOrder order) where TRow : class, ITableRow, new()
    {
        int count = BeginRows(rows.Length, order);
        if (rows.Length != count)
            rows = new TRow[count];
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i] ??= new TRow();
            BeginRow(i);
            rows[i].Carry(this);
        }

        EndRows();
    }

    /// <summary>Takes the number of rows there are and gives the number there shall be.</summary>
    protected abstract int BeginRows(int count, KeyOrder order);

    protected virtual void BeginRow(int index)
    {
    }

    protected virtual void EndRows()
    {
    }
}
