using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Paperlight.Packer;

/// <summary>
/// Effects, sounds, stages, scripts and the like are asked for by names that begin with what they are. So whatever is called so in code,
/// in tables or elsewhere in the content has to be there, or on the list of what nobody has made yet.
/// </summary>
internal sealed partial class AssetNames(Content content)
{
    /// <summary>In the content, a name a line.</summary>
    private const string Missing = "missing.txt";

    private const string BankEnding = "_m.sab";
    private const string Face = "character_bustup_";
    private const string UsualFace = "10";

    /// <summary>A story is named by its number alone, and may be played in scenes: "_01".</summary>
    private const string Script = "story_script_";

    private static readonly string[] read = [".xml", ".csv", ".json", ".txt"];

    private readonly HashSet<string> known = [.. content.Assets, .. content.Assets.Select(static path => NameOf(path))];
    private readonly HashSet<string> missing = new(StringComparer.Ordinal);

    internal void Check(IEnumerable<(string Name, string File, int Line)> named)
    {
        ReadMissing(Path.Combine(content.Folder, Missing));
        foreach (var (name, file, line) in named.Concat(content.NamedAssets).Concat(ReadSources()))
        {
            if (!known.Contains(name) && !missing.Contains(name) && !IsWornByAnother(name))
                content.Errors.Add(file, line, $"there is no \"{name}\": make it, or mend the name");
        }
    }

    /// <summary>A look without the usual face has none of its own: it wears those of the character's first look.</summary>
    private bool IsWornByAnother(string name) => name.StartsWith(Face, StringComparison.Ordinal) && !known.Contains(name[..^2] + UsualFace);

    private static string NameOf(string path)
    {
        string name = path[(path.LastIndexOf('/') + 1)..];
        if (name.StartsWith(Script, StringComparison.Ordinal))
            return Script + name[Script.Length..].Split('_')[0];
        return name.EndsWith(BankEnding, StringComparison.Ordinal) ? name[..^BankEnding.Length] : name;
    }

    private void ReadMissing(string file)
    {
        string[] lines = File.Exists(file) ? File.ReadAllLines(file) : [];
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].StartsWith('#') || lines[i].Length == 0)
                continue;
            if (known.Contains(lines[i]))
                content.Errors.Add(file, i + 1, $"\"{lines[i]}\" is there now: take it off this list");
            missing.Add(lines[i]);
        }
    }

    private IEnumerable<(string Name, string File, int Line)> ReadSources() =>
        from file in Directory.EnumerateFiles(content.Folder, "*", SearchOption.AllDirectories)
        where AssetPlace.IsPacked(content.PathOf(file)) && read.Contains(Path.GetExtension(file))
        from line in File.ReadLines(file).Select(static (text, number) => (Text: text, Number: number + 1))
        from match in Pattern().Matches(line.Text)
        select (match.Value, file, line.Number);

    /// <summary>What stands behind a "/" is a path, which is looked up where it is used.</summary>
    [GeneratedRegex("(?<![A-Za-z0-9_/])(?:ef|se|bgm|vc|bg|stage|story_script)_[a-z0-9_]*[0-9][a-z0-9_]*")]
    private static partial Regex Pattern();
}
