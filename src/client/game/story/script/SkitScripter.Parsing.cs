/*
 * Turns the text of a script into items and queues them for playing. Parse calls Read, which first
 * has Rewrite replace old spellings and then yields one item per line; Parse queues each item and
 * starts loading what it will need. Read and BeginsCovered touch no state of a scripter, which
 * lets ScriptCheck use the same reading without playing anything.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Quarn;
using Skit;

namespace Paperlight;

/// <summary>Reads scripts.</summary>
public partial class SkitScripter
{
    private const string ComebackLabel = "[CONTINUE]";

    /// <summary>What the names of effects begin with; a material's goes on with the other word.</summary>
    private const string Effect = "ef_";
    private const string Material = "mat_";

    /// <summary>Older ways to write things, in the order in which they are replaced.</summary>
    private static readonly (string Old, string New)[] spellings =
    [
        ("talk.show", "talk,show"),
        ("talk,start", "talk,show"),
        ("talk,end", "[BACK]"),
        ("charaL", "chara"),
        ("charaR", "chara"),
        ("charaC", "chara"),
        ("[BACK]", "end"),
        ("skip", "control"),
    ];

    /// <inheritdoc cref="Play"/>
    public void Parse(string text, string name = "")
    {
        if (TutorialManager.isValid && TutorialManager.instance.isComeback)
        {
            // The jump has to enter the queue before the script's own lines, so that playing goes
            // straight to the label. Without the label in the text, the script starts from its
            // top.
            if (Rewrite(text).Contains(ComebackLabel, StringComparison.Ordinal))
                items.Enqueue(new Item("jump", [ComebackLabel], name, 0));
            // Cleared whether or not the label was found, so the comeback applies to one parsed
            // script only.
            TutorialManager.instance.isComeback = false;
        }

        foreach (var item in Read(text, name))
        {
            items.Enqueue(item);
            // Any cell may name an effect, whatever its command, so all are tried before the
            // command loads what it knows of.
            foreach (string cell in item.param)
                LoadAhead(cell);
            if (FindCommand(item.command) is Command command)
                command.LoadAhead(new Reader(item.param), this);
        }
    }

    /// <summary>The lines of a script, with an end that it may lack.</summary>
    internal static IEnumerable<Item> Read(string text, string name = "")
    {
        var cells = new List<string>();
        var reader = new CsvReader(Rewrite(text));
        do
        {
            int line = reader.lineNumber;
            // In a do loop, continue goes on to the condition, so NextLine still runs and a
            // comment or empty line is stepped over.
            if (!reader.Pop(out string command, "") || command.StartsWith('#'))
                continue;
            cells.Clear();
            while (!reader.isLineEnd)
            {
                reader.Pop(out string cell, "");
                cells.Add(cell);
            }

            // The list is reused for the next line, so each item needs its own array.
            yield return new Item(command, cells.ToArray(), name, line);
        }
        while (reader.NextLine());

        // Added even when the script has its own end, so the items can never run out without one.
        yield return new Item("end", [], name, reader.lineNumber);
    }

    /// <summary>Whether a script uncovers its scene before anything is said or asked.</summary>
    internal static bool BeginsCovered(string text) =>
        Read(text).Select(static line => (line.command.TrimStart('+'), line.param.FirstOrDefault("")))
            .FirstOrDefault(static line => line switch
            {
                ("fade" or "choice" or "touch", _) => true,
                ("talk", not ("show" or "clear")) => true,
                (var word, _) => word.StartsWith("modal", StringComparison.Ordinal),
            }) is ("fade", "in");

    private static string Rewrite(string text)
    {
        // Each replacement works on the result of the one before: "talk,end" becomes "[BACK]" and
        // then "end". It hits the whole text, cells included, so a cell "skipped" would turn into
        // "controlped".
        foreach (var (old, with) in spellings)
            text = text.Replace(old, with, StringComparison.Ordinal);
        return text;
    }

    private static void LoadAhead(string cell)
    {
        // "ef_fire" is loaded ahead, but "ef_mat_fire" names a material and is left out.
        bool isEffect = cell.StartsWith(Effect, StringComparison.Ordinal) && !cell.AsSpan(Effect.Length).StartsWith(Material);
        if (isEffect && EffectManager.isValid)
            EffectManager.instance.LoadAhead(cell);
    }
}
