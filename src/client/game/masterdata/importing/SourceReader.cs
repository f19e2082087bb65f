using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.Json;
using Quarn;

namespace Paperlight;

/// <summary>Reads the sources of tables. What cannot be read is an <see cref="InvalidDataException"/> that begins with the line.</summary>
internal static class SourceReader
{
    private const string Key = "key";
    private const string AnyKey = "*";
    private const string KeyInNames = "{number}";

    private static readonly JsonReaderOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// The first line names the columns; lines that begin with "#" are notes. Where the key is "*", a line says what empty cells stand for
    /// in those below it. There "{number}" is the key of the row, in nine digits as in the names of assets.
    /// </summary>
    internal static List<SourceRow> ReadCsv(string text)
    {
        var csv = new CsvReader(text);
        var rows = new List<SourceRow>();
        var names = ReadLine(ref csv);
        var usual = new Dictionary<string, string>();
        while (csv.NextLine())
        {
            var row = new SourceRow(csv.lineNumber);
            var cells = ReadLine(ref csv);
            if (cells.Count == 0 || cells[0].StartsWith('#'))
                continue;
            if (cells.Count > names.Count)
                throw new InvalidDataException($"({row.Line}): there are {cells.Count} cells for {names.Count} columns");
            for (int i = 0; i < cells.Count; i++)
                row.Cells.Add(names[i], cells[i]);
            if (row.Cells.GetValueOrDefault(Key) == AnyKey)
            {
                usual = row.Cells;
                continue;
            }

            Complete(row.Cells, usual);
            rows.Add(row);
        }

        return rows;
    }

    /// <summary>
    /// Rows stand in an array, or in an object under their keys. A row is an object of its columns, the value of its only column,
    /// or, where keys hold several rows, again an array or object of rows.
    /// </summary>
    internal static List<SourceRow> ReadJson(string text, bool isNested)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var json = new Utf8JsonReader(bytes, options);
        try
        {
            json.Read();
            return ReadRows(ref json, new LineCounter(bytes), isNested);
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"({error.LineNumber + 1}): {error.Message}", error);
        }
    }

    private static void Complete(Dictionary<string, string> cells, Dictionary<string, string> usual)
    {
        foreach (var (name, text) in usual)
        {
            if (name != Key && cells.GetValueOrDefault(name, "").Length == 0)
                cells[name] = text.Replace(KeyInNames, cells.GetValueOrDefault(Key, "").PadLeft(9, '0'), StringComparison.Ordinal);
        }
    }

    private static List<string> ReadLine(ref CsvReader csv)
    {
        var cells = new List<string>();
        while (!csv.isLineEnd)
        {
            csv.Pop(out string cell, "");
            cells.Add(cell);
        }

        return cells;
    }

    private static List<SourceRow> ReadRows(ref Utf8JsonReader json, LineCounter lines, bool isNested)
    {
        var rows = new List<SourceRow>();
        bool hasKeys = json.TokenType == JsonTokenType.StartObject;
        if (!hasKeys && json.TokenType != JsonTokenType.StartArray)
            throw new InvalidDataException($"({lines.At(json.TokenStartIndex)}): rows are missing here");
        while (json.Read() && json.TokenType is not (JsonTokenType.EndObject or JsonTokenType.EndArray))
        {
            var row = new SourceRow(lines.At(json.TokenStartIndex));
            if (hasKeys)
            {
                row.Cells.Add(Key, json.GetString()!);
                json.Read();
            }

            if (isNested)
                row.Rows.AddRange(ReadRows(ref json, lines, false));
            else
                ReadCells(ref json, lines, row);
            rows.Add(row);
        }

        return rows;
    }

    private static void ReadCells(ref Utf8JsonReader json, LineCounter lines, SourceRow row)
    {
        if (json.TokenType != JsonTokenType.StartObject)
        {
            row.OnlyValue = ReadValue(ref json, lines);
            return;
        }

        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            string name = json.GetString()!;
            json.Read();
            if (!row.Cells.TryAdd(name, ReadValue(ref json, lines)))
                throw new InvalidDataException($"({lines.At(json.TokenStartIndex)}): {name}: is set twice");
        }
    }

    private static string ReadValue(ref Utf8JsonReader json, LineCounter lines) => json.TokenType switch
    {
        JsonTokenType.String => json.GetString()!,
        JsonTokenType.Number or JsonTokenType.True or JsonTokenType.False => Encoding.UTF8.GetString(json.ValueSpan),
        _ => throw new InvalidDataException($"({lines.At(json.TokenStartIndex)}): a value is missing here"),
    };

    /// <summary>Gives the line of a place in the text. Places are asked for in rising order.</summary>
    private sealed class LineCounter(byte[] text)
    {
        private int line = 1;
        private int position;

        internal int At(long place)
        {
            line += text.AsSpan(position, (int)place - position).Count((byte)'\n');
            position = (int)place;
            return line;
        }
    }
}
