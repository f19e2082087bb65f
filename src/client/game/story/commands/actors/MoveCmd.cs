using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Paperlight;

namespace Skit;

/// <summary>
/// "WHO.move,TO,SECONDS" or "WHO.move,FROM,TO,SECONDS": moves a figure. A place is a number, or a point "(x,y,z)"; a time has a ".",
/// by which it is told from a place.
/// </summary>
public class MoveCmd(string name, Actor actor) : ActorCmd(name, "move", actor)
{
    public static Func<int, RectTransform?>? GetPlace { get; set; }

    protected override bool Exec(Actor actor, Reader reader)
    {
        string[] cells = reader.items;
        bool hasStart = cells.Length > 1 && (cells[1].StartsWith('(') || !cells[1].Contains('.'));
        var first = PopPlace(reader);
        var second = hasStart ? PopPlace(reader) : null;
        reader.Pop(out float seconds, 1f);
        if (first is not { } from || (hasStart && second is null))
            SkitScripter.Report("there is no such place.");
        else if (second is { } to)
            actor.MoveTo(from, to, seconds);
        else
            actor.MoveTo(from, seconds);
        return true;
    }

    protected override bool IsBusy(Actor actor) => actor.IsPlaying;

    private static Vector3? PopPlace(Reader reader)
    {
        if (reader.items[reader.index..] is [['(', ..], ..])
        {
            reader.Pop(out Vector3 point);
            return point;
        }

        int.TryParse(reader.current, CultureInfo.InvariantCulture, out int index);
        var place = GetPlace?.Invoke(index);
        return place == null ? null : place.LocalPosition;
    }
}
