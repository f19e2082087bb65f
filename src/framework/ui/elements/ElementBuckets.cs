using System;
using Engine;

namespace Quarn;

/// <summary>Finds the elements in a part of a long content without asking all: it is cut into stretches with a few places each.</summary>
internal sealed class ElementBuckets
{
    private const int DefaultCapacity = 8;

    /// <summary>The index of an element and 1; 0 stands for a free place.</summary>
    private uint[] places = [];

    private int axis;
    private int capacity;
    private int count;
    private float size;

    internal void Clear() => count = 0;

    /// <param name="elements">All elements.</param>
    /// <param name="cut_axis">0 if the stretches lie side by side, 1 if they lie below one another.</param>
    /// <param name="length">The content's.</param>
    /// <param name="bucket_size">The length of a stretch.</param>
    /// <param name="bucket_capacity">The places of each to begin with; more if they do not suffice.</param>
    internal void Fill(ReadOnlySpan<DynamicElements.Element> elements, int cut_axis, float length, float bucket_size, int bucket_capacity)
    {
        axis = cut_axis;
        size = bucket_size;
        count = (int)MathF.Ceiling(length / size) + 1;
        capacity = int.Max(capacity, bucket_capacity > 0 ? bucket_capacity : DefaultCapacity);
        while (!TryFill(elements))
            capacity *= 2;
    }

    /// <summary>The places of all stretches that a part touches.</summary>
    internal ReadOnlySpan<uint> Find(Rect part)
    {
        if (count == 0)
            return default;
        var (first, last) = GetRange(part);
        return places.AsSpan(first * capacity, (last - first + 1) * capacity);
    }

    private bool TryFill(ReadOnlySpan<DynamicElements.Element> elements)
    {
        int length = count * capacity;
        if (places.Length < length)
            places = new uint[length];
        else
            Array.Clear(places, 0, length);
        for (int i = 0; i < elements.Length; i++)
        {
            var (first, last) = GetRange(elements[i].rect);
            for (int bucket = first; bucket <= last; bucket++)
            {
                int free = places.AsSpan(bucket * capacity, capacity).IndexOf(0u);
                if (free < 0)
                    return false;
                places[bucket * capacity + free] = (uint)i + 1;
            }
        }

        return true;
    }

    private (int First, int Last) GetRange(Rect part)
    {
        float start = part.Position[axis];
        return (GetBucket(start), GetBucket(start + part.Size[axis]));
    }

    private int GetBucket(float place) => int.Clamp((int)(place / size), 0, count - 1);
}
