using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Paperlight.Packer;

/// <summary>
/// The pictures that every row of a table makes: those of "cards.pictures.csv" stand in "cards.set.csv". There "{pose}" is what the row has
/// in its column "pose", and "{grown-pose|pose}" the same where "grown-pose" is empty. A number is written as names have it, in nine
/// digits.
/// </summary>
internal sealed partial class PictureSet
{
    private const string Extension = ".set.csv";
    private const string Number = "number";

    private readonly string[] _columns;
    private readonly string[] _pictures;

    private PictureSet(string[] columns, string[] pictures) => (_columns, _pictures) = (columns, pictures);

    public int Width => _columns.Length;

    /// <summary>The set of a table, or none when the table names each picture itself.</summary>
    /// <param name="columns">What the table calls its columns.</param>
    public static PictureSet? Find(string table, string[] columns)
    {
        string file = table[..^PicturesTable.Extension.Length] + Extension;
        return File.Exists(file) ? new PictureSet(columns, [.. File.ReadLines(file).Skip(1)]) : null;
    }

    /// <summary>Gives the rows that stand for one of the table.</summary>
    public IEnumerable<string> Fill(string[] cells) =>
        _pictures.Select(picture => Place().Replace(picture, place => Find(place.Groups[1].Value.Split('|'), cells) ?? place.Value));

    // A name that is no column stays as it is: it may stand for something that is known later, like the number of a face.
    private string? Find(string[] names, string[] cells)
    {
        int[] places = [.. names.Select(name => Array.IndexOf(_columns, name)).Where(static place => place >= 0)];
        if (places.Length == 0)
            return null;
        int filled = places.FirstOrDefault(place => cells[place].Length > 0, places[^1]);
        return _columns[filled] == Number ? cells[filled].PadLeft(9, '0') : cells[filled];
    }

    [GeneratedRegex(@"\{([a-z|-]+)\}")]
    private static partial Regex Place();
}
