/*
 * Reads a table of portraits, one to a line, into rows whose figure the puppet shelf could find.
 * Read reports a bad line with its number and goes on, so that one run shows the faults of the
 * whole table.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;

namespace Paperlight.Packer;

/// <summary>One living portrait of a table.</summary>
/// <param name="Number">That of the costume, by which the game asks for it.</param>
/// <param name="Tempo">How quickly the figure moves; 1 is common.</param>
/// <param name="Spirit">How far.</param>
internal sealed record PortraitRow(int Number, Figure Figure, float Tempo, float Spirit)
{
    internal const string Extension = ".portraits.csv";

    private const string Columns = "number,puppet,pose,costume,face,tempo,spirit";

    internal static IReadOnlyList<PortraitRow> Read(string file, PuppetShelf puppets, SourceErrors errors)
    {
        string[] lines = File.ReadAllLines(file);
        var rows = new List<PortraitRow>();
        // A wrong heading is reported, but the lines below it are still read.
        if (lines.Length == 0 || lines[0] != Columns)
            errors.Add(file, 1, $"the first line must be \"{Columns}\"");
        for (int i = 1; i < lines.Length; i++)
        {
            string[] cells = lines[i].Split(',', StringSplitOptions.TrimEntries);
            // Trimming makes a line of mere spaces equal to an empty one: a single empty cell.
            if (cells is [""] || cells[0].StartsWith('#'))
                continue;
            // Cells cannot be quoted, so a comma inside a name makes eight cells and the line is
            // refused.
            if (cells.Length != 7 || !int.TryParse(cells[0], out int number) || ReadNumber(cells[5]) is not { } tempo
                || ReadNumber(cells[6]) is not { } spirit)
            {
                errors.Add(file, i + 1, "a portrait needs a number, four names, and a tempo and spirit above 0");
                continue;
            }

            var figure = new Figure(cells[1], cells[2], cells[3], cells[4]);
            if (puppets.Find(figure, file, i + 1, errors) is not null)
                rows.Add(new PortraitRow(number, figure, tempo, spirit));
        }

        return rows;
    }

    /// <summary>
    /// Both bounds are excluded: "1.2" passes, while "0", "10" and "NaN" give null. The decimal
    /// mark is a point on any system.
    /// </summary>
    private static float? ReadNumber(string cell) =>
        float.TryParse(cell, CultureInfo.InvariantCulture, out float number) && number is > 0f and < 10f ? number : null;
}
