/*
 * Turns the texts of source rows into typed values while a table's Carry walks through its fields.
 * BeginRows, BeginRow and EndRows keep a stack with one level per depth of nested rows, and the
 * typed methods read from the current row of the top level. Reading a cell removes it, so whatever
 * is left when a row is finished has no matching column. Problems go to the report callback and
 * reading goes on. TableImporter collects Keys and References after Carry.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Quarn;

namespace Paperlight;

/// <summary>Fills a table from its source, and notes what is wrong with it, the keys it has and those it refers to.</summary>
internal sealed class SourceFields : TableFields
{
    private const string KeyColumn = "key";

    private readonly Func<string, int, string> fillCell;
    private readonly Action<int, string, string> report;
    private readonly Stack<Level> levels = new();
    private readonly List<SourceRow> source;

    /// <param name="source">The rows of the table.</param>
    /// <param name="fillCell">Takes a text that begins with "=" and its line.</param>
    /// <param name="report">Takes the line, the column and the problem.</param>
    internal SourceFields(List<SourceRow> source, Func<string, int, string> fillCell, Action<int, string, string> report)
    {
        this.source = source;
        this.fillCell = fillCell;
        this.report = report;
    }

    /// <summary>
    /// Holds the keys of the outermost rows only. Whole numbers are stored in plain form, so "007"
    /// is kept as "7" and matches a reference to 7.
    /// </summary>
    internal HashSet<string> Keys { get; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Only collected here, since the tables referred to may be imported later;
    /// TableImporter.CheckReferences looks them up.
    /// </summary>
    internal List<SourceReference> References { get; } = new();

    private SourceRow? Row => levels.Count > 0 ? levels.Peek().Row : null;

    public override void Int(string name, ref int value, string refersTo = "")
    {
        // An empty cell leaves the value as it came in; an unreadable one is reported and sets it
        // to 0.
        string text = Take(name);
        if (text.Length > 0 && !int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value))
            Report(name, $"\"{text}\" is no whole number");
        if (name == KeyColumn)
            NoteKey(text.Length > 0 ? value : null, text);
        // 0 and negative numbers refer to nothing.
        if (value > 0)
            NoteReference(name, value.ToString(CultureInfo.InvariantCulture), refersTo);
    }

    public override void Long(string name, ref long value)
    {
        string text = Take(name);
        if (text.Length > 0 && !long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value))
            Report(name, $"\"{text}\" is no whole number");
    }

    public override void Float(string name, ref float value)
    {
        string text = Take(name);
        if (text.Length > 0 && !float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value))
            Report(name, $"\"{text}\" is no number");
    }

    public override void Flag(string name, ref bool value)
    {
        // A flag can be asked for outside of rows and is false there. Unlike a number, an empty
        // cell overwrites the value, with false.
        string text = Row is null ? "" : Take(name);
        value = text is "true" or "1";
        if (!value && text is not ("" or "false" or "0"))
            Report(name, $"\"{text}\" is neither true nor false");
    }

    public override void Text(string name, ref string value, string refersTo = "")
    {
        value = Take(name);
        // Filling comes before the key and reference are noted, so both see the final text.
        if (value.StartsWith('='))
            value = fillCell(value, Row!.Line);
        if (name == KeyColumn)
            NoteKey(null, value);
        if (value.Length > 0)
            NoteReference(name, value, refersTo);
    }

    public override void Choice(string name, ref int value, Type enumeration)
    {
        string text = Take(name);
        // TryParse also takes digits, so IsDefined is needed to turn down numbers without a
        // member. The cast unboxes, which requires an enumeration based on int.
        if (text.Length > 0 && Enum.TryParse(enumeration, text, out object? member) && Enum.IsDefined(enumeration, member))
            value = (int)member;
        else if (text.Length > 0)
            Report(name, $"\"{text}\" is no {enumeration.Name}");
        if (name == KeyColumn)
            NoteKey(text.Length > 0 ? value : null, text);
    }

    protected override int BeginRows(int count, KeyOrder order)
    {
        // Has to be read before the push, because Row looks at the top level: nested rows come
        // from the row being read, the outermost from the source. Nested levels get a key set of
        // their own, so their keys may repeat under different parents.
        var rows = Row?.Rows ?? source;
        levels.Push(new Level(rows, order, levels.Count == 0 ? Keys : new HashSet<string>(StringComparer.Ordinal)));
        return rows.Count;
    }

    protected override void BeginRow(int index)
    {
        LeaveRow();
        levels.Peek().Row = levels.Peek().Rows[index];
    }

    protected override void EndRows()
    {
        // The last row has no following BeginRow to check it, and the check needs its level still
        // on the stack.
        LeaveRow();
        levels.Pop();
    }

    private string Take(string name)
    {
        // A missing key gives an empty text and is not counted, so a lone value is never taken for
        // the key.
        if (Row!.Cells.Remove(name, out string? text) || name == KeyColumn)
            return text ?? "";
        // With a lone value "abc", one column without a cell gets "abc" and the count is 1. Two
        // such columns both get it, and LeaveRow reports the count of 2.
        levels.Peek().ColumnsWithoutName++;
        return Row.OnlyValue ?? "";
    }

    private void LeaveRow()
    {
        if (Row is null)
            return;
        foreach (string name in Row.Cells.Keys)
            Report(name, "there is no such column");
        if (Row.OnlyValue is not null && levels.Peek().ColumnsWithoutName != 1)
            Report(Row.OnlyValue, "stands in place of several columns");
        levels.Peek().ColumnsWithoutName = 0;
    }

    /// <summary>
    /// The number is null for text keys and empty ones; comparing null with LastKey is false, so
    /// these are not checked for order.
    /// </summary>
    private void NoteKey(int? number, string text)
    {
        var level = levels.Peek();
        if (text.Length == 0)
            Report(KeyColumn, "is missing");
        bool isNew = level.Keys.Add(number?.ToString(CultureInfo.InvariantCulture) ?? text);
        // Repeats are a fault only under KeyOrder.Unique, falling numbers under any order. For 5,
        // 9, 3, 4 only 3 is reported, since LastKey then drops to 3.
        if (!isNew && level.Order == KeyOrder.Unique)
            Report(KeyColumn, $"{text} is there twice");
        else if (number < level.LastKey)
            Report(KeyColumn, $"{text} stands behind {level.LastKey}");
        level.LastKey = number ?? level.LastKey;
    }

    private void NoteReference(string name, string key, string refersTo)
    {
        if (refersTo.Length > 0)
            References.Add(new SourceReference(Row!.Line, name, key, refersTo));
    }

    /// <summary>
    /// Needs a current row, whose line stands for all its cells.
    /// </summary>
    private void Report(string name, string problem) => report(Row!.Line, name, problem);

    private sealed class Level(List<SourceRow> rows, KeyOrder order, HashSet<string> keys)
    {
        internal List<SourceRow> Rows { get; } = rows;

        internal KeyOrder Order { get; } = order;

        internal HashSet<string> Keys { get; } = keys;

        internal SourceRow? Row { get; set; }

        internal int ColumnsWithoutName { get; set; }

        /// <summary>
        /// The lowest int lets any first key pass the order check.
        /// </summary>
        internal int LastKey { get; set; } = int.MinValue;
    }
}

/// <summary>A value that has to be a key of one of some tables, whose names have "|" between them, or the number of an asset.</summary>
internal readonly record struct SourceReference(int Line, string Column, string Key, string Tables)
{
    /// <summary>In place of tables stands what the asset's name begins with.</summary>
    internal bool IsToAsset => Tables.EndsWith('_');
}
