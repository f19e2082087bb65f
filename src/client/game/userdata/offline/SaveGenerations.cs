using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight;

/// <summary>
/// Save after save of the player's data, each in a folder of its own that names its number and its player. A new one is
/// written under another name and gets its own when it is whole, so that a crash leaves the old one or the new one in use.
/// </summary>
public sealed class SaveGenerations(string root)
{
    private const string Unfinished = "unfinished";
    private const string Removed = "removed";
    private const string Damaged = ".damaged";

    /// <summary>Where the files in use lie, whether or not any exist.</summary>
    public string Newest => Path.Combine(root, Find().FirstOrDefault().Name ?? "0");

    /// <summary>Whose save is in use; null when none can be loaded.</summary>
    public int? Player => int.TryParse(Find().FirstOrDefault().Player, CultureInfo.InvariantCulture, out var player) ? player : null;

    /// <summary>Called before each step on the disk, so that a test can end there.</summary>
    internal Action? BeforeStep { get; set; }

    /// <summary>An empty folder for the files of a new save.</summary>
    public string Begin()
    {
        Remove(Unfinished);
        return Directory.CreateDirectory(Path.Combine(root, Unfinished)).FullName;
    }

    /// <summary>The new save is whole and takes the place of the one before.</summary>
    public void Commit(int player)
    {
        var number = Find(withDamaged: true).Select(save => save.Number).FirstOrDefault() + 1;
        Move(Unfinished, $"{number.ToString(CultureInfo.InvariantCulture)}.{player.ToString(CultureInfo.InvariantCulture)}");
    }

    /// <summary>Removes all but the save in use and the one before it.</summary>
    public void Prune()
    {
        foreach (var old in Find(withDamaged: true).Except(Find().Take(2)).ToArray())
            Remove(old.Name);
    }

    public void Write(string path, string text)
    {
        BeforeStep?.Invoke();
        SafeFile.Write(path, text);
    }

    public void Delete(string path)
    {
        BeforeStep?.Invoke();
        File.Delete(path);
    }

    /// <summary>Puts a save that cannot be read aside. False when its player has no earlier one.</summary>
    public bool FallBack()
    {
        var saves = Find().Take(2).ToArray();
        if (saves.Length < 2 || saves[0].Player is null || saves[0].Player != saves[1].Player)
            return false;
        Move(saves[0].Name, saves[0].Name + Damaged);
        return true;
    }

    /// <summary>No save can be loaded any more. The folder in use stays with its files.</summary>
    public void Forget()
    {
        var last = Find().FirstOrDefault();
        if (last.Player is not null)
            Move(last.Name, last.Number.ToString(CultureInfo.InvariantCulture));
        foreach (var old in Find(withDamaged: true).Where(save => save.Number != last.Number).ToArray())
            Remove(old.Name);
    }

    /// <summary>The newest first. One without a player is not to be loaded.</summary>
    private IEnumerable<(int Number, string? Player, string Name)> Find(bool withDamaged = false)
    {
        if (!Directory.Exists(root))
            return [];
        return Directory.EnumerateDirectories(root)
            .Select(folder => Path.GetFileName(folder))
            .Where(name => withDamaged || !name.EndsWith(Damaged, StringComparison.Ordinal))
            .Select(name => (Parts: name.Split('.'), Name: name))
            .Where(save => int.TryParse(save.Parts[0], out _))
            .Select(save => (int.Parse(save.Parts[0], CultureInfo.InvariantCulture), save.Parts.ElementAtOrDefault(1), save.Name))
            .OrderByDescending(save => save.Item1);
    }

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
