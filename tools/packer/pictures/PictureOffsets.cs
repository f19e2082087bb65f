using System;
using System.Collections.Generic;
using System.Globalization;

namespace Paperlight.Packer;

/// <summary>Fills the cells of tables that ask where a picture lies on the one below it.</summary>
public sealed class PictureOffsets
{
    private const string Request = "=offset:";

    private readonly Dictionary<string, string> _offsets = [];

    public PictureOffsets(IEnumerable<PictureRow> rows, float density)
    {
        foreach (PictureRow row in rows)
            _offsets[row.Path] =
                string.Create(CultureInfo.InvariantCulture, $"{row.Place.Offset.X / density:0.##},{row.Place.Offset.Y / density:0.##}");
    }

    /// <summary>Gives a cell's value: the lower left corner, in units of the screen, for "=offset:PATH", and else what it holds.</summary>
    public string Fill(string cell, string file, int line, SourceErrors errors)
    {
        if (!cell.StartsWith(Request, StringComparison.Ordinal))
            return cell;
        if (_offsets.TryGetValue(cell[Request.Length..], out string? offset))
            return offset;
        errors.Add(file, line, $"no table makes the picture \"{cell[Request.Length..]}\"");
        return "";
    }
}
