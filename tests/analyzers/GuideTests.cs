using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Paperlight.Tests.MasterData;
using Xunit;

namespace Engine.Analyzers.Tests;

/// <summary>
/// What the guides name is there. Paths begin with a small letter, and are seen from the guide, a folder above or below it, or the content.
/// Where a recipe has somebody make a file, its folder is enough; so it is for names with a word in capitals, which stand for many. What
/// builds and runs leave behind is not looked for.
/// </summary>
public sealed partial class GuideTests
{
    private static readonly string root = Repository.Find("");

    /// <summary>What tables make: each row begins with the path of a picture.</summary>
    private static readonly string[] drawn =
        [.. Directory.EnumerateFiles(Path.Combine(root, "content/pictures"), "*.csv").SelectMany(File.ReadLines)
            .Select(static row => row.Split(',')[0])];

    private static IEnumerable<string> Guides =>
        new[] { "src", "tools", "tests", "benchmarks", "content" }
            .SelectMany(static folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*.md", SearchOption.AllDirectories))
            .Where(static file => Path.GetFileName(file) == "README.md" || Path.GetFileName(Path.GetDirectoryName(file)) == "guides")
            .Append(Path.Combine(root, "README.md"));

    [Fact]
    public void EverythingThatAGuideNamesIsThere()
    {
        var lost = from guide in Guides
                   from line in File.ReadLines(guide).Select(static (text, i) => (Text: text, Number: i + 1))
                   from name in FindLostNames(guide, line.Text)
                   select $"{Path.GetRelativePath(root, guide)}({line.Number}): there is no {name}";
        string faults = string.Join('\n', lost);
        Assert.True(faults.Length == 0, faults);
    }

    [Theory]
    [InlineData("[pages](../src/client/game/pages/README.md) and [none](none.md)", "none.md")]
    [InlineData("[web](https://example.org/a#b), [here](#where-a-source-lies), [there](guides/pictures.md#nowhere)",
        "guides/pictures.md#nowhere")]
    [InlineData("`guides/pictures.md`, `content/guides`, `tools/nowhere`, `nowhere/Page.cs`", "tools/nowhere nowhere/Page.cs")]
    [InlineData("3. `guides/new.md`, `nowhere/new.md`", "nowhere/new.md")]
    [InlineData("`puppets/NAME.puppet.xml`, `puppet/NAME.puppet.xml`, `xor/one/ui/title_logo`, `Box/Body`", "puppet/NAME.puppet.xml")]
    [InlineData("    dotnet run --project tools/packer -- preview, dotnet run --project tools/parcel", "tools/parcel")]
    public void WhatIsNotThereIsFound(string line, string lost) =>
        Assert.Equal(lost, string.Join(' ', FindLostNames(Path.Combine(root, "content/README.md"), line)));

    private static IEnumerable<string> FindLostNames(string guide, string line)
    {
        string folder = Path.GetDirectoryName(guide)!;
        bool isRecipe = Step().IsMatch(line) || line.EndsWith(':');
        var links = Link().Matches(line).Where(link => !LeadsSomewhere(guide, link.Groups[1].Value, link.Groups[2].Value))
            .Select(static link => link.Groups[1].Value + link.Groups[2].Value);
        var paths = Named().Matches(line).Select(static path => path.Groups[1].Value)
            .Where(path => !path.StartsWith("artifacts/") && !IsDrawn(path)
                && !PlacesOf(folder).Any(place => IsThere(place, path, isRecipe)));
        return links.Concat(paths);
    }

    /// <param name="guide">Where the link stands.</param>
    /// <param name="file">Seen from there; nothing for the guide itself.</param>
    /// <param name="heading">With its "#": the words in small letters, with "-" between them.</param>
    private static bool LeadsSomewhere(string guide, string file, string heading)
    {
        string path = file.Length == 0 ? guide : Path.Combine(Path.GetDirectoryName(guide)!, file);
        return Path.Exists(path) && (heading.Length == 0
            || File.ReadLines(path)
            .Any(line => line.StartsWith('#')
                && "#" + Marks().Replace(line.TrimStart('#').Trim().ToLowerInvariant(), "").Replace(' ', '-') == heading));
    }

    private static IEnumerable<string> PlacesOf(string start)
    {
        for (string? folder = start; folder is not null && folder.Length >= root.Length; folder = Path.GetDirectoryName(folder))
            yield return folder;
        yield return Path.Combine(root, "content");
        foreach (string below in Directory.EnumerateDirectories(start))
            yield return below;
    }

    private static bool IsDrawn(string path)
    {
        string known = Capitals().Split(path)[0];
        return drawn.Any(picture => picture.StartsWith(known, StringComparison.Ordinal));
    }

    /// <summary>The ending of a file may be left out, as the names of assets do.</summary>
    private static bool IsThere(string place, string path, bool canBeNew)
    {
        string whole = Path.Combine(place, path);
        string folder = Path.GetDirectoryName(whole)!;
        return Path.Exists(whole)
            || (Directory.Exists(folder)
                && (canBeNew || Capitals().IsMatch(path)
                    || Directory.EnumerateFileSystemEntries(folder, Path.GetFileName(whole) + ".*").Any()));
    }

    [GeneratedRegex(@"\]\(([^)#:]*)(#[^)]+)?\)")]
    private static partial Regex Link();

    [GeneratedRegex(@"[^\w\s-]")]
    private static partial Regex Marks();

    [GeneratedRegex(@"(?:`|--project )([a-z][\w.-]*/[\w./-]*)(?=`|\s|$)")]
    private static partial Regex Named();

    /// <summary>Its first line or a later one.</summary>
    [GeneratedRegex(@"^(\d+\. | {3}\S)")]
    private static partial Regex Step();

    [GeneratedRegex("[A-Z]{4}")]
    private static partial Regex Capitals();
}
