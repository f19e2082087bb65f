using System;
using System.Buffers;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Quarn.Collections;

/// <summary>
/// A stable sort in place. Should the comparer throw, every element is still there, in some order.
/// </summary>
internal static class MergeSort
{
    private const int ShortRun = 16;

    public static void Sort<T, C>(Span<T> items, C comparer) where C : IComparer<T>
    {
        if (items.Length <= ShortRun)
        {
            InsertionSort(items, comparer);
            return;
        }

        T[] scratch = ArrayPool<T>.Shared.Rent(items.Length / 2);
        try
        {
            Sort(items, scratch, comparer);
        }
        finally
        {
            ArrayPool<T>.Shared.Return(scratch, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        }
    }

    private static void Sort<T, C>(Span<T> items, T[] scratch, C comparer) where C : IComparer<T>
    {
        if (items.Length <= ShortRun)
        {
            InsertionSort(items, comparer);
            return;
        }

        int middle = items.Length / 2;
        Sort(items[..middle], scratch, comparer);
        Sort(items[middle..], scratch, comparer);
        if (comparer.Compare(items[middle - 1], items[middle]) > 0)
            Merge(items, middle, scratch, comparer);
    }

    private static void InsertionSort<T, C>(Span<T> items, C comparer) where C : IComparer<T>
    {
        for (int i = 1; i < items.Length; i++)
        {
            var moved = items[i];
            int place = i;
            while (place > 0 && comparer.Compare(items[place - 1], moved) > 0)
                place--;
            if (place == i)
                continue;
            items[place..i].CopyTo(items[(place + 1)..]);
            items[place] = moved;
        }
    }

    /// <summary>Merges two sorted halves. The left one waits in the scratch array, so the gap always fits what is left of it.</summary>
    private static void Merge<T, C>(Span<T> items, int middle, T[] scratch, C comparer) where C : IComparer<T>
    {
        var left = scratch.AsSpan(0, middle);
        items[..middle].CopyTo(left);
        int at = 0, fromLeft = 0, fromRight = middle;
        try
        {
            while (fromLeft < middle && fromRight < items.Length)
            {
                bool isLeftNext = comparer.Compare(left[fromLeft], items[fromRight]) <= 0;
                items[at++] = isLeftNext ? left[fromLeft++] : items[fromRight++];
            }
        }
        finally
        {
            left[fromLeft..].CopyTo(items[at..]);
        }
    }
}
