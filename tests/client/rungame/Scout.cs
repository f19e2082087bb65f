using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Paperlight.Tests.RunGame;

/// <summary>
/// Looks for a way through what lies ahead. It tries all that a player can do, five times a second, and takes no risks: it touches nobody,
/// and whatever it might touch within a frame it has touched. A hungry one takes the way with the most bread.
/// </summary>
internal sealed class Scout
{
    /// <summary>The usual frames between two decisions.</summary>
    public const int Rhythm = 6;

    private const float Frame = 1f / 30f;
    private const float LongestThing = 2f;

    /// <summary>What a heart is worth, in bread.</summary>
    private const int HeartGain = 600;

    private readonly RunGameSettings settings = RunGameSettings.instance;
    private readonly Box body;
    private readonly Dictionary<int, Shape> shapes = [];
    private readonly int rhythm;

    /// <param name="rhythm">Frames between two decisions.</param>
    public Scout(RunGameMainManager run, int rhythm = Rhythm, bool isHungry = false)
    {
        this.rhythm = rhythm;
        body = GetBox(run.characterPlayer!);
        foreach (var model in run.gimmickOrgObjects)
        {
            var row = model.gimmickItem!;
            if (row.gimmicktype is RUNGAME_GIMMICK_TYPE.ENEMY or RUNGAME_GIMMICK_TYPE.HURDLE)
                shapes[row.key] = new Shape(GetBox(model), row.IsSlidUnder());
            else if (isHungry && row.gimmicktype != RUNGAME_GIMMICK_TYPE.BOARD)
                shapes[row.key] = new Shape(
                    GetBox(model), false, row.gimmicktype == RUNGAME_GIMMICK_TYPE.FEVERUP ? row.GetGain(false) : HeartGain);
        }
    }

    /// <summary>Nothing can hurt her now.</summary>
    public bool IsSafe { get; set; }

    internal enum Choice
    {
        None,
        Left,
        Right,
        Jump,
        Down,
    }

    internal enum Act
    {
        Run,
        Slide,
        Air,
        Fall,
    }

    /// <summary>What she cares for, of everything that stands on the road.</summary>
    public List<Thing> Choose(IEnumerable<(int Gimmick, float X, float Ahead)> things) =>
        [.. things.Where(thing => shapes.ContainsKey(thing.Gimmick))
            .Select(thing => new Thing(shapes[thing.Gimmick], thing.X, thing.Ahead))];

    /// <summary>What stands on some blocks, one after the other.</summary>
    /// <param name="ahead">How far away the first one begins.</param>
    public List<Thing> Read(float ahead, params int[] blocks) => Choose(
        from place in Enumerable.Range(0, blocks.Length)
        from row in RungameBlockContainer.instance.Gets(blocks[place])
        from preset in RungameGimmickPresetContainer.instance.Gets(row.gimmickpresetid)
        select (preset.gimmickid, settings.character.selfPoss[row.laneidx].X + row.x + preset.x,
            ahead + place * settings.stage.blockDistance + row.distance + preset.distance));

    /// <summary>What to do now, and how she will be at the next decision. Null when there is no way.</summary>
    public (Choice Now, Runner Then)? Find(Runner start, List<Thing> things, float speed, float way)
    {
        var paths = new Dictionary<Runner, (Choice Now, Runner Then, int Gain)> { [start] = default };
        float step = speed * Frame;
        for (int frame = 0; frame * step < way && paths.Count > 0; frame++)
        {
            float passed = frame * step;
            var near = things.FindAll(thing => MathF.Abs(thing.Ahead - passed) < step + LongestThing);
            var next = new Dictionary<Runner, (Choice Now, Runner Then, int Gain)>();
            foreach (var (runner, path) in paths)
            {
                foreach (var choice in frame % rhythm == 0 ? Enum.GetValues<Choice>() : [Choice.None])
                {
                    // Of two ways that are as good, the calmer one.
                    int gain = path.Gain - (choice == Choice.None ? 0 : 1);
                    if ((frame % rhythm == 0 ? Decide(runner, choice) : runner) is { } decided
                        && Move(decided, near, passed, step, ref gain) is { } moved
                        && (!next.TryGetValue(moved, out var known) || gain > known.Gain))
                        next[moved] = (frame == 0 ? choice : path.Now, frame < rhythm ? moved : path.Then, gain);
                }
            }

            paths = next;
        }

        if (paths.Count == 0)
            return null;
        var best = paths.Values.MaxBy(static path => path.Gain);
        return (best.Now, best.Then);
    }

