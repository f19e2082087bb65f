using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Finds room for small pictures in a large one, side by side on shelves of about their height.</summary>
internal sealed class ShelfPacker
{
    // Keeps linear filtering from reading the neighbour.
    private const int Gap = 1;

    private readonly List<Shelf> shelves = new();
    private int top = Gap;

    internal ShelfPacker(int width, int height)
    {
        Width = width;
        Height = height;
    }

    internal int Width { get; private set; }

    internal int Height { get; private set; }

    internal void Grow(int width, int height)
    {
        Width = width;
        Height = height;
    }

    internal void Clear()
    {
        shelves.Clear();
        top = Gap;
    }

    internal bool TryPlace(int width, int height, out int x, out int y)
    {
        // A little too high is good enough; a much higher shelf is only used when there is no room for a new one.
        if (TryShelves(width, height, height + height / 4 + 2, out x, out y))
            return true;
        int needed = (height + 3) / 4 * 4;
        if (width + 2 * Gap <= Width && top + needed + Gap <= Height)
        {
            shelves.Add(new Shelf { Y = top, Height = needed, End = Gap });
            top += needed + Gap;
        }

        return TryShelves(width, height, int.MaxValue, out x, out y);
    }

    private bool TryShelves(int width, int height, int highest, out int x, out int y)
    {
        foreach (ref var shelf in CollectionsMarshal.AsSpan(shelves))
        {
            if (shelf.Height < height || shelf.Height > highest || shelf.End + width + Gap > Width)
                continue;
            (x, y) = (shelf.End, shelf.Y);
            shelf.End += width + Gap;
            return true;
        }

        (x, y) = (0, 0);
        return false;
    }

    private struct Shelf
    {
        internal int Y;
        internal int Height;
        internal int End;
    }
}
