using System;
using System.Text;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Reads the wanted columns of a table with a header line, by name. Each <c>Pop</c> gives the next wanted one of the current row;
/// a row that ends early leaves the text of the row before.
/// </summary>
public class NamedColumnCsvReader
{
    private const int NoName = -1;
    private readonly StringBuilder builder = new(32);
    private CsvReader csv;
    private StringBuilder?[] builders = [];

    /// <summary>For each column of the header the wanted name that it feeds.</summary>
    private List<int> toIndexes = new();

    private int readIndex;

    public NamedColumnCsvReader(string csv_text, string value_name_table, int value_name_line_num, int value_read_line_num)
    {
        Initialize(csv_text, value_name_table, value_name_line_num, value_read_line_num);
    }

    /// <param name="csv_text">The table.</param>
    /// <param name="value_name_table">The wanted names, separated by commas.</param>
    /// <param name="value_name_line_num">The line of the header, counted from 1.</param>
    /// <param name="value_read_line_num">The line of the first row.</param>
    public void Initialize(string csv_text, string value_name_table, int value_name_line_num, int value_read_line_num)
    {
        string[] names = value_name_table.Split(',');
        builders = new StringBuilder?[names.Length];
        toIndexes = new List<int>();
        csv = new CsvReader(csv_text);
        MoveToLine(value_name_line_num);
        while (csv.Read(builder))
            toIndexes.Add(ClaimName(names));
        MoveToLine(value_read_line_num - 1);
    }

    /// <summary>Moves to the next row. An empty line gives false, as the end does.</summary>
    public bool ReadLine()
    {
        readIndex = 0;
        if (!csv.NextLine())
            return false;
        int column = 0;
        for (; column < toIndexes.Count && csv.Read(builder); column++)
        {
            int name = toIndexes.datas[column];
            if (name != NoName)
                builders[name]!.Copy(builder);
        }

        return column > 0;
    }

    /// <summary>The text of the next wanted column; null when it is empty, missing, or was the last.</summary>
    public StringBuilder? Pop()
    {
        if (readIndex >= builders.Length)
            return null;
        var text = builders[readIndex++];
        return text is { Length: > 0 } ? text : null;
    }

    public bool Pop(out string v, string? def)
    {
        var text = Pop();
        v = text?.ToString() ?? def ?? "";
        return text is not null;
    }

    public bool Pop(out int v, int def)
    {
        var text = Pop();
        v = text?.ParseInt() ?? def;
        return text is not null;
    }

    public bool Pop(out float v, float def)
    {
        if (Pop() is { } text && CsvReader.TryParse(text, out v))
            return true;
        v = def;
        return false;
    }

    /// <summary>Takes only the exact name of a member.</summary>
    public bool Pop<T>(out T v, T def) where T : struct, Enum
    {
        int member = Pop() is { } text ? Array.IndexOf(Enum.GetNames<T>(), text.ToString()) : -1;
        v = member < 0 ? def : Enum.GetValues<T>()[member];
        return member >= 0;
    }

    private void MoveToLine(int number)
    {
        while (csv.lineNumber < number && csv.NextLine())
        {
        }
    }

    /// <summary>The first wanted name that equals the header field just read and has no column yet.</summary>
    private int ClaimName(string[] names)
    {
        for (int i = 0; builder.Length > 0 && i < names.Length; i++)
        {
            if (builders[i] is not null || !builder.Equals(names[i].AsSpan()))
                continue;
            builders[i] = new StringBuilder(32);
            return i;
        }

        return NoName;
    }
}
