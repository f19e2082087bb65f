/*
 * Sorts a span by halving it down to short runs, which are sorted by insertion, and merging the
 * halves on the way back. One rented buffer serves all levels, since each merge is done with it
 * before the next begins.
 */
using System;
using System.Buffers;
using System.Runtime.CompilerServices;

namespace Quarn.Collections;

/// <summary>
/// A stable sort in place. Should the comparison throw, every element is still there, in some order.
/// </summary>
internal static class MergeSort
{
    private const int ShortRun = 16;

    public static void Sort<T>(Span<T> items, Comparison<T> compare)
    {
        if (items.Length <= ShortRun)
        {
            InsertionSort(items, compare);
            return;
        }

        T[] scratch = ArrayPool<T>.Shared.Rent(items.Length);
        try
        {
            Sort(items, scratch, compare);
        }
        finally
        {
            // Arrays holding references are cleared, so the pool does not keep the elements alive.
            ArrayPool<T>.Shared.Return(scratch, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        }
    }

    private static void Sort<T>(Span<T> items, T[] scratch, Comparison<T> compare)
    {
        if (items.Length <= ShortRun)
        {
            InsertionSort(items, compare);
            return;
        }

        int middle = items.Length / 2;
        Sort(items[..middle], scratch, compare);
        Sort(items[middle..], scratch, compare);
        // Halves already in order need no merge.
        if (compare(items[middle - 1], items[middle]) > 0)
            Merge(items, middle, scratch, compare);
    }

    private static void InsertionSort<T>(Span<T> items, Comparison<T> compare)
    {
        for (int i = 1; i < items.Length; i++)
        {
            var moved = items[i];
            int place = i;
            while (place > 0 && compare(items[place - 1], moved) > 0)
                place--;
            if (place == i)
                continue;
            // The shift comes after the comparisons, so a throwing one cannot leave an element
            // missing or doubled.
            items[place..i].CopyTo(items[(place + 1)..]);
            items[place] = moved;
        }
    }

    /// <summary>Merges two sorted halves. Nothing moves before the last comparison is made.</summary>
    private static void Merge<T>(Span<T> items, int middle, T[] scratch, Comparison<T> compare)
    {
        var merged = scratch.AsSpan(0, items.Length);
        int at = 0, left = 0, right = middle;
        // On a tie the left element goes first, which keeps the sort stable.
        while (left < middle && right < items.Length)
            merged[at++] = compare(items[left], items[right]) <= 0 ? items[left++] : items[right++];

        // What remains of the left half must move to the end before the merged part overwrites it.
        // For 3 4 | 1 2, merged holds 1 2, then 3 4 moves to index 2. A remaining right half
        // already stands in place.
        items[left..middle].CopyTo(items[at..]);
        merged[..at].CopyTo(items);
    }
}
