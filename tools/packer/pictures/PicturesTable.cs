/*
 * Turns each table row into one or more PictureRow entries, and draws such an entry later on
 * request. Read checks the heading and hands the other lines to ReadRow, which either parses a row
 * itself or lets the table's PictureSet expand it and takes each result in again. Every entry goes
 * through Add, which checks its path against those before it. Bad rows are reported to the shared
 * SourceErrors with their line, and reading goes on, so one run can name many mistakes.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>
/// Reads tables that make many pictures from puppets, one a row: path, puppet, pose, costume, face, crop, size and setting.
/// The face "*" stands for every face of the puppet, whose number takes the place of "{face}" in the path. A setting like
/// "hill.svg#icon" shows the part of the drawing that its view "icon" names, and "hill.svg?grown" what it becomes. Beside a
/// <see cref="PictureSet"/> a table has columns of its own.
/// </summary>
public sealed class PicturesTable
{
    public const string Extension = ".pictures.csv";

    /// <summary>
    /// ReadPicture and ReadDrawing address cells by their index here, so a change of order must be
    /// made in both.
    /// </summary>
    private static readonly string[] Columns = ["path", "puppet", "pose", "costume", "face", "crop", "size", "setting"];

    private readonly string _path;
    private readonly float _density;
    private readonly PuppetShelf _puppets;
    private readonly SourceErrors _errors;
    /// <summary>
    /// By the whole text of the cell, view and change included. A null result is kept too, so each
    /// text is loaded only once.
    /// </summary>
    private readonly Dictionary<string, SvgPicture?> _settings = [];
    private readonly List<PictureRow> _rows = [];

    private PicturesTable(string path, float density, PuppetShelf puppets, SourceErrors errors) =>
        (_path, _density, _puppets, _errors) = (path, density, puppets, errors);

    /// <param name="path">The table. Its settings are drawings whose paths count from its folder.</param>
    /// <param name="density">Pixels for each unit of the screen.</param>
    public static IReadOnlyList<PictureRow> Read(string path, float density, PuppetShelf puppets, SourceErrors errors)
    {
        PicturesTable table = new(path, density, puppets, errors);
        string[] lines = File.ReadAllLines(path);
        string[] columns = Split(lines.FirstOrDefault(""));
        PictureSet? set = PictureSet.Find(path, columns);
        // With a set the heading may be anything, since its names only feed the placeholders. An
        // empty file counts as one with an empty heading.
        if (set == null && !columns.SequenceEqual(Columns))
            errors.Add(path, 1, $"the first line must be \"{string.Join(',', Columns)}\"");
        else
            for (int i = 1; i < lines.Length; i++)
                table.ReadRow(lines[i], i + 1, set);
        return table._rows;
    }

    /// <summary>Draws a row's picture.</summary>
    public static SKBitmap? Render(PictureRow row, PuppetShelf puppets, SourceErrors errors)
    {
        // A setting draws the figure itself and takes only width and height; the area of the place
        // matters only without one.
        if (row.Setting is { } setting)
            return setting.Render(row.Place.Width, row.Place.Height, puppets, errors, row.Figure);
        return row.Figure is { } figure && puppets.Get(figure.Puppet) is { } puppet
            ? PuppetRenderer.Render(puppet, figure, row.Place.Area, row.Place.Width, row.Place.Height)
            : null;
    }

    /// <summary>
    /// Quotes mean nothing here, so no cell can hold a comma.
    /// </summary>
    private static string[] Split(string line) => line.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>
    /// A filled row comes back with a null set, which ends the recursion after one step: it must
    /// then have the eight standard cells. It keeps the line of the row it was made from.
    /// </summary>
    private void ReadRow(string row, int line, PictureSet? set)
    {
        string[] cells = Split(row);
        if (cells is [""] || cells[0].StartsWith('#'))
            return;
        int width = set?.Width ?? Columns.Length;
        if (cells.Length != width)
            _errors.Add(_path, line, $"a row has {width} cells, not {cells.Length}");
        else if (set == null)
            ReadPicture(cells, line);
        else
            foreach (string picture in set.Fill(cells))
                ReadRow(picture, line, null);
    }

    private void ReadPicture(string[] cells, int line)
    {
        string? Cell(int index) => cells[index].Length > 0 ? cells[index] : null;
        if (Cell(1) == null)
        {
            ReadDrawing(cells, line);
            return;
        }
        // With "*" the puppet is looked up without a face, then each face gets a copy of the
        // figure. Face 3 turns "a{face}" into "a03"; a path without "{face}" would repeat and be
        // reported from the second face on.
        bool allFaces = cells[4] == "*";
        Figure figure = new(cells[1], Cell(2), Cell(3), allFaces ? null : Cell(4), Cell(5));
        if (_puppets.Find(figure, _path, line, _errors) is not { } puppet)
            return;
        if (ReadPlace(puppet, puppet.CropOf(figure.Crop), cells[6]) is not { } place)
            _errors.Add(_path, line, $"\"{cells[6]}\" must be a size like 128x128, or how large one unit of the puppet becomes");
        else if (!allFaces)
            Add(new PictureRow(cells[0], figure, place, Setting(Cell(7)), line));
        else
            foreach (Face face in puppet.Faces)
                Add(
                    new PictureRow(
                        cells[0].Replace("{face}", face.Number.ToString("D2", CultureInfo.InvariantCulture), StringComparison.Ordinal),
                    figure with { Face = face.Name }, place, Setting(Cell(7)), line));
    }

    // A row without a puppet shows a drawing in another size.
    private void ReadDrawing(string[] cells, int line)
    {
        if (cells[7].Length == 0 || ReadSize(cells[6]) is not { } size)
            _errors.Add(_path, line, "a row without a puppet needs a setting and a size like 128x128");
        else
            Add(new PictureRow(cells[0], null, new PicturePlace(default, size.Width, size.Height, default), Setting(cells[7]), line));
    }

    /// <summary>
    /// Gives pixels: "128x64" at density 2 becomes 256 by 128. Null means only that the text is no
    /// such size; the caller decides whether that is an error.
    /// </summary>
    private SKSizeI? ReadSize(string text)
    {
        string[] sides = text.Split('x');
        return sides.Length == 2 && int.TryParse(sides[0], out int width) && int.TryParse(sides[1], out int height) && width > 0
            && height > 0
            ? new SKSizeI((int)MathF.Round(width * _density), (int)MathF.Round(height * _density))
            : null;
    }

    private PicturePlace? ReadPlace(Puppet puppet, Crop crop, string size)
    {
        // A fixed size is tried first; a lone number such as "0.5" has no "x" and falls through to
        // be read as a scale.
        if (ReadSize(size) is { } fixedSize)
            return PicturePlace.Fitted(crop, fixedSize.Width, fixedSize.Height);
        if (!float.TryParse(size, CultureInfo.InvariantCulture, out float scale) || scale <= 0)
            return null;
        return PicturePlace.Scaled(crop, crop.Within == null ? null : puppet.CropOf(crop.Within), scale * _density);
    }

    private void Add(PictureRow row)
    {
        // PictureSet leaves unknown names in their braces, and "{face}" is filled only for "*", so
        // a brace still here was never replaced.
        if (row.Path.Contains('{'))
            _errors.Add(_path, row.Line, $"no column fills the name \"{row.Path}\"");
        if (_rows.Exists(other => other.Path == row.Path))
            _errors.Add(_path, row.Line, $"the picture \"{row.Path}\" is there twice");
        _rows.Add(row);
    }

    private SvgPicture? Setting(string? name)
    {
        if (name == null)
            return null;
        if (!_settings.TryGetValue(name, out SvgPicture? setting))
        {
            // The view is cut off before the change, so "hill.svg?grown#icon" gives the file
            // "hill.svg", the change "grown" and the view "icon". In the other order "?grown"
            // would stay part of the view's name.
            string[] parts = name.Split('#', 2);
            string[] drawing = parts[0].Split('?', 2);
            _settings[name] = setting = SvgPicture.Load(Path.Combine(Path.GetDirectoryName(_path) ?? "", drawing[0]), _errors,
                parts.ElementAtOrDefault(1), drawing.ElementAtOrDefault(1));
        }
        return setting;
    }
}