    /// <summary>All of it, whether one runs into it or lands on it.</summary>
    private static Box GetBox(RunGameCharacterObject owner)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var box in (BoxCollider[])[.. owner.crashColliders ?? [], .. owner.steponColliders ?? []])
        {
            var center = box.Transform.TransformPoint(box.Center) - owner._position;
            (low, high) = (Vector3.Min(low, center - box.Size), Vector3.Max(high, center + box.Size));
        }

        return new Box(low, high);
    }

    /// <summary>Null for what she cannot do.</summary>
    private Runner? Decide(Runner runner, Choice choice)
    {
        int lane = runner.Lane + (choice == Choice.Left ? -1 : choice == Choice.Right ? 1 : 0);
        runner = runner with
        {
            IsDown = choice == Choice.Down,
            Act = runner.Act == Act.Slide && choice != Choice.Down
            ? Act.Run : runner.Act
        };
        return choice switch
        {
            Choice.Left or Choice.Right when lane is < 0 or >= RunGameMainManager.LANE_NUM => null,
            Choice.Left or Choice.Right =>
                runner with { From = runner.Lane, Lane = lane, Shift = (int)MathF.Ceiling(settings.common.laneMoveTimes[0] / Frame) },
            Choice.Jump when runner.Act is Act.Air or Act.Fall => null,
            Choice.Jump => runner with { Act = Act.Air },
            _ => runner,
        };
    }

    /// <summary>One frame later; null when something was touched.</summary>
    private Runner? Move(Runner runner, List<Thing> near, float passed, float step, ref int gain)
    {
        var before = GetPlace(runner, passed);
        if (runner is { IsDown: true, Act: Act.Air })
            runner = runner with { Act = Act.Fall, Start = (int)(before.Y * 100f), Time = 0 };
        if (runner is { IsDown: true, Act: Act.Run, Shift: 0 })
            runner = runner with { Act = Act.Slide };
        bool isInAir = runner.Act is Act.Air or Act.Fall;
        runner = runner with { Shift = int.Max(runner.Shift - 1, 0), Time = isInAir ? runner.Time + 1 : 0 };
        var after = GetPlace(runner, passed + step);
        var (low, high) = (Vector3.Min(before, after) + body.Low, Vector3.Max(before, after) + body.High);
        foreach (var (shape, x, ahead) in near)
        {
            var place = new Vector3(x, 0f, ahead);
            if ((shape.IsDuckedUnder && runner.Act == Act.Slide) || !IsBelow(low, place + shape.Box.High)
                || !IsBelow(place + shape.Box.Low, high))
                continue;
            if (shape.Gain == 0 && !IsSafe)
                return null;
            gain += shape.Gain;
        }

        return isInAir && after.Y <= 0f ? runner with { Act = Act.Run, Time = 0, Start = 0 } : runner;
    }

    private static bool IsBelow(Vector3 low, Vector3 high) => low.X < high.X && low.Y < high.Y && low.Z < high.Z;

    private Vector3 GetPlace(Runner runner, float passed)
    {
        float rest = float.Min(runner.Shift * Frame / settings.common.laneMoveTimes[0], 1f);
        float time = runner.Time * Frame;
        float height = runner.Act switch
        {
            Act.Air => settings.character.jumpPowers[0] * time - 0.5f * settings.common.gravityJump * time * time,
            Act.Fall => runner.Start / 100f - settings.common.fallSpeed * runner.Time,
            _ => 0f,
        };
        var lanes = settings.character.selfPoss;
        return new Vector3(float.Lerp(lanes[runner.Lane].X, lanes[runner.From].X, rest), float.Max(height, 0f), passed);
    }

    /// <summary>
    /// How she is: her lane, the one that she comes from and the frames until she is there; what she does, and for how long.
    /// </summary>
    internal readonly record struct Runner(int Lane)
    {
        public int From { get; init; } = Lane;

        public int Shift { get; init; }

        public Act Act { get; init; }

        public int Time { get; init; }

        /// <summary>The height in centimetres from which she comes down at once.</summary>
        public int Start { get; init; }

        public bool IsDown { get; init; }
    }

    internal readonly record struct Thing(Shape Shape, float X, float Ahead);

    internal readonly record struct Shape(Box Box, bool IsDuckedUnder, int Gain = 0);

    internal readonly record struct Box(Vector3 Low, Vector3 High);
}
