/*
 * Checks a script without playing it, and lists the assets it names. FindFaults builds a checker
 * and sends the lines through CheckLine from top to bottom; words and figures grow on the way, as
 * lines put things on the scene, so a name counts as known only below the line that brings it in.
 * Labels work the other way round and are looked for only further down. FindNames and FindFaces
 * are separate passes over the same parsed lines and share nothing with a checker.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Skit;
using Item = Paperlight.SkitScripter.Item;

namespace Paperlight;

/// <summary>Finds in a script what would stop it, or make no sense, when it plays.</summary>
public sealed class ScriptCheck
{
    /// <summary>Which cells of a word are labels: the first, and how many there are.</summary>
    private static readonly Dictionary<string, (int First, int Count)> jumps = new()
    {
        ["jump"] = (0, 1),
        ["if_app_version"] = (2, 2),
        ["if_page"] = (1, 2),
        ["if_ingame"] = (0, 2),
        ["if_multi_series"] = (0, 2),
        ["if_memories"] = (0, 2),
        ["if_alena_league_result"] = (0, 4),
        ["if_alena_league_preliminary"] = (0, 3),
    };

    private const string Face = ".facial";

    /// <summary>
    /// Endings that become words once joined to a name: a figure "bob" brings "bob.shake",
    /// "bob.fade" and so on. A new command of this kind needs its ending here, or its lines are
    /// reported as unknown.
    /// </summary>
    private static readonly string[] figureWords = [".shake", ".fade", Face, ".effect", ".move", ".prop", ".silhouette"];
    private static readonly string[] stageWords = [".shake", ".fade"];
    /// <summary>
    /// Static fields are initialised in the order they are written, so stageWords has to stay above
    /// this line, which copies it.
    /// </summary>
    private static readonly string[] pictureWords = [.. stageWords, ".write"];

    /// <summary>
    /// Kept as an array because CheckLabel has to look ahead from a given index.
    /// </summary>
    private readonly Item[] lines;
    private readonly HashSet<int> dialogue;
    private readonly List<(int Line, string Message)> faults = new();
    /// <summary>
    /// Starts with the words from SkitScripter.GetWords and gains more through AddWords while the
    /// lines are checked.
    /// </summary>
    private readonly HashSet<string> words;
    private readonly HashSet<string> figures = new(StringComparer.Ordinal);

    private ScriptCheck(string script, string dialogue)
    {
        lines = SkitScripter.Read(script).ToArray();
        this.dialogue = StoryText.Read(dialogue).Select(static line => line.key).ToHashSet();
        words = SkitScripter.GetWords().ToHashSet(StringComparer.Ordinal);
    }

    /// <param name="script">The script.</param>
    /// <param name="dialogue">What is said in it.</param>
    public static IReadOnlyList<(int Line, string Message)> FindFaults(string script, string dialogue)
    {
        var check = new ScriptCheck(script, dialogue);
        for (int i = 0; i < check.lines.Length; i++)
            check.CheckLine(i);
        return check.faults;
    }

    /// <summary>
    /// What a script names by its number: music, sounds, backgrounds and other scripts. Pictures are named by their paths.
    /// </summary>
    public static IEnumerable<(string Name, int Line)> FindNames(string script) =>
        from line in SkitScripter.Read(script)
        let name = (line.command.TrimStart('+'), Cell(line.param, 0), Number(line.param, 0), Number(line.param, 1)) switch
        {
            ("bgm", "play" or "beforebgm", _, > 0 and var id) => $"bgm_{id:D9}",
            ("se", "play", _, > 0 and var id) => $"se_{id:D13}",
            ("image", _, 0, var id) => LoadSupportUtility.GetBackGroundName((int)id),
            ("image", _, > 0 and var story, var id) => ImageCmd.GetPath((int)story, (int)id),
            ("image_ex" or "stage", var path, _, _) when path.IndexOf('/') > 0 => path,
            ("jump_script", _, > 0 and var id, _) => $"story_script_{id:D9}",
            _ => null,
        }
        where name is not null
        select (name, line.Line);

    /// <summary>The faces that a script gives its figures.</summary>
    public static IEnumerable<(string Name, int Line)> FindFaces(string script)
    {
        // Maps a figure's name to the number it was last given, since a facial line carries only
        // the name.
        var figures = new Dictionary<string, long>(StringComparer.Ordinal);
        foreach (var line in SkitScripter.Read(script))
        {
            string word = line.command.TrimStart('+');
            long face;
            if (word == "chara")
            {
                // The name is in cell 1; when that is empty, the number in cell 0 serves as the
                // name, so "chara,12" is called "12".
                word = Cell(line.param, Cell(line.param, 1).Length > 0 ? 1 : 0);
                figures[word] = Number(line.param, 0);
                face = Number(line.param, 2);
            }
            else if (word.EndsWith(Face, StringComparison.Ordinal))
            {
                word = word[..^Face.Length];
                face = Number(line.param, 0);
            }
            else
            {
                continue;
            }

            // Only faces above 1 are reported, which also drops the -1 of an unreadable cell. With
            // "chara,12,bob,3" followed by "bob.facial,4", the results are figure 12 with face 3,
            // then figure 12 with face 4.
            if (face > 1 && figures.TryGetValue(word, out long figure))
                yield return (LoadSupportUtility.GetBustUpImageName((int)figure, (int)face), line.Line);
        }
    }

    /// <summary>
    /// A missing or unreadable cell gives -1, which keeps it apart from a real 0 and fails every
    /// test for a number above 0.
    /// </summary>
    private static long Number(string[] cells, int index) =>
        long.TryParse(Cell(cells, index), CultureInfo.InvariantCulture, out long number) ? number : -1;

    private void CheckLine(int index)
    {
        var line = lines[index];
        // A command that begins with a bracket is a place to jump to, not a word, so there is
        // nothing to look up.
        if (line.command.StartsWith('['))
            return;
        string word = line.command.StartsWith('+') ? line.command[1..] : line.command;
        // An unknown word is reported, but the line still goes through the switch, so its other
        // faults are found too.
        if (!words.Contains(word))
            Add(line, $"nothing is called \"{word}\"");
        string[] cells = line.param;
        switch (word)
        {
            // With "show" or "clear" the line says nothing; it falls through to default, where
            // talk has no entry in jumps.
            case "talk" when Cell(cells, 0) is var key && key is not ("show" or "clear"):
                CheckDialogue(line, key);
                CheckFigures(line, 1);
                break;
            case "omikuji_talk":
                CheckDialogue(line, Cell(cells, 0));
                break;
            case "choice":
                // A choice holds up to four cells with the label after a colon: "Yes:[A]" checks
                // "[A]", while "Yes" or "Yes:" has no label and is passed over.
                foreach (string choice in cells.Take(4))
                {
                    if (choice.Split(':') is [_, { Length: > 0 } label, ..])
                        CheckLabel(index, label);
                }

                break;
            case "random":
                // Labels end at the first empty cell, and at most four are read. DefaultIfEmpty
                // sends one empty label to CheckLabel when there are none, so that such a line
                // does not pass unchecked.
                foreach (string label in cells.TakeWhile(static label => label.Length > 0).Take(4).DefaultIfEmpty(""))
                    CheckLabel(index, label);
                break;
            case "label" when Cell(cells, 0) == "control":
                CheckLabel(index, Cell(cells, 1));
                break;
            case "place":
                CheckFigures(line, 0);
                break;
            case "focus":
                CheckFigures(line, 1);
                break;
            case "chara":
                // From here on the figure may be placed, focused or named by a talk line, and its
                // own words are known.
                figures.Add(Name(1, Cell(cells, 0)));
                AddWords(Name(1, Cell(cells, 0)), figureWords);
                break;
            case "omikuji_result":
                // omikuji_talk is not among the starting words, so it is reported when it stands
                // above the result line.
                words.Add("omikuji_talk");
                break;
            case "image":
                AddWords(Name(2, Cell(cells, 1)), pictureWords);
                break;
            case "image_ex":
                AddWords(Name(5, Cell(cells, 0)), pictureWords);
                break;
            case "stage":
                AddWords(word, stageWords);
                break;
            default:
                if (jumps.TryGetValue(word, out var labels))
                {
                    // First is a cell index and Count a number of cells: (2, 2) checks cells 2 and
                    // 3. A missing cell is checked as an empty label.
                    for (int i = labels.First; i < labels.First + labels.Count; i++)
                        CheckLabel(index, Cell(cells, i));
                }

                break;
        }

        string Name(int cell, string otherwise) => Cell(cells, cell) is { Length: > 0 } name ? name : otherwise;
    }

    /// <summary>
    /// Lines may have fewer cells than their word can take; a missing one reads as empty, so
    /// callers need no length check.
    /// </summary>
    private static string Cell(string[] cells, int index) => index < cells.Length ? cells[index] : "";

    private void AddWords(string name, string[] endings) => words.UnionWith(endings.Select(ending => name + ending));

    private void CheckDialogue(Item line, string key)
    {
        if (!int.TryParse(key, CultureInfo.InvariantCulture, out int number) || !dialogue.Contains(number))
            Add(line, $"the dialogue has no line \"{key}\"");
    }

    private void CheckLabel(int index, string label)
    {
        // The search begins after the line itself, so a label that stands only above is reported.
        // The command must equal the label in full, brackets included.
        if (!lines.Skip(index + 1).Any(line => line.command == label))
            Add(lines[index], $"there is no \"{label}\" below");
    }

    private void CheckFigures(Item line, int first)
    {
        foreach (string name in line.param.Skip(first))
        {
            // Empty cells are allowed and skipped; each unknown name gets a message of its own.
            if (name.Length > 0 && !figures.Contains(name))
                Add(line, $"no figure is called \"{name}\" yet");
        }
    }

    private void Add(Item line, string message) => faults.Add((line.Line, message));
}
