using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight;

/// <summary>
/// Copies of saves that were damaged or gave way to others, each in a folder with its number and day. Nothing reads them but a person who
/// wants something back. Of many the oldest go, but never one that has more whole files than all later ones of its player.
/// </summary>
/// <param name="isWhole">Tells it of the content of a file.</param>
internal sealed class OldSaves(string root, SaveGenerations saves, Func<byte[], bool> isWhole)
{
    private const int Kept = 10;
    private const string Unfinished = "unfinished";

    public string Root => root;

    /// <summary>Copies the saves in use. Nothing happens where there is none, or the latest copy has it all.</summary>
    public void Add()
    {
        var files = ReadAll(saves.Folders);
        var present = Find();
        if (files.Count == 0 || (present.Length > 0 && HasAll(present[^1].Path, files)))
            return;
        var unfinished = Path.Combine(root, Unfinished);
        if (Directory.Exists(unfinished))
            Directory.Delete(unfinished, true);
        foreach (var (name, content) in files)
            saves.Write(Path.Combine(unfinished, name), content);
        var number = present.Length > 0 ? present[^1].Number + 1 : 1;
        Directory.Move(unfinished, Path.Combine(root, string.Create(CultureInfo.InvariantCulture, $"{number} {DateTime.Now:yyyy-MM-dd}")));
    }

    public void Prune()
    {
        var present = Find();
        if (present.Length <= Kept)
            return;
        var worth = Array.ConvertAll(present, save => Weigh(save.Path));
        var left = present.Length;
        for (var place = 0; place < present.Length && left > Kept; place++)
        {
            var (player, whole) = worth[place];
            if (!worth.Skip(place + 1).Any(later => later.Player == player && later.Whole >= whole))
                continue;
            Directory.Delete(present[place].Path, true);
            left--;
        }
    }

    private static bool HasAll(string folder, Dictionary<string, byte[]> files) =>
        files.All(file => SafeFile.Read(Path.Combine(folder, file.Key)) is { } content && content.AsSpan().SequenceEqual(file.Value));

    /// <summary>By the save's own name and the file's, with what is left of damaged ones.</summary>
    private static Dictionary<string, byte[]> ReadAll(string[] folders) => folders
        .SelectMany(static folder => Directory.GetFiles(folder))
        .Where(static file => Path.GetExtension(file) is "" or SafeFile.Damaged)
        .ToDictionary(static file => Path.Combine(Path.GetFileName(Path.GetDirectoryName(file)!), Path.GetFileName(file)),
            File.ReadAllBytes);

    /// <summary>The oldest first.</summary>
    private (int Number, string Path)[] Find() => !Directory.Exists(root)
        ? []
        : [.. Directory.GetDirectories(root)
            .Select(
                static path =>
                    (int.TryParse(Path.GetFileName(path).Split(' ')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                        ? number : 0, path))
            .Where(static save => save.Item1 > 0).Order()];

    /// <summary>Whose the newest save in it is, and how many files are whole in one save or another.</summary>
    private (int? Player, int Whole) Weigh(string folder)
    {
        var whole = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => isWhole(File.ReadAllBytes(file)));
        return (new SaveGenerations(folder).Player, whole.Select(Path.GetFileName).Distinct().Count());
    }
}
