/*
 * Turns comma-separated rows into acts and the ways that lead out of them. Read takes the rows in
 * order, and each row begins an act or adds to the latest one, so their order matters. Check runs
 * last and looks at the whole table, since a way may lead to a state further down. Mistakes go
 * into the caller's SourceErrors and mostly do not stop the reading, so a returned list alone does
 * not mean that the table was right.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>Reads what a figure can do, one act a row, and refuses acts that nobody could ever get out of.</summary>
internal sealed class ActsTable
{
    internal const string Extension = ".acts.csv";

    /// <summary>The state that tells the game that an act is over.</summary>
    internal const string End = "end";

    private const string Stay = "stay";
    private const string Done = "done";
    private const string Columns = "state,clip,loop,speed,conditions,next,blend";

    private readonly string file;
    private readonly SourceErrors errors;
    private readonly List<Act> acts = new();

    private ActsTable(string file, SourceErrors errors)
    {
        (this.file, this.errors) = (file, errors);
    }

    /// <summary>Without a row of its own, the end looks like the first act.</summary>
    internal static IReadOnlyList<Act> Read(string file, SourceErrors errors)
    {
        var table = new ActsTable(file, errors);
        string[] lines = File.ReadAllLines(file);
        if (lines.Length == 0 || lines[0] != Columns)
        {
            errors.Add(file, 1, $"the first line must be \"{Columns}\"");
            return [];
        }

        for (int i = 1; i < lines.Length; i++)
            table.ReadRow(lines[i].Split(',', StringSplitOptions.TrimEntries), i + 1);
        // The end must be there before Check runs, because a row with an empty next leads to it.
        if (table.acts.Count == 0)
            errors.Add(file, 1, "there are no acts");
        else if (table.Find(End) is null)
            table.acts.Add(table.acts[0] with { State = End, Clip = table.acts[0].Clip ?? SlotOf(table.acts[0].State), Stays = true });
        table.Check();
        return table.acts;
    }

    /// <summary>The clip that stands for each character's own.</summary>
    internal static string SlotOf(string state) => MotionDummyClipBehaviour.dummyClipKey + state;

    /// <summary>
    /// When a state is there twice, this finds the first.
    /// </summary>
    private Act? Find(string state) => acts.Find(act => act.State == state);

    private void ReadRow(string[] cells, int line)
    {
        // An empty line splits into one empty cell. A line of commas gives more, and is read as
        // another way out of the act above.
        if (cells is [""] || cells[0].StartsWith('#'))
            return;
        // Cells left off at the end count as empty, so a row with only "idle" gets speed 1, blend
        // 0.1 and a way to the end once it has played.
        string Cell(int index) => index < cells.Length ? cells[index] : "";
        if (cells.Length > 7 || ReadNumber(Cell(3), 1f) is not { } speed || ReadNumber(Cell(6), 0.1f) is not { } blend
            || Cell(2) is not ("" or "yes" or "no"))
        {
            errors.Add(file, line, $"an act has {Columns}, where loop is yes or no, and speed and blend are numbers from 0 on");
            return;
        }

        if (Cell(0).Length > 0)
        {
            if (Find(Cell(0)) is not null)
                errors.Add(file, line, $"the state \"{Cell(0)}\" is there twice");
            // A repeated state is added all the same, so that the rows below it join it and not an
            // act further up. An empty loop cell becomes null, which IsOpen treats like no.
            acts.Add(new Act(Cell(0), Cell(1).Length > 0 ? Cell(1) : null, Cell(2).Length > 0 ? Cell(2) == "yes" : null, speed, line));
        }
        else if (acts.Count == 0 || Cell(1).Length + Cell(2).Length + Cell(3).Length > 0)
        {
            errors.Add(file, line, "a row without a state is another way out of the one above, and has only conditions, next and blend");
            return;
        }

        // "done go" makes a patient way with one condition, "go" a way that does not wait, and an
        // empty cell a patient way without conditions.
        string[] conditions = Cell(4).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Only a stay without conditions marks the act. With conditions, the cell is taken as the
        // name of a state.
        if (Cell(5) == Stay && conditions.Length == 0)
            acts[^1].Stays = true;
        else
            acts[^1].Ways.Add(new ActWay(
                Cell(5).Length > 0 ? Cell(5) : End, conditions.Length == 0 || conditions.Contains(Done), ReadConditions(conditions, line),
                blend, line));
    }

    /// <summary>
    /// Done is passed over because ReadRow puts it into IsPatient. A text that cannot be read is
    /// reported and left out of the list.
    /// </summary>
    private List<ActCondition> ReadConditions(string[] texts, int line)
    {
        var conditions = new List<ActCondition>();
        foreach (string text in texts.Where(static text => text != Done))
        {
            if (ActCondition.Read(text) is { } condition)
                conditions.Add(condition);
            else
                errors.Add(file, line,
                    $"\"{text}\" is no condition: write done, go, guard=on, guard=off, step=2, step!=2, speed>0.5 or speed<0.5");
        }

        return conditions;
    }

    private void Check()
    {
        foreach (var way in acts.SelectMany(static act => act.Ways).Where(way => Find(way.To) is null))
            errors.Add(file, way.Line, $"there is no state \"{way.To}\"");
        CheckParameters();

        // What reaches the end is found from there backwards.
        var over = acts.Where(static act => act.State == End || act.Stays).ToHashSet();
        // Each round adds one act that has an open way to a state in the set. If walk leads to
        // idle and idle to end, idle joins first and walk in the next round. It stops because no
        // act joins twice.
        while (acts.Find(act => !over.Contains(act)
            && act.Ways.Exists(way => IsOpen(act, way) && over.Any(next => next.State == way.To))) is { } act)
            over.Add(act);
        foreach (var act in acts.Where(act => !over.Contains(act)))
            errors.Add(file, act.Line,
                $"\"{act.State}\" cannot reach \"{End}\"; one that lasts until another is asked for has \"{Stay}\" as its next");
    }

    private void CheckParameters()
    {
        // The first use of a parameter fixes its kind. Later uses are compared with that one, so
        // the error stands at the later row and names the earlier.
        var firsts = new Dictionary<string, (ParameterKind Kind, int Line)>(StringComparer.Ordinal);
        foreach (var way in acts.SelectMany(static act => act.Ways))
        {
            foreach (var condition in way.Conditions)
            {
                if (!firsts.TryAdd(condition.Parameter, (condition.Kind, way.Line)) && firsts[condition.Parameter] is var first
                    && first.Kind != condition.Kind)
                    errors.Add(file, way.Line,
                        $"\"{condition.Parameter}\" is a {first.Kind} in line {first.Line} and a {condition.Kind} here");
            }
        }
    }

    /// <summary>What goes round and round never ends by itself.</summary>
    private static bool IsOpen(Act act, ActWay way) => act.Loops != true || way.Conditions.Count > 0;

    /// <summary>
    /// Null means a wrong cell, not an empty one: 0 and 99.5 pass, but -1, 100, NaN and words do
    /// not. The invariant culture keeps the dot as decimal mark on every machine.
    /// </summary>
    private static float? ReadNumber(string cell, float usual)
    {
        if (cell.Length == 0)
            return usual;
        return float.TryParse(cell, CultureInfo.InvariantCulture, out float number) && number is >= 0f and < 100f ? number : null;
    }
}
