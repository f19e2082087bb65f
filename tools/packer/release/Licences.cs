using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;

namespace Paperlight.Packer;

/// <summary>
/// The licences of all that a program consists of. Packages bring theirs; for those that do not, and for what is no package, there are
/// texts of our own. One counts for the package of its name and for those whose names go on with a dot.
/// </summary>
public sealed class Licences
{
    private const string Page = "web/offline/licences.md";

    private readonly SortedDictionary<string, string> texts = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>What works say of others that are inside them. It is long, and only for the folder.</summary>
    private readonly SortedDictionary<string, string> notices = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="program">The list of what the program needs, as the build writes it (.deps.json).</param>
    /// <param name="packages">The folder where the system keeps its packages.</param>
    /// <param name="ownTexts">Files called like the work that they are for.</param>
    /// <param name="errors">Gets the packages without a text.</param>
    public Licences(string program, string packages, IEnumerable<string> ownTexts, SourceErrors errors)
    {
        foreach (string file in ownTexts)
            texts[Path.GetFileNameWithoutExtension(file)] = File.ReadAllText(file);
        string[] own = [.. texts.Keys];
        foreach (var (name, version) in ReadPackages(program))
        {
            string folder = Path.Combine(packages, name.ToLowerInvariant(), version);
            var files = FindTexts(folder).ToLookup(IsNotice, File.ReadAllText);
            if (files[true].Any())
                notices[name] = string.Join('\n', files[true]);
            if (files[false].Any())
                texts[name] = string.Join('\n', files[false]);
            else if (!Array.Exists(own, work => name == work || name.StartsWith(work + ".", StringComparison.Ordinal)))
                errors.Add(program, 0,
                    $"the package {name} brings no licence: write one for it, with the copyright that its .nuspec states");
        }
    }

    /// <summary>Fills a folder with the texts, and nothing else.</summary>
    public void WriteFolder(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
        Directory.CreateDirectory(folder);
        foreach (var (work, text) in texts)
            File.WriteAllText(Path.Combine(folder, work + ".txt"), text);
        foreach (var (work, text) in notices)
            File.WriteAllText(Path.Combine(folder, work + ", others inside.txt"), text);
    }

    /// <summary>Writes the game's page about licences anew, with the texts below it. Those that say the same stand there once.</summary>
    public void WritePage(string content, string packedContent)
    {
        var page = new StringBuilder(File.ReadAllText(Path.Combine(content, Page)));
        foreach (var same in texts.GroupBy(static entry => entry.Value.Trim(), static entry => entry.Key))
            page.Append("\n## ").AppendJoin(", ", same).Append("\n\n").Append(same.Key.Replace("**", "")).Append('\n');
        OutputFile.Write(Path.Combine(packedContent, Page), Encoding.UTF8.GetBytes(page.ToString()));
    }

    private static IEnumerable<(string Name, string Version)> ReadPackages(string program)
    {
        const string prefixOfRuntime = "runtimepack.";
        using var list = JsonDocument.Parse(File.ReadAllBytes(program));
        foreach (var library in list.RootElement.GetProperty("libraries").EnumerateObject())
        {
            if (library.Value.GetProperty("type").GetString() == "project")
                continue;
            string[] parts = library.Name.Split('/');
            yield return (parts[0].StartsWith(prefixOfRuntime, StringComparison.Ordinal) ? parts[0][prefixOfRuntime.Length..] : parts[0],
                parts[1]);
        }
    }

    private static IEnumerable<string> FindTexts(string package)
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 1 };
        return Directory.EnumerateFiles(package, "*", options).Where(static file => IsLicence(file) || IsNotice(file))
            .Order(StringComparer.Ordinal);
    }

    private static bool IsLicence(string file) => Path.GetFileName(file).StartsWith("LICEN", StringComparison.OrdinalIgnoreCase);

    private static bool IsNotice(string file) => Path.GetFileName(file).Contains("NOTICES", StringComparison.OrdinalIgnoreCase);
}
