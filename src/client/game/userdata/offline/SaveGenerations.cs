using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight;

/// <summary>
/// Save after save of the player's data, each in a folder of its own that names its number and its player. A new one is
/// written under another name and gets its own when it is whole, so that a crash leaves the old one or the new one in use. The one
/// before stays, to make good for files that are damaged.
/// </summary>
public sealed class SaveGenerations(string root)
{
    private const int Kept = 2;
    private const string Unfinished = "unfinished";
    private const string Removed = "removed";

    /// <summary>Where the files in use lie, whether or not any exist.</summary>
    public string Newest => Path.Combine(root, Find().FirstOrDefault().Name ?? "0");

    /// <summary>Whose save is in use; null when none is to be loaded.</summary>
    public int? Player => Find().FirstOrDefault().Player;

    /// <summary>The folders of all that can be loaded.</summary>
    public string[] Folders => [.. Find().TakeWhile(static save => save.Player is not null).Select(save => Path.Combine(root, save.Name))];

    /// <summary>Called before each step on the disk, so that a test can end there.</summary>
    internal Action? BeforeStep { get; set; }

    /// <summary>Where this file lay in earlier saves of the same player, the latest first.</summary>
    public IEnumerable<string> FindEarlier(string file)
    {
        var player = Player;
        return Find().TakeWhile(save => save.Player is not null && save.Player == player).Skip(1)
            .Select(save => Path.Combine(root, save.Name, file));
    }

    /// <summary>An empty folder for the files of a new save.</summary>
    public string Begin()
    {
        Remove(Unfinished);
        return Directory.CreateDirectory(Path.Combine(root, Unfinished)).FullName;
    }

    /// <summary>The new save is whole and takes the place of the one before.</summary>
    public void Commit(int player)
    {
        var number = Find().FirstOrDefault().Number + 1;
        Move(Unfinished, $"{number.ToString(CultureInfo.InvariantCulture)}.{player.ToString(CultureInfo.InvariantCulture)}");
    }

    /// <summary>The save in use has proven whole: it stays as it is, and from here on changes go into a copy.</summary>
    public void Keep()
    {
        if (Player is not { } player || IsKept())
            return;
        var files = FilesOf(Newest);
        var copy = Begin();
        foreach (var file in files)
            Write(Path.Combine(copy, Path.GetFileName(file)), File.ReadAllBytes(file));
        Commit(player);
        Prune();
    }

    /// <summary>Removes all but the save in use and the one before it.</summary>
    public void Prune()
    {
        foreach (var old in Find().Skip(Kept).ToArray())
            Remove(old.Name);
    }

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        BeforeStep?.Invoke();
        SafeFile.Write(path, content);
    }

    public void Delete(string path)
    {
        BeforeStep?.Invoke();
        if (File.Exists(path))
            File.Delete(path);
    }

    /// <summary>No save can be loaded any more. The folder in use stays with its files.</summary>
    public void Forget()
    {
        var last = Find().FirstOrDefault();
        if (last.Player is not null)
            Move(last.Name, last.Number.ToString(CultureInfo.InvariantCulture));
        foreach (var old in Find().Skip(1).ToArray())
            Remove(old.Name);
    }

    /// <summary>The newest first. One without a player is not to be loaded, nor is any before it.</summary>
    private (int Number, int? Player, string Name)[] Find()
    {
        string[] folders;
        try
        {
            folders = Directory.GetDirectories(root);
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
        return [.. folders.Select(folder => Parse(Path.GetFileName(folder))).OfType<(int, int?, string)>()
            .OrderByDescending(save => save.Item1)];
    }

    private static (int, int?, string)? Parse(string name)
    {
        var parts = name.Split('.');
        if (parts.Length > 2 || !int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number))
            return null;
        if (parts.Length == 1)
            return (number, null, name);
        return int.TryParse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var player)
            ? (number, player, name) : null;
    }

    /// <summary>Nothing has changed since the newest save became a copy of the one before.</summary>
    private bool IsKept()
    {
        var files = FilesOf(Newest);
        return FindEarlier("").FirstOrDefault() is { } before
            && files.Length == FilesOf(before).Length
            && files.All(file => HasSameContent(file, Path.Combine(before, Path.GetFileName(file))));
    }

    private static bool HasSameContent(string one, string other) =>
        File.Exists(other) && File.ReadAllBytes(one).AsSpan().SequenceEqual(File.ReadAllBytes(other));

    /// <summary>Without what a crash or damage has left beside them.</summary>
    private static string[] FilesOf(string folder) => [.. Directory.GetFiles(folder).Where(file => !Path.HasExtension(file))];

    private void Move(string from, string to)
    {
        BeforeStep?.Invoke();
        Directory.Move(Path.Combine(root, from), Path.Combine(root, to));
    }

    /// <summary>Under a name that counts for nothing, since a folder does not vanish at once.</summary>
    private void Remove(string name)
    {
        if (Directory.Exists(Path.Combine(root, Removed)))
            Directory.Delete(Path.Combine(root, Removed), true);
        if (!Directory.Exists(Path.Combine(root, name)))
            return;
        Move(name, Removed);
        BeforeStep?.Invoke();
        Directory.Delete(Path.Combine(root, Removed), true);
    }
}
