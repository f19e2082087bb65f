using System.Collections.Generic;

namespace DWAL;

/// <summary>Objects by their handles. A place is used again, a handle never: it holds how often its place has been given.</summary>
internal sealed class HandleTable
{
    private readonly List<(object? Named, uint Round)> places = new();
    private readonly Stack<int> free = new();

    internal ulong Add(object named)
    {
        if (!free.TryPop(out int place))
        {
            place = places.Count;
            places.Add((null, 0));
        }

        uint round = places[place].Round + 1;
        places[place] = (named, round);
        return (ulong)round << 32 | (uint)place;
    }

    internal object? Find(ulong handle)
    {
        int place = (int)(uint)handle;
        return (uint)place < (uint)places.Count && places[place].Round == (uint)(handle >> 32) ? places[place].Named : null;
    }

    internal void Remove(ulong handle)
    {
        if (Find(handle) is null)
            return;
        int place = (int)(uint)handle;
        places[place] = (null, places[place].Round);
        free.Push(place);
    }

    /// <summary>From now on the handles given so far name nothing.</summary>
    internal void Clear()
    {
        free.Clear();
        for (int place = 0; place < places.Count; place++)
        {
            places[place] = (null, places[place].Round);
            free.Push(place);
        }
    }
}
